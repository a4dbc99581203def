/*
 * Plays segments, its own or those of a preset, on fixed targets or on the children in a ripple.
 * Play ends the run before it and starts PlayProcess, a coroutine that collects the targets with
 * their delays, creates the tweens, starts them and waits out the longest segment before it
 * reports the end. Each run rebuilds the list of active segments, which Kill goes through as well.
 * Steps that touch targets or call listeners run inside Guard, so a failure there is logged and
 * doesn't escape.
 */
#include "utilities/animations/do_animation.h"

#include <algorithm>

#include "engine/log/log.h"
#include "utilities/async/cancellation_token_source_extension.h"
#include "utilities/types/date_time_extension.h"

namespace utilities::animations {

using async::CancellationTokenSourceExtension;

void DoAnimation::Describe(engine::Fields<DoAnimation>& fields) {
    fields("preset", &DoAnimation::_preset);
    fields("segments", &DoAnimation::_segments);
    fields("type", &DoAnimation::_type);
    fields("beforeStartDelayOffset", &DoAnimation::_beforeStartDelayOffset).Range(0, 3600);
    fields("skipInactive", &DoAnimation::_skipInactive);
    fields("columns", &DoAnimation::_columns).Range(0, 100);
    fields("childOffset", &DoAnimation::_childOffset);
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

void DoAnimation::Validate(std::vector<std::string>& problems) const {
    // Children need no target written down, and a preset's segment without one falls back to the
    // playing object, so just the segments written here can lack one.
    if (type() != DoAnimationType::Individual) return;
    for (const auto& segment : _segments) {
        if (segment->target()) continue;
        problems.push_back(fmt::format("\"{}\" has no target, and moves nothing; \".\" is the object itself", segment->ToString()));
    }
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
    // Goes through a copy, as ending a tween may set off a new Play, and ResetState then clears
    // the list.
    for (const ActiveSegment& active : std::vector(_activeSegments)) {
        Guard("Kill", [&] { active.segment->Kill(*active.target, complete); });
    }
}

// What has died on the way costs its own step alone, and needs no words.
template<class Call>
bool DoAnimation::Guard(const char* step, const Call& call) const {
    // A missing object counts as success, so PlaySegments goes on with the others; anything else
    // is logged and gives false.
    try {
        call();
    } catch (const engine::MissingObject&) {
    } catch (...) {
        engine::Log::CurrentException(fmt::format("DoAnimation.{} :: {}", step, object.name));
        return false;
    }
    return true;
}

std::span<const std::unique_ptr<DoAnimationSegment>> DoAnimation::Segments() const {
    // All or nothing: a single segment written here shuts out those of the preset.
    return _segments.empty() && _preset ? _preset->segments : _segments;
}

DoAnimationType DoAnimation::type() const { return _type.value_or(_preset ? _preset->type : DoAnimationType::Individual); }

float DoAnimation::CalculateDuration() const {
    float longest = 0;
    // The delays between children aren't in it: segments of 0.4 and 0.3 seconds give 0.4, however
    // many children there are.
    for (const auto& segment : Segments()) longest = std::max(longest, segment->globalDuration());
    return longest;
}

engine::Task<> DoAnimation::PlayProcess(std::function<void()> onComplete, float skipTime, engine::CancellationToken token) {
    // One that was never active isn't told of its end, so its token doesn't fire.
    const engine::Ref<DoAnimation> self = this;
    const engine::Clock clock = _ignoreTimeScale ? engine::Clock::Unscaled : engine::Clock::Game;
    if (_beforeInitDelay > 0) co_await engine::Delay(types::ToMS(_beforeInitDelay), clock, token);
    // The object may have died during the wait, and its fields with it, so self is asked before
    // they are used again.
    if (!self) co_return;
    ResetState();
    Guard("PlayProcess : EngineEvent.Start", _onStart);
    if (_beforePlayDelay > 0) co_await engine::Delay(types::ToMS(_beforePlayDelay), clock, token);
    // The start event may have killed or restarted this play. Without a delay after it, nothing
    // else would keep the old run from going on.
    if (!self || token.IsCancelled()) co_return;
    if (!PlaySegments(skipTime)) co_return;

    constexpr int twoFrames = 32;  // ms, until the last tween shows its end
    co_await engine::Delay(types::ToMS(CalculateDuration()) + twoFrames, clock, token);
    if (!self) co_return;
    Guard("OnComplete : EngineEvent", _onComplete);
    if (onComplete) Guard("OnComplete : BaseEvent", onComplete);
    // Passes nothing on: from the second round there is neither the caller's callback nor a
    // skipped time.
    if (self && _isLoop) Play();
}

bool DoAnimation::PlaySegments(float skipTime) {
    // Creating comes before any start, so when one segment fails, those made so far are killed and
    // none has begun to play.
    std::vector<std::pair<ActiveSegment, engine::Tween>> tweens;
    for (const ActiveSegment& active : _activeSegments) {
        const auto create = [&] { tweens.emplace_back(active, active.segment->CreateTween(*active.target)); };
        if (Guard("PlayProcess : CreateTweens", create)) continue;
        for (auto& [made, tween] : tweens) tween.Kill();
        return false;
    }
    for (auto& [active, tween] : tweens) {
        Guard("PlayProcess : Play", [&] { active.segment->Play(tween, active.delay, skipTime, _ignoreTimeScale); });
    }
    return true;
}

void DoAnimation::ResetState() {
    _activeSegments.clear();
    if (type() != DoAnimationType::Individual) return AddChildren();
    const bool isPreset = _segments.empty();
    for (const auto& segment : Segments()) {
        // For a segment written here without a target this passes null, and TryAdd drops it.
        TryAdd(*segment, isPreset && !segment->target() ? &object : segment->target(), 0);
    }
}

void DoAnimation::TryAdd(const DoAnimationSegment& segment, engine::Object* target, float delay) {
    if (!target) return;
    Guard("PlayProcess : ResetState", [&] {
        if (segment.TryInit(*target, _isReset)) _activeSegments.push_back({&segment, target, delay});
    });
}

void DoAnimation::AddChildren() {
    const float offset = _beforeStartDelayOffset.value_or(_preset ? _preset->beforeStartDelayOffset : 0);
    const bool skipsInactive = _skipInactive.value_or(_preset && _preset->skipInactive);
    const int count = object.ChildCount();
    // Keeps the offset within the children; when there are none, both rows below are empty.
    const int first = std::clamp(_childOffset, 0, count);
    const auto addRow = [&](int start, int end, int step, int turn) {
        for (int i = start; i != end; i += step) {
            engine::Object& child = object.Child(type() == DoAnimationType::Children ? i : count - 1 - i);
            if (skipsInactive && !child.IsActive()) continue;
            // In a grid the delay is row plus column: with 3 columns, place 4 waits 1 + 1 = 2
            // offsets. Otherwise turns are counted, and a skipped child uses none up.
            const float delay = offset * static_cast<float>(_columns > 0 ? i / _columns + i % _columns : turn++);
            for (const auto& segment : Segments()) TryAdd(*segment, &child, delay);
        }
    };
    // With 5 children and a child offset of 2, places 2, 3, 4 take turns 0, 1, 2, and places 1, 0
    // take turns 1, 2, so both sides spread in step.
    addRow(first, count, 1, 0);
    addRow(first - 1, -1, -1, 1);
}

}
