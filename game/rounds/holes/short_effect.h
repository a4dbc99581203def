#pragma once

#include "engine/objects/component_type.h"

namespace game::rounds {

// Ends its object when all particles on and below it have gone, or with the round, whose last moments would else hang in
// the air until the next one begins.
class ShortEffect : public engine::Component {
public:
    void OnCreated() override;
    void OnFrame() override;

private:
    void End();
};

// The cold of the freeze booster: ends with the booster, or before, when its time is over.
class DestroyParticle : public engine::Component {
public:
    bool selfDuration = true;  // as long as its own particles are thrown; else so many seconds as the booster is strong

    static void Describe(engine::Fields<DestroyParticle>& fields) { fields("selfDuration", &DestroyParticle::selfDuration); }
    void OnStarted() override;
    void OnFrame() override;
};

}
