#pragma once

#include "engine/objects/component_type.h"

namespace engine {
class Pit;
}

namespace game::rounds {

class IEatable;

// Teeth around a pit: who shows them can swallow the other one. A rival shows them to a smaller player, and he does while
// the nearest one is small enough.
class Teeth : public engine::Component {
public:
    static void Describe(engine::Fields<Teeth>& fields);

    void OnStarted() override;
    void OnLateFrame() override;

private:
    bool AreWanted() const;

    engine::Ref<engine::Object> ring;
    float risesIn = 0.12f;  // seconds
    float hiddenAt = 0.5f;  // below the ground, in scales
    IEatable* hole = nullptr;  // whose they are; it is above
    engine::Pit* pit = nullptr;
    float shown = 0;        // from 0, hidden, to 1
};

}
