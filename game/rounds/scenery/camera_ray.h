#pragma once

#include <vector>

#include "engine/drawing/material.h"
#include "engine/objects/component_type.h"
#include "engine/physics/physics.h"
#include "game/rounds/resettable.h"

namespace engine {
class Model;
}

namespace game::rounds {

// On the round's camera: what stands between it and the hole gets see-through, if the hole can't eat it soon.
class CameraRay : public engine::Component, public IResettableActor {
public:
    static void Describe(engine::Fields<CameraRay>& fields);

    void StartActor();
    void ToDisableState();
    bool IsHoleSeenFrom(engine::Vec3 place);  // without anything in between that would have to get see-through

    int resetPriority() const override { return 5; }
    int postResetPriority() const override { return 5; }
    void ResetActor() override { ToDisableState(); }
    void PostResetActor() override { _isActiveState = true; }
    void OnCreated() override;
    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnDestroyed() override { ToDisableState(); }

private:
    struct HiddenObjectData {
        engine::Ref<engine::Model> model;
        engine::Material* before = nullptr;
    };

    void FeelGrowth();
    template<class Visit> void ForEachInTheWay(engine::Vec3 eye, Visit visit);
    bool NeedsHiding(const engine::Object& object) const;
    void Hide(engine::Model& model);

    float alpha = 0.35f;
    engine::Material materialAlpha;
    int _layerIndex = 0;
    std::vector<engine::RayHit> hits;  // kept for their memory
    std::vector<HiddenObjectData> _hiddenObjects;
    std::vector<HiddenObjectData> lastHidden;
    bool _isActiveState = false;
};

}
