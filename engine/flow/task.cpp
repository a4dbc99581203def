/*
 * Keeps the waiting tasks in a static list and resumes them by phase. A suspended task adds itself
 * with pointers to its wait and its cancelled flag. Resume first collects the tasks that are due
 * or whose token has fired, and runs them only after the list has been tidied, since they may add
 * to it.
 */
#include "engine/flow/task.h"

#include <vector>

#include "engine/log/log.h"

namespace engine {

namespace {

struct State {
    std::vector<WaitingTask> waiting;
    std::vector<WaitingTask> due;  // kept between frames for its memory
};
State state;

// The flag lies in the coroutine's frame, which may be gone after resuming, so it is set first.
void GoOn(const WaitingTask& task, bool isCancelled) {
    *task.isCancelled = isCancelled;
    task.coroutine.resume();
}

}

void Tasks::Add(WaitingTask task) { state.waiting.push_back(std::move(task)); }

void Tasks::Resume(Phase phase) {
    // Tasks go on in the order in which they began to wait. What they add, or a condition that is asked, waits for a later frame.
    std::vector<WaitingTask> due = std::move(state.due);
    due.clear();
    const std::int64_t now = Time::FrameCount();
    const std::size_t count = state.waiting.size();
    for (std::size_t i = 0; i < count; ++i) {
        PendingWait& wait = *state.waiting[i].wait;
        const bool hasTurn = wait.phase == phase && (phase != Phase::Frame || wait.since < now);
        if (!state.waiting[i].token.IsCancelled() && !(hasTurn && wait.Ask())) continue;
        due.push_back(std::exchange(state.waiting[i], {}));
    }
    if (!due.empty()) std::erase_if(state.waiting, [](const WaitingTask& task) { return !task.wait; });
    // The token is asked again, since a task earlier in this loop may have fired it.
    for (const WaitingTask& task : due) GoOn(task, task.token.IsCancelled());
    state.due = std::move(due);
}

void Tasks::Reset() {
    // Ending tasks may begin new waits, hence the repetition.
    while (!state.waiting.empty()) {
        for (const WaitingTask& task : std::exchange(state.waiting, {})) GoOn(task, true);
    }
}

void TaskPromiseBase::unhandled_exception() {
    try {
        throw;
    } catch (const Cancelled&) {
        isCancelled = true;
    } catch (...) {
        error = std::current_exception();
    }
}

void TaskPromiseBase::ThrowIfEndedEarly() {
    isErrorSeen = true;
    if (isCancelled) throw Cancelled();
    if (error) std::rethrow_exception(error);
}

bool TaskPromiseBase::Release() {
    if (--owners > 0) return false;
    if (error && !isErrorSeen) Guarded("task", [&] { std::rethrow_exception(error); });
    return true;
}

// Settled doesn't throw, so all end first. If the second and third failed, the second's error is
// passed on and the third's is logged when its Task goes.
Task<> WhenAll(std::vector<Task<>> tasks) {
    for (const Task<>& task : tasks) co_await task.Settled();
    for (Task<>& task : tasks) task.Result();
}

}
