/*
 * Starts and stops a source's sound and tells from the real clock whether it still plays. Play and
 * Stop note the state here and hand the source to SoundOutput; enabling, disabling and destruction
 * lead to the same two calls.
 */
#include "engine/sound/audio_source.h"

#include <algorithm>

#include "engine/objects/object.h"
#include "engine/sound/sound_output.h"
#include "engine/time/time.h"

namespace engine {

void AudioSource::Describe(Fields<AudioSource>& fields) {
    fields("clip", &AudioSource::clip);
    fields("group", &AudioSource::group);
    fields("volume", &AudioSource::volume).Range(0, 10);
    fields("pitch", &AudioSource::pitch).Range(0.1, 10);
    fields("isMuted", &AudioSource::isMuted);
    fields("isLooping", &AudioSource::isLooping);
    fields("playsOnEnable", &AudioSource::playsOnEnable);
    fields("reach", &AudioSource::reach).Range(0, 1000);
}

void AudioSource::Play() {
    if (!clip || !IsActive()) return;
    if (IsPlaying()) Stop();
    isStarted = true;
    startedAt = Time::Real();
    SoundOutput::Begin(*this);
}

void AudioSource::Stop() {
    isStarted = false;
    SoundOutput::End(*this);
}

bool AudioSource::IsPlaying() const {
    // Pitch shortens the clip: 3 seconds at pitch 2 are over after 1.5.
    return isStarted && clip && (isLooping || (Time::Real() - startedAt) * pitch < clip->Length());
}

void AudioSource::OnEnabled() {
    if (clip && reach > 0) clip->ExpectInScene();
    if (playsOnEnable) Play();
}

void AudioSource::OnDisabled() { Stop(); }

AudioSource::~AudioSource() { Stop(); }

float AudioListener::DistanceTo(Vec3 place) {
    const Transform& ear = current->transform;
    // Places within the ear's width are 0 away. `current` must be set, so ask IsThere first.
    return std::max(glm::distance(ear.Position(), place) - ear.LocalScale().x, 0.0f);
}

}
