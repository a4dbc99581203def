/*
 * Runs the result after a round. WinFormController changes music, camera and screen while the form
 * is enabled and undoes the music and the camera's movement when it is disabled. The smaller
 * components fill in the title and the coins from LocalInformation::round. DoubleReward offers a
 * film that adds the round's coins once more, then updates dzenZubos and has the label read it
 * again.
 */
#include "game/rounds/display/win_form.h"

#include "engine/drawing/camera.h"
#include "engine/events/event_bus.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/services/device.h"
#include "engine/storage/preferences.h"
#include "engine/tweens/tween.h"
#include "game/money/money.h"
#include "game/rounds/display/retry_button.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "game/rounds/round_music.h"
#include "game/rounds/rules/game_controller.h"
#include "game/services/analytics_controller.h"
#include "game/services/rs_controller.h"
#include "game/services/varlo_ads.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/names/game_events.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"
#include "utilities/animations/do_animation.h"

namespace game::rounds {

using engine::Preferences;
using services::AnalyticsController;
using shell::ApplicationController;
using shell::AudioSystemExtension;

void WinFormController::Describe(engine::Fields<WinFormController>& fields) {
    fields("retryButtons", &WinFormController::_retryButtons);
    fields("openAnimation", &WinFormController::_openAnimation).Required();
}

// Retry buttons can't reach the manager on their own, so it has to be passed on to each of them
// here.
void WinFormController::ConnectManager(GameManager& manager) {
    for (const engine::Ref<RetryButton>& button : _retryButtons) button->Initialize(manager);
}

void WinFormController::ConnectMainCamera(engine::Camera& camera) { _mainCamera = &camera; }

// Runs at each enabling, so switching the form off and on again counts another full game.
void WinFormController::OnEnabled() {
    RoundMusic::FadeBackMusic(false);
    Preferences::SetInt(shell::PlayerPrefsController::FullGamesCount, Preferences::GetInt(shell::PlayerPrefsController::FullGamesCount) + 1);
    AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.moveAftergame);
    engine::EventBus::Broadcast(shell::GameEvents::StopFreeze);
    _openAnimation->Play([] { engine::EventBus::Broadcast(shell::GameEvents::FinishAdditionalZubos); });
    // The camera is optional; without one only the widening is left out. A field of view of 60
    // grows to 60 * 1.7 = 102 over 45 seconds, unscaled, so it goes on even if game time stands
    // still.
    if (_mainCamera) {
        constexpr float wider = 1.7f, seconds = 45;  // the place draws away for as long as anybody reads
        TweenTo(*_mainCamera, &engine::Camera::fieldOfView, _mainCamera->fieldOfView * wider, seconds).Unscaled();
    }
    // Only the value 2 asks for an advertisement here; with others the form starts none.
    if (services::RSController::RSGetFirebaseInt("interMode") == 2) StartRoutine(ShowAdvertisement());
    engine::Device::Current().KeepScreenOn(false);
}

engine::Routine WinFormController::ShowAdvertisement() {
    co_await engine::RealSeconds(0.625);
    shell::GameADSUtility::TryShowInterstitial();
}

void WinFormController::OnDisabled() {
    // The tween runs for 45 seconds and would go on changing the camera after the form has closed.
    if (_mainCamera) engine::Tweens::Kill(*_mainCamera);
    RoundMusic::UnFadeBackMusic();
}

void FreeRoundTitle::Describe(engine::Fields<FreeRoundTitle>& fields) {
    fields("ribbon", &FreeRoundTitle::ribbon).Required();
    fields("lostRibbon", &FreeRoundTitle::lostRibbon).Required();
}

void FreeRoundTitle::OnEnabled() {
    // After a round that wasn't lost, text and ribbon stay as they were authored.
    if (!LocalInformation::round.end->isLost()) return;
    object.Get<engine::Text>()->SetTerm("Result/Lose");
    ribbon->SetSprite(lostRibbon);
}

// Reads the round at each call, which is why DoubleReward can call it directly to refresh the
// number.
void ShowLocalZubos::OnEnabled() { object.Get<engine::Text>()->SetText(std::to_string(LocalInformation::round.dzenZubos)); }

void DoubleReward::Describe(engine::Fields<DoubleReward>& fields) {
    fields("offer", &DoubleReward::offer).Required();
    fields("panel", &DoubleReward::panel).Required();
    fields("coins", &DoubleReward::shownCoins).Required();
    fields.Operation("DoDoubleReward", &DoubleReward::DoDoubleReward);
}

void DoubleReward::OnEnabled() {
    if (LocalInformation::round.dzenZubos == 0) offer->SetActive(false);  // twice nothing
}

void DoubleReward::DoDoubleReward() {
    AnalyticsController::Send("DoDoubleReward", "Status", "ShowReward");
    // The amount is copied before the film starts, so what is paid doesn't depend on what the
    // round holds afterwards. With 50 coins it adds 50 and the label goes to 100.
    const auto reward = [self = engine::Ref(this), coins = LocalInformation::round.dzenZubos] {
        money::Money::softMoney->Add(coins);
        AnalyticsController::Send("DoDoubleReward", "Status", "Rewarded");
        // The coins are added even if the form is gone by then; only the display needs the object.
        if (self) self->ShowDoubled();
    };
    // The second callback takes the offer away without paying anything.
    shell::GameADSUtility::TryShowReward(reward, [self = engine::Ref(this)] {
        AnalyticsController::Send("DoDoubleReward", "Status", "RewardClose");
        if (self) self->offer->SetActive(false);
    });
}

void DoubleReward::ShowDoubled() {
    AudioSystemExtension::Play(LocalInformation::round.place->soundsContainer->uiSounds.getReward);
    // Has to come before the label is refreshed, or it would show the old number.
    LocalInformation::round.dzenZubos *= 2;
    shownCoins->OnEnabled();
    panel->SetActive(true);
    // Hiding the offer keeps the same coins from being doubled again.
    offer->SetActive(false);
}

}
