#include "engine/platform/redraw.h"

namespace engine {

void Redraw::Begin() {
    isWhole = false;
    parts.Clear();
}

void Redraw::Settle(bool isLastThere, Vec2 screen) {
    constexpr float most = 0.6f;  // of the screen; beyond, all of it is as cheap
    isWhole = isWhole || !isLastThere || parts.Pixels() > most * screen.x * screen.y;
    if (!isWhole) return;
    parts.Clear();
    parts.Add({Vec2(0), screen});
}

}
