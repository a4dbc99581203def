/*
 * Tints an effect once, at its creation, by multiplying each particle colour with the rim colour
 * of the skin below a pit among its parents.
 */
#include "game/skins/skin_color.h"

#include "engine/drawing/particles.h"
#include "engine/objects/object.h"
#include "game/skins/skin_view.h"

namespace game::skins {

void SkinColor::OnCreated() {
    auto* const particles = object.Get<engine::Particles>();
    const auto* const pit = object.GetInParents<engine::Pit>();
    const auto* const skin = pit ? pit->object.GetBelow<SkinView>() : nullptr;
    if (!particles || !skin) return;
    for (engine::Color& each : particles->colors) each *= skin->rim;
}

}
