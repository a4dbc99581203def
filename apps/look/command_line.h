#pragma once

#include <cstdlib>
#include <span>

// What stands behind the command and the picture's file.
using Words = std::span<char* const>;

inline float NumberAt(Words words, std::size_t place, float missing) {
    return place < words.size() ? std::strtof(words[place], nullptr) : missing;
}
