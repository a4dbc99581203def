#pragma once

#include <functional>

#include "engine/platform/display.h"

namespace engine {

constexpr double hiddenFrameTime = 0.05;  // seconds, while nobody can see the game

// Runs frame after frame, as fast as the display shows them, until its window is closed, the game ends itself or
// `isAskedToQuit`. The game is paused while nobody can see it.
void RunInWindow(Display& display, const std::function<bool()>& isAskedToQuit);

}
