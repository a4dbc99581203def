/*
 * Moves an object from node to node with a routine that, once a frame, either picks the next node
 * or turns and takes a step. Positions are passed to ObjScore and not set on the transform here.
 * AwakeActor has to come first, since it finds that ObjScore and keeps the speeds that a reset
 * gives back. ResetActor only stops and restores; PostResetActor places the object and sets it
 * going again.
 */
#include "game/rounds/scenery/path_movement.h"

#include "engine/log/log.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/scenery/polyline.h"

namespace game::rounds {

using engine::Vec3;

void PathMovement::Describe(engine::Fields<PathMovement>& fields) {
    fields("speed", &PathMovement::speed).Range(0, 1000);
    fields("rotationSpeed", &PathMovement::rotationSpeed).Range(0, 1000);
    fields("moveToFirstPoint", &PathMovement::moveToFirstPoint);
    fields("lootMove", &PathMovement::lootMove);
    fields("moveBack", &PathMovement::moveBack);
    fields("randomPoints", &PathMovement::randomPoints);
    fields("path", &PathMovement::path);
    fields("startPoint", &PathMovement::startPoint);
    fields("loopPoint", &PathMovement::loopPoint);
}

void PathMovement::AwakeActor() {
    constexpr float slower = 0.8f;
    _targetIndex = startPoint;
    speed *= slower;
    // Kept after the slowing: a speed of 10 becomes 8, and a reset returns to 8 without slowing it
    // a second time.
    _startSpeed = speed;
    _startRotationSpeed = rotationSpeed;
    _score = object.Get<ObjScore>();
}

void PathMovement::StartActor() {
    if (!moveToFirstPoint) TransposeToEndPoint();
    StartMovement();
}

void PathMovement::OnEnableActor() {
    // Being enabled before AwakeActor has no effect, as there is no ObjScore to move yet.
    if (!_score) return;
    _targetIndex = startPoint;
    if (!moveToFirstPoint) TransposeToEndPoint();
    RestartMovement();
}

void PathMovement::StartMovement() {
    // The flag keeps a second call from starting a second routine, which would move the object
    // twice a frame.
    if (_isMoving || !path || !object.IsActive()) return;
    _isMoving = true;
    _movementProcess = StartRoutine(MovementProcess());
}

void PathMovement::StopMovement() {
    _movementProcess.Stop();
    _isMoving = false;
}

void PathMovement::RestartMovement() {
    // This switches between the two states: a call while it moves only stops it, and the next call
    // starts it.
    if (_isMoving) StopMovement();
    else StartMovement();
}

engine::Routine PathMovement::MovementProcess() {
    while (true) {
        co_await engine::EndOfFrame();
        const Vec3 target = GetRotatedVector(_targetIndex);
        // The routine idles on at the end of the path, so _isMoving stays set until StopMovement.
        if (_pathFinished) continue;
        const Vec3 way = target - transform.Position();
        // Squared distance, so a node counts as reached within one unit. The frame that picks a
        // new node makes no step.
        if (glm::dot(way, way) < 1) ChooseNextNode();
        else engine::Guarded(object.name, [&] { MoveTowards(target); });
    }
}

void PathMovement::MoveTowards(Vec3 target) {
    const float seconds = engine::Time::FrameTime();
    if (seconds == 0) return;  // what is set anew has moved, by a rounding error
    const engine::Quat wanted = engine::LookRotation(target - transform.Position());
    transform.SetRotation(glm::slerp(transform.Rotation(), wanted, std::clamp(rotationSpeed * seconds, 0.0f, 1.0f)));
    // The step follows the direction it now faces, not the straight line to the target, so corners
    // become curves. At speed 8 a frame of 0.02 seconds moves it 0.16 units.
    _score->UpdatePosition(transform.Position() + transform.Forward() * speed * seconds);
}

void PathMovement::ChooseNextNode() {
    const int count = static_cast<int>(path->nodes.size());
    if (randomPoints) {
        _targetIndex = engine::Random::Int(0, count);
        return;
    }
    _targetIndex += _step;
    if (_targetIndex >= 0 && _targetIndex < count) return;
    if (moveBack) {
        _step = -_step;
        // The index has already run past the end, so two steps back skip the node just reached: of
        // four nodes, 4 becomes 2, and at the other end -1 becomes 1. The clamp keeps a path of
        // one node at 0.
        _targetIndex = std::clamp(_targetIndex + 2 * _step, 0, count - 1);
    } else if (lootMove) {
        _targetIndex = loopPoint;
    } else {
        // The index must stay valid even now, because the routine looks the node up before it
        // checks _pathFinished.
        _targetIndex = count - 1;
        _pathFinished = true;
    }
}

Vec3 PathMovement::GetRotatedVector(int index) const {
    const Vec3 point = path->nodes.at(index) + path->transform.Position();
    const engine::Ref<engine::Object>& map = LocalInformation::locationGO;
    if (!map || !LocalInformation::round.place->isTurned) return point;
    // Turns the point around the world's origin, and only by the map's angle about the vertical
    // axis.
    return engine::FromAngles({0, map->transform.Angles().y, 0}) * point;
}

void PathMovement::TransposeToEndPoint() { _score->UpdatePosition(GetRotatedVector(startPoint)); }

void PathMovement::ResetActor() {
    StopMovement();
    _pathFinished = false;
    speed = _startSpeed;
    rotationSpeed = _startRotationSpeed;
    _targetIndex = startPoint;
    // One that was reset on its way back would otherwise leave the start point in the wrong
    // direction.
    _step = 1;
}

void PathMovement::PostResetActor() {
    if (!moveToFirstPoint) TransposeToEndPoint();
    StartMovement();
}

}
