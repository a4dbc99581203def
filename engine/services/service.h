#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/application/shared_state.h"

namespace engine {

// Something outside the game that it has to ask: the phone, its store, an advertiser. Each has a small interface of
// its own. Behind it stands what the platform offers, or a stand-in on this machine that really works (local/).
//
// Requests return at once. Answers come in a later frame, on the main thread, and never while the game is paused.
template<class Interface>
class Service {
public:
    // The one in use: the local stand-in, if nothing else was set. Main thread only.
    static Interface& Current() { return *Shared(); }
    // For calls from other threads, which may still run while the game ends.
    static std::shared_ptr<Interface> Shared() {
        if (!*current) *current = Interface::MakeLocal();
        return *current;
    }
    static void SetCurrent(std::shared_ptr<Interface> service) { *current = std::move(service); }

    virtual ~Service() = default;

private:
    inline static SharedState<std::shared_ptr<Interface>> current;
};

// Tells what went wrong, or nothing.
using ServiceAnswer = std::function<void(const std::string& error)>;

}
