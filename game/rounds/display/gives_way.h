#pragma once

#include "engine/objects/component_type.h"

namespace game::rounds {

// On a board or button of a round: it gets see-through while a hole lies below it that can swallow the player, or that he can
// swallow nearby. It goes on working.
class GivesWay : public engine::Component {
public:
    static void Describe(engine::Fields<GivesWay>& fields);
    void OnLateFrame() override;

private:
    bool IsInTheWay() const;

    float fadesTo = 0.3f;   // opacity
    float fadesFor = 0.2f;  // seconds
    bool isOpaque = false;  // one sees nothing through it: it gives way to any rival, and also far away
};

}
