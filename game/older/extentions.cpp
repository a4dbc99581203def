#include "game/older/extentions.h"

#include "engine/flow/routine.h"
#include "engine/objects/object.h"
#include "engine/sound/audio_source.h"
#include "engine/storage/preferences.h"
#include "game/shell/names/preference_keys.h"

namespace game::older {

namespace {

engine::Routine DestroyAfterClip(engine::AudioSource& source) {
    co_await engine::RealSeconds(source.clip->Length());
    engine::Destroy(&source);
}

}

void Extentions::PlaySound(engine::Object& mainCamera, engine::AudioClip& audioClip, bool loop, float volume, bool noRepeat,
                           int noRepeatCount) {
    if (engine::Preferences::GetInt(shell::PlayerPrefsController::Sounds, 1) != 1) return;
    if (noRepeat) {
        int restarted = 0;
        for (engine::AudioSource* const source : mainCamera.GetAll<engine::AudioSource>()) {
            if (source->clip != &audioClip) continue;
            source->Play();
            if (++restarted == noRepeatCount) return;
        }
    }
    auto& source = mainCamera.Add<engine::AudioSource>();
    source.clip = &audioClip;
    source.volume = volume;
    source.isLooping = loop;
    source.Play();
    if (!loop) source.StartRoutine(DestroyAfterClip(source));
}

void Extentions::StopSound(const engine::AudioClip& audioClip, engine::Object& mainCamera) {
    for (engine::AudioSource* const source : mainCamera.GetAll<engine::AudioSource>()) {
        if (source->clip == &audioClip) engine::Destroy(source);
    }
}

}
