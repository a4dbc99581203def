#pragma once

#include "engine/drawing/gl/pixels.h"

namespace engine {

// Draws the current frame once more with so many times the pixels along each side, for stores and posters. It takes a
// moment and a lot of memory. To be called at the frame's end; empty without a display.
gl::Pixels DrawLargePicture(int times);

}
