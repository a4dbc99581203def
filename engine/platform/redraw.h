#pragma once

#include <vector>

#include "engine/maths/patches.h"

namespace engine {

// What has to be drawn of the next picture: where it differs from the last one. What rests stays as it is, so a screen on
// which a cloud drifts costs little more than its cloud.
class Redraw {
public:
    // Of each picture that is to be shown, in this order: what differs from the last one, then what follows from that.
    void Begin();
    void AddAll() { isWhole = true; }
    void Add(const Area& changed) { parts.Add(changed); }
    bool IsNeeded() const { return isWhole || !parts.Areas().empty(); }
    bool IsWhole() const { return isWhole; }
    // `isLastThere`: what is drawn on still shows the last picture.
    void Settle(bool isLastThere, Vec2 screen);

    const std::vector<Area>& Parts() const { return parts.Areas(); }

    static constexpr float worthAPass = 24;  // pixels around each part: drawing it apart costs as much

private:
    bool isWhole = true;
    Patches parts{worthAPass};
};

}
