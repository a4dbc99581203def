/*
 * Turns touches into the place of a content rectangle within its viewport. A press stops any glide
 * and notes the pointer, each drag moves the content by the way since then, and a release hands
 * the last bit of way to the routine Glide as its speed. Both drag and glide pass through
 * WithinBounds and MoveTo, so the limits hold and listeners hear of each step.
 */
#include "game/older/content_scroll.h"

#include "engine/input/input.h"
#include "engine/interface/canvas.h"

namespace game::older {

using engine::Touch;
using engine::Vec2;

void ContentScroll::Describe(engine::Fields<ContentScroll>& fields) {
    fields("layoutGroup", &ContentScroll::_layoutGroup);
    fields("content", &ContentScroll::_content).Required();
    fields("viewport", &ContentScroll::_viewport).Required();
    fields("sensitivity", &ContentScroll::_sensitivity);
    fields("maxInertiaForce", &ContentScroll::_maxInertiaForce);
    fields("decelerationMultiplier", &ContentScroll::_decelerationMultiplier);
    fields("isVertical", &ContentScroll::_isVertical);
    fields("isHorizontal", &ContentScroll::_isHorizontal);
}

void ContentScroll::CancelInertia() { _inertiaRoutine.Stop(); }

// Canvas units since the last step, along the directions that it scrolls in.
Vec2 ContentScroll::Way(const Touch& touch) const {
    const engine::Canvas* const canvas = engine::Canvas::Above(object);
    const Vec2 way = touch.position - _lastPointerPosition;
    // The flags count as 0 or 1, so a direction that is switched off loses its share of the way.
    return (canvas ? canvas->ToUnits(way) : way) * Vec2(_isHorizontal, _isVertical);
}

void ContentScroll::OnPressed(const Touch& touch) {
    // The first drag measures from here; without it the content would jump by the distance from
    // the previous touch.
    _lastPointerPosition = touch.position;
    CancelInertia();
    onPointerDown(touch);
}

void ContentScroll::OnDragged(const Touch& touch) {
    // Way reads the last pointer position, so that may be renewed only after this line.
    MoveTo(WithinBounds(_content->AnchoredPosition() + Way(touch) * _sensitivity));
    _lastPointerPosition = touch.position;
    onDrag(touch);
}

void ContentScroll::OnReleased(const Touch& touch) {
    onPointerUp(touch);
    // Limited for each axis by itself: with a limit of 60, a way of 90 becomes 60 units a frame. A
    // finger that rested gives 0, and then Glide only reports its end.
    const Vec2 fling = glm::clamp(Way(touch), Vec2(-_maxInertiaForce), Vec2(_maxInertiaForce));
    _inertiaRoutine = StartRoutine(Glide(fling));
}

void ContentScroll::MoveTo(Vec2 position) {
    _content->SetAnchoredPosition(position);
    onContentPositionChanged();
}

// At 0 it begins in the viewport's lower left corner. What fits stays there.
Vec2 ContentScroll::WithinBounds(Vec2 position) const {
    // Content 1000 wide in a viewport of 300 has 700 to spare and may stand from -700 to 0.
    // Smaller content has 0 to spare.
    const Vec2 spare = glm::max(_content->Size() - _viewport->Size(), Vec2(0));
    return glm::clamp(position, -spare, Vec2(0));
}

engine::Routine ContentScroll::Glide(Vec2 velocity) {
    const float speed = glm::length(velocity);
    // The speed is that of the release and stays fixed; the test for 0 also guards the division
    // below.
    while (speed > 0 && velocity != Vec2(0)) {
        const Vec2 target = WithinBounds(_content->AnchoredPosition() + velocity);
        // A fast fling slows more gently: with a multiplier of 1, a speed of 10 loses 0.1 a frame
        // and lasts about 100 frames, while 20 loses 0.05 and lasts about 400. The max keeps an
        // axis from turning back.
        const Vec2 slower = glm::max(glm::abs(velocity) - _decelerationMultiplier / speed, Vec2(0));
        velocity = glm::sign(velocity) * slower;
        // Nothing moved, so the content is at its edge and the rest of the speed is dropped.
        if (target == _content->AnchoredPosition()) break;
        MoveTo(target);
        co_await engine::NextFrame();
    }
    onInertiaEnd();
}

}
