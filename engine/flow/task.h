#pragma once

#include <coroutine>
#include <exception>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/flow/cancellation.h"
#include "engine/flow/recycled.h"
#include "engine/flow/wait.h"

// Waiting code that belongs to nobody: only its token ends it. Each step after a wait tests what it touches.
//
//     Task<> Toast::ShowFor(int milliseconds, CancellationToken token) {
//         label->SetText(text);
//         co_await Delay(milliseconds, Clock::Unscaled, token);
//         if (label) label->SetText("");
//     }
//
// A task runs inside its caller up to the first real wait, and goes on whether or not somebody awaits it.
// A fired token ends the wait silently: nothing after it runs, and whoever awaits the task ends as well.
// An error reaches whoever awaits the task; without anybody, it is logged.
// Take parameters by value: the caller's are gone when the task goes on. A lambda's captures are, too.
namespace engine {

// Passes through a task whose token has fired. Let it pass.
struct Cancelled {};

enum class TaskOutcome { Finished, Cancelled, Failed };

template<class T = void> class Task;

// Lets a routine wait for a task.
struct TaskWatch {
    const bool* isDone;
    bool IsDone() const { return *isDone; }
};

// Any wait, with a token that ends it: `co_await WithToken(tween, token)`.
template<Waitable W>
struct WithToken {
    W awaited;
    CancellationToken token;
    WithToken(W awaited, CancellationToken token) : awaited(std::move(awaited)), token(std::move(token)) {}
};

struct Delay : WithToken<Seconds> {
    Delay(double milliseconds, Clock clock, CancellationToken token = {})
        : WithToken(Seconds(milliseconds / 1000, clock), std::move(token)) {}
};

// 0 frames or fewer end at once, 2 in the second frame after the call.
class FrameCountdown {
public:
    explicit FrameCountdown(int frames) : left(frames) {}
    bool IsDone() { return --left <= 0; }
    bool IsDoneAtOnce() const { return left <= 0; }

private:
    int left;
};
struct Frames : WithToken<FrameCountdown> {
    explicit Frames(int frames, CancellationToken token = {}) : WithToken(FrameCountdown(frames), std::move(token)) {}
};

// A waiting task, as the frame sees it.
struct WaitingTask {
    PendingWait* wait;
    CancellationToken token;
    std::coroutine_handle<> coroutine;
    bool* isCancelled;
};

class Tasks {
public:
    static void Add(WaitingTask task);
    static void Resume(Phase phase);
    static void Reset();  // ends all of them as if their tokens had fired
};

class TaskPromiseBase : public Recycled {
public:
    struct End {
        bool await_ready() const noexcept { return false; }
        template<class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> ended) const noexcept {
            TaskPromiseBase& promise = ended.promise();
            promise.isDone = true;
            const std::coroutine_handle<> next = promise.waiting ? promise.waiting : std::noop_coroutine();
            if (promise.Release()) ended.destroy();
            return next;
        }
        void await_resume() const noexcept {}
    };
    template<class W>
    struct Suspension {
        PendingWaitFor<W> wait;
        CancellationToken token;
        bool isReady;
        bool isCancelled = false;

        bool await_ready() const { return isReady && !token.IsCancelled(); }
        void await_suspend(std::coroutine_handle<> waiting) { Tasks::Add({&wait, token, waiting, &isCancelled}); }
        void await_resume() const {
            if (isCancelled) throw Cancelled();
            wait.ThrowError();
        }
    };

    std::suspend_never initial_suspend() const noexcept { return {}; }
    End final_suspend() const noexcept { return {}; }
    void unhandled_exception();

