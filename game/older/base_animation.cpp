/*
 * Runs a value along a curve over a number of seconds, and lets each subclass turn it into a
 * position or a scale. Whoever starts it, StartAnimation begins the routine Play, which calls Show
 * frame by frame. A finished pass and a switched off object both go through ForceEndAnimation, so
 * they leave the same end state.
 */
#include "game/older/base_animation.h"

#include "engine/objects/object.h"

namespace game::older {

void BaseAnimation::Describe(engine::Fields<BaseAnimation>& fields) {
    fields("isPlayOnEnable", &BaseAnimation::_isPlayOnEnable);
    fields("isLoop", &BaseAnimation::_isLoop);
    fields("ignoreTimeScale", &BaseAnimation::_ignoreTimeScale);
    fields("curve", &BaseAnimation::_curve).Required();
    fields("duration", &BaseAnimation::_duration).Range(0, 600);
    fields("onEnd", &BaseAnimation::_onEnd);
    fields.Operation("StartAnimation", &BaseAnimation::StartAnimation);
    fields.Operation("Cancel", &BaseAnimation::Cancel);
    fields.Operation("ForceEndAnimation", &BaseAnimation::ForceEndAnimation);
}

void BaseAnimation::OnEnabled() {
    if (_isPlayOnEnable) StartAnimation();
}

void BaseAnimation::StartAnimation() {
    // An earlier run is stopped first, or two routines would write the same transform. On an
    // inactive object nothing follows.
    Cancel();
    if (object.IsActive()) _animation = StartRoutine(Play());
}

// A curve that ends at 1.2 rests at 1.
float BaseAnimation::EndValue() const { return std::clamp(_curve.curve().At(1), 0.0f, 1.0f); }

engine::Routine BaseAnimation::Play() {
    const engine::Clock clock = _ignoreTimeScale ? engine::Clock::Unscaled : engine::Clock::Game;
    do {
        // With a duration of 0.5 seconds, a frame of 0.1 adds 0.2. A duration of 0 adds 1: the
        // beginning shows for one frame, and a loop still waits once in each pass.
        for (float progress = 0; progress < 1; progress += _duration > 0 ? static_cast<float>(engine::Time::FrameTime(clock)) / _duration : 1) {
            Show(_curve.curve().At(progress));
            co_await engine::EndOfFrame();
        }
        // Steps seldom land on 1 exactly, so the end is set outright before anyone hears of it.
        ForceEndAnimation();
        _onEnd.Run();
    } while (_isLoop);
}

void MoveAnimation::Describe(engine::Fields<MoveAnimation>& fields) {
    fields.Include<BaseAnimation>();
    fields("startPosition", &MoveAnimation::_startPosition).Required();
    fields("endPosition", &MoveAnimation::_endPosition).Required();
}

void MoveAnimation::Show(float value) {
    if (!_startPosition || !_endPosition) return;
    // mix goes on past 1: a value of 1.2 stands a fifth of the way beyond the end marker.
    transform.SetPosition(glm::mix(_startPosition->transform.Position(), _endPosition->transform.Position(), value));
}

void ScaleAnimation::Describe(engine::Fields<ScaleAnimation>& fields) {
    fields.Include<BaseAnimation>();
    fields("startScale", &ScaleAnimation::_startScale);
    fields("endScale", &ScaleAnimation::_endScale);
}

void ScaleAnimation::Show(float value) { transform.SetLocalScale(glm::mix(_startScale, _endScale, value)); }

}
