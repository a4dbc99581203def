/*
 * Finds out which part of the picture differs from the one before. FindChanges takes the whole of
 * it if the view, the cast, the pits or something restless changed; otherwise FindMoved and
 * FindFlying add up the boxes of what moved, which Change projects onto the screen. Two counters
 * of quiet pictures then answer IsWorthKeeping and IsStill.
 */
#include "engine/drawing/still_world.h"

#include <algorithm>
#include <cstring>
#include <limits>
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

void StillWorld::Change(const Corners& box) {
    constexpr float softness = 3;  // pixels of shadows and edges around it
    Area area{Vec2(std::numeric_limits<float>::max()), Vec2(std::numeric_limits<float>::lowest())};
    int behind = 0;  // the camera
    for (const Vec3& corner : box) {
        const Vec4 seen = frame.viewProjection * Vec4(corner, 1);
        if (seen.w <= 0) ++behind;
        const Vec2 place = (Vec2(seen) / seen.w * 0.5f + 0.5f) * size;
        area = {glm::min(area.min, place), glm::max(area.max, place)};
    }
    // The projected corners are of use only if all 8 lie in front of the camera. With some behind
    // it, the box may reach anywhere, so everything counts as changed; with all behind, nothing
    // does.
    if (behind == 0) changed.Add(Area{glm::floor(area.min - softness), glm::ceil(area.max + softness)}.Common(Whole()));
    else if (behind < 8) changed = Whole();
}

void StillWorld::FindMoved() {
    const Vec3 awayFromSun = -Vec3(frame.toSun) / std::max(frame.toSun.y, 0.1f);
    ModelBatches::ForEachMoved([&](const Corners& before, const Corners& now, bool throwsShadow) {
        for (Corners box : {before, now}) {
            Change(box);
            if (!throwsShadow) continue;
            for (Vec3& corner : box) {  // behind it, on the ground
                // Slides the corner down along the light: with toSun at (0.6, 0.8, 0), a corner at
                // height 4 moves by -3 in x and lands at height 0.
                corner += awayFromSun * std::max(corner.y, 0.0f);
                corner.y = std::max(corner.y, 0.0f);
            }
            Change(box);
        }
    });
}

void StillWorld::FindFlying() {
    // Set aside so that flown gets the area of the particles alone. That of the last picture is
    // added as well, since they have to vanish from where they were.
    const Area others = std::exchange(changed, {});
    for (const Particles* const system : Particles::All()) {
        if (Time::Scale() == 0 && !system->isUnscaled) continue;
        const Mat4 placement = system->followsObject ? system->transform.Matrix() : Mat4(1);
        const float growth = system->sizes.empty() ? 1 : std::ranges::max(system->sizes);
        for (const Particles::Particle& each : system->Flying()) {
            const Vec3 middle(placement * Vec4(each.position, 1));
            const Vec3 reach(each.size * growth);  // twice its own, as it may be turned and blurred
            Change(CornersBetween(middle - reach, middle + reach));
        }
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
    // Only after the comparison above, and before FindMoved and FindFlying, as Change projects
    // with this frame and size.
    frame = known;
    size = newSize;
    changed = {};
    if (isSameView && isSameCast && isQuiet && !havePitsChanged) {
        FindMoved();
        FindFlying();
    } else {
        changed = Whole();
    }
    // Small changes leave this count running, while a change of the whole picture starts it anew;
    // the one below needs pictures without any change.
    quietPictures = changed == Whole() ? 0 : quietPictures + 1;
    stillPictures = changed.IsEmpty() ? stillPictures + 1 : 0;
    owed.Add(changed);
}

// Skips the wait of 30 pictures, until the whole picture changes again.
void StillWorld::KeepAtOnce() { quietPictures = aWhile; }

bool StillWorld::IsWorthKeeping() const { return quietPictures >= aWhile; }
bool StillWorld::IsStill() const { return stillPictures >= aLongWhile; }

}
