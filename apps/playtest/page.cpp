/*
 * Collects how one screen looks in several languages and shapes. Misfits are gathered by their
 * text, with the places where each was seen, and pictures are kept at half size until Save lays
 * them out on one sheet. Save knows nothing of languages or shapes: it relies on pictures being
 * added language by language, in the order of Shapes().
 */
#include "apps/playtest/page.h"

#include <algorithm>

#include <fmt/format.h>

namespace playtest {

namespace {

constexpr Shape shapes[] = {{"phone", 540, 1170, {0, 47, 0, 65}},  // a notch, and a bar at the lower edge
                            {"short phone", 320, 568, {0, 0, 0, 0}},
                            {"tall phone", 540, 1260, {0, 0, 0, 50}},
                            {"tablet", 720, 960, {0, 0, 0, 0}},
                            {"wide phone", 1170, 540, {65, 29, 65, 0}},
                            {"wide short phone", 960, 540, {40, 0, 0, 0}},
                            {"wide tall phone", 1260, 540, {50, 0, 0, 0}},
                            {"wide tablet", 960, 720, {0, 0, 0, 0}}};
constexpr int shrunk = 2;  // times
constexpr int gap = 8;

// Each pixel is the mean of a 2 x 2 block, channel by channel, so 540 x 1170 becomes 270 x 585. An
// odd last row or column is dropped.
engine::gl::Pixels Shrink(const engine::gl::Pixels& from) {
    engine::gl::Pixels small(from.width / shrunk, from.height / shrunk);
    for (int y = 0; y < small.height; ++y) {
        for (int x = 0; x < small.width; ++x) {
            for (int channel = 0; channel < 4; ++channel) {
                int sum = 0;
                // The index i walks through the block row by row: 3 is its right pixel in the
                // second row.
                for (int i = 0; i < shrunk * shrunk; ++i) sum += from.At(x * shrunk + i % shrunk, y * shrunk + i / shrunk)[channel];
                small.bytes[std::size_t{4} * (std::size_t(y) * small.width + x) + channel] = static_cast<std::uint8_t>(sum / (shrunk * shrunk));
            }
        }
    }
    return small;
}

}

std::span<const Shape> Shapes() { return shapes; }

void Page::Add(const std::string& language, const Shape& shape, const std::vector<std::string>& misfits) {
    for (const std::string& misfit : misfits) {
        // The same misfit in another place only makes this list longer, so CountMisfits counts
        // different texts.
        std::string& places = found[misfit];
        places += fmt::format("{}{} {}", places.empty() ? "" : ", ", language, shape.name);
    }
}

void Page::Add(const engine::gl::Pixels& picture) { pictures.push_back(Shrink(picture)); }

std::string Page::TellMisfits() const {
    std::string all;
    for (const auto& [misfit, places] : found) all += fmt::format("  {}   ({})\n", misfit, places);
    return all;
}

bool Page::Save(const std::string& file) const {
    const std::size_t across = std::size(shapes);
    int width = 0, rowHeight = 0;
    // The first row sets the width of the sheet, so later rows must hold the same sizes in the
    // same order.
    for (std::size_t i = 0; i < std::min(across, pictures.size()); ++i) {
        width += pictures[i].width + gap;
        rowHeight = std::max(rowHeight, pictures[i].height + gap);
    }
    // Rounded up, so that an unfinished row has room: 9 pictures make (9 + 7) / 8 = 2 rows.
    engine::gl::Pixels sheet(width, rowHeight * static_cast<int>((pictures.size() + across - 1) / across));
    int left = 0;
    for (std::size_t i = 0; i < pictures.size(); ++i) {
        const engine::gl::Pixels& each = pictures[i];
        if (i % across == 0) left = 0;
        const int upper = rowHeight * static_cast<int>(i / across);
        for (int y = 0; y < each.height; ++y) {
            std::copy_n(each.At(0, y), std::size_t{4} * each.width, &sheet.bytes[std::size_t{4} * (std::size_t(upper + y) * width + left)]);
        }
        left += each.width + gap;
    }
    return sheet.Save(file);
}

}
