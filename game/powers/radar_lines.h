#pragma once

#include <unordered_map>

#include "engine/objects/object.h"

namespace game::rounds {
class Enemy;
}

namespace game::powers {

// Lines from the player's hole to rivals nearby: red ones to larger, green ones to smaller holes.
class RadarLines {
public:
    explicit RadarLines(engine::Ref<engine::Object> line) : original(line) {}
    RadarLines(const RadarLines&) = delete;
    ~RadarLines() { Clear(); }

    bool LookAround(float radius);  // times the hole's scale. True: somebody is there
    void Clear();

private:
    engine::Ref<engine::Object> original;  // template of a line
    std::unordered_map<engine::Ref<rounds::Enemy>, engine::Ref<engine::Object>> lines;
};

}
