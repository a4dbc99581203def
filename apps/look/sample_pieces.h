#pragma once

#include "apps/look/command_line.h"

// The pieces of the interface on one page. `numbers`: width, height, seconds that have passed, pixels cut off by a notch,
// and 1 for two windows over it, opened as the game does.
void ShowPieces(Words numbers);
