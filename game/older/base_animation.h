#pragma once

#include "engine/data/bound_operations.h"
#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/older/curves_presets.h"

namespace game::older {

// Moves its object along a named curve, whenever it is switched on or asked to. Switched off, it stands at the end.
//
//     <ScaleAnimation isPlayOnEnable="true" curve="Overshoot" duration="0.4" startScale="0 0 1"/>
//
// For several steps together there is DoAnimation.
class BaseAnimation : public engine::Component {
public:
    static void Describe(engine::Fields<BaseAnimation>& fields);

    void StartAnimation();
    void Cancel() { _animation.Stop(); }         // it stays where it is
    void ForceEndAnimation() { Show(EndValue()); }

    void OnEnabled() override;
    void OnDisabled() override { ForceEndAnimation(); }

protected:
    // 0 is the beginning, 1 the end; a curve may go beyond.
    virtual void Show(float value) = 0;

private:
    engine::Routine Play();
    float EndValue() const;

    bool _isPlayOnEnable = false;
    bool _isLoop = false;
    bool _ignoreTimeScale = false;
    CurveDropDown _curve;
    float _duration = 0.5f;  // seconds
    engine::BoundOperations _onEnd;
    engine::RoutineHandle _animation;
};

// From one marker to another, which may move meanwhile.
class MoveAnimation final : public BaseAnimation {
public:
    static void Describe(engine::Fields<MoveAnimation>& fields);

private:
    void Show(float value) override;

    engine::Ref<engine::Object> _startPosition;
    engine::Ref<engine::Object> _endPosition;
};

class ScaleAnimation final : public BaseAnimation {
public:
    static void Describe(engine::Fields<ScaleAnimation>& fields);

private:
    void Show(float value) override;

    engine::Vec3 _startScale{1};
    engine::Vec3 _endScale{1};
};

}
