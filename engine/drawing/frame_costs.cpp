/*
 * Adds up what each stage of a frame costs by taking a reading at every change of stage and
 * booking the difference to the one that ends. BeginFrame, Enter and EndFrame have to come in this
 * order; outside a watched frame, Enter and EndFrame do nothing. The sums grow over many frames
 * until Take fetches them.
 */
#include "engine/drawing/frame_costs.h"

#include <chrono>
#include <ctime>
#include <utility>

#include "engine/drawing/gl/draw.h"
#include "engine/platform/display.h"

namespace engine {

namespace {

double OwnMs() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return 1e3 * static_cast<double>(time.tv_sec) + 1e-6 * static_cast<double>(time.tv_nsec);
}

struct Reading {
    std::chrono::steady_clock::time_point time;
    std::clock_t processor = 0;
    double own = 0;
    gl::DrawCounts drawn;

    static Reading Take(bool waits) {
        // OpenGL works through its calls later. Without this wait, their time would fall to
        // whichever stage happens to be running then.
        if (waits && Display::Current()) glFinish();
        return {std::chrono::steady_clock::now(), std::clock(), OwnMs(), gl::Drawn()};
    }
};

struct State {
    bool isWatched = false;
    bool waits = false;      // for the graphics card
    bool isRunning = false;  // inside a frame that is watched
    FrameStage stage = FrameStage::Game;
    Reading begun;
    FrameCosts::Table sum{};
    int frames = 0;
};
State state;

void EndStage() {
    const Reading now = Reading::Take(state.waits);
    FrameCosts::Cost& cost = state.sum[static_cast<int>(state.stage)];
    cost.ms += std::chrono::duration<double, std::milli>(now.time - state.begun.time).count();
    cost.processorMs += 1000.0 * static_cast<double>(now.processor - state.begun.processor) / CLOCKS_PER_SEC;
    cost.ownMs += now.own - state.begun.own;
    cost.drawCalls += now.drawn.calls - state.begun.drawn.calls;
    cost.triangles += now.drawn.triangles - state.begun.drawn.triangles;
    // The same reading ends one stage and begins the next, so no time is lost between them.
    state.begun = now;
}

}

void FrameCosts::Watch(bool isWatched) {
    if (state.isWatched == isWatched) return;
    // This also clears isRunning, so a change in the middle of a frame leaves the rest of it
    // uncounted.
    state = {};
    state.isWatched = state.waits = isWatched;
}

void FrameCosts::WatchOwnTime() {
    Watch(true);
    // Has to come after Watch, which turns the waits on. If the costs were watched already, the
    // sums so far stay.
    state.waits = false;
}

void FrameCosts::BeginFrame() {
    if (!state.isWatched) return;
    state.isRunning = true;
    state.stage = FrameStage::Game;
    state.begun = Reading::Take(state.waits);
}

void FrameCosts::Enter(FrameStage stage) {
    if (!state.isRunning || state.stage == stage) return;
    EndStage();
    state.stage = stage;
}

void FrameCosts::EndFrame() {
    if (!state.isRunning) return;
    EndStage();
    state.isRunning = false;
    ++state.frames;
}

int FrameCosts::Take(Table& sum) {
    // Leaves zeros behind, so the next call gets only what came since.
    sum = std::exchange(state.sum, {});
    return std::exchange(state.frames, 0);
}

}
