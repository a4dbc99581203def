/*
 * Reads outline commands into contours of points with FreeType's curve tags, and hands them to a
 * distance atlas, filled or stroked. Parse splits the text into words and passes each command with
 * its numbers to Add, which moves the current point and extends the last contour or begins a new
 * one. Closing a contour fixes the way it runs round, which is what separates solid from cut out.
 * Units and a downward y hold until AddTo, which scales to 1/64 texels and turns y over.
 */
#include "engine/interface/outline_path.h"

#include <algorithm>
#include <cctype>
#include <cmath>

#include FT_OUTLINE_H
#include FT_STROKER_H

#include <fmt/format.h>

#include "engine/data/kinds.h"
#include "engine/interface/font.h"

namespace engine {

namespace {

// This is 4/3 * (sqrt(2) - 1), as a share of the radius; with it the cubic meets the true arc at
// its middle as well as at its ends.
constexpr float circleBend = 0.5522847f;  // where the two bends of a quarter circle lie

int NumbersAfter(char command) {
    switch (std::toupper(command)) {
        case 'M': case 'L': return 2;
        case 'H': case 'V': return 1;
        case 'Q': return 4;
        case 'C': return 6;
        case 'O': return 3;
        case 'R': return 5;
        case 'Z': case 'X': return 0;
    }
    return -1;
}

// A letter is a word by itself, and anything else runs to the next gap or letter: "M10,20L5" gives
// M, 10, 20, L, 5. A minus doesn't separate, so "10-5" stays one word. The result is empty only at
// the end of the text.
std::string_view NextWord(std::string_view& text) {
    const auto isGap = [](char c) { return c == ' ' || c == ',' || c == '\n' || c == '\t' || c == '\r'; };
    while (!text.empty() && isGap(text[0])) text.remove_prefix(1);
    std::size_t length = text.empty() ? 0 : 1;
    if (length && !std::isalpha(static_cast<unsigned char>(text[0]))) {
        while (length < text.size() && !isGap(text[length]) && !std::isalpha(static_cast<unsigned char>(text[length]))) ++length;
    }
    const std::string_view word = text.substr(0, length);
    text.remove_prefix(length);
    return word;
}

// FreeType's view of some contours, in 1/64 texels with y upwards.
struct Outline {
    std::vector<FT_Vector> points;
    std::vector<char> kinds;
    std::vector<short> ends;

    // The result borrows the vectors, so it holds only while they live and don't grow.
    FT_Outline Get() {
        FT_Outline outline{};
        outline.n_points = static_cast<short>(points.size());
        outline.n_contours = static_cast<short>(ends.size());
        outline.points = points.data();
        outline.tags = kinds.data();
        outline.contours = ends.data();
        return outline;
    }

