#include "engine/platform/redraw.h"

namespace engine {

void Redraw::Begin() {
    now.isWhole = false;
    now.patches.Clear();
}

void Redraw::Settle(int age, Vec2 screen) {
    constexpr float most = 0.6f;  // of the screen; beyond, all of it is as cheap
    const Area whole{Vec2(0), screen};
    parts.Clear();
    parts.Add(now.patches);
    isWhole = now.isWhole || age == 0 || age > static_cast<int>(before.size()) + 1;
    for (int i = 0; i < age - 1 && !isWhole; ++i) {
        isWhole = before[i].isWhole;
        parts.Add(before[i].patches);
    }
    isWhole = isWhole || parts.Pixels() > most * screen.x * screen.y;
    if (isWhole) {
        parts.Clear();
        parts.Add(whole);
    }
    std::swap(before[0], before[1]);
    std::swap(before[0], now);
    Begin();
}

}
