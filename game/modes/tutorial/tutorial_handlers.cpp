/*
 * Starts tutorial levels and lays the tutorial's rules over the ordinary modes. PlayTutorialMode
 * hands over a recipe for the round, and the GetModeHandler specializations at the end create the
 * handler. TutorialModeHandler wraps a mode's handler: it shows the task panel, passes finished
 * tasks to TutorialLevels and replaces the end of the clock. The handlers for single modes add
 * their own tasks and often call the wrapper before or after their own step, so the order of those
 * calls matters. TutorialLevels may be absent, in which case modes still run with their usual
 * settings.
 */
#include "game/modes/tutorial/tutorial_handlers.h"

#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "game/modes/tutorial/tutorial_levels.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/after_game.h"
#include "game/rounds/display/pause_form_view.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/ranking.h"
#include "game/rounds/start_game.h"
#include "game/shell/run/prefabs_container.h"

namespace game::modes {

using rounds::Ranking;
using rounds::LocalInformation;

namespace {

// Seconds: the order of the levels may say more or less than the mode does.
int TimeOf(shell::GameModeTypes mode, int usual) {
    // The level's time applies only if the level being played names this very mode. Started in any
    // other way, the mode keeps its usual time.
    const TutorialLevels* const tutorial = TutorialLevels::OfPlayer();
    if (!tutorial) return usual;
    const TutorialModeParameter played = tutorial->GetMode(tutorial->GetCurrent());
    return played.mode == mode ? played.time : usual;
}

}

void PlayLevelTutorial(int level) {
    TutorialLevels* const tutorial = TutorialLevels::OfPlayer();
    if (!tutorial) return;
    // Set before the start, because TimeOf and the after-game menu read the current level back.
    tutorial->SetCurrent(level);
    PlayTutorialMode(tutorial->GetMode(level).mode);
}

bool PlayTutorialMode(shell::GameModeTypes mode) {
    const TutorialLevels* const tutorial = TutorialLevels::OfPlayer();
    // Without a tutorial the container's entry 0 says where to play.
    const TutorialLocationParameter& location =
        tutorial ? tutorial->GetLocation() : TutorialModesContainer::LoadFromResources().GetCurrentParameters(0);
    // Takes just the controller along, not the reference to the location, and looks the mode up
    // when the round is really made. Both the place and the mode must exist, as they are
    // dereferenced unchecked.
    const auto begin = [mode, place = location.controller] {
        return rounds::Round(*place, *TutorialModesContainer::LoadFromResources().GetMode(mode));
    };
    return rounds::StartGame::StartTutorialMode(begin, location.sceneId);
}

void TutorialActiveTaskView::Describe(engine::Fields<TutorialActiveTaskView>& fields) {
    fields("text", &TutorialActiveTaskView::text).Required();
    fields("progress", &TutorialActiveTaskView::progress).Required();
    fields("progressText", &TutorialActiveTaskView::progressText).Required();
    fields("progressFill", &TutorialActiveTaskView::progressFill).Required();
    fields("star", &TutorialActiveTaskView::star).Required();
}

// Returns null if the view could not be shown, so callers test their panel before using it. The
// bar stays hidden until SetProgress and the star until Complete, which lets tasks without a count
// use the same view.
TutorialActiveTaskView* TutorialActiveTaskView::Show(const TutorialTaskConfig& task) {
    auto* const view = LocalInformation::display.Show<TutorialActiveTaskView>(TutorialModesContainer::LoadFromResources().activeTaskView);
    if (!view) return nullptr;
    LocalInformation::display.activeTaskUI = &view->object;
    view->text->SetTerm(task.taskTerm.term);
    view->text->SetParameter("$", std::to_string(task.taskParameter));
    view->progress->SetActive(false);
    view->star->SetActive(false);
    return view;
}

void TutorialActiveTaskView::SetProgress(int reached, int goal) {
    progress->SetActive(true);
    progressText->SetText(fmt::format("{}/{}", reached, goal));
    // 15 of 50 fills 0.3 of the bar. A goal of 0 counts as full, which also avoids dividing by
    // zero.
    progressFill->SetFill(goal > 0 ? static_cast<float>(reached) / static_cast<float>(goal) : 1);
}

void TutorialActiveTaskView::Complete() { star->SetActive(true); }

template<class Mode>
void TutorialModeHandler<Mode>::InitMainObjects(rounds::GameManager& gameManager) {
    // The panel is asked for before the mode sets itself up.
    ShowTask();
    Mode::InitMainObjects(gameManager);
}

template<class Mode>
rounds::PauseFormView* TutorialModeHandler<Mode>::CreatePauseObject() {
    const auto& form = LocalInformation::round.place->prefabsContainer->pauseFormTutorial;
    return shell::MakeFrom<rounds::PauseFormView>(form, LocalInformation::display.Root());
}

template<class Mode>
bool TutorialModeHandler<Mode>::IsWon() const {
    // Leading the mode's own ranking is the general rule; the boss handler widens it.
    return Ranking::GetFirstPlace(Mode::ranking()) == LocalInformation::player.Get();
}

template<class Mode>
void TutorialModeHandler<Mode>::OnTimerEnd(rounds::GameManager&) {
    // Replaces the mode's reaction to the end of the clock, so the offer of more time in
    // story_mode.cpp is not made here. OnLed runs before Decide, while the round has yet to be
    // judged.
    if (IsWon()) OnLed();
    Decide();
}

template<class Mode>
void TutorialModeHandler<Mode>::OnStopGameReaction(rounds::GameManager& gameManager) {
    if (panel) panel->object.SetActive(false);
    Mode::OnStopGameReaction(gameManager);
}

template<class Mode>
void TutorialModeHandler<Mode>::SetTaskDataInAfterGame(rounds::AfterGameMenu& menu) const {
    TutorialLevels* const tutorial = TutorialLevels::OfPlayer();
    if (!tutorial) return Mode::SetTaskDataInAfterGame(menu);
    const int level = tutorial->GetCurrent();
    // The menu may call this later, so the tutorial it points to has to live at least as long as
    // the menu.
    const auto leave = [tutorial] { tutorial->Select(false); };
    // The way out is handed over only when the level leads on; otherwise the menu gets an empty
    // function. The conversion is spelled out because a lambda and nullptr share no type for the
    // conditional.
    menu.SetTutorialTaskData({level, tutorial->Count(), tutorial->GetMode(level).mode, tutorial->ShowTasks(level),
                              tutorial->LeadsOn(level) ? std::function<void()>(leave) : nullptr});
}

template<class Mode>
bool TutorialModeHandler<Mode>::IsTaskComplete(int task) const {
    const TutorialLevels* const tutorial = TutorialLevels::OfPlayer();
    return tutorial && tutorial->IsTaskComplete(tutorial->GetCurrent(), task);
}

template<class Mode>
void TutorialModeHandler<Mode>::CompleteTask(int task) {
    if (TutorialLevels* const tutorial = TutorialLevels::OfPlayer()) tutorial->CompleteTask(tutorial->GetCurrent(), task);
    // The panel shows the first task, so finishing a later one does not light the star. This works
    // without TutorialLevels too.
    if (panel && task == 0) panel->Complete();
}

int TutorialBattleRoyaleGameModeHandler::GetLocalPlayerPlace() const {
    // The place is the number of entries in enemiesKills, unless the player is alone or alive and
    // leading. With 4 entries he is fourth while behind, and first as soon as he leads.
    const auto left = static_cast<int>(LocalInformation::round.enemiesKills.Count());
    const bool leads = LocalInformation::round.taskData.isIAmAlive && Ranking::GetPlayerPlace(LocalInformation::round.scores) == 0;
    return left == 1 || leads ? 1 : left;
}

void TutorialBattleRoyaleGameModeHandler::OnStopGameReaction(rounds::GameManager& gameManager) {
    // Needs the round's end to be set already. The task is completed before the base handler hides
    // the panel.
    if (LocalInformation::round.end->isWon()) CompleteTask(0);
    TutorialModeHandler::OnStopGameReaction(gameManager);
}

void TutorialBossGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    // Does its own set-up and does not go through the wrapper's InitMainObjects, so ShowTask has
    // to be called here.
    CreateBoss(gameManager, parameters.bossSpeed);
    gameManager.InitTimeObject();
    // Started directly and not through StartClock, so the factor from the boosters does not
    // lengthen this round.
    if (const auto& timer = LocalInformation::display.actionTimer) timer->StartTimer(parameters.roundTime, false);
    ShowTask();
}

