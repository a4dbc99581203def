#pragma once

#include <cstdint>
#include <string_view>

namespace engine {

// 32-bit FNV-1a. The same on every machine and in every version, so it may stand in files.
constexpr std::uint32_t StableHash(std::string_view bytes) {
    std::uint32_t hash = 2166136261u;
    for (const char byte : bytes) hash = (hash ^ static_cast<unsigned char>(byte)) * 16777619u;
    return hash;
}

}
