#pragma once

#include "engine/sound/audio_clip.h"
#include "game/events/rounds/event_round.h"
#include "game/modes/clean_up_mode.h"
#include "game/rounds/food/obj_score.h"

namespace game::events {

class OddityGameModeParameters : public StagedEventParameters, public rounds::IHaveRoundTime {
public:
    static void Describe(engine::Fields<OddityGameModeParameters>& fields);
    void Validate(std::vector<std::string>& problems) const override;
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;
    int getRoundTime() const override { return roundTime; }

    int roundTime = 90;  // seconds
};

// Something that stands among its likes and isn't one of them.
struct OddItem : rounds::FoodParameter {
    int scoreAmount = 1;
    engine::AudioClip* voice = nullptr;  // as it falls
    static void Describe(engine::Fields<OddItem>& fields);
};

// On an ordinary thing: in the rounds of one stage, something odd stands in its place.
struct SwappingItem : rounds::FoodParameter {
    engine::Ref<engine::Object> replaceObjects;  // a template; none for what the stage looks for
    int stageId = 0;

    static rounds::ObjScore* Replace(rounds::ObjScore& old, const engine::Object& odd);
    static void Describe(engine::Fields<SwappingItem>& fields);
};

// Against the clock. What was found stays for the next round.
class OddityGameModeHandler : public EventRound<modes::CleanUpModeHandler>, public rounds::IFoodPreInitCommand {
public:
    explicit OddityGameModeHandler(const OddityGameModeParameters& parameters);

    std::vector<rounds::ObjScore*> FoodPreInitCommand(std::vector<rounds::ObjScore*> food) override;
    void InitMainObjects(rounds::GameManager& gameManager) override;
    void OnEatFoodMath(rounds::ObjScore& food) override;
    void OnTimerEnd(rounds::GameManager& gameManager) override;
    void OnStopGameReaction(rounds::GameManager& gameManager) override;
    std::vector<engine::Analytics::Parameter> GetOnStopGameAnalyticsData() const override;
    void ForceCompleteStage() override;

private:
    const OddityGameModeParameters& _parameters;
    const OddityEventPrefs prefs;
    int before;  // found in earlier rounds
    int found;
};

}
