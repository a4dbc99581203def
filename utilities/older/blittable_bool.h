#pragma once

#include <compare>
#include <cstdint>
#include <string>

namespace utilities::older {

// A boolean of exactly one byte, for data whose layout is fixed. 1 is true, everything else false.
struct BlittableBool {
    std::uint8_t value = 0;

    BlittableBool() = default;
    BlittableBool(bool value) : value(value) {}
    explicit BlittableBool(std::uint8_t byte) : value(byte) {}

    operator bool() const { return value == 1; }
    friend auto operator<=>(const BlittableBool&, const BlittableBool&) = default;  // of the bytes
    int CompareTo(BlittableBool other) const { return value - other.value; }
    std::size_t GetHashCode() const { return value; }
    std::string ToString() const { return *this ? "True" : "False"; }
};
static_assert(sizeof(BlittableBool) == 1);

}
