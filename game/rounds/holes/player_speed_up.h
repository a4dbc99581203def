#pragma once

#include "engine/objects/component_type.h"
#include "game/rounds/resettable.h"

namespace engine {
class Image;
class Joystick;
}

namespace game::rounds {

// On the joystick: how fast the player's hole goes, and whether it may.
class PlayerSpeedUp : public engine::Component, public IResettableActor {
public:
    static void Describe(engine::Fields<PlayerSpeedUp>& fields);

    void StartActor();
    void SpeedUp();  // at each level
    void StartSpeedUpBooster(float multiplier);
    void StopSpeedUpBooster();
    void StartSpeedUpAbility(float multiplier);
    void StopSpeedUpAbility();

    int resetPriority() const override { return 20; }
    int postResetPriority() const override { return 30; }
    void ResetActor() override;
    void PostResetActor() override;

private:
    void ApplySpeed();
    void StopGame();
    void StartGame();
    void JoystickStatus();

    engine::Ref<engine::Image> _thisImage;  // the joystick's base and stick
    engine::Ref<engine::Image> _subStickImage;
    engine::Ref<engine::Joystick> _thisJoystick;
    float _baseSpeed = 0;  // units a second, without what follows
    float _speedBoosterMultiplier = 1;
    float _speedAbilityMultiplier = 1;
};

}