    void Append(const Outline& other) {
        // Ends are indices of last points, so they shift by the points already here, before the
        // new ones go in: behind 4 points, an end of 3 becomes 7.
        for (const short end : other.ends) ends.push_back(static_cast<short>(end + points.size()));
        points.insert(points.end(), other.points.begin(), other.points.end());
        kinds.insert(kinds.end(), other.kinds.begin(), other.kinds.end());
    }
};

// What a pen leaves that follows the line.
Outline Drawn(Outline line, FT_Stroker pen, bool isClosed) {
    FT_Outline center = line.Get();
    // An open line gets one border with caps, a closed one gets two borders. Parsing rewinds the
    // stroker first, which is why one pen can serve contour after contour.
    FT_Stroker_ParseOutline(pen, &center, !isClosed);
    FT_UInt pointCount = 0, contourCount = 0;
    FT_Stroker_GetCounts(pen, &pointCount, &contourCount);
    Outline drawn{std::vector<FT_Vector>(pointCount), std::vector<char>(pointCount), std::vector<short>(contourCount)};
    FT_Outline target = drawn.Get();
    target.n_points = target.n_contours = 0;  // the stroker appends
    FT_Stroker_Export(pen, &target);
    return drawn;
}

}

void OutlinePath::Contour::Add(Vec2 point) {
    points.push_back(point);
    kinds.push_back(FT_CURVE_TAG_ON);
}

void OutlinePath::Contour::Bend(Vec2 first, Vec2 second, Vec2 to) {
    for (const Vec2 bend : {first, second}) {
        points.push_back(bend);
        kinds.push_back(FT_CURVE_TAG_CUBIC);
    }
    Add(to);
}

void OutlinePath::Contour::Close(bool cutsOut) {
    isClosed = true;
    // FreeType joins the last point to the first by itself, so a repeated start goes, together
    // with its kind; the two vectors have to stay equally long.
    if (points.size() > 1 && points.front() == points.back()) {
        points.pop_back();
        kinds.pop_back();
    }
    float area = 0;
    for (std::size_t i = 0; i < points.size(); ++i) {
        const Vec2 a = points[i], b = points[(i + 1) % points.size()];
        area += a.x * b.y - b.x * a.y;
    }
    // The sum is twice the signed area, and with y downwards it is positive for a clockwise run.
    // Solid contours keep that sign and those that cut out get the negative one. Reversing leaves
    // the first point in front, so the contour still begins on the curve and the bends stay in
    // pairs.
    if ((area < 0) == cutsOut) return;
    std::reverse(points.begin() + 1, points.end());
    std::reverse(kinds.begin() + 1, kinds.end());
}

void OutlinePath::AddEllipse(Vec2 center, Vec2 radius, bool cutsOut) {
    const Vec2 x(radius.x, 0), y(0, radius.y);
    Contour& contour = contours.emplace_back();
    contour.Add(center + x);
    const Vec2 corners[] = {x, y, -x, -y, x};
    for (int i = 0; i < 4; ++i) {
        // With radius 10 about 0 0, the first quarter goes from (10, 0) to (0, 10) by (10, 5.52)
        // and (5.52, 10). The last one ends on the start, which Close removes.
        const Vec2 from = corners[i], to = corners[i + 1];
        contour.Bend(center + from + to * circleBend, center + to + from * circleBend, center + to);
    }
    contour.Close(cutsOut);
}

void OutlinePath::AddRectangle(Vec2 corner, Vec2 size, float radius, bool cutsOut) {
    const Vec2 half = size * 0.5f, center = corner + half;
    // At most half the shorter side, so a larger radius gives a capsule. For "R 10 10 80 60 12"
    // the centre is (50, 40) and `inner` (28, 18); the first corner turns about (78, 58), from
    // (90, 58) to (78, 70).
    const float round = std::min(radius, std::min(half.x, half.y));
    const Vec2 x(round, 0), y(0, round);
    const Vec2 inner = half - round;
    const Vec2 signs[] = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
    const Vec2 ways[] = {x, y, -x, -y, x};
    Contour& contour = contours.emplace_back();
    for (int i = 0; i < 4; ++i) {
        const Vec2 middle = center + inner * signs[i], from = ways[i], to = ways[i + 1];
        contour.Add(middle + from);
        if (round > 0) contour.Bend(middle + from + to * circleBend, middle + to + from * circleBend, middle + to);
    }
    contour.Close(cutsOut);
}

OutlinePath OutlinePath::Parse(std::string_view text, std::string& problem) {
    OutlinePath path;
    Vec2 at(0);
    char command = 0;
    // Numbers without a new letter repeat the last command. Behind Z, which takes none, that fails
    // in Add because the line is closed already, so the loop can't stand still.
    for (std::string_view word = NextWord(text); !word.empty();) {
        if (std::isalpha(static_cast<unsigned char>(word[0]))) {
            command = word[0];
            word = NextWord(text);
        }
        const int count = NumbersAfter(command);
        if (count < 0) {
            problem = fmt::format("\"{}\" is no step of an outline", command ? std::string(1, command) : std::string(word));
            return path;
        }
        float numbers[6] = {};
        for (int i = 0; i < count; ++i) {
            if (!ReadNumber(word, numbers[i])) {
                problem = fmt::format("{} numbers belong behind \"{}\"", count, command);
                return path;
            }
            word = NextWord(text);
        }
        if (!path.Add(command, numbers, at)) {
            problem = "a line has to begin with M";
            return path;
        }
        if (command == 'M') command = 'L';  // more points go on with the line
        if (command == 'm') command = 'l';
    }
    return path;
}

bool OutlinePath::Add(char command, const float* numbers, Vec2& at) {
    const Vec2 origin = std::islower(command) ? at : Vec2(0);
    const auto point = [&](int index) { return origin + Vec2(numbers[index * 2], numbers[index * 2 + 1]); };
    const char step = static_cast<char>(std::toupper(command));
    switch (step) {
        case 'O': AddEllipse(point(0), Vec2(std::abs(numbers[2])), numbers[2] < 0); return true;
        // The sign bit tells -0 from 0, so even a radius of zero can carry the wish to cut out.
        // Neither shape moves `at`.
        case 'R': AddRectangle(point(0), {numbers[2], numbers[3]}, std::abs(numbers[4]), std::signbit(numbers[4])); return true;
        case 'M': contours.emplace_back().Add(at = point(0)); return true;
    }
    if (contours.empty() || contours.back().isClosed) return false;
    Contour& line = contours.back();
    switch (step) {
        case 'L': line.Add(at = point(0)); break;
        case 'H': line.Add(at = {origin.x + numbers[0], at.y}); break;
        case 'V': line.Add(at = {at.x, origin.y + numbers[0]}); break;
        case 'Q': {
            // Raised to a cubic, whose bends lie two thirds of the way from each end to the one
            // given: from (0, 0) by (3, 3) to (6, 0) they are (2, 2) and (4, 2). `origin` was
            // taken before `at` moves, so both points of a small q count from the start of the
            // step.
            const Vec2 from = at, bend = point(0);
            at = point(1);
            line.Bend(glm::mix(from, bend, 2.0f / 3), glm::mix(at, bend, 2.0f / 3), at);
            break;
        }
        case 'C':
            line.Bend(point(0), point(1), point(2));
            at = point(2);
            break;
        // Only Z and X get here. `at` stays where the line ended, so a small m afterwards counts
        // from there and not from the contour's start.
        default: line.Close(step == 'X');
    }
    return true;
}

AtlasCell OutlinePath::AddTo(DistanceAtlas& atlas, float scale, float pen) const {
    const auto outlineOf = [&](const Contour& contour) {
        Outline outline{.points = {}, .kinds = contour.kinds, .ends = {static_cast<short>(contour.points.size() - 1)}};
        for (const Vec2 point : contour.points) {
            // At a scale of 2, the point (10, 20) becomes (1280, -2560). Turning y over reverses
            // all contours alike, so solid and cut out still run against each other.
            outline.points.push_back({std::lround(point.x * scale * 64), std::lround(-point.y * scale * 64)});
        }
        return outline;
    };
    Outline whole;
    if (pen <= 0) {
        for (const Contour& contour : contours) whole.Append(outlineOf(contour));
    } else {
        FT_Stroker stroker = nullptr;
        if (FT_Stroker_New(Font::Library(), &stroker) != 0) return {};
        // The stroker takes a radius: a pen of 3 units at a scale of 2 gives 192, which is 3
        // texels to each side.
        FT_Stroker_Set(stroker, std::lround(pen / 2 * scale * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        for (const Contour& contour : contours) whole.Append(Drawn(outlineOf(contour), stroker, contour.isClosed));
        FT_Stroker_Done(stroker);
    }
    FT_Outline outline = whole.Get();
    return atlas.Add(outline);
}

}
