#pragma once

#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/rounds/resettable.h"

namespace game::rounds {

class GameActionUI;
class JoystickCanvas;

// On the camera of a level. Begins each round with a fresh state and tells it where the level's parts are.
// What the round before has left is cleared here.
class SetStartParams : public engine::Component, public IResettableActor {
public:
    static void Describe(engine::Fields<SetStartParams>& fields);

    // Before the scene wakes its parts.
    void Initialize(GameActionUI& actionUI, JoystickCanvas& joystickCanvas);
    void AwakeActor();
    void StartActor();

    int resetPriority() const override { return 0; }
    int postResetPriority() const override { return 0; }
    void ResetActor() override;
    void PostResetActor() override;

private:
    void BeginRound();
    void ClearLastRound();
    void ShareParts();
    void RotateLocation();
    engine::Routine RememberStart();

    engine::Ref<engine::Object> spawnPoints;  // its children
    std::vector<engine::Ref<engine::Object>> easySpawnPoints;
    engine::Ref<engine::Object> addScoreParentGO;  // parent of the floating scores
    engine::Ref<engine::Object> locationGO;        // the scenery, which each round turns by one of these angles
    std::vector<int> _rotationsVariants;           // degrees; by the first one in a player's first game

    engine::Ref<GameActionUI> actionUI;
    engine::Ref<JoystickCanvas> joystickCanvas;

    engine::Vec3 _startCameraPosition{0};
    float _startFieldOfView = 0;
};

}
