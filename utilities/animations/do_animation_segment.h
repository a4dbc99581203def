#pragma once

#include <memory>
#include <vector>

#include "engine/data/record_types.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/rectangle.h"
#include "engine/objects/object.h"
#include "engine/tweens/tween.h"

namespace utilities::animations {

// Changes how a segment's tween runs.
class DoAnimationComponent {
public:
    virtual ~DoAnimationComponent() = default;
    virtual void UpdateTween(engine::Tween& tween) const = 0;
};

class DoAnimationLoopComponent final : public DoAnimationComponent {
public:
    void UpdateTween(engine::Tween& tween) const override { tween.Loops(_loops, _loopType); }
    static void Describe(engine::Fields<DoAnimationLoopComponent>& fields);

private:
    engine::LoopKind _loopType = engine::LoopKind::BackAndForth;
    int _loops = std::numeric_limits<int>::max();
};

// One step of a DoAnimation: one property of one object, after a delay and for a while.
class DoAnimationSegment {
public:
    virtual ~DoAnimationSegment() = default;

    engine::Object* target() const { return _target.Get(); }
    float globalDuration() const { return _beforeStartDelay + _duration; }

    // Puts the target where it waits for its turn. False if there is nothing to animate.
    virtual bool TryInit(engine::Object& target, bool isReset) const = 0;
    // `delay` comes on top of the segment's own; `skipTime` is taken as gone by already.
    void Play(engine::Object& target, float delay, float skipTime, bool ignoreTimeScale) const;
    virtual void Kill(engine::Object& target, bool complete) const = 0;

    static void Describe(engine::Fields<DoAnimationSegment>& fields);

protected:
    virtual engine::Tween GetTween(engine::Object& target, float seconds) const = 0;

private:
    engine::Ref<engine::Object> _target;
    float _beforeStartDelay = 0;  // seconds
    float _duration = 0;
    engine::Ease _ease = engine::Ease::Unset;
    std::vector<std::unique_ptr<DoAnimationComponent>> _components;
};

// The segment for one property. Its class says whose it is, how it is read and set, and what is usual.
template<class Property>
class DoPropertySegment final : public DoAnimationSegment {
    using Value = typename Property::Value;

public:
    bool TryInit(engine::Object& target, bool isReset) const override {
        auto* const owner = Property::OwnerOn(target);
        if (!owner) return false;
        if (isReset) engine::Tweens::Kill(owner);
        if (_isEnableInit) Property::Set(*owner, _init);
        return true;
    }
    void Kill(engine::Object& target, bool complete) const override {
        auto* const owner = Property::OwnerOn(target);
        complete ? engine::Tweens::Complete(owner) : engine::Tweens::Kill(owner);
    }
    static void Describe(engine::Fields<DoPropertySegment>& fields) {
        fields.template Include<DoAnimationSegment>();
        fields("isEnableInit", &DoPropertySegment::_isEnableInit);
        fields("init", &DoPropertySegment::_init);
        fields("isEnableStart", &DoPropertySegment::_isEnableStart);
        fields("start", &DoPropertySegment::_start);
        fields("end", &DoPropertySegment::_end);
    }

protected:
    engine::Tween GetTween(engine::Object& target, float seconds) const override {
        auto tween = engine::TweenTo(*Property::OwnerOn(target), &Property::Get, &Property::Set, _end, seconds);
        if (_isEnableStart) tween.From(_start);
        return tween;
    }

private:
    bool _isEnableInit = true;
    Value _init = Property::usual;  // at once, until the segment's delay is over
    bool _isEnableStart = false;    // else it goes on from where it is
    Value _start = Property::usual;
    Value _end = Property::usual;
};

template<class Component>
struct PropertyOf {
    static Component* OwnerOn(engine::Object& object) { return object.Get<Component>(); }
};

struct ScaleProperty {
    using Value = engine::Vec3;
    static constexpr Value usual{1};
    static engine::Transform* OwnerOn(engine::Object& object) { return &object.transform; }
    static Value Get(engine::Transform& owner) { return owner.LocalScale(); }
    static void Set(engine::Transform& owner, const Value& value) { owner.SetLocalScale(value); }
};
struct RotationProperty {
    using Value = engine::Quat;
    static constexpr Value usual{1, 0, 0, 0};
    static engine::Transform* OwnerOn(engine::Object& object) { return &object.transform; }
    static Value Get(engine::Transform& owner) { return owner.Rotation(); }
    static void Set(engine::Transform& owner, const Value& value) { owner.SetRotation(value); }
};
struct AnchoredPositionProperty : PropertyOf<engine::Rectangle> {
    using Value = engine::Vec2;
    static constexpr Value usual{0};
    static Value Get(engine::Rectangle& owner) { return owner.AnchoredPosition(); }
    static void Set(engine::Rectangle& owner, const Value& value) { owner.SetAnchoredPosition(value); }
};
template<class Component>
struct AlphaProperty : PropertyOf<Component> {
    using Value = float;
    static constexpr Value usual = 1;
    static Value Get(Component& owner) { return owner.Alpha(); }
    static void Set(Component& owner, const Value& value) { owner.SetAlpha(value); }
};

using DoScaleAnimationSegment = DoPropertySegment<ScaleProperty>;
using DoRotateAnimationSegment = DoPropertySegment<RotationProperty>;
using DoAnchorMoveAnimationSegment = DoPropertySegment<AnchoredPositionProperty>;
using DoCanvasGroupFadeAnimationSegment = DoPropertySegment<AlphaProperty<engine::CanvasGroup>>;
using DoImageFadeAnimationSegment = DoPropertySegment<AlphaProperty<engine::Image>>;

}
