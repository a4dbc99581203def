#pragma once

namespace game::modes {

// How fast the rival is in a mode that has a single one.
struct OnlyRival {
    float bossSpeed = 8;  // units a second, while both have as many points
    float catchUp = 0;    // how much that follows the player's share of the points; at 1, half the points are half the speed

    // Minutes are long when one can see early who wins. For after each bite.
    void KeepClose() const;
};

}
