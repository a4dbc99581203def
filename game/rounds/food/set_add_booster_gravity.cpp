/*
 * Fits the particles to the scale of the parent hole before playing them.
 */
#include "game/rounds/food/set_add_booster_gravity.h"

#include "engine/drawing/particles.h"
#include "engine/objects/object.h"

namespace game::rounds {

void SetAddBoosterGravity::OnCreated() {
    auto* const particles = object.Get<engine::Particles>();
    const engine::Object* const hole = object.Parent();
    if (!particles || !hole) return;
    const float scale = hole->transform.LocalScale().x;
    particles->gravity *= scale / 3;
    // Scale 3.5 gives 0.9 * 2 + 5 = 6.8, and scale 35 gives 5.
    particles->coneAngle = (1 - scale / 35) * 2 + 5;
    particles->Play();
}

}
