#pragma once

#include <chrono>

#include "engine/flow/task.h"
#include "engine/storage/file_store.h"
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

    // Lets frames pass until the task has ended.
    template<class T>
    T Result(engine::Task<T> task) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (!task.IsDone() && std::chrono::steady_clock::now() < end) Frames(1);
        REQUIRE(task.IsDone());
        return task.Result();
    }

    TemporaryFolder folder;
};
