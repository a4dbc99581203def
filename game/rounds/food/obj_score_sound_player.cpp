/*
 * Mutes and unmutes the audio sources below an object. UpdateSoundState joins two conditions, the
 * player's sound setting and the object's own disabled flag, and either one is enough to mute.
 * Initialize has to fill the list first, or a change of state reaches no source.
 */
#include "game/rounds/food/obj_score_sound_player.h"

#include "engine/events/event_bus.h"
#include "engine/objects/object.h"
#include "engine/sound/audio_source.h"
#include "engine/storage/preferences.h"
#include "game/shell/names/game_events.h"
#include "game/shell/names/preference_keys.h"

namespace game::rounds {

void ObjScoreSoundPlayer::Initialize() {
    const std::vector<engine::AudioSource*> found = object.GetAllBelow<engine::AudioSource>(true);
    _audioSources.assign(found.begin(), found.end());
}

void ObjScoreSoundPlayer::OnCreated() {
    engine::EventBus::Add(shell::GameEvents::SoundsStatus, this, &ObjScoreSoundPlayer::UpdateSoundState);
}

void ObjScoreSoundPlayer::EnableSound() {
    _isSoundDisabled = false;
    UpdateSoundState();
}

void ObjScoreSoundPlayer::DisableSound() {
    _isSoundDisabled = true;
    UpdateSoundState();
}

void ObjScoreSoundPlayer::UpdateSoundState() {
    // A setting that was never saved counts as on; any value but 1 is off.
    const bool isOn = engine::Preferences::GetInt(shell::PlayerPrefsController::Sounds, 1) == 1;
    for (const engine::Ref<engine::AudioSource>& source : _audioSources) {
        if (source) source->isMuted = !isOn || _isSoundDisabled;
    }
}

}
