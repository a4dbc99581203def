/*
 * Collects a frame's stamps in drawing order, groups them into batches and finds out which parts
 * of the screen differ from the frame before. Clear moves the finished list into `before`, Add
 * fills the new one, and Finish compares the two. Finish relies on both lists, so Clear has to
 * come before the first Add of a frame. Stamp and MaskBox supply the geometry: outward rounding
 * for what may be touched, inward rounding for what is surely hidden.
 */
#include "engine/interface/stamp.h"

#include <algorithm>
#include <cstring>
#include <type_traits>

#include "engine/input/onlooker.h"
#include "engine/input/screen.h"
#include "engine/time/time.h"

namespace engine {

namespace {

constexpr int shortestRest = 5, longestRest = 90;  // frames
constexpr double swift = 0.3;                      // screen heights a second
constexpr int longRun = 12;  // plain stamps that are worth a call of their own, with a simpler shader
constexpr float wideRun = 0.5f;  // the same in screens

template<class T>
bool IsSame(const T& a, const T& b) {
    static_assert(std::is_trivially_copyable_v<T>);
    // Bytes that differ for equal values only cost a frame that is drawn again.
    return std::memcmp(&a, &b, sizeof(T)) == 0;  // NOLINT(bugprone-suspicious-memory-comparison)
}

// Pixels that its corners have moved at most.
float WayBetween(const Stamp& a, const Stamp& b) {
    // An upper bound that needs no look at single corners: a centre that moves by 0.3 and an axisX
    // that changes by 0.01 with a half width of 50 give 0.8 pixels.
    const Vec2 way = glm::abs(a.center - b.center) + glm::abs(a.axisX - b.axisX) * a.half.x + glm::abs(a.axisY - b.axisY) * a.half.y;
    return std::max(way.x, way.y);
}

}

Area Stamp::Drawn() const {
    if (kind == StampKind::Box) return {{source.x, source.y}, {source.z, source.w}};
    const Area outline{-half, half};
    return kind == StampKind::Letter ? outline : outline.Grown(edge + 1 / sharpness);
}

Area Stamp::PixelsOf(const Area& part) const {
    const Vec2 middle = center + axisX * part.Center().x + axisY * part.Center().y;
    // Half the size of the upright box around the turned part. A part of 10 by 4 turned by 90
    // degrees reaches 2 across and 5 up.
    const Vec2 reach = (glm::abs(axisX) * part.Size().x + glm::abs(axisY) * part.Size().y) * 0.5f;
    return Area{glm::floor(middle - reach), glm::ceil(middle + reach)}.Common({Vec2(0), Vec2(Screen::Width(), Screen::Height())});
}

Area Stamp::PixelsShowing(const Area& part) const {
    const Vec2 low(source), size = Vec2(source.z, source.w) - low;
    // Maps the source's range to -half up to half: with a source from 0.2 to 0.6, a part's side at
    // 0.4 lands at 0, the stamp's middle.
    return PixelsOf({((part.min - low) / size * 2.0f - 1.0f) * half, ((part.max - low) / size * 2.0f - 1.0f) * half});
}

Area Stamp::Hides() const {
    const bool isOpaque = topColor >> 24 == 255 && bottomColor >> 24 == 255;
    const bool isPlain = kind == StampKind::Box && ring == 0 && mask == 0 && cutKind == StampCut::None;
    // A turned box is left out because its upright surroundings would include pixels that it
    // doesn't cover.
    if (!isOpaque || !isPlain || axisX.y != 0 || axisY.x != 0) return {};
    const Vec2 inside = half - radius * cornerShare - 1 / sharpness;
    const Vec2 scale(axisX.x, axisY.y);
    // Rounded inward, so a pixel that is only partly covered doesn't count as hidden.
    return {glm::ceil(center + glm::max(-inside, Vec2(source.x, source.y)) * scale),
            glm::floor(center + glm::min(inside, Vec2(source.z, source.w)) * scale)};
}

Area MaskBox::Pixels() const {
    // glm fills matrices column by column, so this order makes x, y and z, w the rows, as
    // ShowsWhole uses them.
    const glm::mat2 fromPixels(toUnits.x, toUnits.z, toUnits.y, toUnits.w);
    if (glm::determinant(fromPixels) == 0) return {};
    const glm::mat2 toPixels = glm::inverse(fromPixels);
    const Vec2 reach = glm::abs(toPixels[0]) * half.x + glm::abs(toPixels[1]) * half.y;
    return {glm::floor(center - reach - 1.0f), glm::ceil(center + reach + 1.0f)};
}

bool MaskBox::ShowsWhole(const Stamp& stamp) const {
    if (isInverted > 0) return false;
    const float fade = 0.5f / sharpness;
    const Area drawn = stamp.Drawn();
    // The rounded box is convex: if the four corners lie inside, so does everything between them.
    for (const Vec2 corner : {drawn.min, drawn.max, Vec2(drawn.min.x, drawn.max.y), Vec2(drawn.max.x, drawn.min.y)}) {
        const Vec2 way = stamp.center + stamp.axisX * corner.x + stamp.axisY * corner.y - center;
        const Vec2 at = glm::abs(Vec2(glm::dot(way, Vec2(toUnits)), glm::dot(way, Vec2(toUnits.z, toUnits.w))));
        const Vec2 beyond = at - half + radius;
        // Distance to the rounded edge, negative inside. For a half size of 50, a radius of 10 and
        // a corner at (30, 0), beyond is (-10, -40) and the result -20.
        const float outside = glm::length(glm::max(beyond, Vec2(0))) + std::min(std::max(beyond.x, beyond.y), 0.0f) - radius;
        if (outside > -fade) return false;
    }
    return true;
}

void DrawList::Clear() {
    // Swapping hands the old list over without copying it. `changes` isn't cleared, since it
    // carries the history of each stamp from frame to frame.
    stamps.swap(before.stamps);
    areas.swap(before.areas);
    masks.swap(before.masks);
    pictures.swap(before.pictures);
    before.opacity = opacity;
    before.time = time;
    hasSwift = false;
    covering = -1;
    stamps.clear();
    masks.clear();
    pictures.clear();
    beckons.clear();
    renewed.clear();
    batches.clear();
    opacity = 1;
    ++version;
}

Stamp& DrawList::Add(const Stamp& stamp, const gl::Texture* texture, bool isNew) {
    const auto slotIn = [&](const Batch& batch) {
        return std::find(batch.textures, batch.textures + batch.textureCount, texture) - batch.textures;
    };
    const int next = static_cast<int>(stamps.size());
    const bool isPlain = !texture && stamp.mask == 0 && stamp.cutKind == StampCut::None;
    // A plain batch that is long or wide enough stays plain, and the new stamp opens another. A
    // smaller one takes the stamp in and becomes mixed.
    const bool endsPlain =
        !isPlain && !batches.empty() && batches.back().isPlain &&
        (batches.back().count >= longRun || batches.back().plainPixels > wideRun * static_cast<float>(Screen::Width() * Screen::Height()));
    // slotIn gives textureCount for a texture that the batch doesn't have yet, so maxTextures here
    // means that it is new and no slot is left.
    if (batches.empty() || endsPlain || (texture && slotIn(batches.back()) == maxTextures)) batches.push_back({.first = next});
    Batch& batch = batches.back();
    ++batch.count;
    batch.isPlain &= isPlain;
    if (batch.isPlain) batch.plainPixels += stamp.half.x * stamp.half.y * glm::length(stamp.axisX) * glm::length(stamp.axisY) * 4;
    Stamp& added = stamps.emplace_back(stamp);
    pictures.push_back(texture);
    beckons.push_back(beckonsNow);
    if (isNew) renewed.push_back(next);
    if (texture) {
        added.texture = static_cast<std::uint8_t>(slotIn(batch));
        if (added.texture == batch.textureCount) batch.textures[batch.textureCount++] = texture;
    }
    if (!isPlain) {
        batch.plainAtEnd = 0;
    } else if (!batch.isPlain && ++batch.plainAtEnd == longRun) {
        // Plain stamps at the end of a mixed batch are split off once there are enough: 20 stamps
        // from index 0 become 8 from 0 and 12 from 8. The order of drawing stays the same.
        batch.count -= longRun;
        batches.push_back({.first = batch.first + batch.count, .count = longRun});
    }
    return added;
}

// What is known of the list before still holds for it.
bool DrawList::IsKept(int stamp, int earlier) const {
    return IsSame(stamps[stamp], before.stamps[earlier]) && pictures[stamp] == before.pictures[earlier] && !isMaskOther[stamps[stamp].mask];
}

// Nobody sees it move by less than half a pixel. Clouds do so most of the time.
void DrawList::KeepWhatHardlyMoves() {
    constexpr float most = 0.5f;  // pixels
    // Stamps are paired by index, which means nothing once their number differs.
    if (stamps.size() != before.stamps.size()) return;
    for (std::size_t i = 0; i < stamps.size(); ++i) {
        const Stamp& earlier = before.stamps[i];
        Stamp moved = earlier;
        moved.center = stamps[i].center;
        moved.axisX = stamps[i].axisX;
        moved.axisY = stamps[i].axisY;
        moved.sharpness = stamps[i].sharpness;
        if (!IsSame(moved, stamps[i])) continue;
        // The earlier stamp becomes the reference for the next frame, too, so slow movement adds
        // up: at 0.2 pixels a frame, the stamp stays for two frames and moves with the third, at
        // 0.6.
        if (WayBetween(earlier, moved) < most) stamps[i] = earlier;
    }
}

void DrawList::CompareMasks() {
    isMaskOther.assign(masks.size(), false);
    for (std::size_t i = 1; i < masks.size(); ++i) {  // 0 stands for none; those around it come before it
        // The flag passes from an outer mask to those within it, so a changed outer mask also
        // marks stamps that use an unchanged inner one.
        isMaskOther[i] = i >= before.masks.size() || !IsSame(masks[i], before.masks[i]) || isMaskOther[static_cast<int>(masks[i].outer)];
    }
}

void DrawList::FindAreas() {
    constexpr float large = 40;  // pixels
    const Area screen{Vec2(0), Vec2(Screen::Width(), Screen::Height())};
    maskAreas.clear();
    for (const MaskBox& mask : masks) {
        const Area around = maskAreas.empty() ? screen : maskAreas[static_cast<int>(mask.outer)];
        // An inverted mask shows what lies outside its box, so it can't narrow the area.
        maskAreas.push_back(maskAreas.empty() || mask.isInverted > 0 ? around : around.Common(mask.Pixels()));
    }
    areas.clear();
    hidden.clear();
    for (int i = 0; i < static_cast<int>(stamps.size()); ++i) {
        const Stamp& stamp = stamps[i];
        const Area& area = areas.emplace_back(stamp.Pixels().Common(maskAreas[stamp.mask]));
        // Small stamps aren't noted as covers, which keeps the list short that SeenBelow and
        // HidesAll go through. At any other opacity nothing counts as hiding.
        if (opacity != 1 || std::min(area.Size().x, area.Size().y) < large) continue;
        if (const Area hides = stamp.Hides(); !hides.IsEmpty()) hidden.push_back({i, hides});
    }
}

Area DrawList::SeenBelow(Area area, int stamp) const {
    for (const Hidden& each : hidden) {
        if (each.stamp >= stamp) area = area.Beside(each.area);
    }
    return area;
}

int DrawList::HidesAll(const Area& area) const {
    // Searches from the top down, so the result is the uppermost stamp that covers the area alone.
    const auto last = std::find_if(hidden.rbegin(), hidden.rend(), [&](const Hidden& each) { return each.area.Contains(area); });
    return last == hidden.rend() ? -1 : last->stamp;
}

void DrawList::FindChanges() {
    // On a screen 1000 pixels high, a frame of 0.016 seconds allows 4.8 pixels.
    const auto tooSwift = static_cast<float>(swift * Screen::Height() * (time - before.time));  // pixels
    const int count = static_cast<int>(stamps.size()), countBefore = static_cast<int>(before.stamps.size());
    // What has come or gone in between moves the rest.
    int head = 0, tail = 0;
    const int shorter = std::min(count, countBefore);
    if (count == countBefore) head = count;
    while (head < shorter && IsKept(head, head)) ++head;
    while (tail < shorter - head && IsKept(count - tail - 1, countBefore - tail - 1)) ++tail;
    // Keeps the history aligned with the stamps: if 10 become 12 with 4 kept at the start and 6 at
    // the end, two fresh entries go in at index 4.
    if (count > countBefore) changes.insert(changes.begin() + head, count - countBefore, {frame});
    else changes.erase(changes.begin() + head, changes.begin() + head + countBefore - count);
    const auto change = [&](int i) {
        changed.Add(SeenBelow(areas[i], i + 1));
        const int rest = frame - changes[i].last;
        // A change after 6 to 89 quiet frames marks this frame as the end of a rest. A second call
        // in the same frame finds a rest of 0 and leaves the mark alone.
        changes[i] = {frame, rest > shortestRest && rest < longestRest ? frame : changes[i].afterRest};
    };
    if (count == countBefore) {
        for (int i = 0; i < count; ++i) {
            if (IsKept(i, i)) continue;
            // The old place has to be drawn again as well, or the stamp would remain visible
            // there.
            changed.Add(SeenBelow(before.areas[i], i + 1));
            hasSwift |= !beckons[i] && WayBetween(stamps[i], before.stamps[i]) > tooSwift;
            change(i);
        }
    } else {
        // Old indices don't match the new list of hiding stamps here, so these areas are added
        // whole.
        for (int i = head; i < countBefore - tail; ++i) changed.Add(before.areas[i]);
        for (int i = head; i < count - tail; ++i) change(i);
    }
    for (const int i : renewed) change(i);
}

void DrawList::Finish(Vec2 screen) {
    // The order matters: stamps have to settle before their areas are found, and FindChanges needs
    // both the hidden areas and the mask flags.
    frame = static_cast<int>(Time::FrameCount());
    time = Onlooker::Now();
    if (Onlooker::isThere) KeepWhatHardlyMoves();
    FindAreas();
    CompareMasks();
    if (opacity == before.opacity) {
        FindChanges();
    } else {
        // Another opacity alters every stamp's look, so no comparison is made and the history
        // starts afresh.
        changes.assign(stamps.size(), {frame});
        isAllChanged = true;
    }
    covering = HidesAll({Vec2(0), screen});
}

}
