#pragma once

#include "engine/storage/storage.h"
#include "tests/support/folder.h"
#include "tests/support/world.h"

// A world that keeps its files in a folder of its own.
class SavedWorld : public TestWorld {
public:
    SavedWorld() { engine::Storage::Start(folder.path); }
    ~SavedWorld() {
        engine::Storage::SetWatcher({});
        engine::FileStore::ResetAll();
        engine::Storage::Start({});
    }

    // Leaves the game in an orderly way and starts it again on the same files.
    void Restart() {
        engine::Application::Quit();
        Start();
    }
    // Starts anew on what is on disk now.
    void Start() {
        engine::Application::Stop();
        engine::Application::Start();
        engine::Scenes::Replace("Test", 0);
    }

    TemporaryFolder folder;
};
