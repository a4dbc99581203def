#include "utilities/animations/do_animation.h"

#include <algorithm>

#include "engine/log/log.h"
#include "utilities/async/cancellation_token_source_extension.h"
#include "utilities/types/date_time_extension.h"

namespace utilities::animations {

using async::CancellationTokenSourceExtension;

engine::EnumNames<DoAnimationType> NamesOf(DoAnimationType) {
    return {{"Individual", DoAnimationType::Individual},
            {"Children", DoAnimationType::Children},
            {"ChildrenReversed", DoAnimationType::ChildrenReversed}};
}

void DoAnimation::Describe(engine::Fields<DoAnimation>& fields) {
    fields("segments", &DoAnimation::_segments);
    fields("type", &DoAnimation::_type);
    fields("beforeStartDelayOffset", &DoAnimation::_beforeStartDelayOffset).Range(0, 3600);
    fields("childOffset", &DoAnimation::_childOffset);
    fields("skipInactive", &DoAnimation::_skipInactive);
    fields("playOnEnable", &DoAnimation::_playOnEnable);
    fields("isReset", &DoAnimation::_isReset);
    fields("ignoreTimeScale", &DoAnimation::_ignoreTimeScale);
    fields("isLoop", &DoAnimation::_isLoop);
    fields("beforeInitDelay", &DoAnimation::_beforeInitDelay).Range(0, 3600);
    fields("beforePlayDelay", &DoAnimation::_beforePlayDelay).Range(0, 3600);
    fields("onStart", &DoAnimation::_onStart);
    fields("onComplete", &DoAnimation::_onComplete);
    fields.Operation("Play", static_cast<void (DoAnimation::*)()>(&DoAnimation::Play));
}

void DoAnimation::OnEnabled() {
    if (_playOnEnable) Play();
}

void DoAnimation::OnDestroyed() { CancellationTokenSourceExtension::Reset(_cancellation); }

void DoAnimation::Play(std::function<void()> onComplete, float skipTime) {
    PlayProcess(std::move(onComplete), skipTime, CancellationTokenSourceExtension::Recreate(_cancellation));
}

void DoAnimation::Kill(bool complete) {
    CancellationTokenSourceExtension::Reset(_cancellation);
    for (const ActiveSegment& active : _activeSegments) {
        if (active.target) active.segment->Kill(*active.target, complete);
    }
}

float DoAnimation::CalculateDuration() const {
    float longest = 0;
    for (const auto& segment : _segments) longest = std::max(longest, segment->globalDuration());
    return longest;
}

engine::Task<> DoAnimation::PlayProcess(std::function<void()> onComplete, float skipTime, engine::CancellationToken token) {
    // One that was never active isn't told of its end, so its token doesn't fire.
    const engine::Ref<DoAnimation> self = this;
    const engine::Clock clock = _ignoreTimeScale ? engine::Clock::Unscaled : engine::Clock::Game;
    if (_beforeInitDelay > 0) co_await engine::Delay(types::ToMS(_beforeInitDelay), clock, token);
    if (!self) co_return;
    ResetState();
    _onStart();
    if (_beforePlayDelay > 0) co_await engine::Delay(types::ToMS(_beforePlayDelay), clock, token);
    if (!self) co_return;
    for (const ActiveSegment& active : _activeSegments) {
        if (active.target) active.segment->Play(*active.target, active.delay, skipTime, _ignoreTimeScale);
    }

    constexpr int twoFrames = 32;  // ms, until the last tween shows its end
    co_await engine::Delay(types::ToMS(CalculateDuration()) + twoFrames, clock, token);
    if (!self) co_return;
    _onComplete();
    if (onComplete) engine::Guarded("DoAnimation", onComplete);
    if (self && _isLoop) Play();
}

void DoAnimation::ResetState() {
    _activeSegments.clear();
    if (_type == DoAnimationType::Individual) {
        for (const auto& segment : _segments) TryAdd(*segment, segment->target(), 0);
    } else {
        AddChildren();
    }
}

void DoAnimation::TryAdd(const DoAnimationSegment& segment, engine::Object* target, float delay) {
    if (target && segment.TryInit(*target, _isReset)) _activeSegments.push_back({&segment, target, delay});
}

void DoAnimation::AddChildren() {
    const int count = object.ChildCount();
    const int first = std::clamp(_childOffset, 0, count);
    const auto addRow = [&](int start, int end, int step, int turn) {
        for (int i = start; i != end; i += step) {
            engine::Object& child = object.Child(_type == DoAnimationType::Children ? i : count - 1 - i);
            if (_skipInactive && !child.IsActive()) continue;
            const float delay = _beforeStartDelayOffset * static_cast<float>(turn++);
            for (const auto& segment : _segments) TryAdd(*segment, &child, delay);
        }
    };
    addRow(first, count, 1, 0);
    addRow(first - 1, -1, -1, 1);
}

}
