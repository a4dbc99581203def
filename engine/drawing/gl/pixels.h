#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace engine::gl {

// A picture in memory: red, green, blue, alpha, one byte each, rows from the bottom up.
struct Pixels {
    Pixels() = default;
    Pixels(int width, int height) : width(width), height(height), bytes(std::size_t{4} * width * height) {}

    // As an opaque PNG. A failure is logged.
    bool Save(const std::string& path) const;
    const std::uint8_t* At(int x, int y) const { return &bytes[std::size_t{4} * (std::size_t(y) * width + x)]; }

    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> bytes;
};

}
