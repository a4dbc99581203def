/*
 * Links parts to the window or part that holds them, running their hooks on the way in and Unload
 * on the way out. A part keeps its root and state while the root keeps the list. Releasing a part
 * releases its own parts in turn, so a tree comes apart from the top.
 */
#include "utilities/windows/window_context.h"

#include "engine/log/log.h"
#include "engine/objects/object.h"

namespace utilities::windows {

void WindowContext::ConnectPart(WindowComponentBehaviour& component, const std::vector<framework::Dependency>& dependencies) {
    if (component.connectState == ConnectState::Connected) return;
    component.Initialize();
    component.root = this;
    component.connectState = ConnectState::Connected;
    // Listed and marked as connected before the hooks run, so a part whose Init throws can still
    // be disconnected and unloaded.
    connections.push_back(&component);
    if (auto* const init = dynamic_cast<framework::IInit*>(&component)) init->Init();
    if (auto* const resolving = dynamic_cast<framework::IApplyResolving*>(&component)) {
        // Compares addresses, not contents: an empty list from the caller is still passed on.
        if (&dependencies == &unsaid) resolving->ApplyResolving();
        else framework::ApplyResolving(*resolving, dependencies);
    }
    if (auto* const play = dynamic_cast<framework::IBeginPlay*>(&component)) play->BeginPlay();
}

void WindowContext::Release(WindowComponentBehaviour& component) {
    component.root = nullptr;
    component.connectState = ConnectState::Disconnected;
    component.DisconnectAll();
}

bool WindowContext::Disconnect(WindowComponentBehaviour& component) {
    if (component.connectState != ConnectState::Connected || component.root != this) return false;
    if (auto* const unload = dynamic_cast<framework::IUnload*>(&component)) unload->Unload();
    Release(component);
    std::erase(connections, &component);
    return true;
}

void WindowContext::DisconnectAll() {
    // The list is emptied first, so what hooks connect or disconnect can't disturb the loop.
    for (const engine::Ref<WindowComponentBehaviour>& part : std::exchange(connections, {})) {
        if (!part || part->connectState != ConnectState::Connected) continue;
        if (auto* const unload = dynamic_cast<framework::IUnload*>(part.Get())) {
            engine::Guarded(part->object.name, [&] { unload->Unload(); });
        }
        Release(*part);
    }
}

bool WindowComponentBehaviour::Disconnect() {
    if (connectState == ConnectState::Disconnected) return true;
    return root && root->Disconnect(*this);
}

}
