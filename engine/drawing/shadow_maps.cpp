#include "engine/drawing/shadow_maps.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include <glm/gtc/matrix_transform.hpp>

#include "engine/drawing/frame_costs.h"
#include "engine/drawing/gl/draw.h"
#include "engine/scenes/scenes.h"
#include "engine/time/time.h"

namespace engine {

namespace {

constexpr float tallest = 45;       // what stands higher may lose its shadow at the edge of the picture
constexpr float shadowReach = 420;  // from the camera
constexpr double soon = 0.1;        // seconds after which the next map of what stands is begun if a shadow has changed
constexpr double mostKept = 0.4;    // the same for the trees' sake
constexpr double swaying = 1;       // units a second, by which a shadow moves in the wind
constexpr float roomToMove = 0.04f;  // share of the picture by which it may move while a map is shown
constexpr int aWhile = 20;          // frames without a picture, after which what stood may have gone far
constexpr int stripCount = 4;       // in which a map is drawn

void Clear() {
    gl::SetState({.depth = gl::DepthUse::TestAndWrite, .faces = gl::Faces::Front});
    glClear(GL_DEPTH_BUFFER_BIT);
}

}

// The ground in view and what stands on it.
ShadowMaps::Space ShadowMaps::SpaceInView(const FrameBlock& frame) {
    const Mat4 toWorld = glm::inverse(frame.viewProjection);
    const Vec3 sun(frame.toSun);
    Space space{glm::lookAt(Vec3(0), -sun, std::abs(sun.y) > 0.99f ? forward : up), Vec3(std::numeric_limits<float>::max()),
                Vec3(std::numeric_limits<float>::lowest())};
    const auto cover = [&](Vec3 point) {
        const Vec3 seen = Vec3(space.turn * Vec4(point, 1));
        space.lowest = glm::min(space.lowest, seen);
        space.highest = glm::max(space.highest, seen);
    };
    for (int corner = 0; corner < 4; ++corner) {
        const Vec2 place(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1);
        const Vec4 near = toWorld * Vec4(place, -1, 1);
        const Vec4 far = toWorld * Vec4(place, 1, 1);
        const Vec3 start = Vec3(near) / near.w;
        const Vec3 end = Vec3(far) / far.w;
        const float length = glm::length(end - start);
        for (const float height : {0.0f, tallest}) {
            float part = std::min(1.0f, shadowReach / length);
            if (end.y < start.y) part = std::min(part, std::max(0.0f, (start.y - height) / (start.y - end.y)));
            cover(glm::mix(start, end, part));
        }
        if (end.y > tallest) cover(start);  // pictures of single things are taken in the air, where no ground ends the view
    }
    return space;
}

// Its size goes in steps and its place in whole texels, so that shadows don't crawl while the camera moves.
ShadowMaps::Fitted ShadowMaps::FitTo(const Space& view, float room) const {
    const Vec2 extent = Vec2(view.highest - view.lowest) * (1 + room);
    const float length = std::exp2(std::ceil(std::log2(std::max({extent.x, extent.y, 1.0f})) * 8) / 8);
    const float texel = length / static_cast<float>(size);
    const Vec2 middle = glm::floor(Vec2(view.lowest + view.highest) * 0.5f / texel) * texel;
    const float half = length * 0.5f + texel;
    const float beyond = room > 0 ? length * room : 1;
    const Space space{view.turn, Vec3(middle - half, view.lowest.z - beyond), Vec3(middle + half, view.highest.z + beyond)};
    const float sunwards = tallest * 4;  // from where high things still throw shadows into the picture
    return {glm::ortho(space.lowest.x, space.highest.x, space.lowest.y, space.highest.y, view.lowest.z - sunwards, space.highest.z) *
                view.turn,
            space, texel};
}

bool ShadowMaps::Covers(const StandingMap& map, const Space& view, float reserve) {
    const Vec3 edge = (map.space.highest - map.space.lowest) * reserve;
    return map.scene == Scenes::Changes() && map.space.turn == view.turn &&
           glm::all(glm::greaterThanEqual(view.lowest, map.space.lowest + edge)) &&
           glm::all(glm::lessThanEqual(view.highest, map.space.highest - edge));
}

void ShadowMaps::Begin(StandingMap& next, const Space& view) {
    static_cast<Fitted&>(next) = FitTo(view, roomToMove);
    next.begun = Time::Unscaled();
    next.scene = Scenes::Changes();
    if (!next.map) next.map = gl::Framebuffer::OfDepth(size);
}

void ShadowMaps::ChooseKept(const Space& view, bool areOld) {
    const std::int64_t before = std::exchange(frame, Time::FrameCount());
    const bool isNewFrame = before != frame;
    hasPaused |= frame - before > aWhile;
    kept = {};
    drawnPart = {};
    if (isNewFrame && nextStrip == stripCount) {
        nextStrip = {};
        if (Covers(standing[1 - shown], view, 0)) {
            shown = 1 - shown;
            hasPaused = false;
            spoilt = ShadowArea::Whole();
        }
    }
    int drawn = 1 - shown;
    if (!Covers(standing[shown], view, 0) || (areOld && hasPaused)) {
        drawn = shown;
        hasPaused = false;
        nextStrip = {};
        drawnPart = Area{Vec2(0), Vec2(static_cast<float>(size))};
        spoilt = ShadowArea::Whole();
    } else if (isNewFrame) {
        const double keptFor = areOld ? soon : std::clamp(standing[shown].texel / swaying, soon, mostKept);
        const bool isDue = Time::Unscaled() >= standing[shown].begun + keptFor || !Covers(standing[shown], view, roomToMove / 4);
        if (!nextStrip && isDue) nextStrip = 0;
        if (nextStrip) drawnPart = Strip((*nextStrip)++);
    }
    kept.shown = shown;
    if (!drawnPart) return;
    kept.begins = drawn == shown || nextStrip == 1;
    if (kept.begins) Begin(standing[drawn], view);
    kept.drawn = drawn;
    kept.part.emplace(ThroughPart(*drawnPart, Vec2(static_cast<float>(size))) * standing[drawn].projection);
}

Area ShadowMaps::Strip(int number) const {
    const auto edge = [&](int strip) { return static_cast<float>(size * strip / stripCount); };
    return {{edge(number), 0}, {edge(number + 1), edge(stripCount)}};
}

void ShadowMaps::Fit(FrameBlock& block, bool keeps, bool areKeptOld) {
    const Space view = SpaceInView(block);
    Fitted fitted;
    if (keeps) {
        ChooseKept(view, areKeptOld);
        fitted = standing[shown];
    } else {
        kept = {};
        fitted = FitTo(view, 0);
    }
    projection = fitted.projection;
    block.toShadow = glm::translate(Mat4(1), Vec3(0.5f)) * glm::scale(Mat4(1), Vec3(0.5f)) * projection;
    block.grade.z = fitted.texel * 2.0f;
}

void ShadowMaps::Draw(ModelsDrawing& models, const std::function<void(const Mat4&)>& use) {
    FrameCosts::Enter(FrameStage::Shadows);
    if (kept.shown < 0) {
        use(projection);
        map.Bind();
        Clear();
        models.DrawShadows();
        spoilt = ShadowArea::Whole();
        return;
    }
    if (drawnPart) {
        use(standing[kept.drawn].projection);
        standing[kept.drawn].map.Bind();
        const gl::Cut cut(*drawnPart);
        Clear();
        models.DrawKeptShadows();
    }
    if (!spoilt.IsEmpty()) {
        const float pixels = static_cast<float>(size);
        standing[shown].map.CopyDepthTo(map, spoilt.low * pixels, glm::ceil(spoilt.high * pixels));
    }
    spoilt = models.MovingShadows();
    if (spoilt.IsEmpty()) return;
    use(projection);
    map.Bind();
    gl::SetState({.depth = gl::DepthUse::TestAndWrite, .faces = gl::Faces::Front});
    models.DrawShadows();
}

}
