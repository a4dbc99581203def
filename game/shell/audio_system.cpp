/*
 * Plays sounds from a pool of reusable sources and switches groups of them through mixer volumes.
 * Initialize makes the pool and applies the saved settings. A single sound takes a source, and a
 * routine gives it back when the clip is over; a loop stays with the caller until StopLoop.
 * Volumes work apart from the pool, so switching off silences sounds without stopping them.
 */
#include "game/shell/audio_system.h"

#include <map>

#include "engine/application/shared_state.h"
#include "engine/interface/button.h"
#include "engine/objects/object.h"
#include "engine/sound/audio_source.h"
#include "engine/storage/preferences.h"
#include "game/screens/settings_prefs.h"
#include "game/shell/application_controller.h"
#include "game/shell/prefabs_container.h"
#include "game/shell/preference_keys.h"

namespace game::shell {

using engine::AudioSource;
using engine::Mixer;

namespace {

struct State {
    engine::Ref<SceneAudioSystem> pool;
    // Plays per clip, raised by TryPlayLimited and lowered by GiveBackAfterClip; plain Play isn't
    // counted.
    std::map<const engine::AudioClip*, int> limitedSounds;  // heard now
};
engine::SharedState<State> state;

void Switch(const char* parameter, bool isOn) { Mixer::SetVolume(parameter, isOn ? 0 : -144); }

// Gives nullptr without a pool or a clip, so callers have to check.
AudioSource* Start(const Sound& sound, bool isLooping, float pitch = 1) {
    if (!state->pool || !sound.audioClip) return nullptr;
    AudioSource& source = state->pool->Take();
    // Each setting is written anew, because a reused source still carries those of its last sound,
    // such as looping or pitch.
    source.clip = sound.audioClip;
    source.group = sound.mixerGroup;
    source.isLooping = isLooping;
    source.pitch = pitch;
    source.Play();
    return &source;
}

}

void SceneAudioSystem::OnCreated() {
    while (_freeAudioSources.size() < _AUDIO_SOURCES_DEFAULT_COUNT) GiveBack(MakeSource());
    // One subscription gives buttons their click sound. The sounds container has to be set before
    // the first click.
    engine::Button::anyClicked.Add(this, &SceneAudioSystem::OnClick);
}

void SceneAudioSystem::OnClick(engine::Button&) {
    AudioSystemExtension::Play(ApplicationController::soundsController->uiSounds.mainClick);
}

AudioSource& SceneAudioSystem::MakeSource() { return engine::Object::Create("Source", &object).Add<AudioSource>(); }

// Never fails: with all 5 sources in use, a sixth is made, and it joins the pool when it is given
// back.
AudioSource& SceneAudioSystem::Take() {
    if (_freeAudioSources.empty()) return MakeSource();
    AudioSource& first = *_freeAudioSources.front();
    _freeAudioSources.erase(_freeAudioSources.begin());
    return first;
}

void SceneAudioSystem::GiveBack(AudioSource& source) { _freeAudioSources.push_back(&source); }

engine::Routine SceneAudioSystem::GiveBackAfterClip(engine::Ref<AudioSource> source, bool isLimited) {
    // Remembered before the wait, so that the count is lowered for the same clip that was started.
    const engine::AudioClip* const clip = source->clip;
    // Pitch changes the duration: a clip of 3 seconds at pitch 1.5 is over after 2. It has to be
    // above 0.
    co_await engine::RealSeconds(clip->Length() / source->pitch);
    if (isLimited) --state->limitedSounds[clip];
    GiveBack(*source);
}

void AudioSystemExtension::Initialize() {
    engine::Object* const pool = MakeFrom(ApplicationController::prefabs->sceneAudioSystem, nullptr);
    if (pool) {
        // Otherwise the pool would go with the scene it was made in.
        pool->KeepAcrossLoads();
        state->pool = pool->Get<SceneAudioSystem>();
    }
    screens::SettingsPrefs::LoadIsMusicEnable() ? MusicOn() : MusicOff();
    // Sounds are on if nothing was saved yet.
    engine::Preferences::GetInt(PlayerPrefsController::Sounds, 1) == 1 ? SoundsOn() : SoundsOff();
}

void AudioSystemExtension::Play(const Sound& sound) {
    if (AudioSource* source = Start(sound, false)) state->pool->StartRoutine(state->pool->GiveBackAfterClip(source, false));
}

void AudioSystemExtension::TryPlayLimited(const Sound& sound, int maxSoundsCount, float pitch) {
    const auto heard = state->limitedSounds.find(sound.audioClip);
    // With a limit of 3, a play is refused while 3 are heard; with 2 it starts and makes it 3.
    if (heard != state->limitedSounds.end() && heard->second >= maxSoundsCount) return;
    AudioSource* const source = Start(sound, false, pitch);
    if (!source) return;
    // Counted only after a successful start, or a sound that never played would hold its place for
    // good.
    ++state->limitedSounds[sound.audioClip];
    state->pool->StartRoutine(state->pool->GiveBackAfterClip(source, true));
}

// No routine takes this source back. The caller passes it to StopLoop once; a second time would
// put it into the pool twice, for two sounds to share.
AudioSource* AudioSystemExtension::PlayLoop(const Sound& sound) { return Start(sound, true); }

void AudioSystemExtension::StopLoop(AudioSource* source) {
    if (!source) return;
    source->Stop();
    if (state->pool) state->pool->GiveBack(*source);
}

// The assignment inside the call also updates the flag that others read to learn the present
// state. Nothing is saved here.
void AudioSystemExtension::MusicOn() { Switch("MusicVolume", isActiveMusic = true); }
void AudioSystemExtension::MusicOff() { Switch("MusicVolume", isActiveMusic = false); }
void AudioSystemExtension::SoundsOn() { Switch("SoundVolume", isActiveSounds = true); }
void AudioSystemExtension::SoundsOff() { Switch("SoundVolume", isActiveSounds = false); }
// These and the pause switches have mixer parameters of their own, so turning them on again
// doesn't undo what the player has switched off.
void AudioSystemExtension::ActionVolumeOn() { Switch("ActionVolume", true); }
void AudioSystemExtension::ActionVolumeOff() { Switch("ActionVolume", false); }
void AudioSystemExtension::ActionMusicOn() { Switch("ActionMusicVolume", true); }
void AudioSystemExtension::ActionMusicOff() { Switch("ActionMusicVolume", false); }
void AudioSystemExtension::PauseActionOn() { Switch("PauseActionVolume", true); }
void AudioSystemExtension::PauseActionOff() { Switch("PauseActionVolume", false); }
void AudioSystemExtension::PauseMusicOn() { Switch("PauseMusicVolume", true); }
void AudioSystemExtension::PauseMusicOff() { Switch("PauseMusicVolume", false); }

}
