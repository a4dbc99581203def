#pragma once

#include <vector>

#include "engine/input/input.h"
#include "engine/interface/graphic.h"

namespace engine {

// Components that a finger can press. The press goes to the nearest object at or above what the finger meets that has
// any, and there to all of them.
class Pressable {
public:
    virtual void OnPressed(const Touch&) {}
    // Comes for every press, also when the finger has left, began to drag something else, or was cancelled.
    virtual void OnReleased(const Touch&) {}
    // After it, if the finger was lifted where it pressed.
    virtual void OnClicked(const Touch&) {}

protected:
    ~Pressable() = default;
};

// Components that a finger can drag, such as scroll views. The touch's place is in pixels.
class Draggable {
public:
    virtual void OnDragBegan(const Touch&) {}
    virtual void OnDragged(const Touch&) {}
    virtual void OnDragEnded(const Touch&) {}
    // Whether a drag in this direction is meant for it, or for the next one above.
    virtual bool WantsDrag(Vec2 /*way*/) const { return true; }

protected:
    ~Draggable() = default;
};

// Leads the player's fingers to what they meet. Each finger has targets of its own.
class Touches {
public:
    static void HandleFrame(double seconds);  // also while the game is paused, for what covers it
    static void Reset() {
        presses.clear();
        surprise = 0;
    }

    // A window has opened or closed: for a moment no control takes a finger, as it was on its way to what lay there before.
    static void ScreenChanged();
    static bool IsScreenNew() { return surprise > 0; }

    // What a press on this object goes to, or null.
    static Component* PressableAt(Object& met);
    // The finger lets go of what it presses, and goes on as if it had come down on `pressable`.
    static void HandOver(const Touch& touch, Component& pressable);
    // What a finger holds or drags; null if it met nothing.
    static Object* HeldBy(int finger);

private:
    struct Press {
        int finger;
        Ref<Object> object;  // what was met
        Ref<Component> pressed;
        Ref<Component> dragged;
        bool isDecided = false;  // whether it drags
    };

    static void Begin(const Touch& touch);
    static void Move(Press& press, const Touch& touch);
    static void End(Press& press, const Touch& touch);
    static void Release(Press& press, const Touch& touch, bool isClick);

    static std::vector<Press> presses;
    static double surprise;  // seconds until somebody can mean what he sees
};

}
