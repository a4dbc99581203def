/*
 * Checks when a newly opened place is announced: the first case asks NewItemAlarm directly, the
 * second builds the door that shows it. A place counts as told here if CheckKey and CheckAlarm
 * both hold, and asking doesn't use that up; DisableItemAlarm does.
 */
#include <doctest/doctest.h>

#include "engine/storage/preferences.h"
#include "game/progress/maps_data_base.h"
#include "game/screens/menu/new_item_alarms.h"
#include "game/shell/run/user_stats_prefs.h"
#include "tests/game/rounds/round_world.h"

using engine::Preferences;
using game::progress::MapsDataBase;
using game::screens::NewItemAlarm;

TEST_CASE("What has opened since the last visit is told until somebody has looked at it") {
    TestWorld world;
    const auto isTold = [](const NewItemAlarm& item) { return item.CheckKey() && item.CheckAlarm(); };
    const NewItemAlarm openFromStart{"Farm"}, opensLater{"Town"};
    Preferences::SetInt("Farm", 1);
    for (int visit = 0; visit < 2; ++visit) {
        CHECK(!isTold(openFromStart));
        CHECK(!isTold(opensLater));
    }
    // What counts is a change from closed to open after the first look, so "Farm", open at that
    // look, stays silent.
    Preferences::SetInt("Town", 1);
    for (int visit = 0; visit < 2; ++visit) {
        CHECK(!isTold(openFromStart));
        CHECK(isTold(opensLater));
    }
    NewItemAlarm::DisableItemAlarm("Town");
    CHECK(!isTold(opensLater));
}

TEST_CASE("The door to the places gleams for a new one, but not for who has come there without it") {
    RoundWorld world;
    game::shell::UserStatsPrefs::WinsCount.Set(100);  // all doors are open
    CHECK(!NewItemAlarm{"Town"}.CheckKey());
    MapsDataBase::GetMap(1).isOpen.Set(true);
    for (const int place : {0, 1}) {
        INFO(place);
        MapsDataBase::currentMap = place;
        engine::Object& door = engine::Instantiate(*engine::Resources::Load<engine::Object>("menus/dock")->Find("Right"));
        world.Frames(2);
        // The door gleams from place 0 for the newly open place 1, and not once the player stands
        // in 1.
        CHECK(door.Find("Gleam")->IsActive() == (place == 0));
        engine::Destroy(&door);
    }
    // currentMap is static and would carry over into later cases.
    MapsDataBase::currentMap = 0;
}
