/*
 * Gives game modes their default course of a round: points for rivals, progress of tasks, the last
 * chance and what follows the end. OnStopGameReaction parts two ways. A free round is paid and
 * goes past an advertisement to its form; another one goes through end animation, advertisement
 * and opened content to the result. These steps are chained by callbacks that hold `this`, so the
 * handler must outlive the last of them. The round, its place and the display come from
 * LocalInformation and must be set beforehand.
 */
#include "game/rounds/rules/mode_handler.h"

#include "engine/events/event_bus.h"
#include "game/money/money.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/unlocks/opened_content_stack.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/after_game.h"
#include "game/rounds/display/collect_additional_zubos.h"
#include "game/rounds/display/continue_offer.h"
#include "game/rounds/display/pause_form_view.h"
#include "game/rounds/display/pvp_points_bar_controller.h"
#include "game/rounds/display/win_form.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/skin_ability.h"
#include "game/rounds/tasks/game_task_controller.h"
#include "game/services/rs_controller.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/names/game_events.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "game/skins/skins_data_base.h"

namespace game::rounds {

using shell::ApplicationController;
using shell::GameADSUtility;
using shell::MakeFrom;

namespace {

const shell::PrefabsContainer& Prefabs() { return *LocalInformation::round.place->prefabsContainer; }
engine::Object* Display() { return LocalInformation::display.Root(); }
// Null if the place names no factory; callers have to allow for that.
AfterGameFactory* Factory() {
    const engine::Ref<engine::Object>& factory = Prefabs().aftergameFactory;
    return factory ? factory->Get<AfterGameFactory>() : nullptr;
}

// Null in a free round, which ends with a form of its own.
AfterGameMenu* Result() {
    const engine::Ref<engine::Object>& shown = LocalInformation::display.gameOver;
    return shown ? shown->Get<AfterGameMenu>() : nullptr;
}

// The more skins the player owns, the more a free round is worth.
void PayFreeRound(int reward) {
    constexpr float _DZEN_PER_SKIN_MULTIPLIER = 1.5f;
    // With 4 skins the factor is 6, so a reward of 10 pays 60. Without skins the factor would be
    // 0, and the lower bound of 1 below keeps the plain reward. Fractions are cut: one skin and a
    // reward of 5 give 7.
    const float factor = static_cast<float>(ApplicationController::run.skinsData->GetOpenedCount()) * _DZEN_PER_SKIN_MULTIPLIER;
    // The sum replaces the round's earlier value, and the same sum is added to the player's money.
    int& coins = LocalInformation::round.dzenZubos;
    coins = static_cast<int>(std::max(factor, 1.0f) * static_cast<float>(reward));
    money::Money::softMoney->Add(coins);
}

}

// False without such an ability; otherwise the ability's own answer.
bool BaseGameModeHandler::OnPlayerKilled(Enemy& killer, bool isGameOver) {
    auto* const ability = TryGetAbility<skins::IOnKilledSkinAbility>();
    return ability && ability->Activate(killer, isGameOver);
}

const BaseGameModeHandler::Scores& BaseGameModeHandler::ranking() const { return LocalInformation::round.scores; }

void BaseGameModeHandler::OnEnableWinForm(PvpPointsBarController& pointsBar) { pointsBar.SetScores(ranking()); }

// Null if the template or the factory is missing. The form of a free round is connected to the
// manager and the camera here, before the caller gets it.
engine::Object* BaseGameModeHandler::CreateGameOverObject(GameManager& manager, engine::Camera& mainCamera) {
    if (LocalInformation::round.isFree) {
        WinFormController* const form = MakeFrom<WinFormController>(Prefabs().gameOverDzen, Display());
        if (!form) return nullptr;
        form->ConnectManager(manager);
        form->ConnectMainCamera(mainCamera);
        return &form->object;
    }
    const AfterGameFactory* factory = Factory();
    if (!factory) return nullptr;
    return &factory->GetAfterGame().object;
}

PauseFormView* BaseGameModeHandler::CreatePauseObject() {
    const engine::Ref<engine::Object>& form = LocalInformation::round.isFree ? Prefabs().pauseFormDzen : Prefabs().pauseForm;
    return MakeFrom<PauseFormView>(form, Display());
}

// Returns the rival's new total, not the points just won. A level outside the place's table
// throws.
int BaseGameModeHandler::GetScoreByEnemyEatingEnemy(Enemy& current, int targetLevel) {
    return LocalInformation::round.scores[current] += LocalInformation::round.place->scoreEatEnemy.at(targetLevel);
}

int BaseGameModeHandler::GetScoreByEnemyEatingFood(Enemy& current, int targetLevel, float scoreMultiplier) {
    const int points = LocalInformation::round.place->scoreEatFood.at(targetLevel);
    // The product is cut before it is added: 5 points at 1.5 bring 7.
    return LocalInformation::round.scores[current] += static_cast<int>(static_cast<float>(points) * scoreMultiplier);
}

void BaseGameModeHandler::OnCreateAdditionalZubo() {
    // The count is taken and set to 0 in one step, so the next call can't add the same ones again.
    // This happens even when no panel is open. A call with nothing gathered still adds 1 to the
    // panel.
    const int gathered = std::exchange(LocalInformation::round.tempAdditionalZubos, 0);
    if (auto* const panel = CollectAdditionalZubos::Current()) panel->AddZubos(std::max(gathered, 1));
}

// `swallowed` is null when no object caused the call, as in CheckTasks. Without a task controller
// nothing happens.
void BaseGameModeHandler::RefreshProgressTasks(const progress::ObjectType* swallowed, bool hasGameEnded) {
    if (const auto& tasks = LocalInformation::round.gameTaskController) {
        tasks->RefreshProgressTasks(swallowed, hasGameEnded);
    }
}

void BaseGameModeHandler::RefreshCompleteTasks(bool hasGameEnded) {
    if (const auto& tasks = LocalInformation::round.gameTaskController) tasks->RefreshCompleteTasks(hasGameEnded);
}

void BaseGameModeHandler::CreateLastChancePrefab(const Enemy& eater) {
    // This template comes from the prefabs of the whole run, not from those of the place.
    auto* const offer = LocalInformation::display.Show<LastChanceController>(ApplicationController::run.prefabs->lastChance);
    if (!offer) return;
    offer->TellWhoWasIt(eater.object.name);
    LocalInformation::display.lastChance = &offer->object;
}

bool BaseGameModeHandler::CheckIsFirstTaskFinished() const { return progress::MapsDataBase::IsFirstTaskFinished(); }

// Progress is refreshed before completion, so that completion is judged after the latest counts
// are in. Free rounds leave tasks alone.
void BaseGameModeHandler::CheckTasks(bool hasGameEnded) {
    if (LocalInformation::round.isFree) return;
    RefreshProgressTasks(nullptr, hasGameEnded);
    RefreshCompleteTasks(hasGameEnded);
}

bool BaseGameModeHandler::WasClose() const {
    constexpr int place = 3;
    constexpr float percent = 60;  // of what the task counts
    const progress::TaskData* const task = progress::MapsDataBase::GetTask(0);
    const bool isCounted = task && progress::IsTaskHaveProgress(task->taskType);
    // A counted task at 60 percent is close, at 59 it isn't, whatever the player's place. Without
    // a counted task, third place is close and fourth isn't. The progress is asked of a copy, not
    // of the data base's own task.
    return isCounted ? progress::TaskData(*task).GetProgressTask() >= percent : GetLocalPlayerPlace() <= place;
}

void BaseGameModeHandler::OnEnemyEaten(IEatable& eatable) {
    // Other things than rivals can be passed in; for them the cast gives null and the targets stay
    // as they are.
    if (const auto* enemy = dynamic_cast<const Enemy*>(&eatable)) LocalInformation::round.taskData.RemoveContestTarget(*enemy);
}

void BaseGameModeHandler::OnStopGameReaction(GameManager&) {
    if (LocalInformation::round.isFree) {
        // Paid before the advertisement is tried, so the money doesn't depend on the callback
        // being reached.
        PayFreeRound(GetAdditionalZubosCount());
        LocalInformation::round.isAdvertised = GameADSUtility::TryShowInterstitial([this] { ShowAfterGame(); });
        return;
    }
    // The menu needs its task data before the flow starts: without an animation or an
    // advertisement, the flow can go on to the result within the call below.
    if (AfterGameMenu* const menu = Result()) SetTaskDataInAfterGame(*menu);
    const engine::Ref<engine::Object>& animation =
        LocalInformation::round.end->isWon() ? Prefabs().afterGameWinEndAnimation : Prefabs().afterGameLoseEndAnimation;
    StartAfterGameFlow(MakeFrom<AfterGameEndAnimation>(animation, Display()));
    engine::EventBus::Broadcast(shell::GameEvents::FinishAdditionalZubos);
}

void BaseGameModeHandler::SetTaskDataInAfterGame(AfterGameMenu& menu) const { menu.SetTaskData(); }

void BaseGameModeHandler::StartAfterGameFlow(AfterGameEndAnimation* endAnimation) {
    shell::rateUs->SetRateUsScore(0);
    // Captures nothing but `this`, because the animation may call it after this function has
    // returned.
    const auto showAdvertisement = [this] {
        const bool isInTutorial = services::RSController::RSGetFirebaseBool("isInterstitialEnabledInTutorialLocation");
        // `isInTutorial` is the remote switch that allows advertisements during the tutorial. With
        // the tutorial played and the switch off, the flow skips straight to the opened content
        // and isAdvertised keeps its value.
        if (shell::TutorialController::IsPlayed() && !isInTutorial) return ShowOpenedContentAfterGame();
        LocalInformation::round.isAdvertised = GameADSUtility::TryShowInterstitial([this] { ShowOpenedContentAfterGame(); });
    };
    // No animation is made if the place has no template for it; the flow must then be moved on by
    // hand, or the result would never appear.
    if (endAnimation) endAnimation->Show(showAdvertisement);
    else showAdvertisement();
}

void BaseGameModeHandler::ShowOpenedContentAfterGame() {
    rewards::OpenedContentStack::Show([this] { ShowAfterGame(); });
}

// Both ways through the end of a round meet here. Sub menus are added before the menu is shown. A
// form without an AfterGameMenu, such as that of a free round, is only made active.
void BaseGameModeHandler::ShowAfterGame() {
    if (AfterGameMenu* const menu = Result()) {
        if (const AfterGameFactory* factory = Factory()) factory->TryAddSubMenus(*menu);
        menu->Show(shell::TutorialController::IsPlayed());
    } else if (const auto& form = LocalInformation::display.gameOver) {
        form->SetActive(true);
    }
}

}
