#pragma once

#include <functional>
#include <memory>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "engine/sound/audio_clip.h"
#include "game/modes/clean_up_mode.h"
#include "game/rounds/rules/event_modes.h"
#include "game/shell/names/event_types.h"

namespace engine {
class Button;
class Image;
class Text;
}
namespace game::rewards {
class PaidReward;
}
namespace utilities::animations {
class DoAnimation;
}

namespace game::modes {

class ZubosGameModeParameters : public rounds::BaseEventModeParameters {
public:
    static void Describe(engine::Fields<ZubosGameModeParameters>& fields);
    std::unique_ptr<rounds::BaseGameModeHandler> GetModeHandler() const override;
    std::unique_ptr<rounds::BaseGameModeHandler> GetVIPModeHandler() const override;

    int roundTime = 60;  // seconds
    engine::Ref<engine::Object> gameOverForm;  // templates
    engine::Ref<engine::Object> pauseForm;
    engine::Ref<engine::Object> additionalZubos;  // the round's counter
};

// How many rounds of a variant were played since it began.
struct ZubosEventPrefs {
    static int LoadGamesCount(int variant);
    static void SaveGamesCount(int variant, int value);
};

// A coin or a sack that lies about. It is food, too; what it is worth arrives when it has fallen in.
//
//     <ObjScore> <onEatActions> <call operation="ZuboFoodComponent.OnEat"/> </onEatActions> </ObjScore>
//     <ZuboFoodComponent price="12"/>
class ZuboFoodComponent : public engine::Component {
public:
    static void Describe(engine::Fields<ZuboFoodComponent>& fields);

    int price() const { return _price; }
    void Init(std::function<void(int)> onEat) { _onEat = std::move(onEat); }
    void OnEat();

private:
    int _price = 1;
    engine::AudioClip* _sound = nullptr;
    std::function<void(int)> _onEat;
};

// What a round has brought so far. Coins fly there; that is only for show.
class FoundZubosCounter : public engine::Component {
public:
    static void Describe(engine::Fields<FoundZubosCounter>& fields);
    void Add(int price);

private:
    engine::Routine Arrive(engine::Ref<engine::Object> coin, int price);

    engine::Ref<engine::Object> coin;    // template
    engine::Ref<engine::Image> target;   // where coins fly to
    engine::Ref<engine::Text> count;
    engine::Ref<utilities::animations::DoAnimation> pulse;
    int shown = 0;
};

// One minute, eighty coins, nobody else. Nothing comes back.
class ZubosGameModeHandler : public CleanUpModeHandler, public rounds::IFoodPreInitCommand, public rounds::IEventGameMode {
public:
    explicit ZubosGameModeHandler(const ZubosGameModeParameters& parameters) : CleanUpModeHandler(parameters), _parameters(parameters) {}

    shell::GameModeTypes type() const override { return _parameters.eventType; }
    bool isHaveStoryTasks() const override { return false; }
    rounds::ResultParts resultParts() const override { return {.points = true, .percent = true}; }

    std::vector<rounds::ObjScore*> FoodPreInitCommand(std::vector<rounds::ObjScore*> food) override;
    void InitMainObjects(rounds::GameManager& gameManager) override;
    engine::Object* CreateGameOverObject(rounds::GameManager& gameManager, engine::Camera& mainCamera) override;
    rounds::PauseFormView* CreatePauseObject() override;
    void OnTimerEnd(rounds::GameManager& gameManager) override;
    void OnStopGameReaction(rounds::GameManager& gameManager) override;
    void OnCreateAdditionalZubo() override {}  // there are enough about
    bool beginsAtEasyPoint() const override { return true; }  // trails of coins lead from there
    bool HasChosenBoosters() const override { return false; }
    bool HasRewardBoosters() const override { return false; }
    void RefreshProgressTasks(const progress::ObjectType*, bool) override {}
    void RefreshCompleteTasks(bool) override {}
    std::vector<engine::Analytics::Parameter> GetOnStopGameAnalyticsData() const override;
    void ForceCompleteStage() override {}

    void CollectObj(int zubosCount);

protected:
    void Decide() override;  // nobody loses, but without a coin nothing is won
    void ShowFound();  // on the result, which hands it out
    void SendFound(const char* event, int gamesCount) const;

private:
    const ZubosGameModeParameters& _parameters;
    engine::Ref<FoundZubosCounter> _counter;
    int _collectedZubos = 0;
};

// The end of such a round: the player takes what he has found, and goes back to the map.
class ZubosAftergameUI : public engine::Component {
public:
    static void Describe(engine::Fields<ZubosAftergameUI>& fields);
    void Show(int zubosCount);

private:
    void OnClaim();
    engine::Routine Leave();

    engine::Ref<engine::Button> _claimButton;
    engine::Ref<engine::Text> _countText;
    engine::Ref<engine::Object> _barrowful;  // until it is taken; empty if nothing was found
    engine::Ref<engine::Object> _confetti;   // unless nothing was found
    engine::Ref<utilities::animations::DoAnimation> _showAnimation;
    float _beforeExitDelay = 1;  // seconds
    int _zubosCount = 0;
    std::shared_ptr<rewards::PaidReward> _coins;  // the player's already; none if nothing was found
    bool _isClaimed = false;
};

}
