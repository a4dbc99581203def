#pragma once

#include <array>
#include <chrono>
#include <cstdint>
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

// Looks for them from its beginning on. Workers then work beside the game, and a frame lasts as long as it would in play, so that
// they are as far as they would be.
class HitchWatch {
public:
    explicit HitchWatch(std::string next);
    void AddFrame(std::vector<std::uint8_t> picture, double seconds);
    void Tell(const std::string& next);  // prints what was found since the last call; `next` names what follows

private:
    Hitches hitches;
    std::string since;
    std::vector<std::uint8_t> lastPicture;
    std::chrono::steady_clock::time_point frameEnd = std::chrono::steady_clock::now();
};

}
