/*
 * Answers a touch with vibration, a shaking scale and the click sound. The vibration depends on a
 * stored preference, while the click goes through the same sound pool as interface buttons.
 */
#include "game/shell/sound/feedback.h"

#include "engine/log/log.h"
#include "engine/storage/preferences.h"
#include "engine/tweens/transform_tweens.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/sound/audio_system.h"
#include "utilities/device/vibration_effect.h"

namespace game::shell {

void Feedback::DoVibration(int milliseconds) {
    if (engine::Preferences::GetInt(PlayerPrefsController::Vibro) != 1) return;
    engine::Guarded("Vibration", [=] { utilities::device::VibrationEffect::CreateOneShot(milliseconds); });
}

void Feedback::DoClickEffect(engine::Transform& transformObj, float duration, float strength, int vibrato) {
    // Quick taps overlap: finishing the running tween first lets the new shake start from the
    // resting scale, not from one caught halfway.
    engine::Tweens::Complete(transformObj);
    engine::ShakeScale(transformObj, engine::Vec3(strength), duration, {.perSecond = vibrato}).Unscaled();
    PlayClickSound();
}

void Feedback::PlayClickSound() { AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.mainClick); }

}
