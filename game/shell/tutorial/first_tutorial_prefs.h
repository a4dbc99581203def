#pragma once

#include "engine/storage/preferences.h"

namespace game::shell {

// The tutorial from before the staged one: whether this player has it, and whether its place is the one that he has chosen.
struct FirstTutorialPrefs {
    static constexpr engine::Preference<bool> isEnabled{"isTutorialEnabled"};
    static constexpr engine::Preference<bool> isSelected{"tutorialSelectedState"};
};

}
