/*
 * Handles buttons that hand out a reward, some of them after a film. CollectGlobalBonus serves as
 * the plain button or as the film button, by isReward; both end in Reward, which plays the
 * effects, switches the buttons off and fades the page away. If the film is closed early, the film
 * button alone disappears.
 */
#include "game/older/reward_buttons.h"

#include "engine/drawing/camera.h"
#include "engine/interface/canvas_group.h"
#include "engine/sound/audio_clip.h"
#include "engine/storage/preferences.h"
#include "engine/tweens/tween.h"
#include "game/services/varlo_ads.h"
#include "game/older/extentions.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::older {

using services::VarloADS;
using shell::ApplicationController;

void TestIAP::OnEnabled() {
    VarloADS::onRewardActiveStateChange().AddWhileEnabled(this, &TestIAP::Follow);
    Follow(VarloADS::IsLoadRewarded());
}

// The callback is empty: the film is shown, but nothing is given for it here.
void TestIAP::OnClick() { shell::GameADSUtility::TryShowReward([] {}); }

void CollectGlobalBonus::Describe(engine::Fields<CollectGlobalBonus>& fields) {
    fields("otherButton", &CollectGlobalBonus::otherButton);
    fields("fadeGroup", &CollectGlobalBonus::fadeGroup).Required();
    fields("collectSound", &CollectGlobalBonus::collectSound);
    fields("isReward", &CollectGlobalBonus::isReward);
}

// A film button needs both a loaded film and the stored key; whether the key exists counts, not
// its value. Otherwise it is shrunk to nothing and can't be pressed, while its object stays
// active.
void CollectGlobalBonus::OnEnabled() {
    const bool isThere = !isReward || (VarloADS::IsLoadRewarded() && engine::Preferences::Has("IsFirstSpined"));
    transform.SetLocalScale(isThere ? 1 : 0);
    SetInteractable(isThere);
}

void CollectGlobalBonus::OnClick() {
    if (!isReward) return Reward();
    // The page may be gone before the film ends, so both callbacks check this Ref first.
    const engine::Ref self = this;
    shell::GameADSUtility::TryShowReward([self] { if (self) self->Reward(); }, [self] { if (self) self->RewardClosed(); });
}

// The effect and the sound are extras: if the prefabs, the camera or the clip is missing, the page
// still closes.
void CollectGlobalBonus::Reward() {
    if (const shell::PrefabsContainer* const prefabs = ApplicationController::run.prefabs) {
        engine::Object* const effect = shell::MakeFrom(prefabs->cardEffect, ApplicationController::run.uiCanvas.Get());
        if (effect) engine::DestroyAfter(effect, 5);
    }
    if (engine::Camera* const camera = engine::Camera::Main(); camera && collectSound) {
        Extentions::PlaySound(camera->object, *collectSound, false, 0.5f, true, 3);
    }
    // Both buttons go off before the fade begins, so a second press during that half second can't
    // collect again.
    SetInteractable(false);
    if (otherButton) otherButton->SetInteractable(false);
    // Runs on real time, so a paused game doesn't hold it up. The page is copied into the callback
    // because this component may be gone by then.
    TweenTo(*fadeGroup, &engine::CanvasGroup::Alpha, &engine::CanvasGroup::SetAlpha, 0, 0.5f).Unscaled().OnComplete([page = fadeGroup] {
        if (page) page->object.SetActive(false);
    });
}

// The film was not seen to its end: the plain button remains.
void CollectGlobalBonus::RewardClosed() {
    SetInteractable(false);
    transform.SetLocalScale(0);
}

}
