#pragma once

#include <string>

namespace engine {

// A line for each call that led here, the last one first, without the `skipped` last ones and this one.
std::string StackText(int skipped);

// The same in plain form, into an open file. It asks for no memory, which may be what is broken.
void WritePlainStack(int file);

}