    template<Waitable W>
    Suspension<W> await_transform(WithToken<W> wait) {
        bool isReady = false;
        if constexpr (requires { wait.awaited.IsDoneAtOnce(); }) isReady = wait.awaited.IsDoneAtOnce();
        else if constexpr (Waitable<const W>) isReady = std::as_const(wait.awaited).IsDone();
        return {PendingWaitFor<W>(std::move(wait.awaited)), std::move(wait.token), isReady};
    }
    template<Waitable W>
    Suspension<W> await_transform(W wait) { return await_transform(WithToken<W>(std::move(wait), {})); }
    template<class T>
    typename Task<T>::Awaiter await_transform(const Task<T>& task) { return task.operator co_await(); }
    template<class Awaiter>
        requires requires(Awaiter awaiter) { awaiter.await_ready(); }
    Awaiter await_transform(Awaiter awaiter) { return awaiter; }

    TaskOutcome Outcome() const {
        return isCancelled ? TaskOutcome::Cancelled : error ? TaskOutcome::Failed : TaskOutcome::Finished;
    }
    void ThrowIfEndedEarly();
    // True when nobody needs the coroutine any more.
    bool Release();

    std::coroutine_handle<> waiting;  // the task that awaits this one
    std::exception_ptr error;
    bool isDone = false;
    bool isCancelled = false;
    bool isErrorSeen = false;

private:
    int owners = 2;  // the running code and the Task
};

template<class T>
class TaskPromise : public TaskPromiseBase {
public:
    Task<T> get_return_object();
    template<class Value>
    void return_value(Value&& value) { result.emplace(std::forward<Value>(value)); }
    std::optional<T> result;
};

template<>
class TaskPromise<void> : public TaskPromiseBase {
public:
    Task<void> get_return_object();
    void return_void() const {}
};

template<class T>
class Task {
public:
    using promise_type = TaskPromise<T>;
    using Coroutine = std::coroutine_handle<promise_type>;

    explicit Task(Coroutine coroutine) : coroutine(coroutine) {}
    Task(Task&& other) noexcept : coroutine(std::exchange(other.coroutine, {})) {}
    Task& operator=(Task&& other) noexcept {
        std::swap(coroutine, other.coroutine);
        return *this;
    }
    ~Task() {
        if (coroutine && coroutine.promise().Release()) coroutine.destroy();
    }

    bool IsDone() const { return !coroutine || coroutine.promise().isDone; }
    TaskOutcome Outcome() const { return coroutine.promise().Outcome(); }
    TaskWatch Watch() const { return {&coroutine.promise().isDone}; }
    // Of a task that is done. Throws what ended it early.
    T Result() {
        coroutine.promise().ThrowIfEndedEarly();
        if constexpr (!std::is_void_v<T>) return std::move(*coroutine.promise().result);
    }

    // Awaiting the task gives its result. Awaiting Settled() tells how it ended, and never throws.
    struct Awaiter {
        Coroutine coroutine;
        bool await_ready() const { return coroutine.promise().isDone; }
        void await_suspend(std::coroutine_handle<> waiting) const { coroutine.promise().waiting = waiting; }
        T await_resume() const {
            coroutine.promise().ThrowIfEndedEarly();
            if constexpr (!std::is_void_v<T>) return std::move(*coroutine.promise().result);
        }
    };
    struct SettledAwaiter : Awaiter {
        TaskOutcome await_resume() const { return this->coroutine.promise().Outcome(); }
    };
    Awaiter operator co_await() const { return {coroutine}; }
    SettledAwaiter Settled() const { return {{coroutine}}; }

private:
    Coroutine coroutine;
};

template<class T>
Task<T> TaskPromise<T>::get_return_object() {
    return Task<T>(std::coroutine_handle<TaskPromise>::from_promise(*this));
}
inline Task<void> TaskPromise<void>::get_return_object() {
    return Task<void>(std::coroutine_handle<TaskPromise>::from_promise(*this));
}

// Ends with the last of them, then passes on what ended one early.
Task<> WhenAll(std::vector<Task<>> tasks);
template<std::same_as<Task<>>... Each>
Task<> WhenAll(Each... tasks) {
    std::vector<Task<>> all;
    (all.push_back(std::move(tasks)), ...);
    return WhenAll(std::move(all));
}

}
