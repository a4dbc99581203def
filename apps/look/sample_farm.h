#pragma once

// A small farm with everything that drawing can do: light, shadows, pits, things that fall, particles, a line.
// For judging and comparing the look of the game.
void FillSampleFarm();
