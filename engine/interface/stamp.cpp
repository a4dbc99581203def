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
constexpr float swift = 0.005f;  // of the screen's height from one picture to the next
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
    const Vec2 way = glm::abs(a.center - b.center) + glm::abs(a.axisX - b.axisX) * a.half.x + glm::abs(a.axisY - b.axisY) * a.half.y;
    return std::max(way.x, way.y);
}

bool Covers(const Stamp& stamp, Vec2 screen) {
    const bool isOpaque = stamp.topColor >> 24 == 255 && stamp.bottomColor >> 24 == 255;
    const bool isPlain = stamp.kind == StampKind::Box && stamp.ring == 0 && stamp.mask == 0 && stamp.cutKind == StampCut::None;
    if (!isOpaque || !isPlain || stamp.axisX.y != 0 || stamp.axisY.x != 0) return false;
    const Vec2 half = stamp.half - stamp.radius * Stamp::cornerShare - 1 / stamp.sharpness;
    const Vec2 scale(stamp.axisX.x, stamp.axisY.y);
    const Vec2 low = stamp.center + glm::max(-half, Vec2(stamp.source.x, stamp.source.y)) * scale;
    const Vec2 high = stamp.center + glm::min(half, Vec2(stamp.source.z, stamp.source.w)) * scale;
    return low.x <= 0 && low.y <= 0 && high.x >= screen.x && high.y >= screen.y;
}

}

Area Stamp::Drawn() const {
    if (kind == StampKind::Box) return {{source.x, source.y}, {source.z, source.w}};
    const Area outline{-half, half};
    return kind == StampKind::Letter ? outline : outline.Grown(edge + 1 / sharpness);
}

Area Stamp::Pixels() const {
    const Area drawn = Drawn();
    const Vec2 middle = center + axisX * drawn.Center().x + axisY * drawn.Center().y;
    const Vec2 reach = (glm::abs(axisX) * drawn.Size().x + glm::abs(axisY) * drawn.Size().y) * 0.5f;
    return Area{glm::floor(middle - reach), glm::ceil(middle + reach)}.Common({Vec2(0), Vec2(Screen::Width(), Screen::Height())});
}

bool MaskBox::ShowsWhole(const Stamp& stamp) const {
    if (isInverted > 0) return false;
    const float fade = 0.5f / sharpness;
    const Area drawn = stamp.Drawn();
    for (const Vec2 corner : {drawn.min, drawn.max, Vec2(drawn.min.x, drawn.max.y), Vec2(drawn.max.x, drawn.min.y)}) {
        const Vec2 way = stamp.center + stamp.axisX * corner.x + stamp.axisY * corner.y - center;
        const Vec2 at = glm::abs(Vec2(glm::dot(way, Vec2(toUnits)), glm::dot(way, Vec2(toUnits.z, toUnits.w))));
        const Vec2 beyond = at - half + radius;
        const float outside = glm::length(glm::max(beyond, Vec2(0))) + std::min(std::max(beyond.x, beyond.y), 0.0f) - radius;
        if (outside > -fade) return false;
    }
    return true;
}

void DrawList::Clear() {
    stamps.swap(stampsBefore);
    masks.swap(masksBefore);
    pictures.swap(picturesBefore);
    opacityBefore = opacity;
    hasNewPicture = isAllChanged = hasSwift = false;
    changed.Clear();
    covering = -1;
    stamps.clear();
    masks.clear();
    pictures.clear();
    batches.clear();
    opacity = 1;
    ++version;
}

