/*
 * Kills a process at random moments of a restore and checks that the device then holds one state
 * and no mixture. The parent saves 2 everywhere to the account and then sets the device to 1, so
 * the value found later tells which state won. Each round copies that device afresh, starts the
 * child, kills it and starts the storage on what is left. The child reports one byte before the
 * restore and one after it, which is how the parent times its kills.
 */
#include <random>
#include <thread>

#include "engine/services/local/local_games_platform.h"
#include "game/saving/cloud_loader.h"
#include "tests/game/saving/stores.h"
#include "tests/support/child.h"
#include "tests/support/saved_world.h"

using namespace engine;
using namespace game::saving;
namespace fs = std::filesystem;

namespace {

// The player's account and one device, for two processes in turn.
void TakeUp(SavedWorld& world, const fs::path& folder) {
    Storage::Start(folder / "device");
    LocalGamesPlatform::Current().settings.accountFolder = folder / "account";
    world.Result(CloudSavingModule::Authenticate());
}

// As many as 14 places of 15 levels with 9 tasks need.
int fileCount = 6678;

void Fill(int value) {
    Preferences::SetInt("value", value);
    const PlayerDataFiles files;
    // Thirty files share a folder: number 65 becomes Data/2/65. ValueOfAll has to build the same
    // names.
    for (int i = 0; i < fileCount; ++i) files.SetKey(fmt::format("Data/{}", i / 30), std::to_string(i), value);
}

// The value that everything on this device has; 0 for a mixture.
int ValueOfAll() {
    const int value = Preferences::GetInt("value");
    const PlayerDataFiles files;
    for (int i = 0; i < fileCount; ++i) {
        const Bytes bytes = files.GetByteArray(fmt::format("Data/{}", i / 30), std::to_string(i), {});
        // A missing file comes back empty and counts as a mixture. Only the first byte is
        // compared, so Fill's values have to fit into one.
        if (bytes.empty() || bytes[0] != value) return 0;
    }
    return value;
}

}

TEST_CASE("child: restores a backup" * doctest::skip()) {
    SavedWorld world;
    TakeUp(world, Child::Folder());
    REQUIRE(world.Result(CloudLoader::TryLoadAsync()));
    const char step = 1;
    Child::Report(&step, 1);
    CHECK(world.Result(CloudLoader::RestoreAsync()));
    Child::Report(&step, 1);
}

TEST_CASE("A restore that is killed leaves the device as it was, or everything restored") {
    const int rounds = Rounds(6);
    // Changes this process alone, which is enough, as the child calls neither Fill nor ValueOfAll.
    fileCount = rounds < 100 ? 500 : 6678;  // everyday runs stay short
    SavedWorld world;
    TakeUp(world, world.folder.path);
    Fill(2);
    REQUIRE(world.Result(CloudLoader::SaveAsync()) == CloudRequestStatus::Success);
    Fill(1);
    // Everything has to be on disk before the folder is set aside as the pattern for all rounds.
    Application::Quit();
    const fs::path device = world.folder.path / "device", before = world.folder.path / "before";
    fs::rename(device, before);

    std::mt19937 random(7);
    std::chrono::microseconds duration{};  // of a restore that nobody disturbs; the first round finds out
    int counts[3] = {};                    // of mixtures, of devices as before, of restored ones
    int interrupted = 0;
    for (int round = 0; round <= rounds; ++round) {
        fs::remove_all(device);
        fs::copy(before, device, fs::copy_options::recursive);
        {
            Child child("child: restores a backup", world.folder.path);
            char step = 0;
            // Waits until the child has loaded the backup, so its start-up doesn't count towards
            // the time.
            REQUIRE(child.Read(&step, 1));
            const auto start = std::chrono::steady_clock::now();
            if (round == 0) {
                REQUIRE(child.Read(&step, 1));
                duration = std::chrono::duration_cast<std::chrono::microseconds>(std::chrono::steady_clock::now() - start);
            } else {
                const double share = std::uniform_real_distribution<double>()(random);
                // Squaring favours early kills: a share of 0.5 waits for a quarter of the
                // duration, so half of the kills fall into that quarter.
                std::this_thread::sleep_for(duration * share * share);  // the first one had to warm up
            }
            child.Kill();
        }
        // Has to be looked at before the start below, which ends such a restore and removes the
        // folder.
        interrupted += fs::exists(device / "Arriving/whole");
        world.Start();
        Storage::Start(device);
        const int value = ValueOfAll();
        // Stops at a mixture; the value is also the index into counts.
        REQUIRE(value != 0);
        CHECK_FALSE(fs::exists(device / "Arriving"));
        ++counts[value];
    }
    MESSAGE("of " << rounds << " kills within " << duration.count() / 1000 << " ms, " << counts[1] << " left the device as it was, "
                    << interrupted << " a restore that the next start ended");
}
