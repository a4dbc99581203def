/*
 * Checks that a value held in memory, its listeners and the saved copy stay in step. The cases
 * make a SavedWorld first, set the value through ObservedSave and then ask SaveService for the
 * same key, so what is held and what is stored are compared apart.
 */
#include "game/saving/observed_save.h"

#include "tests/support/saved_world.h"

using namespace engine;
using namespace game::saving;

TEST_CASE("An observed value begins with what was saved, mended if need be, and saves what it is set to") {
    SavedWorld world;
    const auto atMostSeven = [](int day) { return std::min(day, 7); };
    {
        ObservedSave<int> day{{"Day", "BattlePass"}, 9, atMostSeven};
        CHECK(day.Value() == 7);
        CHECK_FALSE(SaveService::Has("Day", "BattlePass"));
        day.Set(12);
    }
    ObservedSave<int> day{{"Day", "BattlePass"}, 0, atMostSeven};
    // The first object saved 12 as it was given; mending applies to what is read, so memory holds
    // 7 while the save keeps 12.
    CHECK(day.Value() == 7);
    CHECK(SaveService::Load(0, "Day", "BattlePass") == 12);

    // From here on Set changes memory alone: 5 is held, 12 stays saved.
    day.Unload();
    day.Set(5);
    CHECK(day.Value() == 5);
    CHECK(SaveService::Load(0, "Day", "BattlePass") == 12);

    ObservedSave<bool> isClaimed{{"IsClaimed", "BattlePass"}};
    CHECK_FALSE(isClaimed.Value());
}

TEST_CASE("A listener that sets the value again has the last word") {
    SavedWorld world;
    framework::reactive::UnloadPool unload;
    ObservedSave<int> coins{{"Coins"}};
    coins.AddListener([&](int value) { if (value < 0) coins.Set(0); }, unload);
    // The listener sets 0 while this call is still running, so saving -5 after telling the
    // listeners would undo it.
    coins.Set(-5);
    CHECK(coins.Value() == 0);
    CHECK(SaveService::Load(7, "Coins") == 0);
}

TEST_CASE("A listener that fails doesn't keep the value from being saved") {
    SavedWorld world;
    framework::reactive::UnloadPool unload;
    ObservedSave<int> coins{{"Coins"}};
    coins.AddListener([](int) { throw std::runtime_error("bad"); }, unload);
    CHECK_THROWS(coins.Set(5));
    CHECK(SaveService::Load(0, "Coins") == 5);
}

TEST_CASE("A moment can be saved as ticks") {
    SavedWorld world;
    using namespace std::chrono;
    const DateTime moment = MakeDateTime(2024y / 5 / 3, 14h + 7min + 9s);
    ObservedSave<DateTime> update{{"UpdateTime", "BattlePass"}, {}, {}, DateTimeSaveHandler::Instance()};
    CHECK(update.Value() == DateTime());
    update.Set(moment);
    // Ticks are 100 ns each from the start of year 1: 63850342029 s are 739008 whole days and
    // 50829 s, which is 14:07:09.
    CHECK(SaveService::Load(std::int64_t{0}, "UpdateTime", "BattlePass") == 638503420290000000);
    ObservedSave<DateTime> again{{"UpdateTime", "BattlePass"}, {}, {}, DateTimeSaveHandler::Instance()};
    CHECK(again.Value() == moment);
}
