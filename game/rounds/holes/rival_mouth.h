#pragma once

#include "engine/objects/component_type.h"
#include "game/rounds/holes/rivalry.h"

namespace engine {
class Pit;
}

namespace game::rounds {

class Enemy;

// Around the pit of a rival while she means this to the player: teeth in red gums, or green lips.
class RivalMouth : public engine::Component {
public:
    static void Describe(engine::Fields<RivalMouth>& fields);

    void OnStarted() override;
    void OnLateFrame() override;

private:
    engine::Ref<engine::Object> ring;
    Rivalry meaning = Rivalry::Danger;
    float risesIn = 0.12f;   // seconds
    float hiddenAt = 0.5f;   // below the ground, in scales
    float snaps = 0;         // how far it closes and opens, as a part of its width, again and again
    float snapTime = 0.5f;   // seconds, to and fro
    Enemy* rival = nullptr;  // whose it is; she is above
    engine::Pit* pit = nullptr;
    float shown = 0;  // from 0, hidden, to 1
};

}
