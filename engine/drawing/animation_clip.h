#pragma once

#include <string>
#include <vector>

#include "engine/data/resources.h"

namespace engine {

// Where an object stands below its parent.
struct Pose {
    Vec3 position{0};
    Quat rotation{1, 0, 0, 0};
    Vec3 scale{1};
};

enum class AnimatedPart { Position, Angles, Scale };

inline EnumNames<AnimatedPart> NamesOf(AnimatedPart) {
    return {{"Position", AnimatedPart::Position}, {"Angles", AnimatedPart::Angles}, {"Scale", AnimatedPart::Scale}};
}

// One part of one object over time, as a change to how it stands at rest. Between the keys it moves softly.
struct ClipTrack {
    std::string target;  // the name of an object below the animator's; empty for its own
    AnimatedPart part = AnimatedPart::Position;
    std::vector<Vec4> keys;  // second, x, y, z; by second, rising

    static void Describe(Fields<ClipTrack>& fields) {
        fields("target", &ClipTrack::target);
        fields("part", &ClipTrack::part);
        fields("keys", &ClipTrack::keys).Required();
    }

    void Change(Pose& pose, float second) const;
};

// A movement of an object and those below it:
//
//     <AnimationClip length="0.6" isLooping="true">
//         <tracks>
//             <track target="Wing" part="Angles" keys="0 0 0 0, 0.3 0 0 40, 0.6 0 0 0"/>
//         </tracks>
//     </AnimationClip>
class AnimationClip : public Asset {
public:
    float length = 1;  // seconds
    bool isLooping = false;
    std::vector<ClipTrack> tracks;

    static void Describe(Fields<AnimationClip>& fields) {
        fields("length", &AnimationClip::length).Range(0.01, 3600);
        fields("isLooping", &AnimationClip::isLooping);
        fields("tracks", &AnimationClip::tracks);
    }
};

}
