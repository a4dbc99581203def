/*
 * Casts rays from the camera towards the hole and lends the models they meet one shared
 * see-through material. Two lists carry the state from step to step: what was hidden last time,
 * and what is hidden now. A model that is still in the way moves from the first to the second, and
 * whatever remains in the first gets its own material back. Growth switches all this off, and a
 * reset switches it on again.
 */
#include "game/rounds/scenery/camera_ray.h"

#include "engine/drawing/model.h"
#include "engine/objects/layers.h"
#include "engine/objects/object.h"
#include "engine/physics/collider.h"
#include "engine/time/time.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

// Where the camera looks: also what covers only a side of the hole gets see-through. These are close enough together
// for a corner that passes not to slip between them, and flicker.
constexpr engine::Vec3 sides[] = {{0, 0, 0}, {-0.6f, 0, 0}, {-0.42f, 0, -0.42f}, {0, 0, -0.6f}, {0.42f, 0, -0.42f}, {0.6f, 0, 0}};

void CameraRay::Describe(engine::Fields<CameraRay>& fields) { fields("alpha", &CameraRay::alpha).Range(0, 1); }

void CameraRay::StartActor() {
    // Copied once, so a later change of alpha has no effect on the material.
    materialAlpha.color.a = alpha;
    _layerIndex = engine::Layers::Mask({"IgnorePhisics"});
    _isActiveState = true;
}

void CameraRay::OnCreated() { PlayerControl::increasedSize.Add(this, &CameraRay::FeelGrowth); }

void CameraRay::FeelGrowth() {
    // Level 4 still hides things; from level 5 on nothing is hidden until the next reset.
    constexpr int seenOverEverything = 4;
    if (LocalInformation::round.playerLevel() > seenOverEverything) ToDisableState();
}

// Also before the first tap, when no time passes.
void CameraRay::OnFrame() {
    if (engine::Time::Scale() == 0) OnPhysicsStep();
}

void CameraRay::OnPhysicsStep() {
    if (!_isActiveState) return;
    std::swap(lastHidden, _hiddenObjects);
    _hiddenObjects.clear();
    ForEachInTheWay(transform.Position(), [this](engine::Object& object) {
        object.ForEachBelow([this](engine::Object& part) {  // the mill with its sails
            if (auto* model = part.Get<engine::Model>()) Hide(*model);
        });
    });
    for (const HiddenObjectData& last : lastHidden) {
        if (last.model) last.model->material = last.before;
    }
}

bool CameraRay::IsHoleSeenFrom(engine::Vec3 place) {
    bool isSeen = true;
    ForEachInTheWay(place, [&](engine::Object&) { isSeen = false; });
    return isSeen;
}

// Visits an object once for each ray and collider that is hit, so a visitor must bear repeats. It
// must not cast again itself, because the hits being walked through are a shared member. The side
// points grow with the hole: at scale 2, 0.6 becomes 1.2 units.
template<class Visit>
void CameraRay::ForEachInTheWay(engine::Vec3 eye, Visit visit) {
    constexpr float reach = 1000;
    const auto& player = LocalInformation::player;
    if (!player) return;
    const engine::Transform& hole = player->transform;
    for (const engine::Vec3 side : sides) {
        const engine::Vec3 way = engine::Normalized(hole.Position() + side * hole.LocalScale().x - eye);
        engine::Physics::RayCastAll(eye, way, reach, hits, _layerIndex);
        for (const engine::RayHit& hit : hits) {
            if (NeedsHiding(hit.collider->object)) visit(hit.collider->object);
        }
    }
}

// What isn't food is hidden at any level, and so is food tagged as a wall. For a player of level
// 3, other food is hidden from level 5 on, while level 4 stays solid.
bool CameraRay::NeedsHiding(const engine::Object& object) const {
    const auto* food = object.Get<ObjScore>();
    return !food || object.tag == "Wall" || food->foodLevel >= LocalInformation::round.playerLevel() + 2;
}

void CameraRay::Hide(engine::Model& model) {
    if (std::ranges::find(_hiddenObjects, &model, &HiddenObjectData::model) != _hiddenObjects.end()) return;
    const auto known = std::ranges::find(lastHidden, &model, &HiddenObjectData::model);
    if (known == lastHidden.end()) {
        _hiddenObjects.push_back({&model, std::exchange(model.material, &materialAlpha)});
    } else {
        // Takes the old entry over as it is. The model wears the see-through material by now, so
        // reading it again would lose its own for good.
        _hiddenObjects.push_back(*known);
        lastHidden.erase(known);
    }
}

// Also needed when the camera goes: the lent material is a member of this component, and models
// must not keep a pointer to it.
void CameraRay::ToDisableState() {
    _isActiveState = false;
    for (const HiddenObjectData& hidden : _hiddenObjects) {
        if (hidden.model) hidden.model->material = hidden.before;
    }
    _hiddenObjects.clear();
}

}
