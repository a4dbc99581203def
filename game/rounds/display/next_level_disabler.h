#pragma once

#include "engine/objects/object.h"
#include "game/rounds/resettable.h"

namespace game::rounds {

// Takes its object away once the event "NextLevel" is sent, until the level begins anew.
class NextLevelDisabler : public engine::Component, public IResettableActor {
public:
    int resetPriority() const override { return 0; }
    int postResetPriority() const override { return 0; }
    void ResetActor() override { object.SetActive(true); }
    void PostResetActor() override {}
    void OnCreated() override;

private:
    void OnNextLevel() { object.SetActive(false); }
};

}
