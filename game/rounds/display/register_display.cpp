/*
 * Enters the component types of the round's display in ComponentTypes, each under a string equal
 * to its class name. RegisterDisplay does nothing else: it makes no objects and keeps no state.
 * The fields of a type are not listed here but in its own Describe, so a new component needs both
 * that and an entry below.
 */
#include "game/rounds/display/register_display.h"

#include "game/rounds/display/ability_activation_ui.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/add_score_view.h"
#include "game/rounds/display/after_game.h"
#include "game/rounds/display/back_button.h"
#include "game/rounds/display/collect_additional_zubos.h"
#include "game/rounds/display/confetti.h"
#include "game/rounds/display/confirm_panel.h"
#include "game/rounds/display/continue_offer.h"
#include "game/rounds/display/deathmatch_timer.h"
#include "game/rounds/display/gives_way.h"
#include "game/rounds/display/home_info.h"
#include "game/rounds/display/last_seconds.h"
#include "game/rounds/display/leaderboard_scores.h"
#include "game/rounds/display/level_progress_bar_controller.h"
#include "game/rounds/display/map_progress_bar.h"
#include "game/rounds/display/next_kick_view.h"
#include "game/rounds/display/pause_form_view.h"
#include "game/rounds/display/pvp_points_bar_controller.h"
#include "game/rounds/display/retry_button.h"
#include "game/rounds/display/round_message.h"
#include "game/rounds/display/set_royal_battle_kills.h"
#include "game/rounds/display/set_task_information.h"
#include "game/rounds/display/shield_timer_view.h"
#include "game/rounds/display/show_score_text.h"
#include "game/rounds/display/start_timer.h"
#include "game/rounds/display/swallowed_by.h"
#include "game/rounds/display/task_info_tab.h"
#include "game/rounds/display/task_picture.h"
#include "game/rounds/display/task_progress_bar.h"
#include "game/rounds/display/win_form.h"
#include "game/rounds/display/world_text.h"

