/*
 * Turns a place's enum name into the path of its object, with places/Soon for one that can't be
 * loaded, and into its translation key.
 */
#include "game/progress/islet.h"

#include "engine/data/resources.h"
#include "engine/objects/object.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

using utilities::types::EnumName;

const engine::Object* IsletOf(shell::Locations place) {
    const engine::Object* const own = engine::Resources::Load<engine::Object>("places/" + EnumName(place).ToString());
    return own ? own : engine::Resources::Load<engine::Object>("places/Soon");
}

std::string TermOf(shell::Locations place) { return "Locations/" + EnumName(place).ToString(); }

}
