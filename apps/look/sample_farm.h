#pragma once

#include "engine/maths/vectors.h"

// A flat rectangle on the ground; higher layers lie on top.
void Pave(int layer, engine::Vec2 middle, engine::Vec2 size, const engine::Color& paint);

// A small farm with everything that drawing can do: light, shadows, pits, things that fall, particles, a line.
// For judging and comparing the look of the game.
void FillSampleFarm();
