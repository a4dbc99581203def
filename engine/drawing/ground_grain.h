#pragma once

#include "engine/drawing/gl/texture.h"

namespace engine {

// What keeps large flat fields from looking like paper: blades in the grass, grit on roads, ripples on water. One picture
// for every place, repeated all over the ground; its channels are these three, and a half changes nothing. The shader picks
// by the ground's own colour.
gl::Texture MakeGroundGrain();

}
