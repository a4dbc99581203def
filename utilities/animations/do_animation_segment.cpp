/*
 * Readies and launches the tween of one segment. A play goes through TryInit first, then
 * CreateTween, then Play, which adds the ease, delay, calls and components to the finished tween.
 * A true result from TryInit also means that OwnerOn found something to animate, and creating the
 * tween relies on that. All the play methods are const, so one segment can serve several targets.
 */
#include "utilities/animations/do_animation_segment.h"

#include <algorithm>

#include <fmt/format.h>

namespace utilities::animations {

using engine::Object;
using engine::Ref;
using engine::Tween;

void DoAnimationSegment::Describe(engine::Fields<DoAnimationSegment>& fields) {
    fields("isEnable", &DoAnimationSegment::_isEnable);
    fields("target", &DoAnimationSegment::_target);
    fields("beforeStartDelay", &DoAnimationSegment::_beforeStartDelay).Range(0, 3600);
    fields("duration", &DoAnimationSegment::_duration).Range(0, 3600);
    fields("ease", &DoAnimationSegment::_ease);
    fields("components", &DoAnimationSegment::_components);
    fields("checkers", &DoAnimationSegment::_checkers);
    fields("onStart", &DoAnimationSegment::_onStart);
    fields("onUpdate", &DoAnimationSegment::_onUpdate);
    fields("onComplete", &DoAnimationSegment::_onComplete);
}

std::string DoAnimationSegment::ToString() const {
    return fmt::format("{} (bf: {}, dr: {})", _target ? _target->name : "None", _beforeStartDelay, _duration);
}

bool DoAnimationSegment::TryInit(Object& target, bool isReset) const {
    const auto agrees = [](const Ref<Object>& object) {
        auto* const checker = object ? object->Get<IAnimationChecker>() : nullptr;
        return !checker || checker->CheckAnimationSegment();
    };
    // An empty reference, an object without a checker and an empty list all count as a yes; a
    // single no leaves the segment out.
    if (!_isEnable || !std::all_of(_checkers.begin(), _checkers.end(), agrees)) return false;
    const engine::TweenTarget owner = OwnerOn(target);
    if (!owner.Get()) return false;
    // Old tweens go before ToInit, or one that still runs could write over the waiting state.
    if (isReset) engine::Tweens::Kill(owner);
    ToInit(target);
    return true;
}

void DoAnimationSegment::Play(Tween& tween, float delay, float skipTime, bool ignoreTimeScale) const {
    // The delays add up: 0.2 of its own and 0.3 from the caller start it after 0.5 seconds.
    tween.With(_ease).After(_beforeStartDelay + delay);
    if (ignoreTimeScale) tween.Unscaled();
    // The calls are copied, as the tween may outlive the player.
    const auto runner = [](const engine::BoundOperations& bound) { return [bound] { bound.Run(); }; };
    if (!_onStart.IsEmpty()) tween.OnStart(runner(_onStart));
    if (!_onUpdate.IsEmpty()) tween.OnUpdate(runner(_onUpdate));
    if (!_onComplete.IsEmpty()) tween.OnComplete(runner(_onComplete));
    // Components come after the ease and the delay, so that what they set replaces the values from
    // above.
    for (const auto& component : _components) component->UpdateTween(tween);
    if (skipTime > 0) tween.StartingAt(skipTime);
}

void DoAnimationSegment::Kill(Object& target, bool complete) const {
    const engine::TweenTarget owner = OwnerOn(target);
    complete ? engine::Tweens::Complete(owner) : engine::Tweens::Kill(owner);
}

}
