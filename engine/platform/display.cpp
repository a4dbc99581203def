#include "engine/platform/display.h"

#include "engine/drawing/gl/name.h"

namespace engine {

Display* Display::current = nullptr;

bool gl::HasContext() { return Display::Current() != nullptr; }

}
