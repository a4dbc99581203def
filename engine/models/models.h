#pragma once

#include <string_view>

#include "engine/drawing/mesh.h"

namespace engine {

// The shapes of the toy world, made from the recipes in data/models.
class Models {
public:
    // The mesh stays for the run. For a missing model it is a parcel, and one error is logged.
    static const Mesh& Find(std::string_view name);
};

}