void TutorialBossGameModeHandler::OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) {
    CompleteTask(0);
    // The second task is optional in the configuration, hence the check of the size before the
    // index. A parameter of at least 1 is what lets this kill finish it.
    if (tasks.size() > 1 && tasks[1].taskParameter >= 1) CompleteTask(1);
    TutorialModeHandler::OnPlayerEatEnemy(player, enemy);
}

// A killed boss wins even if the player is behind on points.
bool TutorialBossGameModeHandler::IsWon() const { return LocalInformation::round.taskData.isBossKilled || TutorialModeHandler::IsWon(); }

TutorialDeathMatchGameModeHandler::TutorialDeathMatchGameModeHandler(const TutorialDeathMatchGameModeParameters& parameters)
    : TutorialModeHandler(parameters, parameters, TimeOf(shell::GameModeTypes::TutorialDeathMatch, parameters.getRoundTime())) {}

void TutorialDeathMatchGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    TutorialModeHandler::InitMainObjects(gameManager);
    // After the wrapper's set-up, to reach the rivals listed by then. They start out harmless and
    // without gaining score; OnEatFoodMath and LetHunt loosen this as the player gets ahead.
    for (const engine::Ref<rounds::Enemy>& rival : LocalInformation::round.enemies) {
        rival->isScoreGainEnabled = false;
        rival->StopEatEnemies();
    }
}

