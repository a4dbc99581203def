#pragma once

#include <functional>
#include <limits>
#include <list>

#include "engine/flow/recycled.h"
#include "engine/input/onlooker.h"
#include "engine/maths/curve.h"
#include "engine/maths/ease.h"
#include "engine/maths/rounding.h"
#include "engine/maths/vectors.h"
#include "engine/objects/ref.h"
#include "engine/time/time.h"

// How tweens work; tween.h is how to use them.
namespace engine {

enum class LoopKind { Restart, BackAndForth, Incremental };
inline std::vector<std::pair<std::string_view, LoopKind>> NamesOf(LoopKind) {
    return {{"Restart", LoopKind::Restart}, {"BackAndForth", LoopKind::BackAndForth}, {"Incremental", LoopKind::Incremental}};
}

inline constexpr int endless = std::numeric_limits<int>::max();

// What the handles speak of. Its timeline is the delay, then all loops.
class TweenRun {
public:
    virtual ~TweenRun() = default;

    enum class Moment { Start, Resume, Update, Complete, Kill };
    struct Listener {
        Moment moment;
        std::function<void()> call;
    };

    bool IsDone() const { return isOver || (belongs && !target); }
    // Shows the state at a place on the timeline, forwards or backwards, and tells the listeners what that passes.
    void GoTo(double newTime);
    void Complete(bool withCallbacks);
    void Kill();
    void Tell(Moment moment);
    double Step(double seconds);  // how far it goes in that time
    double Length() const { return delay + duration * loops; }

    Ref<const Tracked> target;
    bool belongs = false;  // to a target
    double delay = 0;
    double duration = 0;
    double time = 0;
    int loops = 1;
    LoopKind loopKind = LoopKind::Restart;
    OrnamentalRounds rounds;  // of what goes back and forth for ever
    Clock clock = Clock::Game;
    Ease ease = Ease::Unset;
    Curve curve;
    bool isSnapped = false;
    bool isPaused = false;
    bool isMuted = false;       // completes without a word
    bool isInSequence = false;  // which moves it and ends it
    bool hasBegun = false;
    bool isAtEnd = false;
    bool isOver = false;
    std::int64_t since = Time::FrameCount();
    std::list<Listener, RecycledAllocator<Listener>> listeners;  // a list, as they may add further ones while they run

protected:
    // After the delay, once.
    virtual void Begin() = 0;
    // `progress` runs from 0 to 1 in each loop.
    virtual void Show(int loop, double progress) = 0;
    virtual void End() { isOver = true; }

    float EasedProgress(double progress) const;
};

template<class V>
V Between(const V& from, const V& to, float progress) {
    if constexpr (std::is_integral_v<V>) return static_cast<V>(Rounded(from + (static_cast<double>(to) - from) * progress));
    else return progress == 1 ? to : from + (to - from) * progress;
}
// The shortest way round.
Quat Between(const Quat& from, const Quat& to, float progress);

template<class V>
V Snapped(V value) {
    if constexpr (std::is_floating_point_v<V>) return Rounded(value);
    else if constexpr (requires { value.length(); } && !std::is_same_v<V, Quat>) {
        for (int i = 0; i < value.length(); ++i) value[i] = Rounded(value[i]);
    }
    return value;
}

template<class V>
class ValueRun : public TweenRun {
public:
    virtual V Get() = 0;
    virtual void Set(const V& value) = 0;

    V from{};
    V to{};
    bool isFromGiven = false;

protected:
    void Begin() override {
        if (!isFromGiven) from = Get();
    }
    void Show(int loop, double progress) override {
        if (loopKind == LoopKind::BackAndForth && loop % 2 == 1) progress = 1 - progress;
        float eased = EasedProgress(progress);
        if (loopKind == LoopKind::Incremental) eased += static_cast<float>(loop);
        const V value = Between(from, to, eased);
        Set(isSnapped ? Snapped(value) : value);
    }
};

template<class V, class Getter, class Setter>
class BoundRun final : public ValueRun<V> {
public:
    BoundRun(Getter get, Setter set) : get(std::move(get)), set(std::move(set)) {}
    V Get() override { return get(); }
    void Set(const V& value) override { set(value); }

private:
    Getter get;
    Setter set;
};

}
