/*
 * Plays clips on pooled sources and switches mixer volumes. Start takes a source from the pool,
 * sets it up and plays it; one-shot plays return it through a routine after the clip's length,
 * loops through StopLoop. The shared state holds the pool and the count of limited plays for each
 * clip. Before AudioSystem::Initialize has made the pool, plays do nothing. AudioSystemExtension
 * turns settings and game phases into volumes of separate mixer parameters.
 */
#include "game/shell/sound/audio_system.h"

#include <map>

#include "engine/application/shared_state.h"
#include "engine/interface/button.h"
#include "engine/objects/object.h"
#include "engine/sound/audio_source.h"
#include "engine/storage/preferences.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/run/settings_prefs.h"
#include "game/shell/sound/menu_music.h"

namespace game::shell {

using engine::AudioSource;

namespace {

struct State {
    engine::Ref<SceneAudioSystem> pool;
    std::map<const engine::AudioClip*, int> limitedSounds;  // heard now
};
engine::SharedState<State> state;

// In decibels: 0 leaves the level unchanged, -144 scales the amplitude to less than a
// ten-millionth.
constexpr int _ON_VOLUME_VALUE = 0;
constexpr int _OFF_VOLUME_VALUE = -144;

void Switch(const char* parameter, bool isOn) {
    AudioSystem::SetMasterVolume(parameter, isOn ? _ON_VOLUME_VALUE : _OFF_VOLUME_VALUE);
}

// Null without a pool or a clip, so callers check the result. A source that is returned has left
// the pool and must be given back later.
AudioSource* Start(engine::AudioClip* clip, engine::MixerGroup group, bool isLooping, float pitch = 1) {
    if (!state->pool || !clip) return nullptr;
    AudioSource& source = state->pool->Take();
    source.clip = clip;
    source.group = group;
    source.isLooping = isLooping;
    source.pitch = pitch;
    source.volume = 1;  // who had it before may have changed that
    source.isMuted = false;
    source.Play();
    return &source;
}

}

void SceneAudioSystem::OnCreated() {
    while (_freeAudioSources.size() < _AUDIO_SOURCES_DEFAULT_COUNT) GiveBack(MakeSource());
    engine::Button::anyClicked.Add(this, &SceneAudioSystem::OnClick);
}

void SceneAudioSystem::OnClick(engine::Button&) {
    AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.mainClick);
}

AudioSource& SceneAudioSystem::MakeSource() { return engine::Object::Create("Source", &object).Add<AudioSource>(); }

// Never fails: with no free source it makes another, which joins the pool when it is given back.
AudioSource& SceneAudioSystem::Take() {
    if (_freeAudioSources.empty()) return MakeSource();
    AudioSource& first = *_freeAudioSources.front();
    _freeAudioSources.erase(_freeAudioSources.begin());
    return first;
}

// Give a source back once for each Take. Listed twice, it would be handed to two players at the
// same time.
void SceneAudioSystem::GiveBack(AudioSource& source) { _freeAudioSources.push_back(&source); }

// Waits as long as the clip sounds at its pitch: 2 s at pitch 1.25 take 1.6 s. The pitch must be
// above 0. The clip is remembered before the wait so that the count goes down for the same clip
// that it went up for.
engine::Routine SceneAudioSystem::GiveBackAfterClip(engine::Ref<AudioSource> source, bool isLimited) {
    const engine::AudioClip* const clip = source->clip;
    co_await engine::RealSeconds(clip->Length() / source->pitch);
    if (isLimited) --state->limitedSounds[clip];
    GiveBack(*source);
}

void AudioSystem::Initialize() {
    engine::Object* const pool = MakeFrom(ApplicationController::run.prefabs->sceneAudioSystem, nullptr);
    if (!pool) return;
    // The pool has to outlive the scene in which it was made, since the shared state goes on using
    // it.
    pool->KeepAcrossLoads();
    state->pool = pool->Get<SceneAudioSystem>();
}

void AudioSystem::SetMasterVolume(std::string_view paramName, float value) { engine::Mixer::SetVolume(paramName, value); }

void AudioSystem::Play(engine::AudioClip* audioClip, engine::MixerGroup audioMixerGroup) {
    AudioSource* const source = Start(audioClip, audioMixerGroup, false);
    if (source) state->pool->StartRoutine(state->pool->GiveBackAfterClip(source, false));
}

void AudioSystem::TryPlayLimited(engine::AudioClip* audioClip, engine::MixerGroup audioMixerGroup, int maxSoundsCount,
                                 float pitch) {
    const auto heard = state->limitedSounds.find(audioClip);
    // With a maximum of 3, a fourth play is dropped while three are still counted, not queued for
    // later.
    if (heard != state->limitedSounds.end() && heard->second >= maxSoundsCount) return;
    AudioSource* const source = Start(audioClip, audioMixerGroup, false, pitch);
    if (!source) return;
    // Counted only once a source plays; a failed start would otherwise never be subtracted again.
    ++state->limitedSounds[audioClip];
    state->pool->StartRoutine(state->pool->GiveBackAfterClip(source, true));
}

AudioSource* AudioSystem::PlayLoop(engine::AudioClip* audioClip, engine::MixerGroup audioMixerGroup) {
    return Start(audioClip, audioMixerGroup, true);
}

// Accepts null, so a result of PlayLoop can be passed unchecked. Afterwards the caller must forget
// the pointer, because the next Take may hand the source to someone else.
void AudioSystem::StopLoop(AudioSource* source) {
    if (!source) return;
    source->Stop();
    if (state->pool) state->pool->GiveBack(*source);
}

void AudioSystemExtension::Initialize() {
    SettingsPrefs::LoadIsMusicEnable() ? MusicOn() : MusicOff();
    // A missing entry counts as 1, so sounds are on until the player switches them off.
    engine::Preferences::GetInt(PlayerPrefsController::Sounds, 1) == 1 ? SoundsOn() : SoundsOff();
}

// The assignment stores the flag and passes the same value on, so flag and mixer change together.
void AudioSystemExtension::MusicOn() { Switch("MusicVolume", isActiveMusic = true); }
void AudioSystemExtension::MusicOff() { Switch("MusicVolume", isActiveMusic = false); }
void AudioSystemExtension::SoundsOn() { Switch("SoundVolume", isActiveSounds = true); }
void AudioSystemExtension::SoundsOff() { Switch("SoundVolume", isActiveSounds = false); }
// From here on the switches leave isActiveMusic and isActiveSounds alone: they silence a phase of
// the game without altering the player's setting.
void AudioSystemExtension::ActionVolumeOn() { Switch("ActionVolume", true); }
void AudioSystemExtension::ActionVolumeOff() { Switch("ActionVolume", false); }
void AudioSystemExtension::ActionMusicOn() { Switch("ActionMusicVolume", true); }
void AudioSystemExtension::ActionMusicOff() { Switch("ActionMusicVolume", false); }
void AudioSystemExtension::PauseActionOn() { Switch("PauseActionVolume", true); }
void AudioSystemExtension::PauseActionOff() { Switch("PauseActionVolume", false); }
void AudioSystemExtension::PauseMusicOn() { Switch("PauseMusicVolume", true); }
void AudioSystemExtension::PauseMusicOff() { Switch("PauseMusicVolume", false); }

// Mutes or unmutes the source given to MenuMusic::StartMusic, so that has to come first. The
// preference is also written back.
void BackMusicController::OnStarted() {
    SettingsPrefs::LoadIsMusicEnable() ? MenuMusic::OnMusic() : MenuMusic::OffMusic();
}

}
