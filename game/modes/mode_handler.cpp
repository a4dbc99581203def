/*
 * Gives the rules of a round their default behaviour: points for rivals, upkeep of tasks, and the
 * way from the last moment to the result. That way starts in OnStopGameReaction and runs through
 * the end animation and an advertisement to ShowAfterGame, each step started by the callback of
 * the one before. The result is looked up in the shared round, not handed along, so it has to be
 * there by then. In Dzen the animation and the tasks are left out.
 */
#include "game/modes/mode_handler.h"

#include "engine/events/event_bus.h"
#include "game/modes/tutorial_controller.h"
#include "game/progress/game_task_controller.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/enemy.h"
#include "game/rounds/game_controller.h"
#include "game/rounds/game_events.h"
#include "game/rounds/in_game_task_data.h"
#include "game/rounds/local_information.h"
#include "game/screens/action_ui.h"
#include "game/screens/after_game.h"
#include "game/screens/pause_form_view.h"
#include "game/shell/application_controller.h"
#include "game/shell/game_ads_utility.h"
#include "game/shell/prefabs_container.h"

namespace game::modes {

using rounds::LocalInformation;
using shell::ApplicationController;

namespace {

const shell::PrefabsContainer& Prefabs() { return *ApplicationController::gameController->prefabsContainer; }
engine::Object* Display() { return &LocalInformation::round.mainCanvas->object; }
// Null when the prefabs name no factory; both callers check for that.
screens::AfterGameFactory* Factory() {
    const engine::Ref<engine::Object>& factory = Prefabs().aftergameFactory;
    return factory ? factory->Get<screens::AfterGameFactory>() : nullptr;
}

}

// Answers false by default, so that there is something to call before another reaction is set.
BaseGameModeHandler::BaseGameModeHandler() : _onPlayerKilled([](rounds::Enemy&, bool) { return false; }) {}

engine::Object* BaseGameModeHandler::CreateGameOverObject(rounds::GameManager&, engine::Camera&) {
    if (ApplicationController::isDzen) return shell::MakeFrom(Prefabs().gameOverDzen, Display());
    const screens::AfterGameFactory* factory = Factory();
    if (!factory) return nullptr;
    screens::AfterGameMenu& menu = factory->GetAfterGame();
    menu.Initialize();
    return &menu.object;
}

screens::PauseFormView* BaseGameModeHandler::CreatePauseObject() {
    const engine::Ref<engine::Object>& form = ApplicationController::isDzen ? Prefabs().pauseFormDzen : Prefabs().pauseForm;
    return shell::MakeFrom<screens::PauseFormView>(form, Display());
}

// Returns the rival's new total, not the points gained: 40 points and a table entry of 10 give 50.
int BaseGameModeHandler::GetScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) {
    return LocalInformation::round.scores[current] += ApplicationController::gameController->scoreEatEnemy.at(targetLevel);
}

int BaseGameModeHandler::GetScoreByEnemyEatingFood(rounds::Enemy& current, int targetLevel, float scoreMultiplier) {
    const int points = ApplicationController::gameController->scoreEatFood.at(targetLevel);
    // The cast drops the fraction of the scaled points: 5 at a multiplier of 1.5 add 7. Here too
    // the new total is returned.
    return LocalInformation::round.scores[current] += static_cast<int>(static_cast<float>(points) * scoreMultiplier);
}

void BaseGameModeHandler::OnCreateAdditionalZubo() { shell::MakeFrom(Prefabs().additionalZubo, Display()); }

void BaseGameModeHandler::RefreshProgressTasks(const progress::ObjectType* thisType, bool ignoreFoodTasks, bool hasGameEnded) {
    if (const auto& tasks = LocalInformation::round.gameTaskController) {
        tasks->RefreshProgressTasks(thisType, ignoreFoodTasks, hasGameEnded);
    }
}

void BaseGameModeHandler::RefreshCompleteTasks(bool hasGameEnded) {
    if (const auto& tasks = LocalInformation::round.gameTaskController) tasks->RefreshCompleteTasks(hasGameEnded);
}

void BaseGameModeHandler::CreateLastChancePrefab() {
    LocalInformation::round.lastChance = shell::MakeFrom(ApplicationController::prefabs->lastChance, Display());
}

bool BaseGameModeHandler::CheckIsFirstTaskFinished() const { return progress::MapsDataBase::IsFirstTaskFinished(); }

// Progress is refreshed before completion, with no object type and with food tasks ignored, since
// no bite stands behind this call.
void BaseGameModeHandler::CheckTasks(bool hasGameEnded) {
    if (ApplicationController::isDzen) return;
    RefreshProgressTasks(nullptr, true, hasGameEnded);
    RefreshCompleteTasks(hasGameEnded);
}

// Other eatables pass through without effect, as only rivals can be contest targets.
void BaseGameModeHandler::OnEnemyEaten(rounds::IEatable& eatable) {
    if (const auto* enemy = dynamic_cast<const rounds::Enemy*>(&eatable)) rounds::InGameTaskData::RemoveContestTarget(*enemy);
}

void BaseGameModeHandler::OnStopGameReaction(rounds::GameManager&) {
    // Returns before the task data, the animation and the broadcast below, so listeners to
    // FinishAdditionalZubos hear nothing in Dzen.
    if (ApplicationController::isDzen) {
        shell::GameADSUtility::TryShowInterstitial([this] { ShowAfterGame(); });
        return;
    }
    SetTaskDataInAfterGame();
    const engine::Ref<engine::Object>& animation =
        ApplicationController::isWin ? Prefabs().afterGameWinEndAnimation : Prefabs().afterGameLoseEndAnimation;
    StartAfterGameFlow(shell::MakeFrom<screens::AfterGameEndAnimation>(animation, Display()));
    // Sent once the flow has been started; it does not wait for ShowAfterGame.
    engine::EventBus::Broadcast(rounds::GameEvents::FinishAdditionalZubos);
}

void BaseGameModeHandler::SetTaskDataInAfterGame() {
    const auto& gameOver = LocalInformation::round.gameOver;
    if (auto* menu = gameOver ? gameOver->Get<screens::AfterGameMenu>() : nullptr) menu->SetTaskData();
}

void BaseGameModeHandler::StartAfterGameFlow(screens::AfterGameEndAnimation* endAnimation) {
    // Both callbacks hold a bare this, so the handler must live until the animation and the
    // advertisement have called back.
    const auto showAdvertisement = [this] { shell::GameADSUtility::TryShowInterstitial([this] { ShowAfterGame(); }); };
    // Without an animation the advertisement follows directly, so the result is still reached.
    if (endAnimation) endAnimation->Show(showAdvertisement);
    else showAdvertisement();
}

void BaseGameModeHandler::ShowAfterGame() {
    const auto& gameOver = LocalInformation::round.gameOver;
    // Looked up afresh, because the callback may come long after the round has stopped.
    if (!gameOver) return;
    if (auto* menu = gameOver->Get<screens::AfterGameMenu>()) {
        // Submenus are added before Show, so that they are in place when the menu appears; without
        // a factory it shows alone.
        if (const screens::AfterGameFactory* factory = Factory()) factory->TryAddSubMenus(*menu);
        menu->Show(TutorialController::IsPlayed());
    } else {
        // A result object without an AfterGameMenu has nothing to start and is only switched on.
        gameOver->SetActive(true);
    }
}

}
