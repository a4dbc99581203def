/*
 * Moves values over time from one shared list of runs. Constructing a handle appends its run, and
 * Advance steps each one that isn't done, paused or in a sequence. GoTo turns the new time into a
 * loop and a progress, shows the value and tells the listeners. Killed or completed runs stay in
 * the list until the end of Advance, so callbacks can end or start tweens during a pass.
 */
#include "engine/tweens/tween.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace engine {

namespace {

constexpr double tolerance = 1e-6;  // sixty frames of 1/60 s are a second

struct State {
    std::vector<std::shared_ptr<TweenRun>> runs;
    std::vector<std::shared_ptr<TweenRun>> ended;  // kept between frames for its memory
};
State state;

// Holds each run by a copy of its pointer, as the act may start tweens and so move the list's
// memory. A null target matches nothing, because a run that belongs and isn't done has a live
// target.
template<class Act>
void ForEachOf(TweenTarget target, Act act) {
    const std::size_t count = state.runs.size();  // what the callbacks start isn't meant
    for (std::size_t i = 0; i < count; ++i) {
        const std::shared_ptr<TweenRun> run = state.runs[i];
        if (run->belongs && !run->IsDone() && run->target == target.Get()) act(*run);
    }
}

}

void TweenRun::GoTo(double newTime) {
    time = newTime;
    const double inside = time - delay;
    const bool reachesEnd = inside >= duration * loops - tolerance;
    if (isAtEnd && reachesEnd) return;
    if (!hasBegun) {
        if (inside < -tolerance) return;
        hasBegun = true;
        Begin();
        Tell(Moment::Start);
        // A Start listener may have killed the run or destroyed its target.
        if (IsDone()) return;
    }
    // With duration 0.5 and 3 loops, 0.625 s after the delay gives 1.25: loop 1 at progress 0.25.
    // At the end it is 3, which the cap below makes loop 2 at progress 1. A zero duration never
    // gets divided by, as it is either at the end or before the start.
    const double passed = reachesEnd ? loops : inside > 0 ? inside / duration : 0;
    const int loop = std::min(static_cast<int>(passed), loops - 1);
    Show(loop, passed - loop);
    Tell(Moment::Update);
    if (IsDone()) return;
    // Going back from the end clears this, so a run in a sequence can reach its end again.
    isAtEnd = reachesEnd;
    if (!isAtEnd) return;
    if (!isInSequence) End();
    if (!isMuted) Tell(Moment::Complete);
}

double TweenRun::Step(double seconds) {
    const bool isOrnament = loops == endless && loopKind == LoopKind::BackAndForth;
    return isOrnament ? rounds.Step(seconds, time - delay, 2 * duration) : seconds;
}

void TweenRun::Complete(bool withCallbacks) {
    if (IsDone()) return;
    isMuted = !withCallbacks;
    // This leaves a run in a sequence open, hence the End after it. Muting silences only Complete,
    // while Start and Update are still told.
    GoTo(Length());
    End();
}

void TweenRun::Kill() {
    if (IsDone()) return;
    // Ended first, so a Kill listener that kills again returns at once.
    End();
    Tell(Moment::Kill);
}

void TweenRun::Tell(Moment moment) {
    for (const Listener& listener : listeners) {
        if (belongs && !target) return;
        if (listener.moment == moment) Guarded("tween", listener.call);
    }
}

float TweenRun::EasedProgress(double progress) const {
    const float linear = static_cast<float>(progress);
    return curve.IsEmpty() ? Eased(ease, linear) : curve.At(linear);
}

Tween::Tween(std::shared_ptr<TweenRun> started) : run(std::move(started)) { state.runs.push_back(run); }

Tween& Tween::With(Ease ease) {
    run->ease = ease;
    return *this;
}

Tween& Tween::With(Curve curve) {
    run->curve = std::move(curve);
    return *this;
}

Tween& Tween::After(float seconds) {
    run->delay = seconds;
    return *this;
}

Tween& Tween::StartingAt(float seconds) {
    if (!run->IsDone()) run->GoTo(seconds);
    return *this;
}

Tween& Tween::Unscaled() {
    run->clock = Clock::Unscaled;
    return *this;
}

Tween& Tween::Snapped() {
    run->isSnapped = true;
    return *this;
}

Tween& Tween::Loops(int count, LoopKind kind) {
    run->loops = std::max(count, 1);
    run->loopKind = kind;
    return *this;
}

Tween& Tween::BelongingTo(TweenTarget target) {
    run->target = target.Get();
    run->belongs = target.Get() != nullptr;
    return *this;
}

Tween& Tween::On(TweenRun::Moment moment, std::function<void()> call) {
    run->listeners.push_back({moment, std::move(call)});
    return *this;
}

void Tween::Pause() {
    if (run) run->isPaused = true;
}

void Tween::Resume() {
    if (!run || !std::exchange(run->isPaused, false) || run->IsDone()) return;
    if (run->hasBegun) run->Tell(TweenRun::Moment::Resume);
}

void Tween::Complete(bool withCallbacks) {
    if (run) run->Complete(withCallbacks);
}

void Tween::Kill() {
    if (run) run->Kill();
}

void Tweens::Complete(TweenTarget target, bool withCallbacks) {
    ForEachOf(target, [&](TweenRun& run) { run.Complete(withCallbacks); });
}

void Tweens::Kill(TweenTarget target) {
    ForEachOf(target, [](TweenRun& run) { run.Kill(); });
}

void Tweens::KillAll() {
    // A copy, so tweens started by Kill listeners are not killed with the rest.
    const std::vector<std::shared_ptr<TweenRun>> runs = state.runs;
    for (const std::shared_ptr<TweenRun>& run : runs) run->Kill();
}

bool Tweens::IsTweening(TweenTarget target) {
    bool isTweening = false;
    ForEachOf(target, [&](const TweenRun&) { isTweening = true; });
    return isTweening;
}

void Tweens::Advance() {
    const std::int64_t now = Time::FrameCount();
    for (std::size_t i = 0; i < state.runs.size(); ++i) {  // grows while it runs
        const std::shared_ptr<TweenRun> run = state.runs[i];
        if (run->IsDone() || run->isPaused || run->isInSequence) continue;
        // In the frame that starts it, a tween shows its first value but no time has passed yet.
        const bool isNew = run->since == now;
        // A new run already at its end, such as one without length, is left for the next frame.
        if (isNew && run->time >= run->Length()) continue;
        const double step = isNew ? 0 : run->Step(Time::FrameTime(run->clock));
        if (run->rounds.AreResting() && step == 0) continue;
        if (!Guarded("tween", [&] { run->GoTo(run->time + step); })) run->Kill();
    }
    std::erase_if(state.runs, [](const auto& run) {
        if (run->IsDone()) state.ended.push_back(run);
        return run->IsDone();
    });
    for (const auto& run : state.ended) run->listeners.clear();  // which may hold the tween's own handle
    state.ended.clear();
}

void Tweens::Reset() { state = {}; }

Quat Between(const Quat& from, const Quat& to, float progress) {
    if (progress == 1) return to;
    Quat way = to * glm::inverse(from);
    // Both signs stand for the same rotation, but a negative w goes the long way: a turn of 270
    // degrees becomes 90 the other way.
    if (way.w < 0) way = -way;
    const float angle = glm::angle(way);
    return angle < 1e-5f ? from : glm::angleAxis(angle * progress, glm::axis(way)) * from;
}

Tween TweenNothing(TweenTarget target, float seconds) {
    return TweenValue(target, 0.0f, 0.0f, seconds, [](float) {});
}

}
