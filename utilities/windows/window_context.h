#pragma once

#include <concepts>
#include <vector>

#include "engine/objects/component_type.h"
#include "framework/dependencies/resolve.h"

namespace utilities::windows {

class WindowComponentBehaviour;

// A window or a part of one: it connects further parts and gives them the hooks that they have (framework/loop/hooks.h).
// What a hook throws reaches whoever connects.
class WindowContext : public engine::Component {
public:
    // Comes before all hooks: once for a window, and whenever a part is connected.
    virtual void Initialize() {}

    // For all connected parts, or those of class T, that want to hear when what they show may have changed.
    template<class T = WindowComponentBehaviour>
    void UpdateConnections();

    // A connected part is unloaded first.
    template<std::derived_from<WindowComponentBehaviour> T>
    T& Reconnect(T& component, const std::vector<framework::Dependency>& dependencies = unsaid) {
        Disconnect(component);
        return Connect(component, dependencies);
    }
    // Several, in their order. So do the other two.
    template<std::derived_from<WindowComponentBehaviour> T>
    void Reconnect(const std::vector<engine::Ref<T>>& components) {
        for (const engine::Ref<T>& each : components) Reconnect(*each);
    }

protected:
    // Nothing happens to a part that is connected already. With dependencies, it finds them ahead of everything else.
    template<std::derived_from<WindowComponentBehaviour> T>
    T& Connect(T& component, const std::vector<framework::Dependency>& dependencies = unsaid) {
        ConnectPart(component, dependencies);
        return component;
    }
    template<std::derived_from<WindowComponentBehaviour> T>
    void Connect(const std::vector<engine::Ref<T>>& components, const std::vector<framework::Dependency>& dependencies = unsaid) {
        for (const engine::Ref<T>& each : components) Connect(*each, dependencies);
    }
    // False if it isn't connected here.
    bool Disconnect(WindowComponentBehaviour& component);
    template<std::derived_from<WindowComponentBehaviour> T>
    void Disconnect(const std::vector<engine::Ref<T>>& components) {
        for (const engine::Ref<T>& each : components) Disconnect(*each);
    }
    // Goes on past a part that fails, and logs it.
    void DisconnectAll();

    const std::vector<engine::Ref<WindowComponentBehaviour>>& ForEachConnections() const { return connections; }

private:
    friend class WindowComponentBehaviour;

    // No list at all: what the last one holds is still found first. An empty one takes its place.
    inline static const std::vector<framework::Dependency> unsaid;

    void ConnectPart(WindowComponentBehaviour& component, const std::vector<framework::Dependency>& dependencies);
    static void Release(WindowComponentBehaviour& component);

    std::vector<engine::Ref<WindowComponentBehaviour>> connections;
};

enum class ConnectState { None, Disconnected, Connected };  // None: it never was

// A part of a window: a row, a block, a card. Whoever connects it is its root.
class WindowComponentBehaviour : public WindowContext {
public:
    WindowContext* Root() const { return root.Get(); }
    ConnectState State() const { return connectState; }

protected:
    // From its root. False if it was never connected.
    bool Disconnect();

private:
    friend class WindowContext;

    engine::Ref<WindowContext> root;
    ConnectState connectState = ConnectState::None;
};

template<class T>
void WindowContext::UpdateConnections() {
    for (const engine::Ref<WindowComponentBehaviour>& part : std::vector(connections)) {
        if (!dynamic_cast<T*>(part.Get())) continue;
        if (auto* const connection = dynamic_cast<framework::IUpdateConnection*>(part.Get())) connection->UpdateConnection();
    }
}

}
