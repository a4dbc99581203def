#include "engine/services/vibration.h"

#include <algorithm>

#include <SDL.h>

namespace engine {

namespace {

// The device's first vibrator, or null. It stays open for the run.
SDL_Haptic* Vibrator() {
    static SDL_Haptic* const vibrator = [] {
        SDL_Haptic* const first = SDL_InitSubSystem(SDL_INIT_HAPTIC) == 0 && SDL_NumHaptics() > 0 ? SDL_HapticOpen(0) : nullptr;
        return first && SDL_HapticRumbleInit(first) == 0 ? first : nullptr;
    }();
    return vibrator;
}

}

void Vibration::Pulse(int milliseconds) {
    if (SDL_Haptic* vibrator = Vibrator()) SDL_HapticRumblePlay(vibrator, 1, static_cast<Uint32>(std::max(milliseconds, 1)));
}

}
