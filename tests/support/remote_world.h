/*
 * Lets a test play the configuration server: Serve writes the values into the world's own folder,
 * and FetchAndActivate fetches and then activates them, with two frames after both steps, and
 * returns the status of the last fetch.
 */
#pragma once

#include <string_view>

#include "engine/services/remote_configuration.h"
#include "tests/support/saved_world.h"

// A world whose remote values come from a server that the test fills.
class RemoteWorld : public SavedWorld {
public:
    void Serve(std::string_view file) {
        std::filesystem::create_directories(folder.path / "Services");
        Put(folder.path / "Services/remote_server.xml", engine::Bytes(file.begin(), file.end()));
    }
    engine::RemoteConfiguration::FetchStatus FetchAndActivate() {
        engine::RemoteConfiguration::Current().Fetch([](const std::string&) {});
        Frames(2);
        engine::RemoteConfiguration::Current().Activate([](const std::string&) {});
        Frames(2);
        return engine::RemoteConfiguration::Current().LastFetch();
    }
};
