#pragma once

#include <string>
#include <vector>

namespace engine {

// What a player would stumble over on the screen as it is, a line each:
//   - buttons smaller than a fingertip, or only half free;
//   - texts that are cut off, too small to read, lack a value, stick out of their board, or run to the sides of their button;
//   - texts that run into one another, that something else covers, or that lie across the edge of a board;
//   - what a list cuts off for good, as it can't be moved there;
//   - whatever lies under a notch.
// What lies behind a window doesn't count.
std::vector<std::string> Misfits();

}
