#pragma once

#include "engine/objects/object.h"

namespace utilities::older {

// Keeps looking the same way in the world while its parent turns.
class RotationFixed final : public engine::Component {
public:
    void OnEnabled() override { rotation = transform.Rotation(); }
    void OnLateFrame() override { transform.SetRotation(rotation); }

private:
    engine::Quat rotation{1, 0, 0, 0};
};

}
