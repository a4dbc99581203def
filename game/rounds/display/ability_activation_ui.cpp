/*
 * Shows on the display that a skin's ability acts. Icons register themselves with the shared
 * AbilityActivationUI, which passes the ability's events on to them, brings up the fog for a
 * spirit and has a message say what the ability does. An icon stops its old brightness routine
 * before it starts another, or two fades would pull at the same value.
 */
#include "game/rounds/display/ability_activation_ui.h"

#include "engine/interface/canvas_group.h"
#include "engine/interface/model_picture.h"
#include "engine/time/time.h"
#include "game/rounds/display/round_message.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/shell/run/application_controller.h"
#include "game/skins/ability.h"
#include "game/skins/skins_data_base.h"
#include "utilities/animations/do_animation.h"

namespace game::rounds {

namespace {

constexpr float staysBright = 0.6f;  // seconds

}

void AbilityActivationIco::Describe(engine::Fields<AbilityActivationIco>& fields) {
    fields("bright", &AbilityActivationIco::_activeStateFadeGroup).Required();
    fields("picture", &AbilityActivationIco::_picture).Required();
    // The lower limit keeps the division by it in Fade away from zero.
    fields("alphaDuration", &AbilityActivationIco::_alphaDuration).Range(0.01, 10);
}

void AbilityActivationIco::OnStarted() {
    _activeStateFadeGroup->SetAlpha(0);
    // AddIco fits the icon to the current skin at once, which may switch it off.
    if (const auto& display = LocalInformation::abilityActivationUI) display->AddIco(*this);
}

void AbilityActivationIco::OnDestroyed() {
    if (const auto& display = LocalInformation::abilityActivationUI) display->RemoveIco(*this);
}

void AbilityActivationIco::Show(const skins::BaseSkin& skin) {
    object.SetActive(skin.IsHaveAbility());
    if (skin.IsHaveAbility()) _picture->SetSubject(skin.GetCurrentLevel().modelTemplate.Get());
}

void AbilityActivationIco::OnAbilityActivated(bool isContinues) {
    _animationRoutine.Stop();
    if (object.IsActive()) _animationRoutine = StartRoutine(Shine(isContinues));
}

void AbilityActivationIco::FadeOut() {
    _animationRoutine.Stop();
    if (object.IsActive()) _animationRoutine = StartRoutine(Fade(0, staysBright));
}

void AbilityActivationIco::OnAbilityCanceled() {
    _animationRoutine.Stop();
    _activeStateFadeGroup->SetAlpha(0);
}

engine::Routine AbilityActivationIco::Shine(bool isContinues) {
    // With the default 0.25 s a short ability brightens for up to 0.25 s, stays bright for 0.6 s
    // and darkens for 0.25 s. A continuing one stays bright until FadeOut or OnAbilityCanceled.
    co_await Fade(1, 0);
    if (!isContinues) co_await Fade(0, staysBright);
}

// Goes on from the present alpha, so a fade that was cut short doesn't jump. At 0.25 s for the
// full way and frames of 0.02 s the step is 0.08: from 0 the 13th step would give 1.04, and min
// makes it exactly 1, which the loop's comparison needs to end.
engine::Routine AbilityActivationIco::Fade(float to, float delay) {
    co_await engine::Seconds(delay);
    while (_activeStateFadeGroup->Alpha() != to) {
        const float alpha = _activeStateFadeGroup->Alpha(), step = engine::Time::FrameTime() / _alphaDuration;
        _activeStateFadeGroup->SetAlpha(alpha < to ? std::min(alpha + step, to) : std::max(alpha - step, to));
        co_await engine::NextFrame();
    }
}

void RevengeSpiritFog::Describe(engine::Fields<RevengeSpiritFog>& fields) {
    fields("fogAnimation", &RevengeSpiritFog::_fogAnimation).Required();
    fields("textAnimation", &RevengeSpiritFog::_playingSpiritTextAnimation).Required();
}

void RevengeSpiritFog::Show() {
    object.SetActive(true);
    _fogAnimation->Play();
}

void RevengeSpiritFog::ShowText() {
    _playingSpiritTextAnimation->object.SetActive(true);
    _playingSpiritTextAnimation->Play();
}

void RevengeSpiritFog::Hide() {
    object.SetActive(false);
    _playingSpiritTextAnimation->object.SetActive(false);
}

void AbilityActivationUI::Describe(engine::Fields<AbilityActivationUI>& fields) {
    fields("spiritFog", &AbilityActivationUI::_spiritFog).Required();
}

void AbilityActivationUI::OnCreated() { LocalInformation::abilityActivationUI = this; }

void AbilityActivationUI::AddIco(AbilityActivationIco& icon) {
    _icons.push_back(&icon);
    CheckIcons();
}

void AbilityActivationUI::RemoveIco(AbilityActivationIco& icon) { std::erase(_icons, &icon); }

void AbilityActivationUI::CheckIcons() {
    for (const auto& icon : _icons) icon->Show(shell::ApplicationController::run.skinsData->currentSkin());
}

// A continuing ability of a spirit gets fog and message whatever its rarity. Otherwise a frequent
// ability is told the first time after ResetView, when exchange returns false, and not again once
// it returns true. For other rarities the exchange isn't evaluated, so they don't use up that
// turn.
void AbilityActivationUI::OnAbilityActivated(const skins::ISkinAbility& ability, bool isContinues) {
    for (const auto& icon : _icons) icon->OnAbilityActivated(isContinues);
    if (!object.IsActive()) return;
    const auto& player = LocalInformation::player;
    if (isContinues && player && player->isSpirit()) {
        _spiritFog->Show();
        StartRoutine(Tell([fog = _spiritFog] {
            if (fog) fog->ShowText();
        }));
    } else if (ability.rarity() != skins::RarityType::Frequent || !std::exchange(_isActivated, true)) {
        StartRoutine(Tell());
    }
}

void AbilityActivationUI::OnAbilityDeactivated(const skins::ISkinAbility&) {
    for (const auto& icon : _icons) icon->OnAbilityDeactivated();
}

void AbilityActivationUI::OnAbilityCanceled(const skins::ISkinAbility&) {
    for (const auto& icon : _icons) icon->OnAbilityCanceled();
}

engine::Routine AbilityActivationUI::Tell(std::function<void()> then) {
    co_await engine::Seconds(0.05);
    const skins::BaseSkin& skin = shell::ApplicationController::run.skinsData->currentSkin();
    // Without an ability there is no message, and `then` isn't called either.
    if (skin.ability) RoundMessage::Say(skin.ability->description, std::move(then));
}

void AbilityActivationUI::ResetView() {
    object.SetActive(true);
    for (const auto& icon : _icons) icon->OnAbilityCanceled();
    CheckIcons();
    _spiritFog->Hide();
    _isActivated = false;
}

}
