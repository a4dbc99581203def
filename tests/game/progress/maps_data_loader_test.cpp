/*
 * Plays, closes and reopens a small world to see what the stores keep of a player's progress.
 * ProgressWorld::Load builds the designs, has MapsDataBase read the save and then gives the stars
 * their counts; Restart repeats this with other numbers of maps or versions if a case wants them.
 * Some cases write keys, old text or lower counts into the stores before a start, and so stand in
 * for earlier versions and crashes. The last case looks at the remote order alone, without a
 * world.
 */
#include "game/progress/maps_data_loader.h"

#include "engine/storage/preferences.h"
#include "game/game.h"
#include "game/money/stars.h"
#include "game/progress/location_tasks_refresh.h"
#include "game/progress/maps_data_base.h"
#include "game/progress/old_maps_loader.h"
#include "game/saving/player_data_files.h"
#include "tests/support/saved_world.h"

using namespace engine;
using namespace game::progress;

namespace {

// So many maps of fifteen levels with nine tasks each, read as the start of the game reads them.
struct ProgressWorld : SavedWorld {
    // With 0 nothing is read yet, so that a case can lay an old save there before it calls Load.
    explicit ProgressWorld(int maps) {
        if (maps > 0) Load(maps);
    }

    void Load(int maps, int version = 1) {
        game::Register();
        auto data = std::make_unique<GlobalGameData>();
        data->version = version;
        data->actualMapCount = maps;
        data->displayOrder = {0};
        data->places.resize(maps, {.tasks = {10, 20, 30}, .gems = 5});
        // Three places, so a world can have three maps at most.
        const game::shell::Locations locations[] = {game::shell::Locations::Farm, game::shell::Locations::Town, game::shell::Locations::Paris};
        for (int map = 0; map < maps; ++map) {
            MapDesign& made = data->maps.emplace_back();
            made.locationType = locations[map];
            // Maps ask for 0, 12 and 24 stars. Four levels won with three tasks each make exactly
            // the 12 for the second.
            made.starsToUnlock = map * 12;
            made.levels.resize(15);
            for (LevelDesign& level : made.levels) level.levelTasks.resize(9);
        }
        Resources::Add("GlobalData", std::move(data));
        Result(MapsDataBase::LoadDataAsync());
        // Comes after the maps, since the star counts are taken from them.
        game::money::Stars::LoadData(MapsDataBase::GetCompleteTaskCounts());
    }
    void Restart(int maps, int version = 1) {
        SavedWorld::Restart();
        Load(maps, version);
    }
    // Finishes the slots from 0 up to the given number and counts them; the last call then drops
    // what was begun in the others. It works on the first map and leaves the level selected.
    static void Win(int level, int tasks = 1) {
        MapsDataBase::SelectLevel(0, level);
        for (int slot = 0; slot < tasks; ++slot) MapsDataBase::GetTask(slot)->FinishTask();
        MapsDataBase::CompleteCurrentTasks();
        MapsDataBase::ResetUncompletedTasksProgress();
    }
};

}

TEST_CASE("What was done on a level lasts, and what was begun doesn't") {
    ProgressWorld world(1);
    MapsDataBase::SelectLevel(0, 0);
    CHECK(MapsDataBase::IsNewestLevelPlayed());
    MapsDataBase::GetTask(2)->currentScoreTask = 1;
    ProgressWorld::Win(0, 2);
    CHECK_FALSE(MapsDataBase::IsNewestLevelPlayed());  // the next one is open at once
    MapsDataBase::SelectLevel(0, 14);
    CHECK(MapsDataBase::IsNewestLevelPlayed());  // the last one costs energy until it is won
    MapsDataBase::GetTask(0)->isCompleted = true;
    CHECK_FALSE(MapsDataBase::IsNewestLevelPlayed());
    MapsDataBase::SelectLevel(0, 6);
    CHECK_FALSE(MapsDataBase::IsNewestLevelPlayed());  // nor does any other one from then on
    MapsDataBase::SelectLevel(0, 14);
    // Taken back, so that two stars of level 0 and one of level 9 are left, which make the three
    // counted after the restart.
    MapsDataBase::GetTask(0)->isCompleted = false;
    ProgressWorld::Win(9);
    CHECK(MapsDataBase::GetMap(0).TakeLevelReward(9) == Reward{.gems = 5});
    CHECK_FALSE(MapsDataBase::GetMap(0).TakeLevelReward(9));

    world.Restart(1);
    MapData& map = MapsDataBase::GetMap(0);
    CHECK_FALSE(map.TakeLevelReward(9));
    CHECK(map.GetLevel(0).StarsCount() == 2);
    CHECK(map.GetLevel(0).GetTask(2).currentScoreTask == 0);
    CHECK(map.GetLevel(1).isOpen);
    CHECK_FALSE(map.GetLevel(2).isOpen);
    CHECK(map.GetLevel(5).isOpen);  // rows begin by themselves
    CHECK(map.completeTasksCount == 3);
    CHECK(game::money::Stars::global->count() == 3);
    CHECK(map.TryGetFirstUncompletedLevel() == 1);
}

