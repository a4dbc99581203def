#pragma once

#include <string>

#include "engine/drawing/animator.h"
#include "engine/interface/slider.h"
#include "engine/sound/audio_source.h"
#include "engine/tweens/transform_tweens.h"

namespace utilities::older {

// Tweens of what the engine's own list leaves out; each belongs to what it changes.
struct TweeningExtension {
    static engine::Tween DOMaxValue(engine::Slider& target, float endValue, float duration, bool snapping = false) {
        return Finish(engine::TweenTo(target, &engine::Slider::Highest,
                                      [](engine::Slider& slider, float value) { slider.SetRange(slider.Lowest(), value); },
                                      endValue, duration), snapping);
    }
    static engine::Tween DOVolume(engine::AudioSource& target, float endValue, float duration, bool snapping = false) {
        return Finish(engine::TweenTo(target, &engine::AudioSource::volume, endValue, duration), snapping);
    }
    static engine::Tween DOSetFloat(engine::Animator& target, int id, float endValue, float duration, bool snapping = false) {
        return Finish(engine::TweenTo(target, [id](engine::Animator& animator) { return animator.Get(id); },
                                      [id](engine::Animator& animator, float value) { animator.Set(id, value); }, endValue,
                                      duration), snapping);
    }
    // Anything with GetColor and SetColor.
    template<class T>
    static engine::Tween DOColor(T& target, engine::Color endValue, float duration, bool snapping = false) {
        return Finish(engine::TweenTo(target, &T::GetColor, &T::SetColor, endValue, duration), snapping);
    }
    // One world angle as a plain number: from 10 to 350 it turns the long way.
    static engine::Tween DORotateX(engine::Transform& target, float endValue, float duration) {
        return engine::TurnTo(target, engine::Axis::X, endValue, duration);
    }
    static engine::Tween DORotateY(engine::Transform& target, float endValue, float duration) {
        return engine::TurnTo(target, engine::Axis::Y, endValue, duration);
    }
    static engine::Tween DORotateZ(engine::Transform& target, float endValue, float duration) {
        return engine::TurnTo(target, engine::Axis::Z, endValue, duration);
    }

    // `components`: a list of pointers or references.
    template<class Components>
    static void DoKill(const Components& components) {
        for (const auto& component : components) engine::Tweens::Kill(&*component);
    }

private:
    static engine::Tween Finish(engine::Tween tween, bool snapping) { return snapping ? tween.Snapped() : tween; }
};

struct TweeningUtility {
    // The tween belongs to a new object named "TweenTarget": whoever wants it to end early destroys that.
    template<class Get, class Set>
    static engine::Tween ChangeFloat(Get get, Set set, float endValue, float duration, bool snapping = false) {
        engine::Tween tween = engine::StartTween<float>(engine::Object::Create("TweenTarget"), std::move(get), std::move(set),
                                                        endValue, duration);
        return snapping ? tween.Snapped() : tween;
    }
};

}
