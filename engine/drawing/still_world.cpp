#include "engine/drawing/still_world.h"

#include <algorithm>
#include <cstring>
#include <utility>

#include "engine/drawing/debug_view.h"
#include "engine/drawing/model_batches.h"
#include "engine/drawing/particles.h"
#include "engine/drawing/ribbon.h"
#include "engine/drawing/wind.h"
#include "engine/objects/transform.h"
#include "engine/time/time.h"

namespace engine {

namespace {

constexpr int aWhile = 30;  // pictures; walls that turn see-through are done by then
constexpr int aLongWhile = 300;

}

// What moves may be a little larger than the ball around it, and shadows are soft.
void StillWorld::Change(const Vec4& ball) {
    const Vec4 seen = frame.viewProjection * Vec4(Vec3(ball), 1);
    const Mat4 rows = glm::transpose(frame.viewProjection);
    const float nearest = seen.w - ball.w * glm::length(Vec3(rows[3]));
    if (nearest <= 0) return void(changed = Whole());
    const Vec2 middle = (Vec2(seen) / seen.w * 0.5f + 0.5f) * size;
    const Vec2 reach = ball.w * 1.1f * Vec2(glm::length(Vec3(rows[0])), glm::length(Vec3(rows[1]))) / nearest * 0.5f * size + 3.0f;
    const Area area = Area{glm::floor(middle - reach), glm::ceil(middle + reach)}.Common(Whole());
    changed.Add(area);
}

void StillWorld::FindMoved() {
    const Vec3 awayFromSun = -Vec3(frame.toSun) / std::max(frame.toSun.y, 0.1f);
    ModelBatches::ForEachMoved([&](const Vec4& before, const Vec4& now, bool throwsShadow) {
        for (const Vec4& ball : {before, now}) {
            Change(ball);
            if (!throwsShadow) continue;
            const Vec3 end = Vec3(ball) + awayFromSun * std::max(ball.y + ball.w, 0.0f);  // behind it, on the ground
            Change(Vec4(end.x, std::max(end.y, 0.0f), end.z, ball.w));
        }
    });
}

void StillWorld::FindFlying() {
    const Area others = std::exchange(changed, {});
    for (const Particles* const system : Particles::All()) {
        if (Time::Scale() == 0 && !system->isUnscaled) continue;
        const Mat4 placement = system->followsObject ? system->transform.Matrix() : Mat4(1);
        const float growth = system->sizes.empty() ? 1 : std::ranges::max(system->sizes);
        for (const Particles::Particle& each : system->Flying()) Change({Vec3(placement * Vec4(each.position, 1)), each.size * growth});
    }
    const Area before = std::exchange(flown, changed);
    changed.Add(before);
    changed.Add(others);
}

void StillWorld::FindChanges(const FrameBlock& now, Vec2 newSize, bool havePitsChanged) {
    FrameBlock known = now;
    known.toShadow = Mat4(0);  // still that of the frame before
    // Bytes that differ for equal values only cost a frame that is drawn again.
    const bool isSameView = std::memcmp(&known, &frame, sizeof(known)) == 0 && size == newSize;  // NOLINT(bugprone-suspicious-memory-comparison)
    const bool isSameCast = std::exchange(changes, ModelBatches::Changes()) == ModelBatches::Changes();
    const bool isQuiet =
        (Time::FrameTime() == 0 || Wind::IsStill()) && std::ranges::none_of(Ribbon::All(), &Ribbon::Moves) && !DebugView::IsOn();
    frame = known;
    size = newSize;
    changed = {};
    if (isSameView && isSameCast && isQuiet && !havePitsChanged) {
        FindMoved();
        FindFlying();
    } else {
        changed = Whole();
    }
    quietPictures = changed == Whole() ? 0 : quietPictures + 1;
    stillPictures = changed.IsEmpty() ? stillPictures + 1 : 0;
    owed.Add(changed);
}

void StillWorld::KeepAtOnce() { quietPictures = aWhile; }

bool StillWorld::IsWorthKeeping() const { return quietPictures >= aWhile; }
bool StillWorld::IsStill() const { return stillPictures >= aLongWhile; }

}
