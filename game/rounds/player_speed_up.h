#pragma once

#include "engine/objects/component_type.h"
#include "game/rounds/resettable.h"

namespace game::rounds {

// On the joystick: how fast the player's hole goes, and whether it may.
class PlayerSpeedUp : public engine::Component, public IResettableActor {
public:
    void StartActor();
    void SpeedUp();
    void StartSpeedUpAbility(float multiplier);
    void StopSpeedUpAbility();

    int resetPriority() const override { return 20; }
    int postResetPriority() const override { return 30; }
    void ResetActor() override;
    void PostResetActor() override;

private:
    void StopGame();
    void StartGame();
    void JoystickStatus();

    float _baseSpeed = 0;  // units a second, without what follows
    float _speedBoosterMultiplier = 1;
    float _speedAbilityMultiplier = 1;
};

}
