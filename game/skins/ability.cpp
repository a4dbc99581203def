/*
 * Binds the fields that ability configurations have in common; of these, only the description must
 * be given.
 */
#include "game/skins/ability.h"

#include "engine/sound/audio_clip.h"

namespace game::skins {

void AbilityConfig::Describe(engine::Fields<AbilityConfig>& fields) {
    fields("description", &AbilityConfig::description).Required();
    fields("effect", &AbilityConfig::effect);
    fields("sound", &AbilityConfig::sound);
}

}
