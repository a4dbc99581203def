#pragma once

#include <string_view>

#include "engine/data/kinds.h"

namespace engine {

// Where a sound belongs. Each group lies in the one above it and is as silent as that.
enum class MixerGroup {
    Music,        // the menus'
    ActionMusic,
    PauseMusic,   // the round's
    Sound,        // of the interface, and of a round's beginning and end
    Action,
    PauseAction,  // all other sounds of a round
};
inline EnumNames<MixerGroup> NamesOf(MixerGroup) {
    return {{"Music", MixerGroup::Music}, {"ActionMusic", MixerGroup::ActionMusic}, {"PauseMusic", MixerGroup::PauseMusic},
            {"Sound", MixerGroup::Sound}, {"Action", MixerGroup::Action},           {"PauseAction", MixerGroup::PauseAction}};
}

// The six volumes, in decibels: 0 is on, -144 silent. Silent sources play on.
// Their names: "MusicVolume", "ActionMusicVolume", "PauseMusicVolume", "SoundVolume", "ActionVolume", "PauseActionVolume".
class Mixer {
public:
    static void SetVolume(std::string_view parameter, float decibels);
    static float Volume(std::string_view parameter);
    // What is left of a sound in this group, from 0 to 1.
    static float Gain(MixerGroup group);
    static void Reset();
};

}
