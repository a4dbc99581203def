#pragma once

#include <concepts>
#include <cstdint>
#include <exception>
#include <type_traits>
#include <utility>

#include "engine/time/time.h"

namespace engine {

// When in a frame waiting code goes on.
enum class Phase { PhysicsStep, Frame, FrameEnd };

// Anything that tells whether it is over can be awaited by routines and tasks: a tween, a scene load, a handle.
// It is asked once a frame. If it can be asked without changing it, it is also asked at once,
// so that what is over already doesn't cost a frame.
template<class W>
concept Waitable = requires(W wait) { { wait.IsDone() } -> std::convertible_to<bool>; };

class NextFrame {
public:
    bool IsDone() { return true; }
};

class EndOfFrame {
public:
    static constexpr Phase phase = Phase::FrameEnd;
    bool IsDone() { return true; }
};

class NextPhysicsStep {
public:
    static constexpr Phase phase = Phase::PhysicsStep;
    bool IsDone() { return true; }
};

// Ends in the first frame in which the time since the call reaches the limit.
class Seconds {
public:
    explicit Seconds(double seconds, Clock clock = Clock::Game) : left(seconds), clock(clock) {}
    bool IsDone() { return (left -= Time::FrameTime(clock)) <= tolerance; }

private:
    static constexpr double tolerance = 1e-6;  // sixty frames of 1/60 s are a second

    double left;
    Clock clock;
};

class RealSeconds : public Seconds {
public:
    explicit RealSeconds(double seconds) : Seconds(seconds, Clock::Real) {}
};

// Asked from the next frame on.
template<std::predicate Condition>
class Until {
    static_assert(std::is_trivially_destructible_v<Condition>,
                  "Capture by reference: what a coroutine has lives as long as it waits. GCC 12 ends a captured value twice");

public:
    explicit Until(Condition condition) : condition(std::move(condition)) {}
    bool IsDone() { return condition(); }

private:
    Condition condition;
};

// One wait, inside the waiting coroutine: waiting allocates nothing.
class PendingWait {
public:
    // An error of what is awaited ends the wait, and goes on in the code that waits.
    bool Ask() {
        try {
            return IsDone();
        } catch (...) {
            error = std::current_exception();
            return true;
        }
    }
    void ThrowError() const {
        if (error) std::rethrow_exception(error);
    }

    Phase phase = Phase::Frame;
    std::int64_t since = Time::FrameCount();

protected:
    ~PendingWait() = default;
    virtual bool IsDone() = 0;

private:
    std::exception_ptr error;
};

template<Waitable W>
class PendingWaitFor final : public PendingWait {
public:
    explicit PendingWaitFor(W awaited) : awaited(std::move(awaited)) {
        if constexpr (requires { W::phase; }) phase = W::phase;
    }
    bool IsDoneAtOnce() const {
        if constexpr (Waitable<const W>) return awaited.IsDone();
        else return false;
    }

private:
    bool IsDone() override { return awaited.IsDone(); }

    W awaited;
};

}
