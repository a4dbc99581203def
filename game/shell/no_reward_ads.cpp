/*
 * Swaps a button and its grey twin according to whether a rewarded advertisement is loaded. The
 * component on the visible one polls in a routine that starts when its object is enabled; when the
 * state changes, it switches the other on and itself off, which hands the polling over. A press on
 * the twin makes a notice, and NoRewardAdsMover animates its object and then destroys it.
 */
#include "game/shell/no_reward_ads.h"

#include "engine/interface/canvas_group.h"
#include "engine/tweens/transform_tweens.h"
#include "game/services/varlo_ads.h"
#include "game/shell/application_controller.h"
#include "game/shell/prefabs_container.h"

namespace game::shell {

using services::VarloADS;

void NoRewardAdsActivator::Describe(engine::Fields<NoRewardAdsActivator>& fields) {
    fields("disableButton", &NoRewardAdsActivator::disableButton).Required();
}

void NoRewardAdsActivator::OnEnabled() { StartRoutine(Check()); }

engine::Routine NoRewardAdsActivator::Check() {
    // Puts the first look a frame later, so that it doesn't run inside the SetActive call with
    // which the twin enabled this object.
    co_await engine::NextFrame();
    while (VarloADS::IsLoadRewarded()) {
        // Repeated at each look, so a twin that something else switched on goes off again within
        // about half a second.
        disableButton->SetActive(false);
        co_await engine::RealSeconds(_DELAY_BETWEEN_CHECKS);
    }
    disableButton->SetActive(true);
    object.SetActive(false);  // from here on the twin looks
}

void NoRewardAdsController::Describe(engine::Fields<NoRewardAdsController>& fields) {
    fields("enableButton", &NoRewardAdsController::enableButton).Required();
}

void NoRewardAdsController::OnEnabled() { StartRoutine(Check()); }

// The mirror image of the activator's check, with a look once a second, so a loaded advertisement
// may show up to about a second late.
engine::Routine NoRewardAdsController::Check() {
    co_await engine::NextFrame();
    while (!VarloADS::IsLoadRewarded()) co_await engine::RealSeconds(1);
    enableButton->SetActive(true);
    object.SetActive(false);
}

void NoRewardAdsController::OnClick() { NoInternetMessage::Show(); }

void NoInternetMessage::Show() {
    if (!shown) shown = MakeFrom(ApplicationController::prefabs->noInternetMessage, ApplicationController::uiCanvas.Get());
}

void NoRewardAdsMover::OnStarted() {
    ScaleTo(transform, 1.1f, 0.2f).With(engine::Ease::BackOut).Unscaled().OnComplete([this] {
        auto& rectangle = *object.Get<engine::Rectangle>();
        // Taken after the scaling, from where the notice stands then: a y of 200 gives an end of
        // 1300.
        const engine::Vec2 end = rectangle.AnchoredPosition() + engine::Vec2(0, 1100);
        TweenTo(*object.Get<engine::CanvasGroup>(), &engine::CanvasGroup::Alpha, &engine::CanvasGroup::SetAlpha, 0.1f, 3)
            .With(engine::Ease::QuartIn)
            .Unscaled();
        // Starts 0.5 seconds after the fade and lasts as long, so it ends last and may destroy the
        // object: 0.2 + 0.5 + 3 = 3.7 seconds after the start, while the fade is over at 3.2.
        TweenTo(rectangle, &engine::Rectangle::AnchoredPosition, &engine::Rectangle::SetAnchoredPosition, end, 3)
            .After(0.5f)
            .With(engine::Ease::QuartIn)
            .Unscaled()
            .OnComplete([this] { engine::DestroyAtFrameEnd(&object); });
    });
}

}
