/*
 * Holds the table that ties each kind of event to its analytics name, its preference key, its
 * range of modes and the object that stores its progress. Other code starts from a mode, finds its
 * kind with Of, and reaches the progress from there without knowing which kind it is. The variants
 * of one kind point to the same progress object, so starting one has to clear what another has
 * reached. A kind with null progress is outside the loop of events that take turns.
 */
#include "game/events/cycle/event_kinds.h"

#include <algorithm>
#include <stdexcept>

namespace game::events {

namespace {

// These strings are the names under which progress is saved, so they must stay as they are, uneven
// underscores included, or players lose their stages. The two optional keys are left null here:
// starts aren't counted, and TakeIsNeedUnlockingAnimation answers true each time.
const StageTrackPrefs timeRace({.stagesDone = "TIME_INCREASING_STAGE_DONE_COUNT",
                                .isClaimedStageReward = "TIME_INCREASINGIS_CLAIMED_STAGE_REWARD",
                                .claimedRewardsCount = "TIME_INCREASINGCLAIMED_REWARDS_COUNT",
                                .isClaimedGift = "TIME_INCREASINGIS_CLAIMED_GIFT",
                                .paid = "TIME_INCREASING_PAID"});
const StageTrackPrefs enemiesHunt({.stagesDone = "ENEMIES_HUNT_STAGES_DONE_COUNT",
                                   .isClaimedStageReward = "ENEMIES_HUNT_IS_CLAIMED_STAGE_REWARD",
                                   .claimedRewardsCount = "ENEMIES_HUNT_CLAIMED_REWARDS_COUNT",
                                   .isClaimedGift = "ENEMIES_HUNT_IS_CLAIMED_GIFT",
                                   .paid = "ENEMIES_HUNT_PAID",
                                   .eventNumber = "ENEMIES_HUNT_EVENT_NUMBER",
                                   .isNeedUnlockingAnimation = "ENEMIES_HUNT_IS_NEED_UNLOCKING_ANIMATION"});
// Counts how often it was begun, but has no key for the unlocking animation, so that one is always
// reported as needed.
const StageTrackPrefs collectingObjects({.stagesDone = "COLLECTING_OBJECTS_STAGES_DONE_COUNT",
                                         .isClaimedStageReward = "COLLECTING_OBJECTS_IS_CLAIMED_STAGE_REWARD",
                                         .claimedRewardsCount = "COLLECTING_OBJECTS_CLAIMED_REWARDS_COUNT",
                                         .isClaimedGift = "COLLECTING_OBJECTS_IS_CLAIMED_GIFT",
                                         .paid = "COLLECTING_OBJECTS_PAID",
                                         .eventNumber = "COLLECTING_OBJECTS_COLLECTING_OBJECTS_EVENT_NUMBER"});
const OddityEventPrefs oddityHunt;

// The second column becomes part of the saved keys for state, times and bonus time. Changing it
// would make a running event look as if it had never begun.
const EventKind kinds[] = {
    {"TimeIncreasing", "Gulpix.GameModes.EventModes.TimeIncreasingEvent.TimeIncreasingGameModeHandler", &shell::timeIncreasingEvents, &timeRace},
    {"Oddity", "Gulpix.GameModes.EventModes.OddityHunt.OddityGameModeHandler", &shell::oddityEvents, &oddityHunt},
    {"CollectingObjects", "Gulpix.GameModes.EventModes.CollectingObjects.CollectingObjectsGameModeHandler", &shell::collectingObjectsEvents, &collectingObjects},
    {"EnemiesHunt", "Gulpix.GameModes.EventModes.EnemiesHunt.EnemiesHuntGameModeHandler", &shell::enemiesHuntEvents, &enemiesHunt},
    {"GoldenFever", "Gulpix.GameModes.EventModes.GoldenFever.ZubosGameModeHandler", &shell::zubosEvents, nullptr},
};

}

std::span<const EventKind> EventKind::All() { return kinds; }

const EventKind& EventKind::Of(shell::GameModeTypes event) {
    // A mode belongs to the kind whose range holds its number. The ranges must not overlap, as the
    // first match wins.
    const auto found = std::ranges::find_if(kinds, [&](const EventKind& kind) { return kind.variants->Has(static_cast<int>(event)); });
    // Callers get a reference and can't be told of a miss, so a mode outside all ranges throws.
    if (found == std::end(kinds)) throw std::invalid_argument("This mode is no event");
    return *found;
}

std::array<shell::GameModeTypes, shell::EventTypes::variants> EventKind::Events() const {
    std::array<shell::GameModeTypes, shell::EventTypes::variants> events;
    for (int variant = 0; variant < shell::EventTypes::variants; ++variant) {
        // Modes of a kind are numbered in a row: variant 2 is first + 2, and VariantOf turns that
        // back into 2.
        events[variant] = static_cast<shell::GameModeTypes>(variants->first + variant);
    }
    return events;
}

}
