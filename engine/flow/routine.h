#pragma once

#include <coroutine>
#include <exception>
#include <memory>
#include <utility>

#include "engine/flow/recycled.h"
#include "engine/flow/task.h"
#include "engine/flow/wait.h"
#include "engine/objects/component.h"

// Waiting code that belongs to a component and ends with it:
//
//     Routine Door::Open() {
//         co_await Seconds(0.5);
//         while (angle < 90) {
//             angle += 120 * Time::FrameTime();
//             co_await NextFrame();
//         }
//     }
//     ...
//     opening = StartRoutine(Open());
//
// It can wait for what wait.h lists, another Routine, a Task, and anything that has IsDone.
// Take parameters by value: the caller's are gone when the routine goes on. A lambda's captures are, too.
// GCC 12 ends twice what a `?:` has made: not `co_await (a ? B() : C())`, but an `if`.
namespace engine {

class RoutineRun;

// Does nothing until it is started or awaited.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Coroutine = std::coroutine_handle<promise_type>;

    Routine(Routine&& other) noexcept : coroutine(std::exchange(other.coroutine, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(coroutine, other.coroutine);
        return *this;
    }
    ~Routine() {
        if (coroutine) coroutine.destroy();
    }

private:
    friend class RoutineRun;
    explicit Routine(Coroutine coroutine) : coroutine(coroutine) {}

    Coroutine coroutine;
};

// Harmless when empty or ended.
class RoutineHandle {
public:
    bool IsRunning() const { return !IsDone(); }
    bool IsDone() const;
    // Also ends the inner routine that it waits for. A routine that stops its own handle runs on.
    void Stop();

private:
    friend class Routines;
    std::shared_ptr<RoutineRun> run;
};

// Starts a routine that outlives scenes.
RoutineHandle StartPersistentRoutine(Routine routine);

struct Routine::promise_type : Recycled {
    RoutineRun* run = nullptr;
    std::coroutine_handle<> outer;  // the routine that waits for this one
    std::exception_ptr error;

    struct End {
        bool await_ready() const noexcept { return false; }
        std::coroutine_handle<> await_suspend(Coroutine ended) const noexcept;
        void await_resume() const noexcept {}
    };
    template<class W>
    struct Suspension {
        PendingWaitFor<W> wait;
        bool await_ready() const { return wait.IsDoneAtOnce(); }
        void await_suspend(Coroutine waiting) { waiting.promise().WaitFor(wait); }
        void await_resume() const { wait.ThrowError(); }
    };
    template<class T>
    struct TaskResult {
        Task<T> task;
        PendingWaitFor<TaskWatch> wait{task.Watch()};
        bool await_ready() const { return task.IsDone(); }
        void await_suspend(Coroutine waiting) { waiting.promise().WaitFor(wait); }
        T await_resume() { return task.Result(); }
    };
    struct Inner {
        Routine routine;
        bool await_ready() const { return !routine.coroutine; }
        std::coroutine_handle<> await_suspend(Coroutine waiting);
        void await_resume() const;
    };

    Routine get_return_object() { return Routine(Coroutine::from_promise(*this)); }
    std::suspend_always initial_suspend() const noexcept { return {}; }
    End final_suspend() const noexcept { return {}; }
    void return_void() const {}
    void unhandled_exception() { error = std::current_exception(); }

    template<Waitable W>
    Suspension<W> await_transform(W awaited) { return {PendingWaitFor<W>(std::move(awaited))}; }
    template<class T>
    TaskResult<T> await_transform(Task<T>&& task) { return {std::move(task)}; }
    Inner await_transform(Routine&& routine) { return {std::move(routine)}; }

    void WaitFor(PendingWait& wait);
};

}
