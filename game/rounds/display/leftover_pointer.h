#pragma once

#include "engine/objects/component_type.h"

namespace game::rounds {

// At the screen's edge, towards the nearest of the last things on the map, until it comes into view.
class LeftoverPointer : public engine::Component {
public:
    static void Describe(engine::Fields<LeftoverPointer>& fields);
    void OnLateFrame() override;

private:
    static const engine::Object* NearestLeft();

    engine::Ref<engine::Object> arrow;  // points up when it isn't turned
    float edge = 0.13f;                 // how far from the screen's edge, as a part of its shorter side
};

}
