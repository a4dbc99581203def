/*
 * Runs coroutines step by step. Start puts a run on a static list and steps it at once up to its
 * first wait; that wait registers itself through WaitFor, and Resume asks it in its phase until it
 * is due. Routines that await each other form a chain through outer, of which only the innermost,
 * leaf, is resumed. The frame of a stepping run must not be destroyed, so a stop is put off until
 * the step returns. Ended runs stay listed until a Resume removes them.
 */
#include "engine/flow/routine.h"

#include <vector>

#include "engine/flow/routines.h"
#include "engine/objects/object.h"

namespace engine {

// One started routine with the inner ones that it waits for.
class RoutineRun {
public:
    RoutineRun(Component* owner, Routine routine) : owner(owner), root(std::move(routine)), leaf(root->coroutine) {
        root->coroutine.promise().run = this;
    }

    // What it waits for is asked as a part of it: a condition may stop the routine that it lies in.
    void Ask() {
        isStepping = true;
        const bool isDue = wait->Ask();
        isStepping = false;
        if (isStopping) End();
        else if (isDue) Step();
    }

    void Step() {
        isStepping = true;
        // The wait lies in the coroutine's frame and is gone once that goes on; the next wait sets
        // the pointer anew.
        wait = nullptr;
        leaf.resume();
        isStepping = false;
        if (leaf) {
            if (isStopping) End();
            return;
        }
        // Taken before End, which destroys the promise that holds it.
        const std::exception_ptr error = root->coroutine.promise().error;
        const Ref<Component> starter = owner;
        End();
        if (!error) return;
        try {
            std::rethrow_exception(error);
        } catch (const Cancelled&) {
            // The task that it waited for was no longer needed, and neither is the routine.
        } catch (...) {
            Log::CurrentException(starter ? starter->object.name : "routine");
        }
    }

    void Stop() {
        if (isStepping) isStopping = true;
        else End();
    }

    void End() {
        isOver = true;
        wait = nullptr;
        // The frame is destroyed on return, when isOver is set and root is empty, so a destructor
        // in it that stops this run again does no harm. Inner routines are held by the frame that
        // awaits them and end with it.
        const std::optional<Routine> ended = std::exchange(root, std::nullopt);
    }

    Ref<Component> owner;
    std::optional<Routine> root;
    std::coroutine_handle<> leaf;  // what goes on next: the innermost routine; none at the end
    PendingWait* wait = nullptr;
    bool isStepping = false;
    bool isStopping = false;
    bool isOver = false;
};

namespace {

struct State {
    std::vector<std::shared_ptr<RoutineRun>> runs;
    int depth = 0;
};
State state;

void Resume(Phase phase) {
    const std::int64_t now = Time::FrameCount();
    // Runs that are started meanwhile lie beyond count and wait for a later call.
    const std::size_t count = state.runs.size();
    ++state.depth;
    for (std::size_t i = 0; i < count; ++i) {
        const std::shared_ptr<RoutineRun> run = state.runs[i];
        if (run->isOver || run->isStepping || !run->wait || run->wait->phase != phase) continue;
        // A wait that began in frame 10 is first asked in frame 11.
        if (phase == Phase::Frame && run->wait->since >= now) continue;
        run->Ask();
    }
    // A nested call must not shift the indices of the loop outside it.
    if (--state.depth == 0) std::erase_if(state.runs, [](const auto& run) { return run->isOver; });
}

}

void Routine::promise_type::WaitFor(PendingWait& wait) { run->wait = &wait; }

std::coroutine_handle<> Routine::promise_type::End::await_suspend(Coroutine ended) const noexcept {
    promise_type& promise = ended.promise();
    // An outer routine goes on within the same step. After the root, leaf is empty, which tells
    // Step that the run has ended.
    promise.run->leaf = promise.outer;
    return promise.outer ? promise.outer : std::noop_coroutine();
}

std::coroutine_handle<> Routine::promise_type::Inner::await_suspend(Coroutine waiting) {
    promise_type& inner = routine.coroutine.promise();
    inner.run = waiting.promise().run;
    inner.outer = waiting;
    inner.run->leaf = routine.coroutine;
    return routine.coroutine;
}

void Routine::promise_type::Inner::await_resume() const {
    // The error goes on in the outer routine, which may catch it; Step sees only what leaves the
    // root.
    if (routine.coroutine && routine.coroutine.promise().error) {
        std::rethrow_exception(routine.coroutine.promise().error);
    }
}

bool RoutineHandle::IsDone() const { return !run || run->isOver; }

void RoutineHandle::Stop() {
    // A stepping run is left alone here, whereas StopAllOf ends it at its next wait.
    if (run && !run->isOver && !run->isStepping) run->End();
}

RoutineHandle Routines::Start(Component* owner, Routine routine) {
    RoutineHandle handle;
    handle.run = MakeRecycled<RoutineRun>(owner, std::move(routine));
    // Listed before the first step, so that StopAllOf finds it even during that step.
    state.runs.push_back(handle.run);
    handle.run->Step();
    return handle;
}

void Routines::StopAllOf(const Component& component) {
    for (std::size_t i = 0; i < state.runs.size(); ++i) {
        if (state.runs[i]->owner != &component || state.runs[i]->isOver) continue;
        const std::shared_ptr<RoutineRun> run = state.runs[i];  // its end may change the list
        run->Stop();
    }
}

void Routines::ResumeAfterPhysicsStep() { Resume(Phase::PhysicsStep); }
void Routines::ResumeInFrame() { Resume(Phase::Frame); }
void Routines::ResumeAtFrameEnd() { Resume(Phase::FrameEnd); }

void Routines::Reset() {
    for (const auto& run : std::exchange(state.runs, {})) run->Stop();
}

RoutineHandle StartPersistentRoutine(Routine routine) { return Routines::Start(nullptr, std::move(routine)); }

RoutineHandle Component::StartRoutine(Routine routine) {
    if (!object.IsActive() || !IsAlive()) {
        Log::Warning("{} is not active, so its routine was not started", object.name);
        return {};
    }
    // Set before the start, because the first step may already call StopAllRoutines.
    hasRoutines = true;
    return Routines::Start(this, std::move(routine));
}

void Component::StopAllRoutines() {
    if (!hasRoutines) return;
    hasRoutines = false;
    Routines::StopAllOf(*this);
}

}
