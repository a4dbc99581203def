#pragma once

#include "engine/events/event.h"

namespace game::shell {

// How the screen stands, which decides about layouts. SettingsPrefs knows how the player wants it.
class ScreenOrientation {
public:
    static bool IsPortrait();
    static void SetOrientationPortrait();
    static void SetOrientationLandscape();
    static void SetOrientationForce();  // as the player has chosen
    static void SetOrientation();       // the same for a choice that he makes now
    static engine::Event<>& onOrientationChange();  // it was asked for
};

}
