/*
 * Holds the round at time scale 0 until the player taps, then sets it going. OnStarted stops time
 * and hides part of the interface from players without a win; OnClick undoes both, brings back
 * sound and music, and tells the rest of the game through onPlay.
 */
#include "game/screens/start_timer.h"

#include "engine/time/time.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rounds/game_controller.h"
#include "game/rounds/game_controller_instance.h"
#include "game/rounds/leaderboard_scores.h"
#include "game/rounds/local_information.h"
#include "game/services/analytics_controller.h"
#include "game/shell/application_controller.h"
#include "game/shell/audio_system.h"
#include "game/shell/extentions.h"
#include "utilities/types/enum_name.h"

namespace game::screens {

using rounds::GameControllerInstance;
using rounds::LocalInformation;

void StartTimer::OnStarted() {
    BaseButtonListener::OnStarted();
    engine::Time::SetScale(0);
    object.SetIndex(0);  // below the pause button
    SetUIStateForFirstGame(false);
}

void StartTimer::OnClick() {
    _isShowed = false;
    shell::AudioSystemExtension::ActionVolumeOn();
    shell::AudioSystemExtension::ActionMusicOn();
    SetUIStateForFirstGame(true);
    object.SetActive(false);
    // If the pause form is there at the tap, time stays at 0 instead of running on behind it.
    engine::Time::SetScale(LocalInformation::round.pauseForm ? 0 : 1);
    GameControllerInstance::PlayBackMusic();
    GameControllerInstance::DoPlayerImmortal();

    const modes::GameModeTypes mode = shell::ApplicationController::gameController->modeHandler->type();
    services::AnalyticsController::Send("Start_level_tutorial", "Use", utilities::types::EnumName(mode).ToString());
    // Fired last, so listeners find isShowed() false and the time scale already set.
    onPlay();
}

// Before the first win there is less to look at until the round runs.
void StartTimer::SetUIStateForFirstGame(bool state) {
    // With a win nothing was hidden, so there is nothing to bring back either.
    if (shell::Extentions::WinsCount() > 0) return;
    const rounds::RoundInformation& round = LocalInformation::round;
    if (round.scoresParent) round.scoresParent->object.SetActive(state);
    if (round.activeTaskUI) round.activeTaskUI->SetActive(state);
}

}
