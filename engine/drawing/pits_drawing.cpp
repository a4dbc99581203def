/*
 * Gathers the openings in view into one sorted list of instances and draws their discs and rings
 * from a single instance buffer. Collect has to come first in each picture: it fills the list, the
 * frame block and the buffer, and finds which rims shine and which faces are covered. The drawing
 * methods then pick a shader, a depth state and a range of that list, which runs from the lowest
 * opening to the topmost.
 */
#include "engine/drawing/pits_drawing.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <numeric>
#include <tuple>

#include <fmt/format.h>

#include "engine/drawing/gl/draw.h"
#include "engine/drawing/pit.h"
#include "engine/drawing/world_shaders.h"
#include "engine/maths/color.h"
#include "engine/objects/object.h"
#include "engine/physics/opening.h"

namespace engine {

namespace {
constexpr int sides = 24;  // of discs and rings; their fragments see the circle, and the rim hides a disc's edge

Vec2 Corner(int side) {
    const float angle = glm::two_pi<float>() * static_cast<float>(side) / sides;
    return {std::cos(angle), std::sin(angle)};
}

// The fewer narrow triangles, the cheaper: each cuts off every other corner of what the ones before have left.
std::vector<std::uint32_t> DiscIndices() {
    // Each round cuts off every other corner: 24 corners give 12 triangles, then 6, 3 and 1, so 22
    // triangles or 66 indices. With an odd count the last corner has no partner and just stays for
    // the next round.
    std::vector<std::uint32_t> indices, corners(sides);
    std::iota(corners.begin(), corners.end(), 0);
    while (corners.size() > 2) {
        std::vector<std::uint32_t> left;
        for (std::size_t i = 0; i < corners.size(); i += 2) {
            left.push_back(corners[i]);
            if (i + 1 < corners.size()) indices.insert(indices.end(), {corners[i], corners[i + 1], corners[(i + 2) % corners.size()]});
        }
        corners = std::move(left);
    }
    return indices;
}

gl::Shader MakeRimShader(std::string_view options) {
    const std::string all = fmt::format("{}#define OUTER_CORNER {:.4f}\n", options, 1 / std::cos(glm::pi<float>() / sides));
    return MakeFrameShader("rim", all, JoinTexts({shaders::openingsNear, shaders::rimVertex}), shaders::rimFragment);
}

}

PitsDrawing::PitsDrawing()
    : cover(MakeFrameShader("cover", "", shaders::coverVertex, shaders::shadowFragment)),
      pit(MakeFrameShader("pit", "", shaders::pitVertex, shaders::pitFragment)),
      rim(MakeRimShader("")),
      coveredRim(MakeRimShader("#define COVERED\n")) {
    struct RimVertex {
        Vec2 direction;
        float side;
    };
    std::vector<RimVertex> ring;
    std::vector<Vec2> disc;
    for (int i = 0; i < sides; ++i) disc.push_back(Corner(i));
    // One pair more than there are sides, as the strip closes only by coming back to its first
    // direction: 25 pairs are the 50 vertices that DrawRings asks for.
    for (int i = 0; i <= sides; ++i) {
        ring.push_back({Corner(i), 0});
        ring.push_back({Corner(i), 1});
    }
    const std::vector<std::uint32_t> indices = DiscIndices();
    discIndexCount = static_cast<int>(indices.size());
    discVertices.Write(disc);
    discIndices.Write(indices);
    rimVertices.Write(ring);

    discArray.Attach(discVertices, sizeof(Vec2), {{0, 2, GL_FLOAT, 0}});
    discArray.AttachIndices(discIndices);
    rimArray.Attach(rimVertices, sizeof(RimVertex), {{0, 2, GL_FLOAT, 0}, {1, 1, GL_FLOAT, offsetof(RimVertex, side)}});
}

void PitsDrawing::Collect(const Frustum& view, FrameBlock& frame) {
    // The list of the last call stays for HaveChanged to compare with, so a second Collect of the
    // same view would hide a change.
    instances.swap(instancesBefore);
    instances.clear();
    for (const Opening* opening : Opening::All()) {
        const Vec3 place = opening->transform.Position();
        const Pit* const own = opening->object.Get<Pit>();
        const float radius = opening->Radius() * (own ? own->openness : 1);
        if (radius <= 0 || !view.Touches(Vec4(place, radius * 1.3f))) continue;
        if (instances.size() == mostOpenings) break;
        static const PitLook plain;
        const PitLook& look = own ? *own : plain;
        const Vec4 circle(place.x, place.z, radius, radius * look.depth);
        const auto paint = [&](const Color& color, float more) {
            return Vec4(Vec3(own ? Pale(Pale(color, own->paleness), own->hue.a, own->hue) : color), more);
        };
        // For now wall.w holds the negative radius, just to sort by: of radii 3 and 1 in the same
        // layer, -3 comes first and the smaller one ends up on top. It leaves openness out, so the
        // order stays while one widens. After sorting, the place in the list replaces it.
        instances.push_back({circle, paint(look.wall, -opening->Radius()), paint(look.bottom, own ? own->layer : 0),
                             paint(look.rim, own ? own->shine : 0), paint(look.lip, look.rimWidth)});
    }
    // Where two meet, the later one covers the one before it.
    const auto rank = [](const Instance& each) { return std::tuple(each.bottom.w, each.wall.w, each.opening.x, each.opening.y); };
    // Equal layers and radii go by position, so a mere change in the order of Opening::All doesn't
    // count as a change in HaveChanged.
    std::ranges::sort(instances, {}, rank);
    for (std::size_t i = 0; i < instances.size(); ++i) frame.openings[i] = instances[i].opening;
    firstShining = endShining = 0;
    for (int i = 0; i < static_cast<int>(instances.size()); ++i) {
        instances[i].wall.w = static_cast<float>(i);
        if (instances[i].rim.w <= 0) continue;
        // An end of 0 means that none was found yet. If only 2 and 5 shine, the range goes from 2
        // up to but not including 6, and 3 and 4 are drawn along with them.
        if (endShining == 0) firstShining = i;
        endShining = i + 1;
    }
    frame.counts.x = static_cast<int>(instances.size());
    FindCovered();
    if (!instances.empty()) instanceBuffer.Write(instances);
}

bool PitsDrawing::HaveChanged() const {
    const auto isSame = [](const Instance& a, const Instance& b) { return std::memcmp(&a, &b, sizeof(Instance)) == 0; };
    return !std::ranges::equal(instances, instancesBefore, isSame);
}

// A face lies either below others or on top. Those that are below because of their layer come first.
void PitsDrawing::FindCovered() {
    constexpr float reach = 1.6f;  // of eyes, leaves and horns, in radii
    const int count = static_cast<int>(instances.size());
    coveredFaces.clear();
    isCovered.assign(count, false);
    isCovering.assign(count, false);
    // The upper opening counts with its plain radius, the lower one with its reach: with radii 1
    // and 2 they meet when their centres are closer than 1 + 1.6 * 2 = 4.2.
    const auto meet = [&](int low, int high, float reaches) {
        const Vec4 &below = instances[low].opening, &above = instances[high].opening;
        return glm::distance(Vec2(above), Vec2(below)) < above.z + reaches * below.z;
    };
    for (const bool areLayersAlike : {false, true}) {
        for (int low = 0; low < count; ++low) {
            for (int high = low + 1; high < count; ++high) {
                // Pairs of different layers take their roles in the first pass. In these passes a
                // face that covers is no longer marked as covered, nor the other way round.
                if ((instances[low].bottom.w == instances[high].bottom.w) != areLayersAlike || isCovering[low] || isCovered[high]) continue;
                // Openness can make the later one look as large as the one below it, or larger; in
                // the same layer it then doesn't count as covering.
                if ((areLayersAlike && instances[high].opening.z >= instances[low].opening.z) || !meet(low, high, reach)) continue;
                isCovered[low] = isCovering[high] = true;
            }
        }
    }
    for (int low = 0; low < count; ++low) {
        if (isCovered[low]) coveredFaces.emplace_back(instances[low].opening.x, instances[low].opening.y, reach * instances[low].opening.z);
        if (!isCovering[low]) continue;
        // Going upwards passes the mark on: if 1 covers and 2 touches it, 2 is marked before its
        // own turn and can hand the mark to 3.
        for (int high = low + 1; high < count; ++high) isCovering[high] = isCovering[high] || meet(low, high, 1);  // drawn anew, too
    }
}

void PitsDrawing::DrawOpenings() {
    if (instances.empty()) return;
    gl::SetState({.depth = gl::DepthUse::TestAndWrite, .hasColor = false});
    cover.Use();
    DrawDiscs(0, static_cast<int>(instances.size()));
}

void PitsDrawing::DrawPits() {
    if (instances.empty()) return;
    gl::SetState({.depth = gl::DepthUse::Write});
    pit.Use();
    DrawDiscs(0, static_cast<int>(instances.size()));
}

void PitsDrawing::DrawCovering() {
    for (int i = 0; i < static_cast<int>(instances.size()); ++i) {
        // Each disc is followed by its own ring before the next disc comes. Drawn in one go, the
        // rings of lower pits would end up on the discs that cover them.
        if (!isCovering[i]) continue;
        gl::SetState({.depth = gl::DepthUse::Write});
        pit.Use();
        DrawDiscs(i, i + 1);
        gl::SetState({.blend = gl::Blend::Alpha, .depth = gl::DepthUse::Write});
        DrawRings(rim, i, i + 1);
    }
}

void PitsDrawing::DrawRims() {
    if (instances.empty()) return;
    gl::SetState({.blend = gl::Blend::Alpha, .depth = gl::DepthUse::Write});
    DrawRings(rim, 0, static_cast<int>(instances.size()));
}

void PitsDrawing::DrawCoveredRims() {
    if (endShining == 0) return;
    gl::SetState({.blend = gl::Blend::Alpha, .depth = gl::DepthUse::Behind});
    DrawRings(coveredRim, firstShining, endShining);
}

void PitsDrawing::DrawDiscs(int first, int end) {
    // The attributes begin at the first instance wanted, so the draw call needs only a count: at
    // 80 bytes each, a first of 3 starts at byte 240.
    const auto at = [&](std::size_t offset) { return first * sizeof(Instance) + offset; };
    discArray.Attach(instanceBuffer, sizeof(Instance),
                     {{1, 4, GL_FLOAT, at(offsetof(Instance, opening))},
                      {2, 4, GL_FLOAT, at(offsetof(Instance, wall))},
                      {3, 4, GL_FLOAT, at(offsetof(Instance, bottom))}},
                     gl::VertexArray::Per::Instance);
    gl::DrawTriangles(discArray, 0, discIndexCount, end - first);
}

void PitsDrawing::DrawRings(const gl::Shader& shader, int first, int end) {
    const auto at = [&](std::size_t offset) { return first * sizeof(Instance) + offset; };
    rimArray.Attach(instanceBuffer, sizeof(Instance),
                    {{2, 4, GL_FLOAT, at(offsetof(Instance, opening))},
                     {3, 4, GL_FLOAT, at(offsetof(Instance, rim))},
                     {4, 4, GL_FLOAT, at(offsetof(Instance, lip))},
                     {5, 1, GL_FLOAT, at(offsetof(Instance, wall) + 3 * sizeof(float))}},
                    gl::VertexArray::Per::Instance);
    shader.Use();
    gl::DrawStrip(rimArray, 2 * (sides + 1), end - first);
}

}