// Each rival has a switch of its own, turned by LetHunt.
bool TutorialDeathMatchGameModeHandler::DoesHunt(const rounds::Enemy& enemy) const { return enemy.isEatEnemies(); }

void TutorialDeathMatchGameModeHandler::LetHunt(rounds::Enemy& rival, int playerKills) {
    // Rivals may hunt only while they have fewer kills than the number given: at 2, a rival with 1
    // hunts and one with 2 stops.
    LocalInformation::round.enemiesKills.Get(rival) < playerKills ? rival.StartEatEnemies() : rival.StopEatEnemies();
}

void TutorialDeathMatchGameModeHandler::OnPlayerEatEnemy(rounds::PlayerControl& player, rounds::IEatable& enemy) {
    // Read before the base handler runs, so rivals are measured against the kills before this one.
    // On the player's first kill that is 0, and nobody starts to hunt.
    const int killsBefore = LocalInformation::round.enemiesKills.Get(player);
    CompleteTask(1);
    TutorialModeHandler::OnPlayerEatEnemy(player, enemy);
    for (const engine::Ref<rounds::Enemy>& rival : LocalInformation::round.enemies) {
        // Entries can be empty here, so each is tested first.
        if (rival) LetHunt(*rival, killsBefore);
    }
}

void TutorialDeathMatchGameModeHandler::OnAddScoreByEnemyEatingEnemy(rounds::Enemy& current, int targetLevel) {
    TutorialModeHandler::OnAddScoreByEnemyEatingEnemy(current, targetLevel);
    // After the base handler, so that a rival that has just caught up with the player is stopped
    // at once.
    LetHunt(current, LocalInformation::round.enemiesKills.Get(*LocalInformation::player));
}

void TutorialDeathMatchGameModeHandler::OnEatFoodMath(rounds::ObjScore& food) {
    for (const engine::Ref<rounds::Enemy>& rival : LocalInformation::round.enemies) {
        // Rivals score only while below the player's level: with the player at 4, a rival at 3
        // gains and one at 4 does not. This is worked out anew whenever food is eaten, before the
        // base handler deals with it.
        if (rival) rival->isScoreGainEnabled = rival->level < LocalInformation::round.playerLevel();
    }
    TutorialModeHandler::OnEatFoodMath(food);
}

TutorialSoloGameModeHandler::TutorialSoloGameModeHandler(const TutorialSoloGameModeParameters& parameters)
    : TutorialModeHandler(parameters, TimeOf(shell::GameModeTypes::TutorialSolo, parameters.getRoundTime())),
      isTaskDone(IsTaskComplete(0)) {}

void TutorialSoloGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    TutorialModeHandler::InitMainObjects(gameManager);
    // The wrapper has to come first, as ShowPercent writes to the panel.
    ShowPercent();
}

void TutorialSoloGameModeHandler::OnPlayerScoreAddReaction(rounds::PlayerControl& player) {
    const bool isReached = LocalInformation::CalculatePercent() > static_cast<float>(tasks.front().taskParameter);
    // The exchange runs only once the goal is passed and returns the old value, so CompleteTask is
    // called a single time. With a goal of 50, exactly 50 percent is not yet enough.
    if (isReached && !std::exchange(isTaskDone, true)) CompleteTask(0);
    ShowPercent();
    TutorialModeHandler::OnPlayerScoreAddReaction(player);
}

void TutorialSoloGameModeHandler::OnTimerEnd(rounds::GameManager& gameManager) {
    if (IsWon() && gameManager.IsNeedAdditionalTime()) gameManager.CreateAdditionalTimer();
    else TutorialModeHandler::OnTimerEnd(gameManager);
}

// Only the task counts after a declined offer, not the ranking.
void TutorialSoloGameModeHandler::OnTimeDeclined(rounds::GameManager&) { isTaskDone ? Win() : Lose(); }

bool TutorialSoloGameModeHandler::WasClose() const {
    // Close means at least 0.6 of the goal with the task still open: from 30 percent on when the
    // goal is 50.
    return !isTaskDone && LocalInformation::CalculatePercent() >= 0.6f * static_cast<float>(tasks.front().taskParameter);
}

void TutorialSoloGameModeHandler::ShowPercent() {
    const int goal = tasks.front().taskParameter;
    // Whole percents, never above the goal: 37.9 of 50 shows as 37/50. A finished task shows as
    // full even in a new round.
    if (panel) panel->SetProgress(isTaskDone ? goal : std::min(static_cast<int>(LocalInformation::CalculatePercent()), goal), goal);
}

void TutorialUnlimitedGameModeHandler::InitMainObjects(rounds::GameManager& gameManager) {
    TutorialModeHandler::InitMainObjects(gameManager);
    // A task done in an earlier round gets its star from the start.
    if (panel && IsTaskComplete(0)) panel->Complete();
}

void TutorialUnlimitedGameModeHandler::OnPlayerScoreAddReaction(rounds::PlayerControl& player) {
    constexpr float enough = 51;  // percent
    // Added before the share is read below.
    player.AddPercent();
    const float percent = LocalInformation::CalculatePercent();
    if (percent > static_cast<float>(tasks.front().taskParameter)) CompleteTask(0);
    // The task and the win have separate limits. With a goal of 30, 31 percent finishes the task,
    // and the round goes on until the share is above 51.
    if (percent > enough) Win();
}

// The parameter types come from one class template, so each needs a specialization to name its
// handler. The handler receives the parameters themselves, and the caller owns the result.
template<>
std::unique_ptr<rounds::BaseGameModeHandler> TutorialBattleRoyaleGameModeParameters::GetModeHandler() const {
    return std::make_unique<TutorialBattleRoyaleGameModeHandler>(*this);
}
template<>
std::unique_ptr<rounds::BaseGameModeHandler> TutorialBossGameModeParameters::GetModeHandler() const {
    return std::make_unique<TutorialBossGameModeHandler>(*this);
}
template<>
std::unique_ptr<rounds::BaseGameModeHandler> TutorialDeathMatchGameModeParameters::GetModeHandler() const {
    return std::make_unique<TutorialDeathMatchGameModeHandler>(*this);
}
template<>
std::unique_ptr<rounds::BaseGameModeHandler> TutorialSoloGameModeParameters::GetModeHandler() const {
    return std::make_unique<TutorialSoloGameModeHandler>(*this);
}
template<>
std::unique_ptr<rounds::BaseGameModeHandler> TutorialUnlimitedGameModeParameters::GetModeHandler() const {
    return std::make_unique<TutorialUnlimitedGameModeHandler>(*this);
}

}
