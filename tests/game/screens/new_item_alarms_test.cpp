#include <doctest/doctest.h>

#include "engine/storage/preferences.h"
#include "game/screens/menu/new_item_alarms.h"
#include "tests/support/world.h"

using engine::Preferences;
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
    Preferences::SetInt("Town", 1);
    for (int visit = 0; visit < 2; ++visit) {
        CHECK(!isTold(openFromStart));
        CHECK(isTold(opensLater));
    }
    NewItemAlarm::DisableItemAlarm("Town");
    CHECK(!isTold(opensLater));
}
