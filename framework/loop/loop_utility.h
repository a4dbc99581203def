#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace framework {

// A frame as a list of named steps, for tools that put one together. The game's own order stands in Application::Frame.
struct LoopUtility {
    static constexpr const char* fixedTick = "FixedTick";
    static constexpr const char* tick = "Tick";
    static constexpr const char* lateTick = "LateTick";

    struct System {
        std::string name;
        std::function<void()> update;
    };

    static System CreateSystem(std::function<void()> loop, std::string name) { return {std::move(name), std::move(loop)}; }
    static std::vector<System> AddSystem(std::vector<System> systems, System system) {
        systems.push_back(std::move(system));
        return systems;
    }
    // A frame of one step for each phase, in their order.
    static std::vector<System> ApplyLoop(std::function<void()> tick, std::function<void()> fixedTick, std::function<void()> lateTick) {
        return {CreateSystem(std::move(fixedTick), LoopUtility::fixedTick), CreateSystem(std::move(tick), LoopUtility::tick),
                CreateSystem(std::move(lateTick), LoopUtility::lateTick)};
    }
};

}