TEST_CASE("A new player's store is small and doesn't look like an old one") {
    ProgressWorld world(2);
    world.Frames(30);
    while (Preferences::Has("DataMaps")) world.Frames(1);
    CHECK(MapsDataLoader::HasSave());
    CHECK(MapsDataBase::GetMap(0).isOpen);
    CHECK_FALSE(MapsDataBase::GetMap(1).isOpen);
    // The path is map 1, level 0, task 0: a map that is still closed has no such entry.
    CHECK_FALSE(game::saving::PlayerDataFiles().HasKey("Data/00_1/01_0/02_0", "26"));
}

TEST_CASE("The world grows: what was done stays, and the stars open the new places after the next round") {
    ProgressWorld world(1);
    for (int level = 0; level < 4; ++level) ProgressWorld::Win(level, 3);
    MapsDataBase::GetMap(0).OnRewardCollected(4);

    world.Restart(3);
    CHECK(MapsDataBase::GetMap(0).completeTasksCount == 12);
    CHECK(MapsDataBase::GetMap(0).isRewardsCollected == std::vector{true, false, false});
    // The 12 stars are enough already, but loading opens nothing for them; CheckStarsForNextMaps
    // does, and the last restart shows that the opening was stored.
    CHECK_FALSE(MapsDataBase::GetMap(1).isOpen);
    MapsDataBase::CheckStarsForNextMaps();
    CHECK(MapsDataBase::GetMap(1).isOpen);
    CHECK_FALSE(MapsDataBase::GetMap(2).isOpen);  // 24 stars

    world.Restart(3);
    CHECK(MapsDataBase::GetMap(1).isOpen);
}

TEST_CASE("Drawn gifts stay when a version has more of them, and wait in the save while one has fewer") {
    const game::saving::PlayerDataFiles files;
    ProgressWorld world(1);
    // A copy, since each restart replaces the data it came from.
    const std::vector<Reward> all = MapsDataBase::data().GetRewardsToDraw(0, MapsDataBase::GetMap(0).openedSkin);
    struct Case { game::saving::Bytes drawn; std::vector<Reward> given; };
    // Stored are indices into the list above, and this version gives three gifts. After 5 and 4
    // the third is missing and becomes all[2]. Four indices are more than the gifts there are, so
    // 0, 1 and 2 are given instead. The stored bytes stay as they are both times, even after a
    // gift is collected.
    const Case cases[] = {{{5, 4}, {all[5], all[4], all[2]}}, {{5, 4, 3, 1}, {all[0], all[1], all[2]}}};
    for (const Case& c : cases) {
        files.SetKey("Data/00_0", "29", c.drawn);
        world.Restart(1);
        MapData& map = MapsDataBase::GetMap(0);
        for (std::size_t i = 0; i < c.given.size(); ++i) CHECK(map.levelsRewardData.at(i).levelReward == c.given[i]);
        map.OnRewardCollected(4);
        CHECK(files.GetByteArray("Data/00_0", "29", {}) == c.drawn);
    }
}

TEST_CASE("What an earlier layout kept for itself goes when the world grows, and today's values stay") {
    const game::saving::PlayerDataFiles files;
    const std::string level = "Data/00_0/01_2", task = level + "/02_1";
    ProgressWorld world(1);
    files.SetKey(task, "24", true);
    files.SetKey(task, "21", std::uint16_t(5));  // of 5
    files.SetKey(task, "22", std::uint16_t(5));
    for (const char* key : {"15", "05"}) files.SetKey(task, key, true);
    files.SetKey(level, "12", true);
    files.SetKey("Data/00_0", "07", true);
    files.SetKey("Data/00_0", "03", true);

    // Some keys that go lie beside keys that stay on the same path, such as 07 and 03 of the map,
    // so clearing whole paths would fail here.
    world.Restart(2, 2);
    CHECK(MapsDataBase::GetMap(0).GetLevel(2).GetTask(1).isCompleted);
    CHECK(MapsDataBase::GetMap(0).GetLevel(2).GetTask(1).isRewardGot);
    CHECK(files.HasKey("Data/00_0", "03"));
    for (const char* key : {"15", "05"}) CHECK_FALSE(files.HasKey(task, key));
    CHECK_FALSE(files.HasKey(level, "12"));
    CHECK_FALSE(files.HasKey("Data/00_0", "07"));
}

