/*
 * Switches a thing between a kinematic body, which stays where it is put, and a loose one that the
 * physics moves. Begin has to come first, since the other methods use the body and box it looks
 * up. EnablePhysics sets the thing loose and keeps one routine running, which checks at each
 * physics step whether the player's hole is still near and then makes the body kinematic again.
 * Fall moves the transform by itself.
 */
#include "game/rounds/food/food_physics.h"

#include <algorithm>

#include "engine/physics/body.h"
#include "engine/physics/collider.h"
#include "engine/physics/swallowing.h"
#include "engine/time/time.h"
#include "game/rounds/food/foods_system.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/food/tumble.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/scenery/path_movement.h"

namespace game::rounds {

using engine::Vec3;

void FoodPhysics::Begin() {
    body = food.object.Get<engine::Body>();
    box = food.object.Get<engine::BoxCollider>();
    ownSize = box->Size();
}

bool FoodPhysics::IsLoose() const { return !body->IsKinematic(); }
Vec3 FoodPhysics::Size() const { return box->Size(); }
Vec3 FoodPhysics::Middle() const { return box->WorldCenter(); }

bool FoodPhysics::Stands() const {
    constexpr float upright = 0.999f, askew = 0.85f;  // up to 30 degrees
    // Up().y is the cosine of the tilt. Within about 2.5 degrees a thing counts as standing even
    // while it moves, further over only at rest.
    const float up = food.transform.Up().y;
    return up > upright || (up > askew && body->IsAtRest());
}

engine::Vec2 FoodPhysics::HalfFootprint() const {
    const Vec3 half = Size() * food.transform.LocalScale() * 0.5f;
    return {std::max(half.x, half.z), std::min(half.x, half.z)};
}

float FoodPhysics::PitBelowMiddle() const { return glm::length(HalfFootprint()); }
// Half of the thing is a box with half the length. For a footprint of 4 by 2 that needs a radius
// of 1.41, the whole one 2.24.
float FoodPhysics::PitBelowEnd() const { return glm::length(HalfFootprint() * engine::Vec2(0.5f, 1)); }

void FoodPhysics::SetSolid(bool value) { box->SetEnabled(value); }
void FoodPhysics::DisableCollision() { box->SetTrigger(true); }
void FoodPhysics::EnableCollision() { box->SetTrigger(false); }
// Taken from ownSize, so a second call doesn't shrink it further. SetActivePhysics(false) gives
// the full width back.
void FoodPhysics::Slim() { box->SetSize(ownSize * Vec3(0.65f, 1, 0.65f)); }

void FoodPhysics::SetActivePhysics(bool value) {
    if (!value && box->Size() != ownSize) box->SetSize(ownSize);
    body->SetKinematic(!value);
    body->SetPull(value ? FoodsParameters::LoadFromResources()->pull : Vec3(0));
}

void FoodPhysics::EnablePhysics() {
    SetActivePhysics(true);
    if (!watch.IsRunning()) watch = food.StartRoutine(WatchHole());
}

engine::Routine FoodPhysics::WatchHole() {
    const auto isLoose = [this] {
        const engine::Ref<PlayerControl>& player = LocalInformation::player;
        return player && engine::NearVolume::IsLoose(player->object, food.object);
    };
    while (isLoose()) co_await engine::NextPhysicsStep();
    SetActivePhysics(false);
}

// Trees never spin.
engine::Routine FoodPhysics::Fall(Vec3 eaterPosition, float fallSpeed, float spinSpeed) {
    engine::Transform& transform = food.transform;
    const Vec3 axis = engine::Normalized(TumbleAxis(transform, eaterPosition));
    // A zero axis gives no valid rotation, so such a thing falls without a spin.
    const bool spins = spinSpeed > 0 && !food.IsTree() && axis != Vec3(0);
    while (true) {
        co_await engine::NextPhysicsStep();
        const float seconds = engine::Time::FrameTime();
        transform.Translate(-engine::up * fallSpeed * seconds);
        if (spins) transform.SetLocalRotation(transform.LocalRotation() * glm::angleAxis(glm::radians(spinSpeed * seconds), axis));
    }
}

}
