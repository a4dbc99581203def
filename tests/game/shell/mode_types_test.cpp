/*
 * Checks that each conversion gives the variant named by a mode of its own event, and a fixed
 * default for the other modes tried.
 */
#include "game/shell/names/mode_types.h"

#include <doctest/doctest.h>

using namespace game::shell;
using enum game::shell::GameModeTypes;

TEST_CASE("An event's mode tells its variant, any other mode the first one") {
    CHECK(GameModeExtension::ConvertToZubosEvent(EventZubosTown) == ZubosEventType::Town);
    CHECK(GameModeExtension::ConvertToOddityEvent(EventOddityNecro) == OddityEventType::Necro);
    CHECK(GameModeExtension::ConvertToCollectingObjectsEvent(EventCollectingObjectsFarm2) == CollectingObjectsEventType::Farm2);
    CHECK(GameModeExtension::ConvertToHuntEvent(EventEnemiesHuntGoblins) == EnemiesHuntEventType::Goblins);
    CHECK(GameModeExtension::ConvertToTimeIncreasingEvent(EventTimeIncreasingWestern) == TimeIncreasingEventType::Western);
    CHECK(GameModeExtension::ConvertToTimeIncreasingEvent(Classic) == TimeIncreasingEventType::Military);
    // A mode of another event counts as foreign just as Classic does, so its own variant, Goblins,
    // has no influence and the default, Farm, comes out.
    CHECK(GameModeExtension::ConvertToOddityEvent(EventEnemiesHuntGoblins) == OddityEventType::Farm);
}
