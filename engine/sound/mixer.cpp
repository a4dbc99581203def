/*
 * Keeps six volumes in decibels, set by name and read by group. Gain adds up a group's own volume
 * and those above it, so `parameters` and `volumes` must both keep the order of MixerGroup.
 */
#include "engine/sound/mixer.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/log/log.h"

namespace engine {

namespace {

constexpr std::array<std::string_view, 6> parameters{"MusicVolume", "ActionMusicVolume", "PauseMusicVolume",
                                                     "SoundVolume", "ActionVolume",      "PauseActionVolume"};
std::array<float, 6> volumes{};  // decibels, in the order of MixerGroup

float* Find(std::string_view parameter) {
    const auto found = std::find(parameters.begin(), parameters.end(), parameter);
    if (found != parameters.end()) return &volumes[found - parameters.begin()];
    Log::Error("The mixer has no volume \"{}\"", parameter);
    return nullptr;
}

}

void Mixer::SetVolume(std::string_view parameter, float decibels) {
    if (float* volume = Find(parameter)) *volume = decibels;
}

float Mixer::Volume(std::string_view parameter) {
    const float* volume = Find(parameter);
    return volume ? *volume : 0;
}

float Mixer::Gain(MixerGroup group) {
    const int last = static_cast<int>(group);
    // Music and sounds are separate chains of three. With Sound at -14, Action at 0 and
    // PauseAction at -6, PauseAction sums to -20, a gain of 0.1.
    const int first = last < 3 ? 0 : 3;
    float decibels = 0;
    for (int i = first; i <= last; ++i) decibels += volumes[i];
    return decibels <= -80 ? 0 : std::pow(10.0f, decibels / 20);
}

void Mixer::Reset() { volumes = {}; }

}
