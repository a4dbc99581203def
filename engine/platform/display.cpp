/*
 * Holds what all displays share: which one is current, the numbering of contexts, the pace of
 * pictures and the turn between upright and wide. Each new context gets a number not used before,
 * and 0 stands for no display.
 */
#include "engine/platform/display.h"

#include <algorithm>

#include "engine/drawing/gl/name.h"
#include "engine/input/screen.h"

namespace engine {

Display* Display::current = nullptr;
int Display::contexts = 0;

void Display::TellOfNewContext() {
    context = ++contexts;
    isContextNew = isLost = true;
}

int Display::RefreshesPerPicture(double refreshRate, int wanted) {
    // At 119.9 Hz and 60 wanted, 1.998 + 0.05 gives 2. At 90 Hz, 1.55 gives 1, and a screen slower
    // than wanted still gets 1.
    constexpr double tolerance = 0.05;  // 119.9 Hz are 120
    return std::max(1, static_cast<int>(refreshRate / wanted + tolerance));
}

void Display::TurnAsAsked() {
    const Orientation wish = Screen::TakeWish();
    const bool isUpright = Height() >= Width();
    const bool wantsUpright = wish == Orientation::Upright || wish == Orientation::UpsideDown;
    const bool wantsWide = wish == Orientation::WideLeft || wish == Orientation::WideRight;
    if (isUpright ? !wantsWide : !wantsUpright) return;
    // Read before Resize, which may reset them in Screen; they are handed on, turned, afterwards.
    const Vec4 insets = Screen::Insets();
    const float dotsPerInch = Screen::DotsPerInch();
    Resize(Height(), Width());
    // The notch turns with the device, whose upper end is on the left when it lies wide.
    const Vec4 turned = isUpright ? Vec4(insets.w, insets.x, insets.y, insets.z) : Vec4(insets.y, insets.z, insets.w, insets.x);
    Screen::Resize(Width(), Height(), turned, dotsPerInch);
}

int gl::ContextNumber() { return Display::Current() ? Display::Current()->context : 0; }

}
