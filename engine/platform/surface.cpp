/*
 * Holds which surface is current; there is a context exactly while one is.
 */
#include "engine/platform/surface.h"

#include "engine/drawing/gl/name.h"

namespace engine {

Surface* Surface::current = nullptr;

bool gl::HasContext() { return Surface::Current() != nullptr; }

}
