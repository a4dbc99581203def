#pragma once

#include <cstdint>

// How often this program has asked for memory so far.
std::int64_t Allocations();
