/*
 * Holds the level still from the start until the first tap and then sets the round going, a single
 * time. A press arrives in OnPressed, which calls OnClick and then passes the finger on to the
 * joystick. OnClick gives up the time hold, turns the sound on and raises onPlay at the end. Until
 * the player's first win, parts of the display are hidden at the start and come back with the tap.
 */
#include "game/rounds/display/start_timer.h"

#include "engine/interface/button.h"
#include "engine/interface/image.h"
#include "engine/interface/joystick.h"
#include "engine/services/device.h"
#include "game/rounds/display/leaderboard_scores.h"
#include "game/rounds/holes/respawns.h"
#include "game/rounds/local_information.h"
#include "game/rounds/round_music.h"
#include "game/rounds/rules/game_controller.h"
#include "game/services/analytics_tutorial.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/sound/audio_system.h"
#include "utilities/animations/do_animation.h"
#include "utilities/types/enum_name.h"

namespace game::rounds {

using shell::AudioSystemExtension;

void StartTimer::Describe(engine::Fields<StartTimer>& fields) {
    fields("hideAnimation", &StartTimer::_hideAnimation).Required();
    fields("tapped", &StartTimer::_tapped);
    fields("steering", &StartTimer::steering).Required();
    fields("winsToSteer", &StartTimer::winsToSteer).Range(0, 1000);
}

void StartTimer::OnStarted() {
    shell::BaseButtonListener::OnStarted();
    _button->pressed.Add(this, &StartTimer::OnPressed);
    _standstill.emplace();
    object.SetIndex(0);  // below the pause button
    SetUIStateForFirstGame(false);
    // With the default of 3 the object shows at 0, 1 and 2 wins and is hidden from the third on.
    steering->SetActive(shell::UserStatsPrefs::WinsCount.Get() < winsToSteer);
    engine::Device::Current().KeepScreenOn(true);  // a thumb that only watches for a while still plays
}

// The first swipe may begin with the tap: the joystick has the finger at once.
void StartTimer::OnPressed(const engine::Touch& touch) {
    OnClick();
    if (const auto& joystick = LocalInformation::display.joystick) engine::Touches::HandOver(touch, *joystick);
}

void StartTimer::OnClick() {
    // Later calls end here, so the spending, the event to analytics and onPlay happen once for
    // each StartTimer.
    if (!_isShowed) return;
    _isShowed = false;
    LocalInformation::round.SpendPaid();
    _tapped();
    AudioSystemExtension::ActionVolumeOn();
    AudioSystemExtension::ActionMusicOn();
    SetUIStateForFirstGame(true);
    // The object stays active until the hiding animation ends, so its image must stop taking
    // touches now or it would catch those meant for the game.
    object.Get<engine::Image>()->SetTakesTouches(false);
    _hideAnimation->Play([this] { object.SetActive(false); });
    _standstill.reset();
    RoundMusic::PlayBackMusic();
    Respawns::DoPlayerImmortal();

    const shell::GameModeTypes mode = LocalInformation::round.rules->type();
    services::AnalyticsTutorial::Send("Start_level_tutorial", "Use", utilities::types::EnumName(mode).ToString());
    // Comes last, so listeners find isShowed() false and the hold already gone.
    onPlay();
}

// Before the first win there is less to look at until the round runs.
void StartTimer::SetUIStateForFirstGame(bool state) {
    if (shell::UserStatsPrefs::WinsCount.Get() > 0) return;
    const RoundDisplay& display = LocalInformation::display;
    if (display.scoresParent) display.scoresParent->object.SetActive(state);
    if (display.activeTaskUI) display.activeTaskUI->SetActive(state);
    if (display.additionalZubos) display.additionalZubos->SetActive(state);
}

}
