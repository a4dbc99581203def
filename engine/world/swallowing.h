#pragma once

#include "engine/events/event.h"
#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// A thing that stands still until a hole comes near. While it is near, only physics decides what happens to it.
class Standing : public Component {
public:
    void Loosen(Object& hole);

private:
    Routine WatchHole(Ref<Object> hole);
};

// With a trigger collider around a hole: loosens what comes near.
class NearVolume : public Component {
public:
    void OnTriggerEnter(Collider& other) override;
};

// With a trigger collider below a hole: what drops into it with the tag "obj" is swallowed, and hidden.
class EatingVolume : public Component {
public:
    Event<Object&> swallowed;  // still shown, with its tag taken away

    void OnTriggerEnter(Collider& other) override;
};

}
