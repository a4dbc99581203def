#pragma once

#include <string>

#include "engine/maths/vectors.h"
#include "game/shell/names/locations.h"

namespace engine {
class Object;
}

namespace game::progress {

// How a place is shown wherever one is, in the menu, on cards and rewards: its toys on a tray, for a ModelPicture, from
// data/resources/places/NAME.xml, and its name. One that has no toys yet asks a question instead.
const engine::Object* IsletOf(shell::Locations place);
std::string TermOf(shell::Locations place);

constexpr engine::Color lockedTint{0.33f, 0.2f, 0.56f, 1};  // only its shape is seen

}
