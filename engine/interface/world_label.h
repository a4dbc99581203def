#pragma once

#include "engine/interface/rectangle.h"

namespace engine {

// Keeps its rectangle over a thing in the world, as the main camera sees it: names above holes. Nothing of the world
// covers it. Labels move in every frame, so they belong on a canvas of their own.
class WorldLabel final : public Component {
public:
    Vec3 offset{0};  // from the target: world units
    Vec3 beside{0};  // on top of that, in scales of the target: the label keeps clear of it while it grows
    Vec2 shift{0};   // and on the screen, in pixels

    void SetTarget(Object* value) { target = value; }

    static void Describe(Fields<WorldLabel>& fields);
    void OnEnabled() override;
    void OnDisabled() override;

    // After the cameras have moved, before the layout.
    static void PlaceAll();

private:
    void Place();

    Ref<Object> target;
};

}
