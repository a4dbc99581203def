/*
 * Puts CloudSavingModule through its saves, loads and fetches against LocalGamesPlatform, whose
 * settings, versions and failures a test can arrange. CloudWorld signs in when it is built, so the
 * cases begin after a sign-in, and Result turns a task into its value. Within a case the platform
 * keeps its state, so a check depends on the calls above it and their order matters.
 */
#include "game/saving/cloud_saving_module.h"

#include "engine/services/local/local_games_platform.h"
#include "tests/support/saved_world.h"

using namespace engine;
using namespace game::saving;
using namespace std::chrono_literals;
using enum CloudRequestStatus;

namespace {

class CloudWorld : public SavedWorld {
public:
    CloudWorld() { Result(CloudSavingModule::Authenticate()); }

    LocalGamesPlatform& Platform() { return LocalGamesPlatform::Current(); }
};

}

TEST_CASE("A saved game comes back from the platform, and the one with more played time stays") {
    CloudWorld world;
    CHECK(world.Result(CloudSavingModule::LoadAsync("Game")).data.empty());
    CHECK(world.Result(CloudSavingModule::SaveAsync("Game", {1, 2}, 5min)) == Success);
    CHECK(world.Result(CloudSavingModule::LoadAsync("Game")).data == Bytes{1, 2});

    // The load has to go by played time: 9 minutes win over the 5 saved above and over the 7 added
    // last.
    world.Platform().AddVersion({"Game", 9min, ""}, {9});
    world.Platform().AddVersion({"Game", 7min, ""}, {7});
    CHECK(world.Result(CloudSavingModule::LoadAsync("Game")).data == Bytes{9});
    CHECK(world.Result(CloudSavingModule::SaveAsync("Game", {8}, 8min, LongerRecord::Kept)) == LongerRecordKept);
    CHECK(world.Result(CloudSavingModule::LoadAsync("Game")).data == Bytes{9});
    // Equal time isn't longer: 9 minutes replace 9, while the 8 above were turned down.
    CHECK(world.Result(CloudSavingModule::SaveAsync("Game", {10}, 9min, LongerRecord::Kept)) == Success);
    // Without the last argument even 1 minute replaces 9.
    CHECK(world.Result(CloudSavingModule::SaveAsync("Game", {1}, 1min)) == Success);
    CHECK(world.Result(CloudSavingModule::LoadAsync("Game")).data == Bytes{1});
}

TEST_CASE("One request of a kind runs at a time, and a failed one doesn't block the next") {
    CloudWorld world;
    Task<CloudData> first = CloudSavingModule::LoadAsync("Game");
    // The first load hasn't been awaited yet, so a second is answered with Process; the fetch is
    // of another kind and gets through.
    CHECK(world.Result(CloudSavingModule::LoadAsync("Game")).status == Process);
    CHECK(world.Result(CloudSavingModule::FetchAllAsync(true)) == Success);
    CHECK(world.Result(std::move(first)).status == Success);

    world.Platform().Once("Commit", Conduct::Throws);
    CHECK_THROWS(world.Result(CloudSavingModule::SaveAsync("Game", {1}, 1min)));
    CHECK(world.Result(CloudSavingModule::SaveAsync("Game", {1}, 1min)) == Success);

    world.Platform().Once("Open", Conduct::Fails);
    // Emptied so that the list holds this save alone: once opening fails, nothing more may be
    // asked.
    world.Platform().asked.clear();
    CHECK(world.Result(CloudSavingModule::SaveAsync("Game", {2}, 1min)) == InternalError);
    CHECK(world.Platform().asked == std::vector<std::string>{"Open Game"});
}

TEST_CASE("What is out of reach has a status of its own") {
    CloudWorld world;
    world.Platform().settings.hasNetwork = false;
    CHECK(world.Result(CloudSavingModule::FetchAllAsync(true)) == TimeoutError);
    CHECK(world.Result(CloudSavingModule::FetchAllAsync(false)) == Success);
    world.Platform().SignOut();
    CHECK(world.Result(CloudSavingModule::FetchAllAsync(false)) == AuthenticationError);
    world.Platform().settings.hasSavedGames = false;
    // The player is still signed out here, so the missing service is reported ahead of the missing
    // sign-in.
    CHECK(world.Result(CloudSavingModule::SaveAsync("Game", {1}, 1min)) == NullInstanceError);
    CHECK(world.Result(CloudSavingModule::LoadAsync("Game")).status == NullInstanceError);

    world.Platform().settings.conduct["SignIn"] = Conduct::Refuses;
    world.Result(CloudSavingModule::Authenticate());
    CHECK_FALSE(CloudSavingModule::IsAuthenticate());
}
