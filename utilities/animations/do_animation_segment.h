#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/data/bound_operations.h"
#include "engine/data/record_types.h"
#include "engine/objects/object.h"
#include "engine/tweens/tween.h"

namespace utilities::animations {

// Changes how a segment's tween runs; see segment_components.h.
class DoAnimationComponent {
public:
    virtual ~DoAnimationComponent() = default;
    virtual void UpdateTween(engine::Tween& tween) const = 0;
};

// On objects that are asked whether a segment takes part, each time it plays.
class IAnimationChecker {
public:
    virtual bool CheckAnimationSegment() = 0;

protected:
    ~IAnimationChecker() = default;
};

// One step of a DoAnimation: one property of one object, after a delay and for a while. property_segments.h and
// further_segments.h have them all. Presets share theirs among many players, so a segment keeps nothing of a play.
class DoAnimationSegment {
public:
    virtual ~DoAnimationSegment() = default;

    engine::Object* target() const { return _target.Get(); }
    float globalDuration() const { return _beforeStartDelay + _duration; }
    std::string ToString() const;  // "Panel (bf: 0.2, dr: 0.5)": its target, delay and duration, for messages

    // Puts the target where it waits for its turn. False if there is nothing to animate, or a checker says no.
    bool TryInit(engine::Object& target, bool isReset) const;
    engine::Tween CreateTween(engine::Object& target) const { return GetTween(target, _duration); }
    // `delay` comes on top of the segment's own; `skipTime` is taken as gone by already, and shows at once.
    void Play(engine::Tween& tween, float delay, float skipTime, bool ignoreTimeScale) const;
    void Kill(engine::Object& target, bool complete) const;

    static void Describe(engine::Fields<DoAnimationSegment>& fields);

protected:
    // What the tween belongs to: the component alone, so that a fade doesn't stop a move. Empty if there is none.
    virtual engine::TweenTarget OwnerOn(engine::Object& target) const = 0;
    virtual void ToInit(engine::Object& /*target*/) const {}
    virtual engine::Tween GetTween(engine::Object& target, float seconds) const = 0;

private:
    bool _isEnable = true;
    engine::Ref<engine::Object> _target;
    float _beforeStartDelay = 0;  // seconds
    float _duration = 0;
    engine::Ease _ease = engine::Ease::Unset;
    std::vector<std::unique_ptr<DoAnimationComponent>> _components;
    std::vector<engine::Ref<engine::Object>> _checkers;
    engine::BoundOperations _onStart;  // after the delay
    engine::BoundOperations _onUpdate;
    engine::BoundOperations _onComplete;
};

}
