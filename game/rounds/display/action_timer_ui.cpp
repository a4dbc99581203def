/*
 * Counts a round's time down or up, once a second, and shows it. CountDown tells the mode of half
 * time, turns the warning on and off, and at zero hands over to the GameManager, so Init must come
 * before StartTimer. PassSecond resets the collection speed and raises onSecondPassed for both
 * directions. The look from before the warning is kept in OnCreated and restored by ShowMainLook.
 */
#include "game/rounds/display/action_timer_ui.h"

#include <fmt/format.h>

#include "engine/interface/text.h"
#include "engine/log/log.h"
#include "engine/sound/audio_source.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "game/rounds/round_music.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/tutorial/tutorial_controller.h"

namespace game::rounds {

using shell::ApplicationController;
using shell::AudioSystemExtension;

void ActionTimerUI::Describe(engine::Fields<ActionTimerUI>& fields) {
    fields("timerText", &ActionTimerUI::_timerText).Required();
    fields("warningStyle", &ActionTimerUI::_warningStyle);
}

void ActionTimerUI::OnCreated() {
    _mainStyle = _timerText->GetStyle();
    _mainColor = _timerText->Tint();
}

void ActionTimerUI::Init(GameManager& gameManager) {
    object.SetIndex(object.Parent()->ChildCount());  // over the rest of the display
    _gameManager = &gameManager;
    GameManager::gameEnd.Add(this, &ActionTimerUI::TryStopLessTimeAudio);
}

// Doesn't stop a count that already runs, so StopTimer comes first where there may be one, as in
// RestartTimer. The special length for a first game applies to the round's own time, not to
// additional time.
void ActionTimerUI::StartTimer(int totalTime, bool isAdditionalTime) {
    const bool isFirstGame = shell::UserStatsPrefs::IsFirstGame() && !shell::TutorialController::IsPlayed();
    StartRoutine(CountDown(isFirstGame && !isAdditionalTime ? shell::UserStatsPrefs::FirstGameLevelTime.Get() : totalTime));
}

void ActionTimerUI::StartUnlimitedTimer() { StartRoutine(CountUp()); }

void ActionTimerUI::RestartTimer(int totalTime) {
    StopTimer();
    CalmDown();
    StartTimer(totalTime, true);
}

// Leaves the warning sound and the music alone; CalmDown sees to those.
void ActionTimerUI::StopTimer() {
    StopAllRoutines();
    ShowMainLook();
}

void ActionTimerUI::CalmDown() {
    TryStopLessTimeAudio();
    RoundMusic::RaiseBackMusic();
    ShowMainLook();
}

void ActionTimerUI::ShowMainLook() {
    // The size tween is completed, which brings it to its end at the usual size, while the tint
    // tween is killed, or it would go on to overwrite the colour set below.
    engine::Tweens::Complete(transform);
    engine::Tweens::Kill(_timerText.Get());
    _timerText->SetTint(_mainColor);
    _timerText->SetStyle(_mainStyle);
}

void ActionTimerUI::Hide() { object.SetActive(false); }
void ActionTimerUI::Show() { object.SetActive(true); }

// The bonus replaces what is left: with 7 s on the clock and a bonus of 30 it goes on from 0:30,
// not 0:37.
void ActionTimerUI::AddTime() { RestartTimer(ApplicationController::run.settingsContainer->AdditionalTimeBonus().Get()); }

std::string ActionTimerUI::text() const { return _timerText->Content(); }

// 65 gives 1:05 and 600 gives 10:00.
void ActionTimerUI::ShowTime(int seconds) { _timerText->SetText(fmt::format("{}:{:02}", seconds / 60, seconds % 60)); }

void ActionTimerUI::PassSecond() {
    LocalInformation::round.ResetPlayerCollectionSpeed();
    onSecondPassed();
}

engine::Routine ActionTimerUI::CountDown(int length) {
    _totalSeconds = std::max(length, 1);  // a round can only end after it has begun
    // Rounded down, so 61 gives 30. It stays as it is when IncreaseSeconds adds time, and the flag
    // below keeps half time from being told twice.
    _halfTime = length / 2;
    _hasRunOut = false;
    bool isHalfTimeTold = false, isWarned = false;
    BaseGameModeHandler& mode = *LocalInformation::round.rules;
    while (true) {
        if (_totalSeconds <= _halfTime && !isHalfTimeTold) {
            isHalfTimeTold = true;
            mode.OnHalfTime();
            shell::GameADSUtility::StartFirstAds();  // the round's end may want them
        }
        ShowTime(_totalSeconds);
        ++LocalInformation::round.roundTime;
        if (_totalSeconds <= 0) break;
        // With 10 as the limit a count of 60 warns at 9. If time is added it calms down from 11
        // on, and may warn again later; at exactly 10 nothing changes.
        const int lastSeconds = std::min(ApplicationController::run.settingsContainer->timeLastToPlaySoundTicks, 60);
        // A clock that begins below them surprises nobody.
        if (_totalSeconds < lastSeconds && !isWarned && length >= lastSeconds) {
            isWarned = true;
            Warn();
        } else if (_totalSeconds > lastSeconds && isWarned) {  // some were added
            isWarned = false;
            CalmDown();
        }
        co_await engine::Seconds(1);
        --_totalSeconds;
        PassSecond();
    }
    // Set before the manager is called, so that what it sets off can already see it.
    _hasRunOut = true;
    TryStopLessTimeAudio();
    engine::Log::Information("EndGameElimination");
    _gameManager->EndGameElimination();
}

engine::Routine ActionTimerUI::CountUp() {
    for (int seconds = 0;; ++seconds) {
        ShowTime(seconds);
        co_await engine::Seconds(1);
        ++LocalInformation::round.roundTime;
        PassSecond();
    }
}

void ActionTimerUI::Warn() {
    const shell::ActionSounds& sounds = LocalInformation::round.place->soundsContainer->actionSounds;
    _lessTimeAudioSource = AudioSystemExtension::PlayLoop(sounds.lessTime);
    RoundMusic::FadeBackMusic(true);
    constexpr int pulses = 100;  // an even number, so that it ends at the size it had
    ScaleTo(transform, transform.LocalScale() * 1.1f, 0.3f).Loops(pulses);
    _timerText->SetStyle(_warningStyle);
    TweenTo(*_timerText, &engine::Text::Tint, &engine::Text::SetTint, engine::Color(1, 0, 0, 1), 0.3f);
}

void ActionTimerUI::TryStopLessTimeAudio() {
    // Clearing the reference below lets gameEnd, CalmDown and OnDestroyed call this in turn
    // without stopping the loop twice.
    if (_lessTimeAudioSource) shell::AudioSystem::StopLoop(_lessTimeAudioSource.Get());
    _lessTimeAudioSource = nullptr;
}

}
