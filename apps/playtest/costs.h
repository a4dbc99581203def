#pragma once

#include <array>
#include <functional>
#include <span>
#include <string>
#include <vector>

#include "engine/drawing/frame_costs.h"

namespace playtest {

// What a frame costs at this moment, as a table: as a whole, then by stage.
std::string MeasureFrames(int count, const std::function<void()>& frame);

// What a second costs of so many frames, as a line: all processor time, then by stage.
std::string MeasureSecond(int count, double frameTime, const std::function<void()>& frame);

// The frames that a finger may notice since the last tap: those that took the game's thread longest, and those with most work of
// the game itself while something moved before the player's eyes.
class Hitches {
public:
    void Add(const engine::FrameCosts::Table& frame, bool isStill);  // still: it looks like the one before it
    // A line with the middle one, then one for each of the worst with its moment and its stages. Begins anew.
    std::string Take(const std::string& since);

private:
    struct Frame {
        int number = 0;
        double ms = 0;  // that counts
        bool isStill = false;
        engine::FrameCosts::Table stages{};
    };
    static void Keep(Frame added, std::span<Frame> worst);
    static std::string Tell(std::span<const Frame> frames);

    std::array<Frame, 5> worst;  // the longest first
    std::array<Frame, 3> seen;   // by the game's own work, while something moved
    std::vector<double> all;     // ms
};

}
