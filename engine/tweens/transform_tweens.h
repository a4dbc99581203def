#pragma once

#include "engine/tweens/tween.h"

// What can be done with an object's place. A Component hands over its `transform`.
namespace engine {

enum class Axis { X, Y, Z };

// In the world, or beside the parent.
TweenOf<Vec3> MoveTo(Transform& transform, Vec3 position, float seconds);
TweenOf<Vec3> MoveLocalTo(Transform& transform, Vec3 position, float seconds);
TweenOf<float> MoveLocalTo(Transform& transform, Axis axis, float position, float seconds);

TweenOf<Vec3> ScaleTo(Transform& transform, Vec3 scale, float seconds);
TweenOf<float> ScaleTo(Transform& transform, Axis axis, float scale, float seconds);
inline TweenOf<Vec3> ScaleTo(Transform& transform, float scale, float seconds) {
    return ScaleTo(transform, Vec3(scale), seconds);
}

// By the shortest way.
TweenOf<Quat> TurnTo(Transform& transform, const Quat& rotation, float seconds);
TweenOf<Quat> TurnLocalTo(Transform& transform, const Quat& rotation, float seconds);
inline TweenOf<Quat> TurnTo(Transform& transform, Vec3 angles, float seconds) {
    return TurnTo(transform, FromAngles(angles), seconds);
}
inline TweenOf<Quat> TurnLocalTo(Transform& transform, Vec3 angles, float seconds) {
    return TurnLocalTo(transform, FromAngles(angles), seconds);
}
// One world angle as a plain number: from 10 to 350 it turns 340 degrees. Whole turns need this one.
TweenOf<float> TurnTo(Transform& transform, Axis axis, float degrees, float seconds);

// A blow: out by `strength`, then swings that die down, and back where it was.
struct Swings {
    int perSecond = 10;
    float back = 1;  // how far it swings to the other side: 0 not at all, 1 as far
};
Tween PunchPosition(Transform& transform, Vec3 strength, float seconds, Swings swings = {});
Tween PunchScale(Transform& transform, Vec3 strength, float seconds, Swings swings = {});
Tween PunchAngles(Transform& transform, Vec3 strength, float seconds, Swings swings = {});

// Trembling that dies down and ends where it began.
struct Trembling {
    int perSecond = 10;
    float randomness = 90;  // degrees by which each swing misses the way straight back; 0 stays on one line
};
Tween ShakePosition(Transform& transform, Vec3 strength, float seconds, Trembling trembling = {});
Tween ShakeScale(Transform& transform, Vec3 strength, float seconds, Trembling trembling = {});
Tween ShakeAngles(Transform& transform, Vec3 strength, float seconds, Trembling trembling = {});

}
