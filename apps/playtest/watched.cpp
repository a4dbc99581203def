/*
 * Plays one script in two runs that differ only in whether the player is watched, and compares
 * their pictures. Play packs the pictures of a run into a single string, which AnswersApart brings
 * back. CompareWatched then walks through the script once more and takes one picture from each
 * string for every "shot" line, so the order of the lines is all that ties a picture to its name.
 * Pictures that differ are saved in pairs.
 */
#include "apps/playtest/watched.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <string_view>

#include <fmt/format.h>

#include "apps/playtest/play_apart.h"
#include "apps/playtest/settings.h"
#include "engine/log/log.h"

namespace playtest {

namespace {

using engine::gl::Pixels;

bool IsShot(const Line& line) { return line.words[0] == "shot"; }

// Its pictures, one after the other.
std::string Play(const std::vector<Line>& lines, const std::filesystem::path& data, bool isWatched) {
    Settings settings;
    settings.data = data;
    // Lines count for the start only up to the first that Prepare refuses. From there on all go to
    // the running player.
    auto line = lines.begin();
    while (line != lines.end() && Prepare(*line, settings)) ++line;
    engine::DateTime date = settings.date;
    Player player = StartGame(settings, date);
    player.isWatched = isWatched;
    std::string pictures;
    for (; line != lines.end(); ++line) {
        try {
            if (!IsShot(*line)) {
                player.Do(*line);
                continue;
            }
            const Pixels picture = player.TakePicture();
            // Width and height as two raw ints, then the bytes: NextPicture reads exactly this
            // layout, and finds the next picture only by the size.
            const int size[] = {picture.width, picture.height};
            pictures.append(reinterpret_cast<const char*>(size), sizeof(size));
            pictures.append(picture.bytes.begin(), picture.bytes.end());
        } catch (const Failure& failure) {
            // The failure alone doesn't say where it happened, so the line's number and text go
            // before it.
            throw Failure(fmt::format("line {}: {}\n  {}", line->number, line->text, failure.what()));
        }
    }
    return pictures;
}

// Cuts the first picture off the view, so each call gives the next one. The view only looks into
// the string, which has to stay alive meanwhile.
Pixels NextPicture(std::string_view& pictures) {
    int size[2] = {};
    if (pictures.size() < sizeof(size)) throw Failure("the script wasn't played to its end");
    std::memcpy(size, pictures.data(), sizeof(size));
    Pixels picture(size[0], size[1]);
    std::memcpy(picture.bytes.data(), pictures.data() + sizeof(size), picture.bytes.size());
    pictures.remove_prefix(sizeof(size) + picture.bytes.size());
    return picture;
}

// Squares in which nearly all is another. What moves, such as sails, leaves most of each as it is.
int CountOtherSquares(const Pixels& one, const Pixels& other) {
    constexpr int side = 16, pixels = side * side;
    // 204 of the 256 pixels, so a square counts from 205 on.
    constexpr int most = pixels * 8 / 10;
    constexpr int little = 40;  // of 255
    int others = 0;
    // Strips of less than 16 pixels at the far edges aren't looked at. Both pictures must have the
    // same size, as the places of the one are read in the other.
    for (int lower = 0; lower + side <= one.height; lower += side) {
        for (int left = 0; left + side <= one.width; left += side) {
            int differing = 0;
            for (int i = 0; i < pixels; ++i) {
                // Row by row: i = 35 is column 3 of row 2.
                const std::uint8_t* const a = one.At(left + i % side, lower + i / side);
                const std::uint8_t* const b = other.At(left + i % side, lower + i / side);
                // The channel that differs most decides, and only the first three are compared.
                // The bytes become ints before the subtraction, so it can go below zero.
                differing += std::max({std::abs(a[0] - b[0]), std::abs(a[1] - b[1]), std::abs(a[2] - b[2])}) > little;
            }
            others += differing > most;
        }
    }
    return others;
}

}

int CompareWatched(const std::vector<std::string>& words) {
    if (words.size() != 1) throw Failure("watched SCRIPT");
    engine::Log::ShowInformation(false);
    const std::vector<Line> lines = ReadScript(words[0]);
    // The number here only tells the two runs apart. The game's own seed comes from the script's
    // settings and is the same in both.
    const auto play = [&](unsigned seed, const std::filesystem::path& data) { return Play(lines, data, seed == 1); };
    const std::vector<std::string> both = AnswersApart(2, play);
    std::string_view inWindow = both[0], alone = both[1];
    int compared = 0, faults = 0;
    for (const Line& line : lines) {
        if (!IsShot(line)) continue;
        // Both are taken even if they turn out alike, or the strings would get out of step.
        const Pixels seen = NextPicture(inWindow), drawn = NextPicture(alone);
        ++compared;
        const int others = CountOtherSquares(seen, drawn);
        if (others == 0) continue;
        ++faults;
        const std::string& name = Word(line, 1);
        fmt::print("{}: {} squares look different in a window: see {}_window.png and {}_alone.png\n", name, others, name, name);
        seen.Save(name + "_window.png");
        drawn.Save(name + "_alone.png");
    }
    fmt::print("{} pictures compared\n", compared);
    // A script without a single shot has shown nothing, and fails as well.
    return faults == 0 && compared > 0 ? 0 : 1;
}

}
