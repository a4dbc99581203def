/*
 * Measures what frames cost and puts it into text, in two ways. MeasureFrames and MeasureSecond
 * run a given frame function many times and average the stages that FrameCosts recorded.
 * HitchWatch instead follows a running game: AddFrame takes the costs of each frame, hands them to
 * Hitches and sleeps to keep the pace, and Tell prints the worst since the last call. FrameCosts
 * is shared by both, and its costs are collected with Take.
 */
#include "apps/playtest/costs.h"

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <iostream>
#include <thread>
#include <utility>

#include <fmt/format.h>

#include "engine/drawing/gl/name.h"
#include "engine/jobs/jobs.h"
#include "engine/time/slices.h"

namespace playtest {

using engine::FrameCosts;

namespace {

// Others may be at work on this machine.
double Middle(std::vector<double>& values) {
    // Reorders the values, and needs at least one. Of an even number it gives the upper of the two
    // in the middle.
    std::ranges::nth_element(values, values.begin() + static_cast<std::ptrdiff_t>(values.size() / 2));
    return values[values.size() / 2];
}

}

std::string MeasureFrames(int count, const std::function<void()>& frame) {
    frame();  // what is drawn for the first time costs more
    // Waits until the drawing is done, so that the first measured frame doesn't pay for this one.
    glFinish();
    std::vector<double> whole(count), processor(count);
    for (int i = 0; i < count; ++i) {
        const auto start = std::chrono::steady_clock::now();
        // Counts the processor time of all threads of the process, so it can exceed the time that
        // passed.
        const std::clock_t processorStart = std::clock();
        frame();
        glFinish();
        whole[i] = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
        processor[i] = 1000.0 * static_cast<double>(std::clock() - processorStart) / CLOCKS_PER_SEC;
    }

    // The stages are measured in a second run, so that watching them doesn't weigh on the times
    // above. Their sum therefore needn't match the last row.
    FrameCosts::Watch(true);
    for (int i = 0; i < count; ++i) frame();
    FrameCosts::Table sum;
    FrameCosts::Take(sum);
    FrameCosts::Watch(false);

    std::string text = fmt::format("{:12}{:>8}{:>14}{:>8}{:>11}\n", "", "ms", "processor ms", "calls", "triangles");
    const auto add = [&](const char* name, const FrameCosts::Cost& cost) {
        text +=
            fmt::format("{:12}{:8.2f}{:14.2f}{:8}{:11}\n", name, cost.ms, cost.processorMs, cost.drawCalls / count, cost.triangles / count);
    };
    FrameCosts::Cost all{.ms = Middle(whole), .processorMs = Middle(processor)};
    for (int stage = 0; stage < FrameCosts::stageCount; ++stage) {
        FrameCosts::Cost& cost = sum[stage];
        cost.ms /= count;
        cost.processorMs /= count;
        add(FrameCosts::names[stage], cost);
        all.drawCalls += cost.drawCalls;
        all.triangles += cost.triangles;
    }
    add("all at once", all);
    return text;
}

std::string MeasureSecond(int count, double frameTime, const std::function<void()>& frame) {
    FrameCosts::Watch(true);
    for (int i = 0; i < count; ++i) frame();
    FrameCosts::Table sum;
    FrameCosts::Take(sum);
    FrameCosts::Watch(false);
    // Seconds of play, not of measuring: 60 frames of 1/30 s are 2 seconds, so 500 ms of work make
    // 250 ms a second.
    const double seconds = count * frameTime;
    double whole = 0;
    std::string stages;
    for (int stage = 0; stage < FrameCosts::stageCount; ++stage) {
        const double ms = sum[stage].processorMs / seconds;
        whole += ms;
        // Small stages are left out of the list but remain in the total.
        if (ms >= 1) stages += fmt::format("  {} {:.0f}", FrameCosts::names[stage], ms);
    }
    return fmt::format("{:.0f} ms a second:{}\n", whole, stages);
}

void Hitches::Keep(Frame added, std::span<Frame> worst) {
    // Keeps the list in falling order: what is pushed out moves on to the next place, and the last
    // one drops off. Adding 8 to 9, 7, 4 gives 9, 8, 7.
    for (Frame& each : worst) {
        if (added.ms > each.ms) std::swap(added, each);
    }
}

void Hitches::Add(const FrameCosts::Table& frame, bool isStill) {
    double work = 0, drawing = 0;
    // Stages before Choice are the game's own work, those from it on are drawing. The order of the
    // enum matters here.
    for (int stage = 0; stage < FrameCosts::stageCount; ++stage) {
        (stage < static_cast<int>(engine::FrameStage::Choice) ? work : drawing) += frame[stage].ownMs;
    }
    const int number = static_cast<int>(all.size());
    Keep({number, work + drawing, isStill, frame}, worst);
    if (!isStill) Keep({number, work, isStill, frame}, seen);
    all.push_back(work + drawing);
}

std::string Hitches::Tell(std::span<const Frame> frames) {
    std::string text;
    for (const Frame& frame : frames) {
        // A place that was never filled.
        if (frame.ms == 0) continue;
        text += fmt::format("  {:6.1f} ms in frame {:3}{}:", frame.ms, frame.number, frame.isStill ? ", which stands still" : "");
        constexpr double worthwhile = 0.3;  // ms
        for (int stage = 0; stage < FrameCosts::stageCount; ++stage) {
            const double ms = frame.stages[stage].ownMs;
            if (ms >= worthwhile) text += fmt::format("  {} {:.1f}", FrameCosts::names[stage], ms);
        }
        text += '\n';
    }
    return text;
}

std::string Hitches::Take(const std::string& since) {
    if (all.empty()) return "";
    constexpr double most = 3;  // ms
    std::string text = fmt::format("{}: {} frames of {:.1f} ms\n{}", since, all.size(), Middle(all), Tell(worst));
    // `seen` falls in time, so the first frame within the limit ends the list: of 8, 5 and 2 ms,
    // two are told.
    const auto end = std::ranges::find_if(seen, [&](const Frame& frame) { return frame.ms <= most; });
    if (end != seen.begin()) text += "  the game's own work while something moves:\n" + Tell({seen.begin(), end});
    *this = {};
    return text;
}

HitchWatch::HitchWatch(std::string next) : since(std::move(next)) {
    engine::Jobs::SetThreadCount(-1);
    engine::Slices::areWhole = false;
    FrameCosts::WatchOwnTime();
}

void HitchWatch::AddFrame(std::vector<std::uint8_t> picture, double seconds) {
    FrameCosts::Table costs;
    FrameCosts::Take(costs);
    const auto isSame = [](int a, int b) { return std::abs(a - b) <= 2; };  // what is drawn in another way may be rounded otherwise
    // Pictures of different size are never the same, so the first one doesn't count as still.
    hitches.Add(costs, std::ranges::equal(picture, lastPicture, isSame));
    lastPicture = std::move(picture);
    const auto length = std::chrono::duration_cast<std::chrono::nanoseconds>(std::chrono::duration<double>(seconds));
    // A late frame moves the schedule instead of being made up for. With 20 ms a frame and the
    // last end at 100, work done at 112 sleeps until 120, but work done at 130 makes 130 the new
    // end.
    frameEnd = std::max(frameEnd + length, std::chrono::steady_clock::now());
    std::this_thread::sleep_until(frameEnd);
}

void HitchWatch::Tell(const std::string& next) {
    // The label printed is the one given before, as it names the span that ends now; `next` is
    // kept for the following call.
    std::cout << hitches.Take(std::exchange(since, next)) << std::flush;
}

}
