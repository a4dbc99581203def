#pragma once

#include <vector>

#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

// How a hole swallows by physics: around it lies a near volume, below the ground an eating volume. Both need a trigger
// collider on the same object.
namespace engine {

// Tells which standing bodies the hole has come close to: they shall be dynamic now, and only physics decides.
class NearVolume : public Component {
public:
    // Within this distance, times the hole's local x scale, things may move. Beyond it they stand still again, once those
    // that were only tipped have fallen back or over.
    static constexpr float looseDistance = 2;
    static bool IsLoose(const Object& hole, const Object& thing);

    // Once for each time that it stands. Large things touch the volume long before they are within the distance.
    Event<Object&> reached;

    void OnPhysicsStep() override;
    void OnTriggerEnter(Collider& other) override;
    void OnTriggerExit(Collider& other) override;
    void OnDisabled() override { inside.clear(); }

private:
    std::vector<Ref<Collider>> inside;
};

// Tells what has dropped into it.
class EatingVolume : public Component {
public:
    Event<Object&> swallowed;

    void OnTriggerEnter(Collider& other) override;
};

// A hole without rules of its own, on the object with the near volume: what falls in drops on, and is hidden far below.
class Swallower : public Component {
public:
    void OnCreated() override;
    void OnPhysicsStep() override;

private:
    void Loosen(Object& thing);
    void Swallow(Object& thing);

    std::vector<Ref<Object>> loose;
};

}