Stamp& DrawList::Add(const Stamp& stamp, const gl::Texture* texture) {
    const auto slotIn = [&](const Batch& batch) {
        return std::find(batch.textures, batch.textures + batch.textureCount, texture) - batch.textures;
    };
    const int next = static_cast<int>(stamps.size());
    const bool isPlain = !texture && stamp.mask == 0 && stamp.cutKind == StampCut::None;
    const bool endsPlain =
        !isPlain && !batches.empty() && batches.back().isPlain &&
        (batches.back().count >= longRun || batches.back().plainPixels > wideRun * static_cast<float>(Screen::Width() * Screen::Height()));
    if (batches.empty() || endsPlain || (texture && slotIn(batches.back()) == maxTextures)) batches.push_back({.first = next});
    Batch& batch = batches.back();
    ++batch.count;
    batch.isPlain &= isPlain;
    if (batch.isPlain) batch.plainPixels += stamp.half.x * stamp.half.y * glm::length(stamp.axisX) * glm::length(stamp.axisY) * 4;
    Stamp& added = stamps.emplace_back(stamp);
    if (texture) {
        added.texture = static_cast<std::uint8_t>(slotIn(batch));
        if (added.texture == batch.textureCount) batch.textures[batch.textureCount++] = texture;
        pictures.push_back(texture);
    }
    if (!isPlain) {
        batch.plainAtEnd = 0;
    } else if (!batch.isPlain && ++batch.plainAtEnd == longRun) {
        batch.count -= longRun;
        batches.push_back({.first = batch.first + batch.count, .count = longRun});
    }
    return added;
}

// Masks and pictures count for all stamps, as these only have their numbers.
bool DrawList::IsAnew() const {
    return hasNewPicture || opacity != opacityBefore || pictures != picturesBefore ||
           !std::ranges::equal(masks, masksBefore, IsSame<MaskBox>);
}

// Nobody sees it move by less than half a pixel. Clouds do so most of the time.
void DrawList::KeepWhatHardlyMoves() {
    constexpr float most = 0.5f;  // pixels
    if (stamps.size() != stampsBefore.size()) return;
    for (std::size_t i = 0; i < stamps.size(); ++i) {
        const Stamp& before = stampsBefore[i];
        Stamp moved = before;
        moved.center = stamps[i].center;
        moved.axisX = stamps[i].axisX;
        moved.axisY = stamps[i].axisY;
        moved.sharpness = stamps[i].sharpness;
        if (!IsSame(moved, stamps[i])) continue;
        if (WayBetween(before, moved) < most) stamps[i] = before;
    }
}

void DrawList::Finish(Vec2 screen) {
    if (Onlooker::isThere) KeepWhatHardlyMoves();
    const int frame = static_cast<int>(Time::FrameCount());
    const int count = static_cast<int>(stamps.size()), countBefore = static_cast<int>(stampsBefore.size());
    if (IsAnew()) {
        changes.assign(count, {frame});
        isAllChanged = true;
    } else {
        // What has come or gone in between moves the rest.
        int head = 0, tail = 0;
        const int shorter = std::min(count, countBefore);
        if (count == countBefore) head = count;
        while (head < shorter && IsSame(stamps[head], stampsBefore[head])) ++head;
        while (tail < shorter - head && IsSame(stamps[count - tail - 1], stampsBefore[countBefore - tail - 1])) ++tail;
        if (count > countBefore) changes.insert(changes.begin() + head, count - countBefore, {frame});
        else changes.erase(changes.begin() + head, changes.begin() + head + countBefore - count);
        for (int i = head; i < countBefore - tail; ++i) {
            if (count == countBefore && IsSame(stamps[i], stampsBefore[i])) continue;
            changed.Add(stampsBefore[i].Pixels());
            hasSwift |= count == countBefore && WayBetween(stamps[i], stampsBefore[i]) > swift * screen.y;
        }
        for (int i = 0; i < count; ++i) {
            const bool isOther = count == countBefore ? !IsSame(stamps[i], stampsBefore[i]) : i >= head && i < count - tail;
            if (!isOther) continue;
            changed.Add(stamps[i].Pixels());
            const int rest = frame - changes[i].last;
            changes[i] = {frame, rest > shortestRest && rest < longestRest ? frame : changes[i].afterRest};
        }
    }
    for (int i = count - 1; i >= 0 && covering < 0 && opacity == 1; --i) {
        if (Covers(stamps[i], screen)) covering = i;
    }
}

}
