#pragma once

#include <initializer_list>
#include <string_view>

namespace engine {

// The layers that objects lie on. A mask has one bit for each.
class Layers {
public:
    static constexpr int all = -1;

    static int Find(std::string_view name);  // -1 without such a layer
    static int Mask(std::initializer_list<std::string_view> names);  // leaves out unknown ones

    static bool Contains(int mask, int layer) { return (mask >> layer & 1) != 0; }
};

}
