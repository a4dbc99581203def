/*
 * Animates a single property, given as a template argument, from a starting value to an end value.
 * Each property struct supplies the value type, the usual value, the owner and a static Get and
 * Set, and DoPropertySegment builds both the waiting state and the tween from them. TryInit in the
 * base class looks for the owner first and stops if there is none; ToInit and GetTween dereference
 * it without asking again. The aliases at the end are the segment types that data can name.
 */
#pragma once

#include <optional>

#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/rectangle.h"
#include "engine/interface/text.h"
#include "engine/sound/audio_source.h"
#include "utilities/animations/do_animation_segment.h"

namespace utilities::animations {

// The segment for one property. Its class says whose it is, how it is read and set, and what is usual: the finished
// state, so that it is enough to write where something comes from, or where it goes.
//
//     <DoScaleAnimationSegment init="0.7 0.7 1" duration="0.35" ease="BackOut"/>
template<class Property>
class DoPropertySegment final : public DoAnimationSegment {
    using Value = typename Property::Value;

public:
    // Include brings in the fields of the base, so that a record can write `duration` or `ease`
    // beside `init` and `end`.
    static void Describe(engine::Fields<DoPropertySegment>& fields) {
        fields.template Include<DoAnimationSegment>();
        fields("isEnableInit", &DoPropertySegment::_isEnableInit);
        fields("init", &DoPropertySegment::_init);
        fields("isEnableStart", &DoPropertySegment::_isEnableStart);
        fields("start", &DoPropertySegment::_start);
        fields("end", &DoPropertySegment::_end);
        fields("snapping", &DoPropertySegment::_snapping);
    }

protected:
    // The pointer becomes the tween's owner. A null one, from a missing component, makes TryInit
    // return false before anything is set.
    engine::TweenTarget OwnerOn(engine::Object& target) const override { return Property::OwnerOn(target); }
    // Needs an owner, which TryInit has checked by the time it calls this.
    void ToInit(engine::Object& target) const override {
        if (_isEnableInit) Property::Set(*Property::OwnerOn(target), _init);
    }
    engine::Tween GetTween(engine::Object& target, float seconds) const override {
        // Get and Set are static functions that take the owner, so the tween holds no pointer to
        // this segment, which may be shared.
        auto tween = engine::TweenTo(*Property::OwnerOn(target), &Property::Get, &Property::Set, _end, seconds);
        // With `init` 0.7 and no `start`, a scale waits at 0.7 and grows from there to 1. With
        // `start` 0.5 it waits at 0.7, then jumps to 0.5 when the tween begins. `init` serves as
        // the fallback here even if `isEnableInit` is off.
        if (_isEnableStart) tween.From(_start.value_or(_init));
        if (_snapping) tween.Snapped();
        return tween;
    }

private:
    // When off, the target keeps the state it has until the delay is over.
    bool _isEnableInit = true;
    Value _init = Property::usual;  // at once, until the segment's delay is over
    bool _isEnableStart = true;     // else it goes on from where it is then
    std::optional<Value> _start;    // after the delay; the same as `init` unless it is written
    // One written value is enough for a fade: `init` 0 alone goes from 0 to 1, and `end` 0 alone
    // goes from 1 to 0, as the other side stays at the usual 1.
    Value _end = Property::usual;
    bool _snapping = false;  // whole numbers only
};

// The owner is the component found on the object, or null if it has none, in which case the
// segment sits out.
template<class Component>
struct PropertyOf {
    static Component* OwnerOn(engine::Object& object) { return object.Get<Component>(); }
};
// The transform is part of the object itself, so this owner is never null. Scale, rotation and
// local position all share it, so stopping the tweens of one on an object stops those of the
// others there too.
struct PropertyOfTransform {
    static engine::Transform* OwnerOn(engine::Object& object) { return &object.transform; }
};

struct ScaleProperty : PropertyOfTransform {
    using Value = engine::Vec3;
    static constexpr Value usual{1};
    static Value Get(engine::Transform& owner) { return owner.LocalScale(); }
    static void Set(engine::Transform& owner, const Value& value) { owner.SetLocalScale(value); }
};
struct RotationProperty : PropertyOfTransform {  // in the world, by the shortest way
    using Value = engine::Quat;
    static constexpr Value usual{1, 0, 0, 0};
    static Value Get(engine::Transform& owner) { return owner.Rotation(); }
    static void Set(engine::Transform& owner, const Value& value) { owner.SetRotation(value); }
};
struct LocalPositionProperty : PropertyOfTransform {
    using Value = engine::Vec3;
    static constexpr Value usual{0};
    static Value Get(engine::Transform& owner) { return owner.LocalPosition(); }
    static void Set(engine::Transform& owner, const Value& value) { owner.SetLocalPosition(value); }
};
// The usual value is zero, so a panel with only `init` written as 0 and -200 slides from there to
// 0 and 0.
struct AnchoredPositionProperty : PropertyOf<engine::Rectangle> {
    using Value = engine::Vec2;
    static constexpr Value usual{0};
    static Value Get(engine::Rectangle& owner) { return owner.AnchoredPosition(); }
    static void Set(engine::Rectangle& owner, const Value& value) { owner.SetAnchoredPosition(value); }
};
struct AnchoredPosition3Property : PropertyOf<engine::Rectangle> {  // with the depth
    using Value = engine::Vec3;
    static constexpr Value usual{0};
    static Value Get(engine::Rectangle& owner) { return {owner.AnchoredPosition(), owner.transform.LocalPosition().z}; }
    // The local position is read only after the anchored position is set, because that step moves
    // x and y. Taken earlier, the old x and y would be written back and undo the move. Only z is
    // replaced in the second step.
    static void Set(engine::Rectangle& owner, const Value& value) {
        owner.SetAnchoredPosition(value);
        owner.transform.SetLocalPosition({engine::Vec2(owner.transform.LocalPosition()), value.z});
    }
};
struct AnchoredYProperty : PropertyOf<engine::Rectangle> {
    using Value = float;
    static constexpr Value usual = 0;
    static Value Get(engine::Rectangle& owner) { return owner.AnchoredPosition().y; }
    // x is read afresh at each step and written back as it is, so whatever else moves the
    // rectangle sideways in the meantime isn't undone.
    static void Set(engine::Rectangle& owner, const Value& value) {
        owner.SetAnchoredPosition({owner.AnchoredPosition().x, value});
    }
};
struct SizeDeltaProperty : PropertyOf<engine::Rectangle> {
    using Value = engine::Vec2;
    static constexpr Value usual{0};
    static Value Get(engine::Rectangle& owner) { return owner.SizeDelta(); }
    static void Set(engine::Rectangle& owner, const Value& value) { owner.SetSizeDelta(value); }
};
// Fits a component that has Alpha and SetAlpha. The component is the owner, so fading a canvas
// group and fading an image on the same object are separate tweens that don't stop each other.
template<class Component>
struct AlphaProperty : PropertyOf<Component> {
    using Value = float;
    static constexpr Value usual = 1;
    static Value Get(Component& owner) { return owner.Alpha(); }
    static void Set(Component& owner, const Value& value) { owner.SetAlpha(value); }
};
// Has the same owner as the fade of the same component: a reset or Kill for an image's color also
// reaches that image's fade.
template<class Component>
struct ColorProperty : PropertyOf<Component> {
    using Value = engine::Color;
    static constexpr Value usual{1};
    static Value Get(Component& owner) { return owner.Tint(); }
    static void Set(Component& owner, const Value& value) { owner.SetTint(value); }
};
// The volume is a plain field of the source, so Get and Set touch it directly.
struct VolumeProperty : PropertyOf<engine::AudioSource> {
    using Value = float;
    static constexpr Value usual = 1;
    static Value Get(engine::AudioSource& owner) { return owner.volume; }
    static void Set(engine::AudioSource& owner, const Value& value) { owner.volume = value; }
};

using DoScaleAnimationSegment = DoPropertySegment<ScaleProperty>;
using DoRotateAnimationSegment = DoPropertySegment<RotationProperty>;
using DoLocalMoveAnimationSegment = DoPropertySegment<LocalPositionProperty>;
using DoAnchorMoveAnimationSegment = DoPropertySegment<AnchoredPositionProperty>;
using DoMoveAnimationSegment = DoPropertySegment<AnchoredPosition3Property>;
using DoMoveYAnimationSegment = DoPropertySegment<AnchoredYProperty>;
using DoSizeDeltaAnimationSegment = DoPropertySegment<SizeDeltaProperty>;
using DoCanvasGroupFadeAnimationSegment = DoPropertySegment<AlphaProperty<engine::CanvasGroup>>;
using DoImageFadeAnimationSegment = DoPropertySegment<AlphaProperty<engine::Image>>;
using DoTextMeshFadeAnimationSegment = DoPropertySegment<AlphaProperty<engine::Text>>;
using DoImageColorAnimationSegment = DoPropertySegment<ColorProperty<engine::Image>>;
using DoTextColorAnimationSegment = DoPropertySegment<ColorProperty<engine::Text>>;
using DoAudioVolumeAnimationSegment = DoPropertySegment<VolumeProperty>;

}
