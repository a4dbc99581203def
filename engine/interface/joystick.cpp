/*
 * Turns a finger held on a rectangle into a direction of length 1 or 0, and moves a target over
 * the x-z plane with it. A press only takes note of the finger; OnFrame looks it up again each
 * frame, steers by where it is now, and passes on to the waiting finger once it is gone. Positions
 * are kept in the space of the own rectangle, so base, knob and centre can be compared directly.
 */
#include "engine/interface/joystick.h"

#include "engine/interface/canvas.h"
#include "engine/time/time.h"

namespace engine {

namespace {

const Touch* FindDown(int finger) {
    const Touch* const touch = Input::FindTouch(finger);
    return touch && touch->phase != TouchPhase::Ended && touch->phase != TouchPhase::Cancelled ? touch : nullptr;
}

}

void Joystick::Describe(Fields<Joystick>& fields) {
    fields("speed", &Joystick::tmSpeed).Range(0, 1000);
    fields("target", &Joystick::target);
    fields("base", &Joystick::base);
    fields("knob", &Joystick::knob);
    fields("deadZone", &Joystick::deadZone).Range(0, 1000);
    fields("reach", &Joystick::reach).Range(1, 1000);
}

// The finger is kept while off; only the direction is cleared, so a finger still down is taken up
// again by the next OnFrame.
void Joystick::SetActivated(bool value) {
    isActivated = value;
    direction = Vec2(0);
    Show(value && finger != none);
}

void Joystick::OnPressed(const Touch& touch) {
    if (finger == none) Begin(touch);
    else nextFinger = touch.finger;
}

// Without a canvas the press is dropped and `finger` stays none. Steering to the centre itself
// gives distance 0, so base and knob start together and nothing moves yet.
void Joystick::Begin(const Touch& touch) {
    const Canvas* canvas = Canvas::Above(object);
    if (!canvas) return;
    finger = touch.finger;
    center = canvas->PointIn(*object.Get<Rectangle>(), touch.position);
    if (!isActivated) return;
    Show(true);
    Steer(center);
}

void Joystick::OnFrame() {
    if (finger == none) return;
    const Touch* touch = FindDown(finger);
    // Looked up before LetGo, which clears nextFinger too.
    const Touch* next = FindDown(nextFinger);
    if (!next) nextFinger = none;  // the next touch of this finger may be on a button
    const Canvas* canvas = Canvas::Above(object);
    if (!touch || !canvas) {
        LetGo();
        if (next) Begin(*next);
        return;
    }
    if (!isActivated) return;
    Steer(canvas->PointIn(*object.Get<Rectangle>(), touch->position));
    if (!target) return;
    target->transform.Translate(Vec3(direction.x, 0, direction.y) * (tmSpeed * Time::FrameTime()));
    onMoved();
}

// Beyond `reach` the centre is dragged along: with reach 140 and the finger 200 to the right, it
// moves 60 to the right. The strict comparison with deadZone also keeps a distance of 0 from being
// divided by.
void Joystick::Steer(Vec2 fingerAt) {
    const Vec2 way = fingerAt - center;
    const float distance = glm::length(way);
    direction = distance > deadZone ? way / distance : Vec2(0);
    if (distance > reach) center = fingerAt - direction * reach;
    if (base) base->transform.SetLocalPosition({center, 0});
    if (knob) knob->transform.SetLocalPosition({fingerAt, 0});
}

void Joystick::LetGo() {
    finger = nextFinger = none;
    direction = Vec2(0);
    Show(false);
}

void Joystick::Show(bool value) {
    visible = value;
    if (base) base->object.SetActive(value);
    if (knob) knob->object.SetActive(value);
}

}
