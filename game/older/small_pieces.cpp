/*
 * Small components that don't call one another: each acts at one moment of its object's life, or
 * when an operation bound in data calls it. What outlasts an object goes to Preferences, to the
 * player's money or to SystemBackButton::instance.
 */
#include "game/older/small_pieces.h"

#include "engine/drawing/particles.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "engine/services/review.h"
#include "engine/sound/audio_source.h"
#include "engine/storage/preferences.h"
#include "engine/tweens/transform_tweens.h"
#include "game/money/money.h"
#include "game/shell/names/preference_keys.h"

namespace game::older {

using engine::Preferences;

void MultipleParticlesController::Describe(engine::Fields<MultipleParticlesController>& fields) {
    fields("destroyTime", &MultipleParticlesController::_destroyTime).Range(0, 60);
    fields("particles", &MultipleParticlesController::_particles);
    fields.Operation("PlayParticles", &MultipleParticlesController::PlayParticles);
    fields.Operation("PlayParticlesAndDestroy", &MultipleParticlesController::PlayParticlesAndDestroy);
}

void MultipleParticlesController::PlayParticles() {
    for (const auto& system : _particles) {
        // Empty places in the list are skipped.
        if (system) system->Play();
    }
}

void MultipleParticlesController::PlayParticlesAndDestroy() {
    PlayParticles();
    // The time counts from the start of play and doesn't look at the particles: with 3, a system
    // that runs for 5 seconds is cut short.
    engine::DestroyAfter(&object, _destroyTime);
}

// Removes the whole object, not just this component.
void PlatformIOSOnly::OnStarted() { engine::Destroy(&object); }

void IOS_GOenabler::Describe(engine::Fields<IOS_GOenabler>& fields) {
    fields("isDisableForIos", &IOS_GOenabler::isDisableForIos);
    fields("isDisableForAndroid", &IOS_GOenabler::isDisableForAndroid);
}

// Sets the state both ways: without the mark the object is switched on.
void IOS_GOenabler::OnCreated() { object.SetActive(!isDisableForAndroid); }

void SetZubosIco::Describe(engine::Fields<SetZubosIco>& fields) { fields.Operation("AddZubo", &SetZubosIco::AddZubo); }

// Each call pays again; nothing here remembers an earlier one.
void SetZubosIco::AddZubo(int count) { money::Money::softMoney->Add(count); }

void OnEditorEnable::OnStarted() { object.SetActive(false); }

void StartBounceWithCallback::Describe(engine::Fields<StartBounceWithCallback>& fields) {
    fields("onEnd", &StartBounceWithCallback::_onEnd);
}

void StartBounceWithCallback::OnEnabled() {
    using engine::Random;
    // Random times keep neighbours that appear together from swelling in step. The end comes 0.45
    // to 0.6 seconds after enabling, also while the game is paused.
    PunchScale(transform, {0.05f, 0.05f, 0}, Random::Float(0.4f, 0.5f), {.perSecond = 0, .back = 0})
        .With(engine::Ease::BackOut).After(Random::Float(0.05f, 0.1f)).Unscaled().OnComplete([self = engine::Ref(this)] {
            if (self) self->_onEnd();
        });
}
// Stops a swelling that is still under way, so that enabling again starts with a single one.
void StartBounceWithCallback::OnDisabled() { engine::Tweens::Kill(transform); }

void FirstGameRewardDisabler::OnEnabled() {
    // Only the key's presence counts, not its value. Nothing here switches the object on again
    // once the key exists; that is left to whoever shows it.
    if (!Preferences::Has(shell::PlayerPrefsController::IsFirstSpined)) object.SetActive(false);
}

void PlaySoundBonusCardMove::Describe(engine::Fields<PlaySoundBonusCardMove>& fields) {
    fields("mainSource", &PlaySoundBonusCardMove::_mainSource).Required();
}

void PlaySoundBonusCardMove::Play() { _mainSource->Play(); }

engine::EnumNames<RegisterFlowStatus::Flow> NamesOf(RegisterFlowStatus::Flow) {
    return {{"rate", RegisterFlowStatus::Flow::rate}, {"insta", RegisterFlowStatus::Flow::insta}};
}

void RegisterFlowStatus::Describe(engine::Fields<RegisterFlowStatus>& fields) {
    fields("flowUnit", &RegisterFlowStatus::flowUnit);
    fields("level", &RegisterFlowStatus::level).Range(0, 1000);
}

void RegisterFlowStatus::OnCreated() {
    // Level 12 gives "RateUsStatus12" or "InstaStatus12". These are stored names: another spelling
    // would lose what players already have.
    const std::string key = fmt::format("{}Status{}", flowUnit == Flow::rate ? "RateUs" : "Insta", level);
    // Writes only over 0, so opening the level again doesn't undo a 2.
    if (Preferences::GetInt(key) == 0) Preferences::SetInt(key, 1);
}

void SystemBackButton::OnStarted() {
    // A copy from a later scene removes itself here, before it can ask a second time.
    if (instance) return engine::Destroy(&object);
    instance = this;
    object.KeepAcrossLoads();
    // The answer uses nothing of this object. An empty error means success and is logged as true.
    engine::Review::Current().Request([](const std::string& error) {
        engine::Log::Information("RequestFlowOperation.IsSuccessful = {}", error.empty());
    });
}

}
