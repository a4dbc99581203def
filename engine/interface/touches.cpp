/*
 * Turns the raw touches of a frame into presses, clicks and drags for components. A finger that
 * comes down gets one entry in a shared list, which holds what it met, presses and drags until it
 * lifts or is cancelled. Movement may turn a press into a drag or end it, and lifting releases
 * what is left. Listeners may change that list while they are being told, so the code works on
 * copies or finishes with an entry before it calls out.
 */
#include "engine/interface/touches.h"

#include <algorithm>

#include "engine/input/screen.h"
#include "engine/interface/control.h"
#include "engine/interface/interface.h"
#include "engine/log/log.h"
#include "engine/time/time.h"

namespace engine {

std::vector<Touches::Press> Touches::presses;
double Touches::surprise = 0;

namespace {

constexpr float dragInches = 0.06f;   // a finger that moves less still presses
constexpr float leaveInches = 0.12f;  // a finger may roll this far over a button's edge

// Climbs from the object to its root and takes the first active component that fits, so the
// nearest object wins, and within one object the order of its components.
template<class Listener>
Component* FindAbove(Object& object, const auto& isRight) {
    for (Object* each = &object; each; each = each->Parent()) {
        for (Component* component : each->Components()) {
            Listener* listener = component->IsActive() ? component->Type().Cast<Listener>(component) : nullptr;
            if (listener && isRight(*listener)) return component;
        }
    }
    return nullptr;
}

// An empty reference is passed over, so callers needn't ask whether there is a press or a drag.
template<class Listener>
void Tell(const Ref<Component>& component, void (Listener::*call)(const Touch&), const Touch& touch) {
    Component* const target = component.Get();
    if (!target) return;
    Guarded(target->object.name, [&] { (target->Type().Cast<Listener>(target)->*call)(touch); });
}

// A press is for all that listens to it on the object: a button, and what makes it move.
void TellPress(const Ref<Component>& pressed, void (Pressable::*call)(const Touch&), const Touch& touch, bool evenIfOff = false) {
    const Ref<Object> object = pressed ? &pressed->object : nullptr;
    // The object and the count are looked at anew in each round, as a listener may change both.
    // Releases come with evenIfOff, so that a component disabled during the press still lets go.
    for (int i = 0; object && i < static_cast<int>(object->Components().size()); ++i) {
        Component* const component = object->Components()[i];
        if (!component->Type().Cast<Pressable>(component) || !(component->IsEnabled() || evenIfOff)) continue;
        Tell<Pressable>(component, call, touch);
    }
}

bool IsStillOn(const Component& component, const Touch& touch) {
    // Without a rectangle the finger counts as having left. At 160 dots per inch the edge reaches
    // 19.2 pixels further out.
    const Rectangle* rectangle = component.object.Get<Rectangle>();
    return rectangle && rectangle->OnScreen().Grown(leaveInches * Screen::DotsPerInch()).Contains(touch.position);
}

}

void Touches::ScreenChanged() { surprise = 0.3; }

void Touches::HandleFrame(double seconds) {
    // One long frame takes off no more than longestFrame from the wait.
    surprise -= std::min<double>(seconds, Time::longestFrame);
    for (const Touch& touch : Input::Touches()) {
        if (touch.phase == TouchPhase::Began) {
            Begin(touch);
            continue;
        }
        // Calls may add presses and so move the list.
        const auto isOfFinger = [&](const Press& each) { return each.finger == touch.finger; };
        const auto found = std::find_if(presses.begin(), presses.end(), isOfFinger);
        if (found == presses.end()) continue;
        // A copy, because a reference into the list could dangle once a listener adds a press.
        Press press = *found;
        const bool isOver = touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled;
        if (isOver) End(press, touch);
        else Move(press, touch);
        // Searched for again, since the entry may have moved or be gone after the calls.
        const auto again = std::find_if(presses.begin(), presses.end(), isOfFinger);
        if (again == presses.end()) continue;
        if (isOver) presses.erase(again);
        else *again = press;
    }
}

void Touches::Begin(const Touch& touch) {
    // A finger has at most one entry; one left over from an earlier touch is dropped without a
    // release.
    std::erase_if(presses, [&](const Press& each) { return each.finger == touch.finger; });
    const Graphic* met = Interface::TopmostAt(touch.position);
    if (!met) return;
    Press press{.finger = touch.finger, .object = &met->object, .pressed = {}, .dragged = {}};
    press.pressed = PressableAt(met->object);
    // Only objects with a Control are held back. The entry stays, so the finger can still drag.
    if (press.pressed && press.pressed->object.Get<Control>() && IsScreenNew()) press.pressed = nullptr;
    // Listed before anyone is told, so that HandOver and HeldBy already find the finger from
    // within OnPressed.
    presses.push_back(press);
    TellPress(press.pressed, &Pressable::OnPressed, touch);
}

void Touches::Move(Press& press, const Touch& touch) {
    if (press.dragged) {
        if (touch.moved != Vec2(0)) Tell(press.dragged, &Draggable::OnDragged, touch);
        return;
    }
    const Vec2 way = touch.position - touch.start;
    // Asked once, when the finger first gets beyond 0.06 inches, or 9.6 pixels at 160 dots per
    // inch. If nothing wants that direction, this press never becomes a drag.
    if (!press.isDecided && press.object && glm::length(way) > dragInches * Screen::DotsPerInch()) {
        press.isDecided = true;
        press.dragged = FindAbove<Draggable>(*press.object, [&](const Draggable& each) { return each.WantsDrag(way); });
        if (press.dragged) {
            // A drag on another object takes the press away without a click; on the same object
            // both go on together.
            if (press.pressed && press.dragged->object.Id() != press.pressed->object.Id()) Release(press, touch, false);
            Tell(press.dragged, &Draggable::OnDragBegan, touch);
            return;
        }
    }
    // Leaving is final: coming back doesn't press again.
    if (press.pressed && !IsStillOn(*press.pressed, touch)) Release(press, touch, false);
}

void Touches::End(Press& press, const Touch& touch) {
    if (touch.phase == TouchPhase::Ended && !press.dragged) Move(press, touch);  // a flick may last no longer than a frame
    Release(press, touch, touch.phase == TouchPhase::Ended);
    Tell(press.dragged, &Draggable::OnDragEnded, touch);
}

void Touches::Release(Press& press, const Touch& touch, bool isClick) {
    // Cleared before the calls, so that each press is released once. Whether it is a click is
    // settled before OnReleased, which may move or switch off the component.
    const Ref<Component> released = press.pressed;
    press.pressed = nullptr;
    const bool wasOn = isClick && released && released->IsActive() && IsStillOn(*released, touch);
    TellPress(released, &Pressable::OnReleased, touch, true);
    if (wasOn) TellPress(released, &Pressable::OnClicked, touch);
}

Component* Touches::PressableAt(Object& met) {
    return FindAbove<Pressable>(met, [](const Pressable&) { return true; });
}

void Touches::HandOver(const Touch& touch, Component& pressable) {
    for (Press& press : presses) {
        if (press.finger != touch.finger) continue;
        const Ref<Component> before = press.pressed;
        // The entry is complete before anyone is told, and isn't touched afterwards. It starts
        // undecided, so the finger may still begin a drag.
        press = {.finger = touch.finger, .object = &pressable.object, .pressed = &pressable, .dragged = {}};
        TellPress(before, &Pressable::OnReleased, touch, true);
        TellPress(&pressable, &Pressable::OnPressed, touch);
        return;
    }
}

Object* Touches::HeldBy(int finger) {
    for (const Press& press : presses) {
        if (press.finger == finger) return press.object.Get();
    }
    return nullptr;
}

}
