#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/rounds/resettable.h"

namespace game::rounds {

class ObjScore;
class Polyline;

// Drives an edible object along a path: vehicles, people who run, ducks. The object wakes, starts and stops it.
// Once eaten, such an object doesn't come back in the same round.
class PathMovement : public engine::Component, public IResettableFood {
public:
    static void Describe(engine::Fields<PathMovement>& fields);

    void AwakeActor();
    void StartActor();
    void OnEnableActor();

    void StartMovement();
    void StopMovement();
    void RestartMovement();  // one that was switched off on its way stays where it is

    int resetPriority() const override { return 0; }
    int postResetPriority() const override { return 10; }
    void ResetActor() override;
    void PostResetActor() override;

    float speed = 10;          // units a second, of which it goes 0.8
    float rotationSpeed = 2;   // share of the way to the right direction, a second
    bool moveToFirstPoint = true;  // from where it stands; else it begins on the first point
    bool lootMove = true;      // after the last node, on at `loopPoint`
    bool moveBack = false;     // after the last node, back
    bool randomPoints = false;
    engine::Ref<Polyline> path;  // without one it stays where it stands
    int startPoint = 0;
    int loopPoint = 0;

private:
    engine::Routine MovementProcess();
    void MoveTowards(engine::Vec3 target);
    void ChooseNextNode();
    engine::Vec3 GetRotatedVector(int index) const;  // in the world, as the map is turned in this round
    void TransposeToEndPoint();

    bool _isMoving = false;
    bool _pathFinished = false;
    int _targetIndex = 0;
    int _step = 1;  // -1 on its way back: others on the path have ways of their own
    float _startSpeed = 0;
    float _startRotationSpeed = 0;
    engine::RoutineHandle _movementProcess;
    ObjScore* _score = nullptr;  // from the awake call on
};

}
