#pragma once

#include <vector>

#include "engine/maths/area.h"

namespace engine {

// Parts of a picture: as few boxes as cost no more than many. Each costs as much as if it were larger by a margin.
class Patches {
public:
    explicit Patches(float margin) : margin(margin) {}

    void Add(Area area);  // in whole pixels; an empty one counts for nothing
    void Add(const Patches& others) {
        for (const Area& each : others.areas) Add(each);
    }
    void Clear() { areas.clear(); }

    const std::vector<Area>& Areas() const { return areas; }
    float Pixels() const;  // that they cost
    float PixelsOf(const Area& area) const;

private:
    float margin;
    std::vector<Area> areas;
};

}
