/*
 * Poses things over one pit from the place and rotation noted when each was added. Add takes them
 * in, Lean tilts and sinks them in each frame, and Forget or LetGo ends it. The thing's own
 * isLeaning flag tells other lists that it is taken.
 */
#include "game/rounds/holes/leaning_things.h"

#include <algorithm>

#include "game/rounds/food/obj_score.h"

namespace game::rounds {

using engine::Vec3;

namespace {

// Neither the player's hole nor his magnet has it.
bool IsFree(const ObjScore& thing) { return thing.isActive && !thing.isPulled() && !thing.physics.IsLoose(); }

}

// With a radius of 0.9 and a reach of 0.5, a distance of 0.7 gives 0.2 / 0.4 = 0.5. The floor of
// 0.01 prevents a division by zero.
float LeaningThings::Amount(float distance, float radius, float reach) {
    return std::clamp((radius - distance) / std::max(radius - reach, 0.01f), 0.0f, 1.0f);
}

// What another hole has tipped already is its matter.
void LeaningThings::Add(ObjScore& thing) {
    if (thing.isLeaning || !IsFree(thing)) return;
    if (std::ranges::find(all, &thing, &Thing::thing) != all.end()) return;
    all.push_back({&thing, thing.transform.Position(), thing.transform.Rotation()});
}

ObjScore* LeaningThings::Lean(Vec3 hole, float scale) {
    constexpr float opening = 0.9f, swallows = 0.5f;  // in scales
    constexpr float steepest = 28, deepest = 0.22f;   // degrees; of its height
    ObjScore* fallen = nullptr;
    for (Thing& each : all) {
        ObjScore* const thing = each.thing.Get();
        // What follows a path isn't tilted, only reported. If several are close enough, the last
        // in the list is returned.
        if (thing && thing->path()) {
            const Vec3 way = (hole - thing->getPosition()) * Vec3(1, 0, 1);
            if (IsFree(*thing) && glm::length(way) < swallows * scale) fallen = thing;
            continue;
        }
        // Leaning with an amount of 0 means that another list tilted it, so the flag is cleared
        // only where this list set it.
        if (!thing || !IsFree(*thing) || (thing->isLeaning && each.amount == 0)) {
            if (thing && each.amount > 0) thing->isLeaning = false;
            each = {};
            continue;
        }
        // Measured from the noted place, not the current one, so that the tilt doesn't build up
        // from frame to frame.
        const Vec3 way = (hole - each.place) * Vec3(1, 0, 1);
        const float amount = Amount(glm::length(way), opening * scale, swallows * scale);
        // A thing whose amount has just dropped to 0 still passes once, which sets it upright
        // again.
        if (amount == 0 && each.amount == 0) continue;
        each.amount = amount;
        thing->isLeaning = amount > 0;
        const float depth = deepest * amount * thing->physics.Size().y * thing->transform.LocalScale().y;
        thing->transform.SetPositionAndRotation(each.place - engine::up * depth, engine::LeanTowards(way, steepest * amount) * each.upright);
    }
    std::erase_if(all, [](const Thing& each) { return !each.thing; });
    return fallen;
}

void LeaningThings::Forget() {
    std::erase_if(all, [](const Thing& each) { return each.amount == 0; });
}

void LeaningThings::LetGo() {
    for (const Thing& each : all) {
        if (!each.thing || each.amount == 0) continue;
        each.thing->isLeaning = false;
        if (IsFree(*each.thing)) each.thing->transform.SetPositionAndRotation(each.place, each.upright);
    }
    all.clear();
}

}
