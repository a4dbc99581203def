#include "utilities/animations/register_animations.h"

#include "utilities/animations/do_animation.h"

namespace utilities::animations {

void RegisterAnimations() {
    engine::ComponentTypes::Add<DoAnimation>("DoAnimation");
    engine::RecordTypes<DoAnimationComponent>::Add<DoAnimationLoopComponent>("DoAnimationLoopComponent");
    using Segments = engine::RecordTypes<DoAnimationSegment>;
    Segments::Add<DoAnchorMoveAnimationSegment>("DoAnchorMoveAnimationSegment");
    Segments::Add<DoCanvasGroupFadeAnimationSegment>("DoCanvasGroupFadeAnimationSegment");
    Segments::Add<DoImageFadeAnimationSegment>("DoImageFadeAnimationSegment");
    Segments::Add<DoRotateAnimationSegment>("DoRotateAnimationSegment");
    Segments::Add<DoScaleAnimationSegment>("DoScaleAnimationSegment");
}

}
