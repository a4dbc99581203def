#pragma once

#include "engine/interface/rectangle.h"
#include "engine/tweens/tween.h"

// What can be done with a rectangle's place beside its anchors.
namespace engine {

inline TweenOf<Vec2> SlideTo(Rectangle& rectangle, Vec2 place, float seconds) {
    return TweenTo(rectangle, &Rectangle::AnchoredPosition, &Rectangle::SetAnchoredPosition, place, seconds);
}
// To the side only.
inline TweenOf<Vec2> SlideTo(Rectangle& rectangle, float x, float seconds) {
    return SlideTo(rectangle, Vec2(x, rectangle.AnchoredPosition().y), seconds);
}

}
