/*
 * Compares the screen's turn with the last known one in each frame, and raises events when they
 * differ. One shared state holds the orientation, the events and the task that watches, so all
 * callers see the same value.
 */
#include "utilities/device/screen_orientation_utility.h"

#include "engine/application/shared_state.h"
#include "engine/flow/task.h"

namespace utilities::device {

namespace {

struct State {
    // The members below are initialised before this body runs, so the task finds a valid
    // orientation and its events. It keeps the pointer, so the state must stay in place.
    State() { Listen(this); }

    // Ends with the application, and this state with it.
    static engine::Task<> Listen(State* state) {
        while (true) {
            if (state->orientation != engine::Screen::Turn()) {
                // Stored before the events are raised, so that listeners who ask for the
                // orientation get the new one.
                state->orientation = engine::Screen::Turn();
                state->onChange();
                // A change to Automatic raises `onChange` alone.
                if (ScreenOrientationUtility::IsPortrait(state->orientation)) state->onPortrait();
                else if (ScreenOrientationUtility::IsLandscape(state->orientation)) state->onLandscape();
            }
            co_await engine::Frames(1);
        }
    }

    engine::Orientation orientation = engine::Screen::Turn();
    engine::Event<> onChange;
    engine::Event<> onPortrait;
    engine::Event<> onLandscape;
};
engine::SharedState<State> state;

}

engine::Orientation ScreenOrientationUtility::orientation() { return state->orientation; }
engine::Event<>& ScreenOrientationUtility::onChange() { return state->onChange; }
engine::Event<>& ScreenOrientationUtility::onPortrait() { return state->onPortrait; }
engine::Event<>& ScreenOrientationUtility::onLandscape() { return state->onLandscape; }

void ScreenOrientationUtility::Apply(const std::function<void()>& portrait, const std::function<void()>& landscape,
                                     const std::function<void()>& other) {
    // The chosen function must not be empty, or the call throws `std::bad_function_call`.
    if (IsPortrait()) portrait();
    else if (IsLandscape()) landscape();
    else other();
}

}
