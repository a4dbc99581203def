#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "engine/drawing/frame_costs.h"

namespace playtest {

// What a frame costs at this moment, as a table: as a whole, then by stage.
std::string MeasureFrames(int count, const std::function<void()>& frame);

// The frames that a finger may notice: those that took the game's thread longest since the last tap.
class Hitches {
public:
    void Add(const engine::FrameCosts::Table& frame);
    // A line with the middle one, then one for each of the worst with its moment and its stages. Begins anew.
    std::string Take(const std::string& since);

private:
    struct Frame {
        int number = 0;
        double ms = 0;
        engine::FrameCosts::Table stages{};
    };
    std::array<Frame, 5> worst;  // the longest first
    std::vector<double> all;     // ms
};

}