namespace game::rounds {

// The strings are written by hand beside the types, so renaming a class leaves its string as it
// was. Change the two together, or keep the old string on purpose.
void RegisterDisplay() {
    using engine::ComponentTypes;
    // Add takes the class itself as template argument, which is why the headers of these classes
    // are included above and forward declarations are not relied on.
    ComponentTypes::Add<AbilityActivationIco>("AbilityActivationIco");
    ComponentTypes::Add<AbilityActivationUI>("AbilityActivationUI");
    // ShieldTimerView listens to this one's onSecondPassed and reads its clock through
    // RoundDisplay::actionTimer.
    ComponentTypes::Add<ActionTimerUI>("ActionTimerUI");
    ComponentTypes::Add<ActionUIInitializer>("ActionUIInitializer");
    ComponentTypes::Add<AddScoreView>("AddScoreView");
    ComponentTypes::Add<AdditionalTimeController>("AdditionalTimeController");
    ComponentTypes::Add<AfterGameEndAnimation>("AfterGameEndAnimation");
    ComponentTypes::Add<AfterGameFactory>("AfterGameFactory");
    ComponentTypes::Add<AfterGameLeaderBoard>("AfterGameLeaderBoard");
    ComponentTypes::Add<AfterGameLocationCompletePercentUI>("AfterGameLocationCompletePercentUI");
    ComponentTypes::Add<AfterGameMenu>("AfterGameMenu");
    ComponentTypes::Add<AfterGameTimeClock>("AfterGameTimeClock");
    ComponentTypes::Add<AftergameHomeInfoController>("AftergameHomeInfoController");
    ComponentTypes::Add<BackButton>("BackButton");
    ComponentTypes::Add<ChangeLevelProgressBar>("ChangeLevelProgressBar");
    ComponentTypes::Add<ClosePauseButton>("ClosePauseButton");
    ComponentTypes::Add<CollectAdditionalZubos>("CollectAdditionalZubos");
    ComponentTypes::Add<Confetti>("Confetti");
    // Has an entry apart from ExitCurrentLevelButton, from which it derives: its Describe includes
    // the fields of the base and adds the confirm panel.
    ComponentTypes::Add<ConfirmExitCurrentLevelButton>("ConfirmExitCurrentLevelButton");
    ComponentTypes::Add<ConfirmPanel>("ConfirmPanel");
    ComponentTypes::Add<ConfirmPanelContext>("ConfirmPanelContext");
    // Entered before RetryButton, its base class, so the list does not follow inheritance.
    ComponentTypes::Add<ConfirmRetryButton>("ConfirmRetryButton");
    ComponentTypes::Add<DeathmatchTimer>("DeathmatchTimer");
    ComponentTypes::Add<DoubleReward>("DoubleReward");
    ComponentTypes::Add<ExitCurrentLevelButton>("ExitCurrentLevelButton");
    ComponentTypes::Add<FreeRoundTitle>("FreeRoundTitle");
    // RoundDisplay::mainCanvas links to one of these, and its object is the root under which
    // templates are copied for the round.
    ComponentTypes::Add<GameActionUI>("GameActionUI");
    ComponentTypes::Add<GivesWay>("GivesWay");
    ComponentTypes::Add<JoystickCanvas>("JoystickCanvas");
    ComponentTypes::Add<LastChanceController>("LastChanceController");
    ComponentTypes::Add<LastSeconds>("LastSeconds");
    ComponentTypes::Add<LeaderboardScoreLine>("LeaderboardScoreLine");
    ComponentTypes::Add<TaskPicture>("TaskPicture");
    ComponentTypes::Add<LeaderboardScores>("LeaderboardScores");
    ComponentTypes::Add<LevelProgressBarController>("LevelProgressBarController");
    ComponentTypes::Add<LossReason>("LossReason");
    ComponentTypes::Add<WinReason>("WinReason");
    ComponentTypes::Add<MapProgressBar>("MapProgressBar");
    ComponentTypes::Add<NextKickView>("NextKickView");
    // PauseFormTaskInfoTap links to one of these as the progress bar of its task.
    ComponentTypes::Add<NextLevelTaskInfoProgressBar>("NextLevelTaskInfoProgressBar");
    // Serves both PauseFormView and SetTaskInformation, which each hold a list of such lines.
    ComponentTypes::Add<PauseFormTaskInfoTap>("PauseFormTaskInfoTap");
    ComponentTypes::Add<PauseFormView>("PauseFormView");
    ComponentTypes::Add<PregameHeaderInfo>("PregameHeaderInfo");
    ComponentTypes::Add<PvpPointsBarController>("PvpPointsBarController");
    ComponentTypes::Add<RetryButton>("RetryButton");
    ComponentTypes::Add<RevengeSpiritFog>("RevengeSpiritFog");
    // RoundMessage::Make looks for this component on the copy of a template. A template without it
    // gives no message.
    ComponentTypes::Add<RoundMessage>("RoundMessage");
    // One row of the result. ShowScoreText has a link to five of them, one for each kind of score.
    ComponentTypes::Add<ScoresObjectsContainer>("ScoresObjectsContainer");
    // One entry is enough for both texts, kills and holes left, since the field eventName tells
    // them apart.
    ComponentTypes::Add<SetRoyalBattleKills>("SetRoyalBattleKills");
    ComponentTypes::Add<SetTaskInformation>("SetTaskInformation");
    ComponentTypes::Add<ShieldTimerView>("ShieldTimerView");
    ComponentTypes::Add<ShowLocalZubos>("ShowLocalZubos");
    ComponentTypes::Add<ShowScoreText>("ShowScoreText");
    ComponentTypes::Add<StartTimer>("StartTimer");
    ComponentTypes::Add<SwallowedBy>("SwallowedBy");
    ComponentTypes::Add<TaskInfoTab>("TaskInfoTab");
    ComponentTypes::Add<WinFormController>("WinFormController");
    ComponentTypes::Add<WorldText>("WorldText");
}

}
