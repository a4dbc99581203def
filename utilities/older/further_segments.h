#pragma once

#include "engine/interface/canvas_group.h"
#include "engine/interface/rectangle.h"
#include "utilities/animations/do_animation_segment.h"

namespace utilities::older {

// Nothing moves: a moment in an animation.
class DoEventSegment final : public animations::DoAnimationSegment {
public:
    static void Describe(engine::Fields<DoEventSegment>& fields);

protected:
    engine::TweenTarget OwnerOn(engine::Object& target) const override { return target; }
    engine::Tween GetTween(engine::Object& target, float seconds) const override;

private:
    engine::BoundOperations _onPlay;  // after the delay, and again when the tween goes on after a pause
};

// Fades a group to the alpha that it has when the animation begins. Played again before it has arrived, it still ends
// where it was first meant to.
class DoCanvasGroupFadeToCurrentAnimationSegment final : public animations::DoAnimationSegment {
public:
    static void Describe(engine::Fields<DoCanvasGroupFadeToCurrentAnimationSegment>& fields);

protected:
    engine::TweenTarget OwnerOn(engine::Object& target) const override { return target.Get<engine::CanvasGroup>(); }
    void ToInit(engine::Object& target) const override;
    engine::Tween GetTween(engine::Object& target, float seconds) const override;

private:
    struct Fade {
        engine::Ref<engine::CanvasGroup> group;
        float endAlpha;
        bool hasArrived = false;
    };
    std::shared_ptr<Fade> FadeOf(engine::CanvasGroup& group) const;

    bool _isEnableInit = true;
    float _initAlpha = 1;
    bool _isEnableStart = true;
    std::optional<float> _startAlpha;  // as `init` unless it is written
    mutable std::vector<std::shared_ptr<Fade>> _fades;
};

// To the anchors and the place of another rectangle. All three are read when the animation begins.
class DoMoveToRectTransformAnimationSegment final : public animations::DoAnimationSegment {
public:
    static void Describe(engine::Fields<DoMoveToRectTransformAnimationSegment>& fields);

protected:
    engine::TweenTarget OwnerOn(engine::Object& target) const override { return target.Get<engine::Rectangle>(); }
    void ToInit(engine::Object& target) const override;
    engine::Tween GetTween(engine::Object& target, float seconds) const override;

private:
    bool _isEnableInit = true;
    engine::Ref<engine::Rectangle> _initParameters;
    bool _isEnableStart = true;
    engine::Ref<engine::Rectangle> _startPosition;
    engine::Ref<engine::Rectangle> _endPosition;
};

// To where another object is in the world.
class DoMoveToTransformAnimationSegment final : public animations::DoAnimationSegment {
public:
    static void Describe(engine::Fields<DoMoveToTransformAnimationSegment>& fields);

protected:
    // Of a row's children, only those of the interface take part.
    engine::TweenTarget OwnerOn(engine::Object& object) const override {
        return target() == &object || object.Get<engine::Rectangle>() ? engine::TweenTarget(object) : nullptr;
    }
    void ToInit(engine::Object& target) const override;
    engine::Tween GetTween(engine::Object& target, float seconds) const override;

private:
    bool _isEnableInit = true;
    engine::Vec3 _initPosition{0};
    bool _isEnableStart = true;
    engine::Ref<engine::Object> _startPosition;
    engine::Ref<engine::Object> _endPosition;
};

}
