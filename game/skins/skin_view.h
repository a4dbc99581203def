#pragma once

#include "engine/drawing/pit.h"
#include "engine/objects/component_type.h"

namespace game::skins {

// How a hole looks: the colours of its rim and pit, and what lies around it.
class SkinView : public engine::Component, public engine::PitLook {
public:
    static void Describe(engine::Fields<SkinView>& fields);

    void RotateTo(engine::Vec3 direction) { RotateTo(direction, turnRate); }
    void RotateTo(engine::Vec3 direction, float rate);

    void Gulp();             // something has been swallowed: the rim swells, and what lies around it jumps
    void ShowAbilityMark();  // what it looks like can do something

    void OnCreated() override;

    engine::Ref<engine::Object> outline;  // turns to where the hole goes
    float turnRate = 10;                  // how quickly

private:
    void Swell(float amount);

    float gulpRim = 0.8f;    // how much wider the rim gets, as a part of its width
    float gulpJump = 0.09f;  // how much larger what lies around it
    float gulpTime = 0.24f;  // seconds
    engine::Ref<engine::Pit> pit;
};

}
