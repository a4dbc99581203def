#include "apps/playtest/costs.h"

#include <algorithm>
#include <ctime>
#include <vector>

#include <fmt/format.h>

#include "engine/drawing/frame_costs.h"
#include "engine/drawing/gl/name.h"

namespace playtest {

using engine::FrameCosts;

std::string MeasureFrames(int count, const std::function<void()>& frame) {
    frame();  // what is drawn for the first time costs more
    glFinish();
    std::vector<std::clock_t> whole(count);
    for (std::clock_t& each : whole) {
        const std::clock_t start = std::clock();
        frame();
        glFinish();
        each = std::clock() - start;
    }
    std::ranges::nth_element(whole, whole.begin() + count / 2);  // others may be at work on this machine
    const double middle = 1000.0 * static_cast<double>(whole[count / 2]) / CLOCKS_PER_SEC;

    FrameCosts::Watch(true);
    for (int i = 0; i < count; ++i) frame();
    FrameCosts::Table sum;
    FrameCosts::Take(sum);
    FrameCosts::Watch(false);

    std::string text = fmt::format("{:10}{:>14}{:>8}{:>11}\n", "", "processor ms", "calls", "triangles");
    FrameCosts::Cost all;
    for (int stage = 0; stage < FrameCosts::stageCount; ++stage) {
        const FrameCosts::Cost& cost = sum[stage];
        text += fmt::format("{:10}{:14.2f}{:8}{:11}\n", FrameCosts::names[stage], cost.processorMs / count, cost.drawCalls / count,
                            cost.triangles / count);
        all.drawCalls += cost.drawCalls;
        all.triangles += cost.triangles;
    }
    return text + fmt::format("{:10}{:14.2f}{:8}{:11}\n", "all at once", middle, all.drawCalls / count, all.triangles / count);
}

}
