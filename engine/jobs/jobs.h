#pragma once

#include <atomic>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <type_traits>

#include "engine/flow/recycled.h"
#include "engine/flow/task.h"

// Work for other threads. It gets its data by value and touches neither objects nor engine calls, except the log.
//
//     const auto search = [snapshot] { return FindPath(snapshot); };
//     const std::vector<Vec3> path = co_await OnWorker(search, token);
//     if (rival) rival->Follow(path);  // a later frame: what the result is for may be gone
namespace engine {

class Job {
public:
    virtual ~Job() = default;
    void Run();  // unless somebody has begun with it
    bool IsDone() const { return isDone.load(std::memory_order_acquire); }
    void Wait() const { isDone.wait(false, std::memory_order_acquire); }  // once it was handed in
    // For who needs it now: does it, or waits for who has begun with it.
    void Finish() {
        Run();
        Wait();
    }

protected:
    virtual void Work() = 0;
    std::exception_ptr error;

private:
    std::atomic<bool> hasBegun = false;
    std::atomic<bool> isDone = false;
};

// One pool for the whole game. Without threads, as in some browsers, each job runs inside the call that hands it in.
class Jobs {
public:
    static void Add(std::shared_ptr<Job> job);
    // For what will be needed later: it begins when no other job waits.
    static void AddWhenIdle(std::shared_ptr<Job> job);

    // Calls `work` with 0 to count - 1 on all threads, this one too, and returns when all are done.
    // An error reaches the caller.
    static void ForEach(int count, const std::function<void(int)>& work);

    static void SetThreadCount(int count);  // ends those that run; -1 leaves it to the machine
    // Returns when everything that was handed in is done. The next job starts the threads again.
    static void Stop();
};

template<class Function, class T>
class JobOf final : public Job {
public:
    explicit JobOf(Function function) : function(std::move(function)) {}

    T Result() {
        if (error) std::rethrow_exception(error);
        if constexpr (!std::is_void_v<T>) return std::move(*result);
    }

private:
    void Work() override {
        if constexpr (std::is_void_v<T>) function();
        else result.emplace(function());
    }

    using Stored = std::conditional_t<std::is_void_v<T>, bool, T>;
    Function function;
    std::optional<Stored> result;
};

// Runs `function` on a worker and gives its result, or its error, in a later frame.
// When the token fires nobody waits any more; the function still ends by itself.
template<class Function>
Task<std::invoke_result_t<std::decay_t<Function>&>> OnWorker(Function&& function, CancellationToken token = {}) {
    static_assert(std::is_lvalue_reference_v<Function> || std::is_trivially_destructible_v<Function>,
                  "Give it a name first: GCC 12 ends twice what is captured inside a co_await");
    using Work = std::decay_t<Function>;
    const auto job = MakeRecycled<JobOf<Work, std::invoke_result_t<Work&>>>(function);  // before the first wait, while the caller's is there
    Jobs::Add(job);
    co_await WithToken(Until([&] { return job->IsDone(); }), token);
    co_return job->Result();
}

}
