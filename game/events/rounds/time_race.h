#pragma once

#include "engine/objects/component_type.h"
#include "game/events/rounds/lone_round.h"

namespace game::events {

class ClockFood;

class TimeIncreasingGameModeParameters : public StagedEventParameters {
public:
    static void Describe(engine::Fields<TimeIncreasingGameModeParameters>& fields);
    void Validate(std::vector<std::string>& problems) const override;
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;

    int initialTime = 40;        // seconds on the clock
    int timeToRespawnFood = 10;  // seconds
    engine::Ref<ClockFood> clockPrefab;
    std::vector<engine::Vec2> clockPoints;  // of the place; a clock lies there or close by
    engine::Ref<engine::Object> clocksCollectedScoreView;  // beside the hole
    engine::Ref<engine::Object> addTimeView;               // beside the round's clock
};

// A clock that lies about: who swallows it has more time. It is worth no point, and doesn't come back.
class ClockFood : public engine::Component {
public:
    static void Describe(engine::Fields<ClockFood>& fields);

    void Begin();  // once it stands in its place
    engine::Event<ClockFood&> onEated;
    int timePrice = 5;  // seconds

private:
    void OnEat();

    engine::Ref<engine::Object> destroyParticle;  // a template; it bursts where the clock stood
    engine::Vec3 place{};
};

// So many things, whatever their size, before the clock has run out.
class TimeIncreasingGameModeHandler : public LoneRound {
public:
    explicit TimeIncreasingGameModeHandler(const TimeIncreasingGameModeParameters& parameters)
        : LoneRound(parameters, parameters.timeToRespawnFood), _parameters(parameters) {}

    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnEatFoodMath(rounds::ObjScore& food) override;
    void OnPlayerScoreAddReaction(rounds::PlayerControl& player) override;
    void OnTimerEnd(rounds::GameManager&) override { Lose(); }
    bool HasRewardBoosters() const override { return false; }  // clocks are what helps here
    void OnStopGameReaction(rounds::GameManager& gameManager) override;
    void ForceCompleteStage() override {}

private:
    void SpawnClocks();
    void OnClockEaten(ClockFood& clock);

    const TimeIncreasingGameModeParameters& _parameters;
    int points = 0;
    bool isClockEaten = false;  // a moment ago: it shows no point
};

}
