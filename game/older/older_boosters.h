#pragma once

#include "engine/flow/routine.h"
#include "engine/maths/ease.h"
#include "game/powers/activate_booster_button.h"
#include "game/rounds/resettable.h"

namespace engine {
class Rectangle;
}

// Booster parts that other screens may be built from. samples/older/boosters shows them at work.
namespace game::older {

// Looks dangerous, and does nothing.
class HarmlessBooster final : public powers::Booster {
public:
    using powers::Booster::Booster;

protected:
    void Start() override {}
    void Stop() override {}
};

// A booster's button that stands on a screen from the start, without having been taken along.
class KillerBooster final : public powers::ActivateBoosterButton {
public:
    void OnStarted() override;
};

// A super booster's panel: it slides in, its bar drains, and it makes room for the next one.
class SuperBoosterController final : public engine::Component, public rounds::IResettableActor {
public:
    static void Describe(engine::Fields<SuperBoosterController>& fields);

    int resetPriority() const override { return -10; }
    int postResetPriority() const override { return 27; }
    void ResetActor() override {}
    void PostResetActor() override { RemoveBooster(); }

    void OnStarted() override;

private:
    engine::Routine WaitNextSuperBooster();
    void RemoveBooster();

    engine::Ref<engine::Image> slider;
    engine::Ref<engine::Text> seconds;  // "$" is how long the booster would work
    shell::BoosterType booster = shell::BoosterType::SuperMagnet;
    float moveInX = 120;
};

// Whether the autopilot can still be had: one look or the other.
class SuperPlayButtonController final : public engine::Component {
public:
    static void Describe(engine::Fields<SuperPlayButtonController>& fields);
    void OnEnabled() override;

private:
    engine::Ref<engine::Object> buttonActive;
    engine::Ref<engine::Object> buttonInactive;
};

// More time for a film, on a button whose holder slides in from the right.
class TimeBooster final : public engine::Component {
public:
    void Move() { StartRoutine(SlideIn()); }
    void AddTime();

    static void Describe(engine::Fields<TimeBooster>& fields);

private:
    engine::Routine SlideIn();

    engine::Ease ease = engine::Ease::BackOut;
    float duration = 0.4f;  // seconds
};

// On wide screens that are nearly square a shop for boosters moves together.
class BuyBoosterPositions final : public engine::Component {
public:
    static void Describe(engine::Fields<BuyBoosterPositions>& fields);
    void OnStarted() override;

private:
    engine::Ref<engine::Rectangle> _form;
    engine::Ref<engine::Rectangle> _level;
    engine::Ref<engine::Rectangle> _boost;
    engine::Ref<engine::Rectangle> _cross;
    bool _isPregame = false;  // there it stays as it is
};

}
