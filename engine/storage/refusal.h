#pragma once

namespace engine {

// While a frame's changes can't be kept at all: the player goes on, and loses what has changed since if the game dies.
// Stores try again by themselves. Main thread only.
bool IsStorageRefusing();

}
