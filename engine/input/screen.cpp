/*
 * Holds the screen's size and safe area twice: Resize writes to `next`, and BeginFrame makes it
 * current, so the values stay the same throughout a frame.
 */
#include "engine/input/screen.h"

namespace engine {

Screen::State Screen::state;
Screen::State Screen::next;
Orientation Screen::wish = Orientation::Unknown;
float Screen::strip = 0;

PixelRect Screen::SafeArea() {
    const PixelRect& safe = state.safeArea;
    return {safe.x, safe.y + strip, safe.width, safe.height - strip};
}

Vec4 Screen::Insets() {
    const PixelRect& safe = state.safeArea;
    // The inverse of Resize: 1920 high with 60 below and 100 above leaves 1760, and 1920 - 60 -
    // 1760 is 100 again.
    return {safe.x, safe.y, state.width - safe.x - safe.width, state.height - safe.y - safe.height};
}

void Screen::Resize(int width, int height, Vec4 insets, float dotsPerInch) {
    next.width = width;
    next.height = height;
    next.dotsPerInch = dotsPerInch;
    next.safeArea = {insets.x, insets.y, width - insets.x - insets.z, height - insets.y - insets.w};
    next.orientation = height >= width ? Orientation::Upright : Orientation::WideLeft;
}

}
