/*
 * Runs a hunt for odd things against the clock, with finds that carry over between rounds.
 * FoodPreInitCommand swaps marked things for odd ones, OnEatFoodMath adds up those that are eaten,
 * and reaching the goal wins the stage. If time runs out first, the total is saved and the round
 * ends. OnStopGameReaction then shows the result and reports it.
 */
#include "game/events/rounds/oddity_hunt.h"

#include "game/events/rounds/map_inventory.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/rounds/action_analytics.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "game/services/analytics_controller.h"
#include "game/shell/sound/audio_system.h"
#include "utilities/types/enum_name.h"

namespace game::events {

using rounds::LocalInformation;
using rounds::ObjScore;
using services::AnalyticsController;

void OddityGameModeParameters::Describe(engine::Fields<OddityGameModeParameters>& fields) {
    fields.Include<StagedEventParameters>();
    fields("roundTime", &OddityGameModeParameters::roundTime).Range(1, 3600);
}

void OddityGameModeParameters::Validate(std::vector<std::string>& problems) const {
    StagedEventParameters::Validate(problems);
    const MapInventory* const map = MapInventory::Of(sceneId);
    for (std::size_t i = 0; map && i < stages.size(); ++i) {
        const int spots = map->oddSpots[i];
        if (spots >= stages[i].goal) continue;
        problems.push_back(fmt::format("{} wants {} odd things, but its map hides {}", NameOfStage(i), stages[i].goal, spots));
    }
}

std::unique_ptr<rounds::BaseGameModeHandler> OddityGameModeParameters::GetModeHandler() const {
    // The handler keeps a reference to these parameters, so they must outlive it.
    return std::make_unique<OddityGameModeHandler>(*this);
}

void OddItem::Describe(engine::Fields<OddItem>& fields) {
    fields("scoreAmount", &OddItem::scoreAmount).Range(1, 100);
    fields("voice", &OddItem::voice);
}

void SwappingItem::Describe(engine::Fields<SwappingItem>& fields) {
    fields("replaceObjects", &SwappingItem::replaceObjects);
    fields("stageId", &SwappingItem::stageId).Range(0, EventProgress::stages - 1);
}

ObjScore* SwappingItem::Replace(ObjScore& old, const engine::Object& oddTemplate) {
    engine::Object& odd = engine::Instantiate(oddTemplate, old.object.Parent());
    // Scales multiply: a template of scale 2 in place of a thing at 1.5 stands at 3.
    odd.transform.SetLocalScale(odd.transform.LocalScale() * old.transform.LocalScale());
    odd.transform.SetPositionAndRotation(old.transform.Position(), old.transform.Rotation());
    engine::Destroy(&old.object);
    return odd.Get<ObjScore>();
}

// found goes on from the saved count. prefs, before and found must stay declared in this order, as
// each is set from the one before it.
OddityGameModeHandler::OddityGameModeHandler(const OddityGameModeParameters& parameters)
    : EventRound(parameters), _parameters(parameters), before(prefs.Found()), found(before) {}

std::vector<ObjScore*> OddityGameModeHandler::FoodPreInitCommand(std::vector<ObjScore*> food) {
    for (ObjScore*& each : food) {
        const auto* const swapping = each->TryGetParameter<SwappingItem>();
        // Marks for other stages are left alone, so those things stay ordinary in this round.
        if (!swapping || swapping->stageId != round.index) continue;
        const engine::Ref<engine::Object>& wanted = swapping->replaceObjects ? swapping->replaceObjects : round.stage.picture;
        // each refers into the list, so the new thing takes the place of the destroyed one there.
        each = engine::Ref(SwappingItem::Replace(*each, *wanted)).Get();
        const auto* const odd = each->TryGetParameter<OddItem>();
        if (odd && odd->voice) each->onEatAction.AddFunction(each, [voice = odd->voice] { shell::AudioSystem::Play(voice, engine::MixerGroup::PauseAction); });
    }
    return food;
}

void OddityGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    gameManager.InitTimeObject();
    gameManager.InitPercentObject();
    StartClock(_parameters.roundTime);
    round.ShowTask(found);
}

void OddityGameModeHandler::OnEatFoodMath(ObjScore& food) {
    // The total may pass the goal: with a goal of 12, 11 found plus a scoreAmount of 3 gives 14.
    if (const auto* const odd = food.TryGetParameter<OddItem>(); odd && found < round.stage.goal) {
        found += odd->scoreAmount;
        if (EventTaskUI* const task = round.task()) task->SetProgress(found);
    }
    EventRound::OnEatFoodMath(food);
    if (found >= round.stage.goal) WinStage();
}

// Time is up: that is no defeat, as the rest can be found in the next round.
void OddityGameModeHandler::OnTimerEnd(rounds::GameManager&) {
    // This saves the total, not this round's share: 3 from before and 4 now give 7. It comes
    // before Decide, which ends the round.
    prefs.SaveProgress(found);
    Decide();
}

void OddityGameModeHandler::OnStopGameReaction(rounds::GameManager&) {
    StopWaiting();
    round.OnStopGame(before, found);
    // A before of 0 means that the round began without saved finds.
    if (StageRound::IsWon() && before == 0) progress::AchievementController::OnCompleteOddityStageOneTry();

    const std::string stage = fmt::format("{}_Stage-{}", utilities::types::EnumName(type()).ToString(), round.index);
    AnalyticsController::Send("OddityEvent", "OddityLevelStatus", fmt::format("{}_{}", stage, StageRound::IsWon() ? "Win" : "Lose"));
    // Multiplied first, since whole numbers would drop the share: 7 of 12 gives 58, where 7 / 12
    // alone is 0.
    AnalyticsController::Send("OddityEvent", stage + "_Progress", std::int64_t{found * 100 / round.stage.goal});
}

std::vector<engine::Analytics::Parameter> OddityGameModeHandler::GetOnStopGameAnalyticsData() const {
    return {{rounds::ActionAnalytics::PERCENT, static_cast<double>(LocalInformation::round.percent)}};
}

void OddityGameModeHandler::ForceCompleteStage() {
    // Sets the count to the goal, so that the result and the reported progress fit the win.
    found = round.stage.goal;
    WinStage();
}

}
