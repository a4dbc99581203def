#pragma once

#include <string>

namespace engine {

// A line for each call that led here, the last one first, without the `skipped` last ones and this one.
std::string StackText(int skipped);

}
