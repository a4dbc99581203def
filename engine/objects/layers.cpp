#include "engine/objects/layers.h"

#include <algorithm>
#include <iterator>

namespace engine {

namespace {

// A layer's place is its number. Objects begin on the first one.
constexpr std::string_view names[] = {
    "Default",
    "IgnorePhisics",  // what the camera looks through when it hides the player's hole
    "Interface",
};

}

int Layers::Find(std::string_view name) {
    const auto found = std::find(std::begin(names), std::end(names), name);
    return found == std::end(names) ? -1 : static_cast<int>(found - std::begin(names));
}

int Layers::Mask(std::initializer_list<std::string_view> wanted) {
    int mask = 0;
    for (const std::string_view name : wanted) {
        if (const int layer = Find(name); layer >= 0) mask |= 1 << layer;
    }
    return mask;
}

}
