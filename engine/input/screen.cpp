#include "engine/input/screen.h"

namespace engine {

Screen::State Screen::state;
Screen::State Screen::next;

void Screen::Resize(int width, int height, Vec4 insets, float dotsPerInch) {
    next.width = width;
    next.height = height;
    next.dotsPerInch = dotsPerInch;
    next.safeArea = {insets.x, insets.y, width - insets.x - insets.z, height - insets.y - insets.w};
    next.orientation = height >= width ? Orientation::Upright : Orientation::WideLeft;
}

}
