/*
 * Shows the frame's costs and the newest log lines as text over the running game. `DebugViews`
 * makes the objects for it once, and two components then refresh their texts frame by frame. Log
 * entries may come from any thread, so they are collected under a mutex and turned into text in
 * `OnFrame`.
 */
#include "utilities/diagnostics/debug_views.h"

#include <deque>
#include <mutex>

#include "engine/application/shared_state.h"
#include "engine/drawing/debug_view.h"
#include "engine/drawing/frame_costs.h"
#include "engine/drawing/world_drawing.h"
#include "engine/interface/text.h"
#include "engine/log/log.h"
#include "engine/objects/lifecycle.h"
#include "engine/physics/physics.h"
#include "engine/time/time.h"
#include "utilities/diagnostics/take_screenshot.h"

namespace utilities::diagnostics {

using engine::FrameCosts;

namespace {

// Any thread logs.
struct NewestLines {
    std::mutex mutex;
    std::deque<std::string> lines;
    int count = 0;
    // Declared last, so that it begins to listen when the other members exist and stops before
    // they go. The count grows with each entry, which shows a change even while the list stays at
    // 12 lines.
    const engine::LogListener listener{[this](const engine::LogEntry& entry) {
        const std::lock_guard lock(mutex);
        lines.push_back(entry.text.substr(0, 160));
        if (lines.size() > 12) lines.pop_front();
        ++count;
    }};
};
engine::SharedState<NewestLines> newest;

struct Pair {
    bool isThere = false;
};
engine::SharedState<Pair> pair;

// Switches the text and not the component, whose `OnFrame` has to go on running to notice when the
// view comes back.
bool Follow(engine::Component& component) {
    const bool isOn = engine::DebugView::IsOn();
    auto& text = component.object.GetOrAdd<engine::Text>();
    if (text.IsEnabled() != isOn) text.SetEnabled(isOn);
    return isOn;
}

}

void DebugViews::OnStarted() {
#ifndef NDEBUG
    // The first to come sets the flag and goes on, even if its templates are empty; later ones
    // leave here.
    if (std::exchange(pair->isThere, true)) return;
    // Each reference is turned from the template to its copy, which must outlast the scene because
    // no second pair is made.
    for (engine::Ref<engine::Object>* const view : {&applicationStatsCanvas, &inGameDebugConsole}) {
        if (!*view) continue;
        *view = &engine::Instantiate(**view);
        (*view)->KeepAcrossLoads();
    }
#endif
}

void FrameFigures::OnFrame() {
    untilNext -= engine::Time::UnscaledFrameTime();
    const bool isOn = Follow(*this);
    // `exchange` gives the former state, so watching is switched at a change and not in each
    // frame.
    if (std::exchange(isWatching, isOn) != isOn) FrameCosts::Watch(isOn);
    // The time runs down while the view is off, too, so after half a second off the figures appear
    // at once.
    if (!isOn || untilNext > 0) return;
    untilNext = 0.5f;
    std::string text = fmt::format("{} draw calls\n{} objects\n{} bodies moving\n", engine::WorldDrawing::LastFrame().drawCalls,
                                   engine::Lifecycle::LivingObjects(), engine::Physics::MovingBodies());
    FrameCosts::Table sum;
    // The costs are sums over the frames since the last take; at least 1 keeps the divisions below
    // valid.
    const int frames = std::max(FrameCosts::Take(sum), 1);
    for (int stage = 0; stage < FrameCosts::stageCount; ++stage) {
        const FrameCosts::Cost& cost = sum[stage];
        constexpr double worthwhile = 0.05;  // ms
        // Over 30 frames a stage needs 1.5 ms in total to be listed.
        if (cost.ms < worthwhile * frames) continue;
        text += fmt::format("{}: {:.1f} ms", FrameCosts::names[stage], cost.ms / frames);
        // Below one call per frame on average, calls and triangles are left out.
        if (cost.drawCalls >= frames) text += fmt::format(", {} calls, {} triangles", cost.drawCalls / frames, cost.triangles / frames);
        text += '\n';
    }
    object.Get<engine::Text>()->SetText(text);
}

void NewestLogLines::OnFrame() {
    NewestLines& log = *newest;  // it listens from now on, whether or not the view is on
    // When always shown, `Follow` isn't called, and the text's own switch stays as it is.
    if (!isAlwaysShown && !Follow(*this)) return;
    std::string text;
    {
        const std::lock_guard lock(log.mutex);  // whoever holds it must not log
        if (std::exchange(shown, log.count) == log.count) return;
        for (const std::string& line : log.lines) text += line + '\n';
    }
    // Done after the lock is released: if setting the text logged something, the listener would
    // need the same mutex.
    object.Get<engine::Text>()->SetText(text);
}

void RegisterDiagnostics() {
    engine::ComponentTypes::Add<TakeScreenshot>("TakeScreenshot");
    engine::ComponentTypes::Add<DebugViews>("DebugViews");
    engine::ComponentTypes::Add<FrameFigures>("FrameFigures");
    engine::ComponentTypes::Add<NewestLogLines>("NewestLogLines");
}

}