TEST_CASE("A star that a crash has kept from being counted is found by its task") {
    ProgressWorld world(1);
    ProgressWorld::Win(0, 2);
    // Two tasks are stored as done, but both counters are set back to 1. The first update below
    // finds the difference, and the second must add nothing.
    Preferences::SetInt("Map_0_CompleteTasks", 1);
    Preferences::SetInt("Stars", 1);
    world.Restart(1);
    MapsDataBase::UpdateStarsCount(0);
    MapsDataBase::UpdateStarsCount(0);
    CHECK(MapsDataBase::GetMap(0).completeTasksCount == 2);
    CHECK(game::money::Stars::global->count() == 2);
}

TEST_CASE("Who comes from an old version keeps his stars") {
    ProgressWorld world(0);
    Preferences::SetInt("TaskDataBaseVersion", 1);
    Preferences::SetString("DataMaps", "<root><map_0 open_map=\"1\"><level0 task_id_0=\"3\" task_id_1=\"1\" task_id_2=\"2\">"
                                       "<base_task_3 progress=\"1\" money=\"1\"/><base_task_1 progress=\"0\"/></level0></map_0></root>");
    world.Load(1);
    world.Restart(1);
    LevelData& level = MapsDataBase::GetMap(0).GetLevel(0);
    // Slot 0 of the old level holds task 3, the one with progress and money, so the star and the
    // reward belong to task 3 and not to task 0.
    CHECK(level.IsFirstTaskComplete());
    CHECK(level.GetTask(3).isRewardGot);
    CHECK(level.StarsCount() == 1);
    CHECK(MapsDataBase::GetMap(0).GetLevel(1).isOpen);
    CHECK(MapsDataBase::GetMap(0).completeTasksCount == 1);
}

TEST_CASE("A map anew: other tasks, no stars on it, one reward, and a day of rest") {
    using game::progress::LocationTasksRefresh;
    using enum LocationTasksRefresh::State;
    ProgressWorld world(1);
    Calendar::SetNow(MakeDateTime(std::chrono::year{2026} / 3 / 1));
    for (int level = 0; level < 15; ++level) {
        CHECK(LocationTasksRefresh::GetState(0) == Inactive);
        ProgressWorld::Win(level, 3);
    }
    CHECK(LocationTasksRefresh::GetState(0) == Active);

    // Nine tasks make three sets of three. The set of 0 to 2 serves the first time only; then 3 to
    // 5 and 6 to 8 take turns, so the third new beginning starts at 3 again.
    for (const int firstTask : {3, 6, 3}) {
        LocationTasksRefresh::ResetProcess(0);
        world.Restart(1);
        LevelData& level = MapsDataBase::GetMap(0).GetLevel(7);
        CHECK(level.playerLevelId.value() == std::vector<std::uint8_t>{std::uint8_t(firstTask), std::uint8_t(firstTask + 1), std::uint8_t(firstTask + 2)});
        CHECK(level.StarsCount() == 0);
        CHECK_FALSE(level.isOpen);
    }
    // Counting again finds no done tasks, so the map's own number stays 0. The global 45, three
    // stars for each of fifteen levels, are kept, and three resets leave a single bonus waiting.
    MapsDataBase::UpdateStarsCount(0);
    CHECK(MapsDataBase::GetMap(0).completeTasksCount == 0);
    CHECK(MapsDataBase::GetMap(0).IsFullComplete());  // it was
    CHECK(game::money::Stars::location->GetCount(0) == 0);
    CHECK(game::money::Stars::global->count() == 45);
    CHECK(LocationTasksRefresh::GetWaitingBonus());
    LocationTasksRefresh::OnBonusClaimed();
    CHECK_FALSE(LocationTasksRefresh::GetWaitingBonus());

    Calendar::SetNow(MakeDateTime(std::chrono::year{2026} / 3 / 1, std::chrono::hours(1)));
    // The rest lasts 24 hours. One has passed and 23 are left; a skip takes off two, which gives
    // 21. Rounding keeps seconds out of it.
    CHECK(std::chrono::round<std::chrono::hours>(LocationTasksRefresh::GetCooldownLeft(0)) == std::chrono::hours(23));
    LocationTasksRefresh::SkipCooldownTime(0);
    CHECK(std::chrono::round<std::chrono::hours>(LocationTasksRefresh::GetCooldownLeft(0)) == std::chrono::hours(21));
    Calendar::SetNow(MakeDateTime(std::chrono::year{2026} / 3 / 2));
    CHECK(LocationTasksRefresh::GetState(0) == Inactive);
}

