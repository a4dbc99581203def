#include "engine/services/remote_configuration.h"

#include "tests/support/saved_world.h"

using namespace engine;

namespace {

using FetchStatus = RemoteConfiguration::FetchStatus;

class RemoteWorld : public SavedWorld {
public:
    RemoteConfiguration& Remote() { return RemoteConfiguration::Current(); }
    void SetDefaults() {
        Remote().SetDefaults({{"lives", 3}, {"speed", "0.5"}, {"isOn", true}, {"title", "Hole"}}, [](const std::string&) {});
        Frames(2);
    }
    void Serve(std::string_view file) {
        std::filesystem::create_directories(folder.path / "Services");
        Put(folder.path / "Services/remote_server.xml", Bytes(file.begin(), file.end()));
    }
    FetchStatus FetchAndActivate() {
        Remote().Fetch([](const std::string&) {});
        Frames(2);
        Remote().Activate([](const std::string&) {});
        Frames(2);
        return Remote().LastFetch();
    }
};

}

TEST_CASE("Remote values come from the server, or else from the defaults") {
    RemoteWorld world;
    RemoteConfiguration& remote = world.Remote();
    CHECK(remote.LastFetch() == FetchStatus::Pending);
    world.SetDefaults();
    CHECK(world.FetchAndActivate() == FetchStatus::Success);  // a server without values
    CHECK(remote.GetInteger("lives") == 3);

    world.Serve("<values lives=\"3000000000\" speed=\"fast\" isOn=\"false\" more=\"2.5\"/>");
    CHECK(remote.GetInteger("lives") == 3);
    CHECK(world.FetchAndActivate() == FetchStatus::Success);
    CHECK(remote.GetInteger("lives") == 3'000'000'000);
    CHECK(remote.GetDouble("speed") == 0.5);  // "fast" is no number
    CHECK_FALSE(remote.GetBool("isOn"));
    CHECK(remote.GetString("title") == "Hole");
    CHECK(remote.GetDouble("more") == 2.5);
    CHECK(remote.GetString("none").empty());
    CHECK(remote.GetInteger("none") == 0);
    CHECK(remote.Keys() == std::vector<std::string>{"isOn", "lives", "more", "speed", "title"});
}

TEST_CASE("Active remote values outlive restarts and a server that breaks") {
    RemoteWorld world;
    world.Serve("<values lives=\"5\"/>");
    CHECK(world.FetchAndActivate() == FetchStatus::Success);
    world.Serve("<values lives=\"7\"");
    world.Restart();
    CHECK(world.Remote().GetInteger("lives") == 5);
    CHECK(world.FetchAndActivate() == FetchStatus::Failure);
    CHECK(world.Remote().GetInteger("lives") == 5);
}
