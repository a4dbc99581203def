#pragma once

#include <vector>

#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace game::rounds {

// A way through the map, for all that drives and runs along it. It belongs to the middle of the map: its points turn
// with the map by themselves, so an object that turns or stands elsewhere would move them twice.
class Polyline : public engine::Component {
public:
    static void Describe(engine::Fields<Polyline>& fields) { fields("nodes", &Polyline::nodes); }

    std::vector<engine::Vec3> nodes{{-3, 0, 0}, {3, 0, 0}};
};

}
