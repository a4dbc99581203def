#pragma once

#include <string>

#include "engine/objects/component_type.h"

namespace game::rounds {

class Polyline;

// A figure that walks its round, out of reach of the holes. It doesn't turn with the map.
class PeopleMovement : public engine::Component {
public:
    static void Describe(engine::Fields<PeopleMovement>& fields);

    bool moveToFirstPoint = true;  // from where it stands; else it begins there
    bool loopMove = true;          // after the last point, on to the first
    bool moveBack = false;         // after the last point, back
    engine::Ref<Polyline> path;
    std::string animName;  // the animator's state while it walks
    bool pathFinished = false;
    int targetIndex = 0;

    void OnStarted() override;
    void OnFrame() override;

private:
    int _step = 1;  // -1 on the way back
};

}
