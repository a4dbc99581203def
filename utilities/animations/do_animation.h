#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <vector>

#include "engine/data/bound_operations.h"
#include "engine/flow/task.h"
#include "utilities/animations/do_animation_segment.h"

namespace utilities::animations {

enum class DoAnimationType : unsigned char {
    Individual,        // each segment animates its own target
    Children,          // all segments animate each child, one child after the other
    ChildrenReversed,  // beginning with the last one
};
engine::EnumNames<DoAnimationType> NamesOf(DoAnimationType);

// How something appears, leaves or moves on the screen, as a designer has set it up. By default it runs while the game
// stands still:
//
//     <DoAnimation playOnEnable="true">
//         <segments>
//             <DoScaleAnimationSegment target="Panel" init="0 0 1" duration="0.4" ease="BackOut"/>
//             <DoImageFadeAnimationSegment target="Dimmer" init="0" duration="0.3"/>
//         </segments>
//     </DoAnimation>
class DoAnimation : public engine::Component {
public:
    // A play that still runs ends without a word.
    void Play() { Play(nullptr); }
    void Play(std::function<void()> onComplete, float skipTime = 0);
    void Kill(bool complete = false);

    float CalculateDuration() const;  // seconds of the longest segment, with its delay

    static void Describe(engine::Fields<DoAnimation>& fields);
    void OnEnabled() override;
    void OnDestroyed() override;

private:
    struct ActiveSegment {
        const DoAnimationSegment* segment;
        engine::Ref<engine::Object> target;
        float delay;
    };

    engine::Task<> PlayProcess(std::function<void()> onComplete, float skipTime, engine::CancellationToken token);
    void ResetState();
    void TryAdd(const DoAnimationSegment& segment, engine::Object* target, float delay);
    void AddChildren();

    std::vector<std::unique_ptr<DoAnimationSegment>> _segments;
    DoAnimationType _type = DoAnimationType::Individual;
    float _beforeStartDelayOffset = 0;  // seconds between two children
    int _childOffset = 0;               // the child that comes first; from there it spreads both ways
    bool _skipInactive = false;         // children

    bool _playOnEnable = false;
    bool _isReset = true;  // ends other tweens of the targets
    bool _ignoreTimeScale = true;
    bool _isLoop = false;
    float _beforeInitDelay = 0;  // seconds
    float _beforePlayDelay = 0;
    engine::AuthoredEvent<> _onStart;
    engine::AuthoredEvent<> _onComplete;

    std::vector<ActiveSegment> _activeSegments;
    std::optional<engine::CancellationSource> _cancellation;
};

}
