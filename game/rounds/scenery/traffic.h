#pragma once

#include <vector>

#include "engine/objects/component_type.h"

namespace game::rounds {

// Sets things on the path that lies on the same object, one behind the other, and lets them drive along it. Of one speed,
// they keep their distance for a whole round:
//
//     <object name="Ring"> <Polyline nodes="..."/> <Traffic template="town/tram, town/car" count="9"/> </object>
class Traffic : public engine::Component {
public:
    static void Describe(engine::Fields<Traffic>& fields);

    std::vector<engine::Ref<engine::Object>> templates;  // they take turns
    int count = 1;
    float gap = 0;    // from one to the next, back along the path; 0 spreads them evenly round a closed one
    float start = 0;  // how far along the path the first one stands; below 0 from its end
    float speed = 0;  // as of PathMovement; 0: the template's own
    float rotationSpeed = 0;
    bool moveBack = false;

    void OnCreated() override;

private:
    void Put(const engine::Object& thing, float distance, engine::Object& parent) const;
};

}
