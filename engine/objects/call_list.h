#pragma once

#include <vector>

#include "engine/objects/object.h"

namespace engine {

enum class CallKind { PhysicsStep, Frame, LateFrame };

// The components that get one kind of call, in the order in which they became active. Safe to change while it runs.
class CallList {
public:
    explicit CallList(CallKind kind) : kind(static_cast<int>(kind)) {}

    void Add(Component& component);
    void Remove(Component& component);

    // Who joins meanwhile waits for the next time.
    template<class Call>
    void ForEach(Call call) {
        if (!isRunning && count < components.size()) Compact();
        const bool wasRunning = std::exchange(isRunning, true);
        const std::size_t end = components.size();
        for (std::size_t i = 0; i < end; ++i) {
            Component* const component = components[i];
            if (component) Guarded(component->object.name, [&] { call(*component); });
        }
        isRunning = wasRunning;
    }

private:
    void Compact();

    int kind;
    bool isRunning = false;
    std::size_t count = 0;
    std::vector<Component*> components;  // null where one has left
};

}
