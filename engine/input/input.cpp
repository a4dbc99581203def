/*
 * Gathers what is reported between frames and turns it, once a frame, into what the game reads.
 * The report calls fill `fingers`, `keysPressedSince` and `typedSince`; BeginFrame hands these
 * over to `touches`, `pressed` and `typed`. The pointer skips this step and changes with the
 * report itself.
 */
#include "engine/input/input.h"

#include <algorithm>
#include <utility>

namespace engine {

Input::State Input::state;

const Touch* Input::FindTouch(int finger) {
    const auto found = std::find_if(state.touches.begin(), state.touches.end(),
                                    [&](const Touch& touch) { return touch.finger == finger; });
    return found == state.touches.end() ? nullptr : &*found;
}

bool Input::IsInUse() {
    const bool hasKeys = (state.keysDown | state.keysPressedSince | state.pressed) != 0;
    return hasKeys || !state.fingers.empty() || !state.touches.empty() || !state.typedSince.empty();
}

void Input::TouchDown(int finger, Vec2 position) {
    TouchUp(finger);  // the system may not have told
    state.fingers.push_back({finger, position});
    state.pointer = position;
}

void Input::TouchMove(int finger, Vec2 position) {
    for (Finger& each : state.fingers) {
        // A tap that is up but still waits for its turn keeps its place when the same finger comes
        // down again.
        if (each.finger == finger && !each.isUp) each.position = position;
    }
    state.pointer = position;
}

void Input::TouchUp(int finger) {
    for (Finger& each : state.fingers) {
        if (each.finger == finger) each.isUp = true;
    }
}

void Input::CancelTouches() {
    for (Finger& each : state.fingers) each.isUp = each.isCancelled = true;
}

void Input::KeyDown(Key key) {
    const std::uint32_t bit = 1u << static_cast<int>(key);
    // A key reported again while it is held is no new press. KeyUp leaves this bit, so a press
    // shorter than a frame still counts.
    if (!(state.keysDown & bit)) state.keysPressedSince |= bit;
    state.keysDown |= bit;
}

void Input::KeyUp(Key key) { state.keysDown &= ~(1u << static_cast<int>(key)); }

void Input::BeginFrame() {
    state.pressed = std::exchange(state.keysPressedSince, 0);
    // Cleared before the swap, or the last frame's text would come back as new.
    state.typed.clear();
    std::swap(state.typed, state.typedSince);

    std::erase_if(state.touches, [](const Touch& touch) {
        return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Cancelled;
    });
    std::erase_if(state.fingers, [](Finger& finger) {
        if (finger.isNew) {  // even the shortest tap or flick begins in one frame and ends in a later one
            // Two taps of finger 0 within one frame: the first begins in frame 1 and ends in 2,
            // the second begins in 3, when the ended touch is gone from the list.
            if (FindTouch(finger.finger)) return false;  // taps that came within one frame take their turns
            finger.isNew = false;
            state.touches.push_back({finger.finger, TouchPhase::Began, finger.start, Vec2(0), finger.start});
            return false;
        }
        for (Touch& touch : state.touches) {
            if (touch.finger != finger.finger) continue;
            touch.moved = finger.position - touch.position;
            touch.position = finger.position;
            // Cancelled is asked first, as CancelTouches sets `isUp` too.
            touch.phase = finger.isCancelled ? TouchPhase::Cancelled
                          : finger.isUp      ? TouchPhase::Ended
                          : touch.moved != Vec2(0) ? TouchPhase::Moved
                                                   : TouchPhase::Held;
        }
        return finger.isUp;
    });
}

}
