#pragma once

#include "engine/physics/physics.h"
#include "game/rounds/display/world_text.h"

namespace game::rounds {

// On the player's hole: when he stops below something that doesn't fit, a sign says from which level on it will.
class TooLarge : public WorldText {
public:
    static void Describe(engine::Fields<TooLarge>& fields);
    void OnPhysicsStep() override;
    bool IsShown() const { return shownLevel >= 0; }

private:
    int LevelAbove();  // of what stands over the middle of the pit and is too large for it; -1 if nothing is

    float patience = 0.25f;  // seconds until the sign comes, so that passing by shows none
    float waited = 0;
    int shownLevel = -1;
    std::vector<engine::RayHit> hits;  // kept for their memory
};

}
