#include "game/rounds/short_effect.h"

#include "engine/drawing/particles.h"
#include "engine/objects/object.h"

namespace game::rounds {

void ShortEffect::OnFrame() {
    if (engine::Particles::HasFinished(object)) engine::Destroy(&object);
}

}
