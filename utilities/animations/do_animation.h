#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/flow/task.h"
#include "engine/tweens/tween.h"
#include "utilities/animations/do_animation_preset.h"

namespace utilities::animations {

// How something appears, leaves or moves on the screen, as a designer has set it up. By default it runs while the game
// stands still:
//
//     <DoAnimation preset="animations/PopIn" playOnEnable="true"/>
//     <DoAnimation playOnEnable="true">
//         <segments>
//             <DoScaleAnimationSegment target="Panel" init="0 0 1" duration="0.4" ease="BackOut"/>
//             <DoImageFadeAnimationSegment target="Dimmer" init="0" duration="0.3"/>
//         </segments>
//     </DoAnimation>
//
// Two players on one object's place, or on one group's alpha, stop each other. A ripple ends before its last child has
// arrived, so all its offsets together stay under 0.4 seconds.
class DoAnimation : public engine::Component {
public:
    // A play that still runs ends without a word. The first values show before the call returns.
    void Play() { Play(nullptr); }
    void Play(float skipTime) { Play(nullptr, skipTime); }  // seconds that are taken as gone by
    void Play(std::function<void()> onComplete, float skipTime = 0);
    void Kill(bool complete = false);

    float CalculateDuration() const;  // seconds of the longest segment, with its delay
    DoAnimationType type() const;
    int childOffset() const { return _childOffset; }
    void SetChildOffset(int value) { _childOffset = value; }

    static void Describe(engine::Fields<DoAnimation>& fields);
    void Validate(std::vector<std::string>& problems) const override;
    void OnEnabled() override;
    void OnDestroyed() override;

private:
    struct ActiveSegment {
        const DoAnimationSegment* segment;
        engine::Ref<engine::Object> target;
        float delay;
    };

    engine::Task<> PlayProcess(std::function<void()> onComplete, float skipTime, engine::CancellationToken token);
    std::span<const std::unique_ptr<DoAnimationSegment>> Segments() const;
    bool PlaySegments(float skipTime);  // all of them, or none if one can't
    void ResetState();
    void TryAdd(const DoAnimationSegment& segment, engine::Object* target, float delay);
    void AddChildren();
    // False if it failed with anything worth a word.
    template<class Call>
    bool Guard(const char* step, const Call& call) const;

    const DoAnimationPreset* _preset = nullptr;  // what isn't written here is taken from it
    std::vector<std::unique_ptr<DoAnimationSegment>> _segments;
    std::optional<DoAnimationType> _type;
    std::optional<float> _beforeStartDelayOffset;  // seconds between two children
    std::optional<bool> _skipInactive;             // children
    int _columns = 0;                              // of a grid: its children come by diagonals, from the first one on
    int _childOffset = 0;                          // the child that comes first; from there it spreads both ways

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

struct DoAnimationExtension {
    static void Play(const std::vector<engine::Ref<DoAnimation>>& animations) {
        for (const engine::Ref<DoAnimation>& animation : animations) animation->Play();
    }
};

struct TweensExtension {
    static void StopAll() { engine::Tweens::KillAll(); }
    static void StartUpdate() { StopAll(); }
};

}
