#pragma once

#include <array>
#include <vector>

#include "engine/maths/patches.h"

namespace engine {

// What has to be drawn of the next picture: where it differs from the one that the display still holds. What rests stays as
// it is, so a screen on which a cloud drifts costs little more than its cloud.
class Redraw {
public:
    // Of each picture that is to be shown, in this order: what differs from the last one, then what follows from that.
    void Begin();
    void AddAll() { now.isWhole = true; }
    void Add(const Patches& changed) { now.patches.Add(changed); }
    void Add(const Area& changed) { now.patches.Add(changed); }
    bool IsNeeded() const { return now.isWhole || !now.patches.Areas().empty(); }
    // `age`: how many pictures ago what the display holds was drawn; 0 if it holds none.
    void Settle(int age, Vec2 screen);

    bool IsWhole() const { return isWhole; }
    const std::vector<Area>& Parts() const { return parts.Areas(); }

    static constexpr float worthAPass = 24;  // pixels around each part: drawing it apart costs as much

private:
    struct Changes {
        bool isWhole = true;
        Patches patches{worthAPass};
    };

    Changes now;
    std::array<Changes, 2> before;  // of the pictures before this one, the last one first
    bool isWhole = true;
    Patches parts{worthAPass};
};

}
