#pragma once

#include "engine/maths/area.h"
#include "engine/physics/physics.h"
#include "game/rounds/display/world_text.h"

namespace game::rounds {

class ObjScore;

// On the player's hole: when he stops below something that doesn't drop in there, a sign says from which level on it does. With
// half of it over the pit it may tip in before: then he is told that he is close.
class TooLarge : public WorldText {
public:
    static void Describe(engine::Fields<TooLarge>& fields);
    void OnPhysicsStep() override;
    engine::Area OnScreen();  // of the sign; empty without one

private:
    struct Advice {
        const char* part = nullptr;  // of the label; null: none
        int level = 0;               // from which it fits
        bool operator==(const Advice&) const = default;
    };
    engine::Object* Sign();  // null: there is none
    Advice Choose();         // for what stands over the middle of the pit, or has its own over it
    Advice AdviceOn(const ObjScore& food) const;  // none if it fits

    float patience = 0.25f;  // seconds until the sign comes, so that passing by shows none
    float waited = 0;
    Advice shown;
    std::vector<engine::RayHit> hits;  // kept for their memory
};

}
