/*
 * Follows remote values from the defaults through fetching and activating to what the getters
 * return, also across a restart. Serve sets what the server will answer, and nothing of it counts
 * until FetchAndActivate has run. A value that can't be read as the wanted type falls back to its
 * default, and a failed fetch leaves the active values alone.
 */
#include "tests/support/remote_world.h"

using namespace engine;
using FetchStatus = RemoteConfiguration::FetchStatus;

TEST_CASE("Remote values come from the server, or else from the defaults") {
    RemoteWorld world;
    RemoteConfiguration& remote = RemoteConfiguration::Current();
    CHECK(remote.LastFetch() == FetchStatus::Pending);
    remote.SetDefaults({{"lives", 3}, {"speed", "0.5"}, {"isOn", true}, {"title", "Hole"}}, [](const std::string&) {});
    world.Frames(2);
    CHECK(world.FetchAndActivate() == FetchStatus::Success);  // a server without values
    CHECK(remote.GetInteger("lives") == 3);

    world.Serve("<values lives=\"3000000000\" speed=\"fast\" isOn=\"false\" more=\"2.5\"/>");
    // The server already has the new values, but they aren't fetched yet.
    CHECK(remote.GetInteger("lives") == 3);
    CHECK(world.FetchAndActivate() == FetchStatus::Success);
    // Three billion don't fit into 32 bits, so this also holds the integers to a wider type.
    CHECK(remote.GetInteger("lives") == 3'000'000'000);
    CHECK(remote.GetDouble("speed") == 0.5);  // "fast" is no number
    CHECK_FALSE(remote.GetBool("isOn"));
    CHECK(remote.GetString("title") == "Hole");
    CHECK(remote.GetDouble("more") == 2.5);
    CHECK(remote.GetString("none").empty());
    CHECK(remote.GetInteger("none") == 0);
    // The keys of defaults and server together, sorted and without doubles. Asking for "none"
    // hasn't added it.
    CHECK(remote.Keys() == std::vector<std::string>{"isOn", "lives", "more", "speed", "title"});
}

TEST_CASE("Active remote values outlive restarts and a server that breaks") {
    RemoteWorld world;
    world.Serve("<values lives=\"5\"/>");
    CHECK(world.FetchAndActivate() == FetchStatus::Success);
    // The element isn't closed, so this answer can't be read as XML.
    world.Serve("<values lives=\"7\"");
    world.Restart();
    // Nothing has been fetched since the restart, so the 5 comes from what was saved.
    CHECK(RemoteConfiguration::Current().GetInteger("lives") == 5);
    CHECK(world.FetchAndActivate() == FetchStatus::Failure);
    CHECK(RemoteConfiguration::Current().GetInteger("lives") == 5);
}