TEST_CASE("A map whose new beginning a crash has cut short begins anew at the next start") {
    ProgressWorld world(1);
    for (int level = 0; level < 15; ++level) ProgressWorld::Win(level, 3);
    const std::filesystem::path tasks = Storage::Absolute("UserData"), before = Storage::Absolute("Before");
    // Pending writes are finished before the copy is taken, and again before the folder is
    // removed; otherwise a late one could be absent from the copy or land among the files put
    // back.
    FileStore::FinishAll();
    std::filesystem::copy(tasks, before, std::filesystem::copy_options::recursive);
    LocationTasksRefresh::ResetProcess(0);
    // Holds the index of the map that is being reset. With this in Preferences and the old task
    // files back in place, the reset has been cut off halfway.
    Preferences::SetInt("MapBeingReset", 0);
    Preferences::Flush();
    FileStore::FinishAll();
    std::filesystem::remove_all(tasks);
    std::filesystem::rename(before, tasks);

    world.Restart(1);
    CHECK(MapsDataBase::GetMap(0).GetCompleteTaskCount() == 0);
    CHECK(MapsDataBase::GetMap(0).GetLevel(1).playerLevelId.value() == std::vector<std::uint8_t>{3, 4, 5});
    CHECK(LocationTasksRefresh::GetState(0) == LocationTasksRefresh::State::Cooldown);
    CHECK(LocationTasksRefresh::GetWaitingBonus());
    // A reset repeated here would move on to tasks 6, 7 and 8, so the same set shows that one
    // recovery is enough.
    world.Restart(1);
    CHECK(MapsDataBase::GetMap(0).GetLevel(1).playerLevelId.value() == std::vector<std::uint8_t>{3, 4, 5});
}

TEST_CASE("The whole world anew: open maps ask for other tasks, and keep their stars and open levels") {
    ProgressWorld world(2);
    for (int level = 0; level < 4; ++level) ProgressWorld::Win(level, 3);
    MapsDataBase::GetMap(0).OnRewardCollected(4);

    LocationTasksRefresh::ResetAllTasks();
    world.Restart(2);
    MapData& map = MapsDataBase::GetMap(0);
    // This one looks at the tasks asked for now, while completeTasksCount below keeps the 12 stars
    // earned before.
    CHECK(map.GetCompleteTaskCount() == 0);
    CHECK(map.GetLevel(1).playerLevelId.value() == std::vector<std::uint8_t>{3, 4, 5});
    CHECK(map.GetLevel(4).isOpen);
    CHECK(map.completeTasksCount == 12);
    CHECK(map.isRewardsCollected == std::vector{false, false, false});
    CHECK(MapsDataBase::GetMap(1).GetLevel(1).playerLevelId.value() == std::vector<std::uint8_t>{0, 1, 2});

    // Judged by stars, 12 and eleven more levels of three would already make 45. The place has to
    // wait for all fifteen levels, as only tasks done since the reset count.
    for (int level = 0; level < 15; ++level) {  // the old stars finish no place
        CHECK_FALSE(MapsDataBase::IsLocationAllTasksCompleted());
        ProgressWorld::Win(level, 3);
    }
    CHECK(MapsDataBase::IsLocationAllTasksCompleted());
}

TEST_CASE("Stars open places in their order, whichever map lies there") {
    ProgressWorld world(3);
    // Swaps the second and third map. Paris was designed for 24 stars but now lies second, so 12
    // are enough, and Town behind it stays closed.
    MapsDataLoader::SaveSceneOldIndex(1, 2);
    MapsDataLoader::SaveSceneOldIndex(2, 1);
    world.Restart(3);
    for (int level = 0; level < 4; ++level) ProgressWorld::Win(level, 3);
    MapsDataBase::CheckStarsForNextMaps();
    CHECK(MapsDataBase::GetMap(1).locationType == game::shell::Locations::Paris);
    CHECK(MapsDataBase::GetMap(1).isOpen);
    CHECK_FALSE(MapsDataBase::GetMap(2).isOpen);

    MapsDataBase::data().maps[2].starsToUnlock = 0;  // as of a special map
    CHECK(MapsDataBase::GetStarsToUnlock(2) == 12);
}

TEST_CASE("A remote order that can't be meant is mended, so that each map lies somewhere") {
    using Order = std::vector<std::uint8_t>;
    struct Case { const char* text; Order expected; };
    // In 9_x_1_ neither of the first two pieces names a map, so 0 and 1 stand there; the 1 that
    // follows is then a repeat and gives way to 2, the map that is left. In 2_0 the absent map 1
    // is added at the end, and in 0__2_1 the fourth piece has no place to fill.
    const Case cases[] = {{"", {0, 1, 2}}, {"2_1_0_", {2, 1, 0}}, {"2_1_0", {2, 1, 0}}, {"2_0", {2, 0, 1}},
                          {"9_x_1_", {0, 1, 2}}, {"1_1_1", {1, 0, 2}}, {"0__2_1", {0, 1, 2}}};
    for (const Case& c : cases) {
        INFO(c.text);
        CHECK(GetRemoteOrder(c.text, 3) == c.expected);
    }
}
