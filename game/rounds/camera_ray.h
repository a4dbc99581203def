#pragma once

#include "engine/objects/component_type.h"
#include "game/rounds/resettable.h"

namespace game::rounds {

// On the round's camera: what stands between it and the hole gets see-through.
class CameraRay : public engine::Component, public IResettableActor {
public:
    void StartActor();
    void ToDisableState();  // a grown hole is seen over everything

    int resetPriority() const override { return 5; }
    int postResetPriority() const override { return 5; }
    void ResetActor() override;
    void PostResetActor() override;
    void OnPhysicsStep() override;

private:
    std::vector<engine::Ref<engine::Object>> _hiddenObjects;
    bool _isActiveState = false;
};

}
