#include "utilities/animations/do_animation_segment.h"

namespace utilities::animations {

void DoAnimationLoopComponent::Describe(engine::Fields<DoAnimationLoopComponent>& fields) {
    fields("loopType", &DoAnimationLoopComponent::_loopType);
    fields("loops", &DoAnimationLoopComponent::_loops).Range(1, std::numeric_limits<int>::max());
}

void DoAnimationSegment::Describe(engine::Fields<DoAnimationSegment>& fields) {
    fields("target", &DoAnimationSegment::_target);
    fields("beforeStartDelay", &DoAnimationSegment::_beforeStartDelay).Range(0, 3600);
    fields("duration", &DoAnimationSegment::_duration).Range(0, 3600);
    fields("ease", &DoAnimationSegment::_ease);
    fields("components", &DoAnimationSegment::_components);
}

void DoAnimationSegment::Play(engine::Object& target, float delay, float skipTime, bool ignoreTimeScale) const {
    engine::Tween tween = GetTween(target, _duration);
    tween.With(_ease).After(_beforeStartDelay + delay).StartingAt(skipTime);
    if (ignoreTimeScale) tween.Unscaled();
    for (const auto& component : _components) component->UpdateTween(tween);
}

}
