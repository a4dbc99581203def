/*
 * Describes the authored fields of the tween components and decides when another delay applies. A
 * segment's Play calls UpdateTween, which asks the conditions through IsActive.
 */
#include "utilities/animations/segment_components.h"

#include <algorithm>

namespace utilities::animations {

void DoAnimationLoopComponent::Describe(engine::Fields<DoAnimationLoopComponent>& fields) {
    fields("loopType", &DoAnimationLoopComponent::_loopType);
    fields("loops", &DoAnimationLoopComponent::_loops).Range(1, engine::endless);
}

void DoAnimationOverrideDelayComponent::Describe(engine::Fields<DoAnimationOverrideDelayComponent>& fields) {
    fields("delay", &DoAnimationOverrideDelayComponent::delay).Range(0, 3600);
    fields("conditions", &DoAnimationOverrideDelayComponent::conditions);
}

void DoAnimationOverrideDelayComponent::UpdateTween(engine::Tween& tween) const {
    // Asked once, when the segment plays; later changes don't move the delay. With 0.2 and 0.3
    // already added up, a `delay` of 1 gives 1, not 1.5. Without conditions the old delay stays.
    if (std::any_of(conditions.begin(), conditions.end(), [](const auto& each) { return each->IsActive(); })) tween.After(delay);
}

void DoAnimationInactiveAnyCondition::Describe(engine::Fields<DoAnimationInactiveAnyCondition>& fields) {
    fields("gameObjects", &DoAnimationInactiveAnyCondition::gameObjects);
}

bool DoAnimationInactiveAnyCondition::IsActive() const {
    // Empty references are passed over, so they never make it hold.
    return std::any_of(gameObjects.begin(), gameObjects.end(), [](const auto& each) { return each && !each->IsActive(); });
}

}
