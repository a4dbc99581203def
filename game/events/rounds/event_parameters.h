#pragma once

#include <functional>

#include "game/events/event_progress.h"
#include "game/progress/object_type.h"
#include "game/rewards/cards/base_bonus.h"
#include "game/rounds/rules/event_modes.h"

namespace game::events {

// One of an event's three stages. What a kind has no use for stays empty.
struct EventStageData {
    int goal = 1;                       // things, rivals or points
    engine::Ref<engine::Object> picture;  // template of what the player goes for
    utilities::types::LocalizationTerm taskTerm;  // "$" is the goal
    progress::ObjectType foodType;      // what counts when things are collected
    int clocks = 0;                     // on the map of a race
    std::shared_ptr<rewards::BaseBonus> reward;

    static void Describe(engine::Fields<EventStageData>& fields);
};

// What the kinds with stages have in common.
class StagedEventParameters : public rounds::BaseEventModeParameters {
public:
    static void Describe(engine::Fields<StagedEventParameters>& fields);
    void Validate(std::vector<std::string>& problems) const override;

    // Rewards grow with the player's skins. They show the amount that they will give, however often they are asked, and a
    // claimed one what it has given.
    void ConfigureBonus(rewards::BaseBonus& reward) const;
    rewards::BonusLook LookOf(int stage, const EventProgress& reached) const;
    // `then` runs in the frame in which the player has it.
    void Claim(int stage, const EventProgress& reached, std::function<void()> then) const;

    // Where a stage is written, and which it is, for what is wrong with it.
    std::string NameOfStage(std::size_t index) const;

    std::vector<EventStageData> stages;
    std::shared_ptr<rewards::BaseBonus> gift;  // at the end of the three
    float minRewardMultiplier = 0;  // on coins, with one skin
    float maxRewardMultiplier = 0;  // with all; 0: coins grow by themselves

    engine::Ref<engine::Object> pauseForm;  // templates
    engine::Ref<engine::Object> gameOverForm;
    engine::Ref<engine::Object> actionTaskUI;
};

}
