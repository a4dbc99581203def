#include "engine/drawing/pits_drawing.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/drawing/gl/draw.h"
#include "engine/drawing/pit.h"
#include "engine/drawing/world_shaders.h"
#include "engine/objects/object.h"
#include "engine/physics/opening.h"

namespace engine {

namespace {
constexpr int sides = 72;
}

PitsDrawing::PitsDrawing()
    : cover(MakeFrameShader("cover", "", shaders::coverVertex, shaders::shadowFragment)),
      pit(MakeFrameShader("pit", "", shaders::pitVertex, shaders::pitFragment)),
      rim(MakeFrameShader("rim", "", shaders::rimVertex, shaders::rimFragment)) {
    struct RimVertex {
        Vec2 direction;
        float side;
    };
    std::vector<RimVertex> ring;
    std::vector<Vec3> wall;
    std::vector<std::uint32_t> indices, bottomIndices;
    constexpr std::uint32_t middle = 2 * (sides + 1);
    for (std::uint32_t i = 0; i <= sides; ++i) {
        const float angle = glm::two_pi<float>() * static_cast<float>(i) / sides;
        const Vec2 direction(std::cos(angle), std::sin(angle));
        ring.push_back({direction, 0});
        ring.push_back({direction, 1});
        wall.emplace_back(direction.x, 0, direction.y);
        wall.emplace_back(direction.x, -1, direction.y);
        if (i == sides) break;
        const std::uint32_t top = 2 * i, low = top + 1, nextTop = top + 2, nextLow = top + 3;
        indices.insert(indices.end(), {top, low, nextTop, nextTop, low, nextLow});
        bottomIndices.insert(bottomIndices.end(), {low, nextLow, middle});
    }
    wall.emplace_back(0, -1, 0);
    wallIndexCount = static_cast<int>(indices.size());
    bottomIndexCount = static_cast<int>(bottomIndices.size());
    indices.insert(indices.end(), bottomIndices.begin(), bottomIndices.end());
    pitVertices.Write(wall);
    pitIndices.Write(indices);
    rimVertices.Write(ring);

    using Per = gl::VertexArray::Per;
    pitArray.Attach(pitVertices, sizeof(Vec3), {{0, 3, GL_FLOAT, 0}});
    pitArray.Attach(instanceBuffer, sizeof(Instance), {{1, 4, GL_FLOAT, offsetof(Instance, opening)},
                                                       {2, 4, GL_FLOAT, offsetof(Instance, wall)},
                                                       {3, 4, GL_FLOAT, offsetof(Instance, bottom)}}, Per::Instance);
    pitArray.AttachIndices(pitIndices);
    rimArray.Attach(rimVertices, sizeof(RimVertex), {{0, 2, GL_FLOAT, 0}, {1, 1, GL_FLOAT, offsetof(RimVertex, side)}});
    rimArray.Attach(instanceBuffer, sizeof(Instance), {{2, 4, GL_FLOAT, offsetof(Instance, opening)},
                                                       {3, 4, GL_FLOAT, offsetof(Instance, rim)},
                                                       {4, 4, GL_FLOAT, offsetof(Instance, lip)}}, Per::Instance);
}

void PitsDrawing::Collect(const Frustum& view, FrameBlock& frame) {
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
        instances.push_back({circle, Vec4(Vec3(look.wall), -opening->Radius()), look.bottom, Vec4(Vec3(look.rim), own ? own->shine : 0),
                             Vec4(Vec3(look.lip), look.rimWidth)});
    }
    // Where two meet, the later one covers the one before it.
    std::ranges::sort(instances, {}, [](const Instance& each) { return std::tuple(each.wall.w, each.opening.x, each.opening.y); });
    for (std::size_t i = 0; i < instances.size(); ++i) frame.openings[i] = instances[i].opening;
    hasShine = std::ranges::any_of(instances, [](const Instance& each) { return each.rim.w > 0; });
    frame.counts.x = static_cast<int>(instances.size());
    if (!instances.empty()) instanceBuffer.Write(instances);
}

void PitsDrawing::DrawOpenings() {
    if (instances.empty()) return;
    gl::SetState({.depth = gl::DepthUse::TestAndWrite, .hasColor = false});
    cover.Use();
    gl::DrawTriangles(pitArray, wallIndexCount, bottomIndexCount, static_cast<int>(instances.size()));
}

void PitsDrawing::DrawPits() {
    if (instances.empty()) return;
    gl::SetState({.depth = gl::DepthUse::Write});
    pit.Use();
    gl::DrawTriangles(pitArray, 0, wallIndexCount + bottomIndexCount, static_cast<int>(instances.size()));
}

void PitsDrawing::DrawRims() {
    if (instances.empty()) return;
    gl::SetState({.blend = gl::Blend::Alpha, .depth = gl::DepthUse::Write});
    rim.Use();
    rim.Set("isCovered", 0.0f);
    gl::DrawStrip(rimArray, 2 * (sides + 1), static_cast<int>(instances.size()));
}

void PitsDrawing::DrawCoveredRims() {
    if (!hasShine) return;
    gl::SetState({.blend = gl::Blend::Alpha, .depth = gl::DepthUse::Behind});
    rim.Use();
    rim.Set("isCovered", 1.0f);
    gl::DrawStrip(rimArray, 2 * (sides + 1), static_cast<int>(instances.size()));
}

}
