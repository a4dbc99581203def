#include "game/events/cycle/event_kinds.h"

#include <algorithm>
#include <stdexcept>

namespace game::events {

namespace {

const StageTrackPrefs timeRace({.stagesDone = "TIME_INCREASING_STAGE_DONE_COUNT",
                                    .isClaimedStageReward = "TIME_INCREASINGIS_CLAIMED_STAGE_REWARD",
                                    .claimedRewardsCount = "TIME_INCREASINGCLAIMED_REWARDS_COUNT",
                                    .isClaimedGift = "TIME_INCREASINGIS_CLAIMED_GIFT"});
const StageTrackPrefs enemiesHunt({.stagesDone = "ENEMIES_HUNT_STAGES_DONE_COUNT",
                                       .isClaimedStageReward = "ENEMIES_HUNT_IS_CLAIMED_STAGE_REWARD",
                                       .claimedRewardsCount = "ENEMIES_HUNT_CLAIMED_REWARDS_COUNT",
                                       .isClaimedGift = "ENEMIES_HUNT_IS_CLAIMED_GIFT",
                                       .eventNumber = "ENEMIES_HUNT_EVENT_NUMBER",
                                       .isNeedUnlockingAnimation = "ENEMIES_HUNT_IS_NEED_UNLOCKING_ANIMATION"});
const StageTrackPrefs collectingObjects({.stagesDone = "COLLECTING_OBJECTS_STAGES_DONE_COUNT",
                                             .isClaimedStageReward = "COLLECTING_OBJECTS_IS_CLAIMED_STAGE_REWARD",
                                             .claimedRewardsCount = "COLLECTING_OBJECTS_CLAIMED_REWARDS_COUNT",
                                             .isClaimedGift = "COLLECTING_OBJECTS_IS_CLAIMED_GIFT",
                                             .eventNumber = "COLLECTING_OBJECTS_COLLECTING_OBJECTS_EVENT_NUMBER"});
const OddityEventPrefs oddityHunt;

using enum shell::GameModeTypes;
const EventKind kinds[] = {
    {"TimeIncreasing", "Gulpix.GameModes.EventModes.TimeIncreasingEvent.TimeIncreasingGameModeHandler", EventTimeIncreasingMilitary, 4, &timeRace},
    {"Oddity", "Gulpix.GameModes.EventModes.OddityHunt.OddityGameModeHandler", EventOddityFarm, 5, &oddityHunt},
    {"CollectingObjects", "Gulpix.GameModes.EventModes.CollectingObjects.CollectingObjectsGameModeHandler", EventCollectingObjectsHouse, 5, &collectingObjects},
    {"EnemiesHunt", "Gulpix.GameModes.EventModes.EnemiesHunt.EnemiesHuntGameModeHandler", EventEnemiesHuntMilitary, 5, &enemiesHunt},
    {"GoldenFever", "Gulpix.GameModes.EventModes.GoldenFever.ZubosGameModeHandler", EventZubosCastle, 2, nullptr},
};

}

std::span<const EventKind> EventKind::All() { return kinds; }

const EventKind& EventKind::Of(shell::GameModeTypes event) {
    const auto found = std::ranges::find_if(kinds, [&](const EventKind& kind) {
        return kind.VariantOf(event) >= 0 && kind.VariantOf(event) < kind.variants;
    });
    if (found == std::end(kinds)) throw std::invalid_argument("This mode is no event");
    return *found;
}

}
