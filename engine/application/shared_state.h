#pragma once

#include <optional>

#include "engine/application/application.h"

namespace engine {

// Static state of one concern, gathered in a struct. It is made at its first use and ends when the application stops,
// so that no test and no restarted game meets what the last one left. Main thread only.
//
//     struct State { int wins = 0; };
//     SharedState<State> state;
//     ...
//     ++state->wins;
template<class T>
class SharedState {
public:
    T* operator->() {
        if (!value) {
            value.emplace();
            Application::onStop.AddFunction(this, [this] { value.reset(); });
        }
        return &*value;
    }
    T& operator*() { return *operator->(); }
    // Whether anybody has used it.
    explicit operator bool() const { return value.has_value(); }

private:
    std::optional<T> value;
};

}
