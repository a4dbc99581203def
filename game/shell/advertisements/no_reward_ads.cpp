/*
 * Swaps a rewarded button and its grey twin as advertisements become available, and shows a notice
 * when the twin is pressed. Each of the two listens only while it is enabled, and on a change sets
 * both objects, handing the listening over to the other. The notice animates and destroys itself.
 */
#include "game/shell/advertisements/no_reward_ads.h"

#include "engine/interface/canvas_group.h"
#include "engine/interface/rectangle_tweens.h"
#include "engine/tweens/transform_tweens.h"
#include "game/services/varlo_ads.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::shell {

using services::VarloADS;

void NoRewardAdsActivator::Describe(engine::Fields<NoRewardAdsActivator>& fields) {
    fields("disableButton", &NoRewardAdsActivator::disableButton).Required();
}

void NoRewardAdsActivator::OnEnabled() {
    VarloADS::onRewardActiveStateChange().AddWhileEnabled(this, &NoRewardAdsActivator::Follow);
    // The event reports changes only, and those that came while this was disabled were missed, so
    // the present state is taken at once.
    Follow(VarloADS::IsLoadRewarded());
}

void NoRewardAdsActivator::Follow(bool isLoaded) {
    // The twin is switched before this object, whose own listening ends when it goes off.
    disableButton->SetActive(!isLoaded);
    object.SetActive(isLoaded);  // while it is off, the twin follows
}

void NoRewardAdsController::Describe(engine::Fields<NoRewardAdsController>& fields) {
    fields("enableButton", &NoRewardAdsController::enableButton).Required();
}

void NoRewardAdsController::OnEnabled() {
    VarloADS::onRewardActiveStateChange().AddWhileEnabled(this, &NoRewardAdsController::Follow);
    Follow(VarloADS::IsLoadRewarded());
}

void NoRewardAdsController::Follow(bool isLoaded) {
    enableButton->SetActive(isLoaded);
    object.SetActive(!isLoaded);
}

void NoRewardAdsController::OnClick() { NoInternetMessage::Open(); }

void NoInternetMessage::Describe(engine::Fields<NoInternetMessage>& fields) { fields.Operation("Show", &NoInternetMessage::Show); }

void NoInternetMessage::Open() {
    // Further presses do nothing while a notice is there. This counts on the reference turning
    // empty once the notice is destroyed.
    if (!shown) shown = MakeFrom(ApplicationController::run.prefabs->noInternetMessage, ApplicationController::run.uiCanvas.Get());
}

// Pops up to 1.1 in 0.2 seconds, then fades and slides. The slide starts 0.5 seconds after the
// fade and takes 3, so it ends last, at about 3.7 seconds in all, and therefore does the
// destroying. Unscaled tweens keep going while game time stands still.
void NoRewardAdsMover::OnStarted() {
    ScaleTo(transform, 1.1f, 0.2f).With(engine::Ease::BackOut).Unscaled().OnComplete([this] {
        auto& rectangle = *object.Get<engine::Rectangle>();
        const engine::Vec2 end = rectangle.AnchoredPosition() + engine::Vec2(0, 1100);
        TweenTo(*object.Get<engine::CanvasGroup>(), &engine::CanvasGroup::Alpha, &engine::CanvasGroup::SetAlpha, 0.1f, 3)
            .With(engine::Ease::QuartIn)
            .Unscaled();
        SlideTo(rectangle, end, 3)
            .After(0.5f)
            .With(engine::Ease::QuartIn)
            .Unscaled()
            .OnComplete([this] { engine::DestroyAtFrameEnd(&object); });
    });
}

}
