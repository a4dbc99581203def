/*
 * Enters the animation types in the engine's tables under the names by which authored data asks
 * for them. The component and the preset asset have tables of their own, while conditions, tween
 * components and segments are records, kept apart by their base class. The strings are part of the
 * data format: changing one cuts off the data that uses the old name.
 */
#include "utilities/animations/register_animations.h"

#include "utilities/animations/do_animation.h"
#include "utilities/animations/property_segments.h"
#include "utilities/animations/segment_components.h"

namespace utilities::animations {

void RegisterAnimations() {
    engine::ComponentTypes::Add<DoAnimation>("DoAnimation");
    engine::AssetTypes::Add<DoAnimationPreset>("DoAnimationPreset");
    // The base class chosen here matches the pointer type of the field that holds such records, as
    // with `conditions` in the delay component.
    engine::RecordTypes<DoAnimationCondition>::Add<DoAnimationInactiveAnyCondition>("DoAnimationInactiveAnyCondition");
    using Components = engine::RecordTypes<DoAnimationComponent>;
    Components::Add<DoAnimationLoopComponent>("DoAnimationLoopComponent");
    Components::Add<DoAnimationOverrideDelayComponent>("DoAnimationOverrideDelayComponent");
    using Segments = engine::RecordTypes<DoAnimationSegment>;
    // These segments are all instances of one template, so a new property takes a struct, an alias
    // and a line here.
    Segments::Add<DoAnchorMoveAnimationSegment>("DoAnchorMoveAnimationSegment");
    Segments::Add<DoAudioVolumeAnimationSegment>("DoAudioVolumeAnimationSegment");
    Segments::Add<DoCanvasGroupFadeAnimationSegment>("DoCanvasGroupFadeAnimationSegment");
    Segments::Add<DoImageColorAnimationSegment>("DoImageColorAnimationSegment");
    Segments::Add<DoImageFadeAnimationSegment>("DoImageFadeAnimationSegment");
    Segments::Add<DoLocalMoveAnimationSegment>("DoLocalMoveAnimationSegment");
    Segments::Add<DoMoveAnimationSegment>("DoMoveAnimationSegment");
    Segments::Add<DoMoveYAnimationSegment>("DoMoveYAnimationSegment");
    Segments::Add<DoRotateAnimationSegment>("DoRotateAnimationSegment");
    Segments::Add<DoScaleAnimationSegment>("DoScaleAnimationSegment");
    Segments::Add<DoSizeDeltaAnimationSegment>("DoSizeDeltaAnimationSegment");
    Segments::Add<DoTextColorAnimationSegment>("DoTextColorAnimationSegment");
    Segments::Add<DoTextMeshFadeAnimationSegment>("DoTextMeshFadeAnimationSegment");
}

}
