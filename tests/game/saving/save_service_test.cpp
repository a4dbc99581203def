/*
 * Checks how typed values are stored under a key and a path of groups, and what remains of them
 * after a restart or damage. Save leaves the disk alone until the next pass, and the last case
 * counts Storage calls to see when that comes. Some cases write a group's files by hand before the
 * first Load, so that loading meets damaged or extreme data.
 */
#include "game/saving/save_service.h"

#include "engine/storage/sealed.h"
#include "tests/support/saved_world.h"

using namespace engine;
using namespace game::saving;

namespace {

enum class Stage : std::uint8_t { Closed, Open };

}

TEST_CASE("Saved values keep their type and group, and outlive a restart") {
    SavedWorld world;
    CHECK(SaveService::Load(true, "IsFirst") == true);
    SaveService::Save(false, "IsFirst");
    SaveService::Save(5, "Day", "BattlePass");
    SaveService::Save(Stage::Open, "Day", "BattlePass", "Season");
    for (const bool afterRestart : {false, true}) {
        CAPTURE(afterRestart);
        CHECK(SaveService::Load(true, "IsFirst") == false);
        // Without a group the value lies in "Main".
        CHECK(SaveService::Load(true, "IsFirst", "Main") == false);
        CHECK(SaveService::Load(0, "Day", "BattlePass") == 5);
        CHECK(SaveService::Load(Stage::Closed, "Day", "BattlePass", "Season") == Stage::Open);
        CHECK_FALSE(SaveService::Has("Day"));
        CHECK_FALSE(SaveService::Has("Day", "BattlePass", "Other"));
        world.Restart();
    }
    CHECK(world.log.empty());
}

TEST_CASE("A value that is read as another type gives that type's own default and one warning") {
    SavedWorld world;
    SaveService::Save(5, "Day", "BattlePass");
    // The stored int is not converted to 5, and the 7 passed in isn't returned either: a key that
    // exists with another type gives the asked type's zero.
    CHECK(SaveService::Load(std::int64_t{7}, "Day", "BattlePass") == 0);
    REQUIRE(world.log.size() == 1);
    CHECK(world.log[0].text == R"(SaveService.LoadData - Deserialize sub "BattlePass\"\"Day")");
    CHECK(SaveService::Load(7.0f, "Day", "BattlePass") == 0);
    CHECK(SaveService::Load(true, "Day", "BattlePass") == false);
    CHECK(SaveService::Load(Stage::Open, "Day", "BattlePass") == Stage::Closed);
    CHECK(SaveService::Load(0, "Day", "BattlePass") == 5);
}

TEST_CASE("A missing key or group stores nothing and reads as the default") {
    SavedWorld world;
    SaveService::Save(5, "");
    SaveService::Save(5, "Day", "");
    CHECK(world.Logged(LogLevel::Warning) == 2);
    CHECK(SaveService::Load(7, "") == 7);
    CHECK(SaveService::Load(7, "Day", "") == 7);
}

TEST_CASE("A file with folders 60,000 deep is a damaged one") {
    SavedWorld world;
    BinaryWriter writer;
    for (int depth = 0; depth < 60'000; ++depth) {
        writer.BeginList(0);
        writer.BeginList(1);
        writer.Write("a");
    }
    // The innermost level ends with two empty lists, so that the data is complete and only its
    // depth is unusual.
    writer.BeginList(0);
    writer.BeginList(0);
    Storage::Write("UserData_V_01/Main.sbf", Sealed(writer.Take()));
    CHECK(SaveService::Load(5, "Day") == 5);
    CHECK(world.Logged(LogLevel::Warning) == 1);
}

TEST_CASE("A group lies as deep as one likes, and never costs what lies beside it") {
    SavedWorld world;
    SaveKey deepest("Day"), tooDeep("Day");
    // 1000 names are the longest path that is taken. One more is refused with a warning, and the
    // values at both other depths survive.
    deepest.group.assign(1000, "A");
    tooDeep.group.assign(1001, "A");
    SaveService::Save(3, "Day", "A");
    SaveService::Save(5, deepest);
    SaveService::Save(7, tooDeep);
    CHECK(world.Logged(LogLevel::Warning) == 1);
    world.Restart();
    CHECK(SaveService::Load(0, "Day", "A") == 3);
    CHECK(SaveService::Load(0, deepest) == 5);
}

TEST_CASE("Damaged files without a good copy are removed") {
    SavedWorld world;
    for (const char* const file : {"UserData_V_01/BattlePass.sbf", "UserData_V_01/BattlePass.sbt"}) Storage::Write(file, Bytes{1, 2, 3});
    CHECK(SaveService::Load(7, "Day", "BattlePass") == 7);
    // Both files are unreadable, so Load gave the default; this save must start a new file that
    // can be read after the restart.
    SaveService::Save(8, "Day", "BattlePass");
    world.Restart();
    CHECK(SaveService::Load(7, "Day", "BattlePass") == 8);
    CHECK_FALSE(Storage::Has("UserData_V_01/BattlePass.sbt"));
}

TEST_CASE("Changes reach the disk with the next pass, once, and only if something has changed") {
    SavedWorld world;
    SaveService::StartSaving();
    std::atomic<int> opened = 0, written = 0;
    Storage::SetWatcher([&](Storage::Call call) {
        opened += call == Storage::Call::Open;
        written += call == Storage::Call::Write;
        return true;
    });
    for (int day = 1; day <= 100; ++day) SaveService::Save(day, "Day", "BattlePass");
    // At 0.9 s no pass has come, at 1.1 s one has, and a hundred saves have become a single write.
    world.Seconds(0.9);
    CHECK(written == 0);
    world.Seconds(0.2);
    FileStore::FinishAll();
    CHECK(written == 1);

    opened = 0;
    // 100 is the value already stored, so nothing counts as changed and three more seconds open no
    // file.
    SaveService::Save(100, "Day", "BattlePass");
    world.Seconds(3);
    FileStore::FinishAll();
    CHECK(opened == 0);
}
