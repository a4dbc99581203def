#pragma once

#include "engine/data/resources.h"
#include "utilities/animations/do_animation_segment.h"

namespace utilities::animations {

enum class DoAnimationType : unsigned char {
    Individual,        // each segment animates its own target
    Children,          // all segments animate each child, one child after the other
    ChildrenReversed,  // beginning with the last one
};
inline engine::EnumNames<DoAnimationType> NamesOf(DoAnimationType) {
    return {{"Individual", DoAnimationType::Individual},
            {"Children", DoAnimationType::Children},
            {"ChildrenReversed", DoAnimationType::ChildrenReversed}};
}

// A way of appearing that many screens share: data/interface/animations. Segments without a target animate the object
// that plays them.
class DoAnimationPreset final : public engine::Asset {
public:
    static constexpr const char* folder = "interface";

    std::vector<std::unique_ptr<DoAnimationSegment>> segments;
    DoAnimationType type = DoAnimationType::Individual;
    float beforeStartDelayOffset = 0;  // seconds between two children
    bool skipInactive = false;

    static void Describe(engine::Fields<DoAnimationPreset>& fields) {
        fields("segments", &DoAnimationPreset::segments);
        fields("type", &DoAnimationPreset::type);
        fields("beforeStartDelayOffset", &DoAnimationPreset::beforeStartDelayOffset).Range(0, 3600);
        fields("skipInactive", &DoAnimationPreset::skipInactive);
    }
};

}
