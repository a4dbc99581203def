#pragma once

#include "utilities/animations/do_animation_segment.h"

namespace utilities::animations {

class DoAnimationLoopComponent final : public DoAnimationComponent {
public:
    void UpdateTween(engine::Tween& tween) const override { tween.Loops(_loops, _loopType); }
    static void Describe(engine::Fields<DoAnimationLoopComponent>& fields);

private:
    engine::LoopKind _loopType = engine::LoopKind::BackAndForth;
    int _loops = engine::endless;
};

class DoAnimationCondition {
public:
    virtual ~DoAnimationCondition() = default;
    virtual bool IsActive() const = 0;
};

// Another delay when any of the conditions holds. It replaces the whole delay, a ripple's share included.
class DoAnimationOverrideDelayComponent final : public DoAnimationComponent {
public:
    void UpdateTween(engine::Tween& tween) const override;
    static void Describe(engine::Fields<DoAnimationOverrideDelayComponent>& fields);

private:
    float delay = 0;  // seconds
    std::vector<std::unique_ptr<DoAnimationCondition>> conditions;
};

// Holds when at least one of the objects isn't shown.
class DoAnimationInactiveAnyCondition final : public DoAnimationCondition {
public:
    bool IsActive() const override;
    static void Describe(engine::Fields<DoAnimationInactiveAnyCondition>& fields);

private:
    std::vector<engine::Ref<engine::Object>> gameObjects;
};

}
