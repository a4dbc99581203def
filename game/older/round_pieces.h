#pragma once

#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/object.h"
#include "game/rounds/resettable.h"

namespace engine {
class Camera;
class Light;
}

// Small parts of a round: what begins anew with it, and what a hole's look once did.
namespace game::older {

using rounds::IResettableActor;

// Takes its object away once the event "NextLevel" is sent, until the level begins anew.
class NextLevelDisabler : public engine::Component, public IResettableActor {
public:
    int resetPriority() const override { return 0; }
    int postResetPriority() const override { return 0; }
    void ResetActor() override { object.SetActive(true); }
    void PostResetActor() override {}
    void OnCreated() override;

private:
    void OnNextLevel() { object.SetActive(false); }
};

// Hides its object during a restart.
class ResettableActor : public engine::Component, public IResettableActor {
public:
    int resetPriority() const override { return 30; }
    int postResetPriority() const override { return 30; }
    void ResetActor() override { object.SetActive(false); }
    void PostResetActor() override { object.SetActive(true); }
};

// An animated decoration begins anew with each round.
class AnimationResettableActor : public engine::Component, public IResettableActor {
public:
    int resetPriority() const override { return 0; }
    int postResetPriority() const override { return 0; }
    void ResetActor() override;
    void PostResetActor() override;
};

// Puts its object back where it was made, when data says so: as an edible object returns, for example.
class LocalPositionResetter : public engine::Component {
public:
    static void Describe(engine::Fields<LocalPositionResetter>& fields) { fields.Operation("StartReset", &LocalPositionResetter::StartReset); }

    void StartReset();
    void OnCreated() override;

private:
    engine::Vec3 _localPosition{0};
};

// The cold of the freeze booster: ends with the booster, or before, when its time is over.
class DestroyParticle : public engine::Component {
public:
    bool selfDuration = true;  // as long as its own particles are thrown; else so many seconds as the booster is strong

    static void Describe(engine::Fields<DestroyParticle>& fields) { fields("selfDuration", &DestroyParticle::selfDuration); }
    void OnStarted() override;
    void OnFrame() override;
};

// On a second camera that shows things over the first one's picture.
class CameraCopyFieldOfView : public engine::Component {
public:
    static void Describe(engine::Fields<CameraCopyFieldOfView>& fields);
    void OnLateFrame() override;

private:
    engine::Ref<engine::Camera> _cameraSource;
};

// Another light each time the map is loaded.
class RandomColor : public engine::Component {
public:
    engine::Ref<engine::Light> lightObject;
    std::vector<engine::Color> colorList;

    static void Describe(engine::Fields<RandomColor>& fields);
    void OnStarted() override;
};

// Rivals are slow, as under the freeze booster.
class FrostEffect : public engine::Component {
public:
    void OnStarted() override;

private:
    engine::Routine Freeze();
};

// Draws in what the hole can eat.
class TornadoEffect : public engine::Component {
public:
    void OnStarted() override;

private:
    engine::Routine Pull();

    engine::Ref<engine::Object> _particle;
};

}
