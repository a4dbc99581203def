#pragma once

#include <concepts>
#include <memory>
#include <string>
#include <typeinfo>
#include <vector>

#include "framework/boot/project_context.h"
#include "framework/loop/hooks.h"

// Controllers come with their scene (see controllers_context.h), or are connected under one of those while it runs:
//
//     void HiveController::BeginPlay() {
//         for (int i = 0; i < 7; ++i) Connect(*this, std::make_shared<BeeController>());
//     }
//
// Connecting calls Init, ApplyResolving and BeginPlay, and then the ticks. Disconnecting ends the ticks, calls Unload,
// empties the controller's pool and disconnects what was connected under it.
namespace framework {

// What runs a feature: any class that has this. Inherit it virtually.
class IController : public std::enable_shared_from_this<IController> {
public:
    virtual ~IController() = default;
};

void ConnectIn(SceneContext<>* context, IController& system, const std::shared_ptr<IController>& controller);

// In `context`, or nowhere without one. The controller comes back; what a hook throws reaches the caller.
template<std::derived_from<IController> T>
std::shared_ptr<T> Connect(IController& system, std::shared_ptr<T> controller,
                           SceneContext<>* context = ProjectContext::Current()) {
    ConnectIn(context, system, controller);
    return controller;
}
template<std::derived_from<IController> T>
void Connect(IController& system, const std::vector<std::shared_ptr<T>>& controllers,
             SceneContext<>* context = ProjectContext::Current()) {
    for (const auto& controller : controllers) Connect(system, controller, context);
}

// Makes a controller that finds `dependencies` ahead of everything else. Null without a context.
template<std::derived_from<IController> T>
std::shared_ptr<T> Connect(IController& system, const std::vector<Dependency>& dependencies,
                           SceneContext<>* context = ProjectContext::Current()) {
    if (!context) return nullptr;
    ProjectContext::data.SetTemporary(DependencyContainer(dependencies));
    return Connect(system, std::make_shared<T>(), context);
}

void Disconnect(IController& system, IController& controller, SceneContext<>* context = ProjectContext::Current());
template<std::derived_from<IController> T>
void Disconnect(IController& system, const std::vector<std::shared_ptr<T>>& controllers,
                SceneContext<>* context = ProjectContext::Current()) {
    for (const auto& controller : controllers) Disconnect(system, *controller, context);
}

// What was connected under controllers of the class of `system`, last connected first.
std::vector<std::shared_ptr<IController>> ConnectedTo(const IController& system,
                                                      SceneContext<>* context = ProjectContext::Current());
bool IsConnectedTo(const IController& system, const IController& controller,
                   SceneContext<>* context = ProjectContext::Current());

// Those of class T. `call` may disconnect any of them.
template<class T, class Call>
void ForEachConnected(const IController& system, Call call, SceneContext<>* context = ProjectContext::Current()) {
    for (const auto& controller : ConnectedTo(system, context)) {
        T* const wanted = dynamic_cast<T*>(controller.get());
        if (wanted && IsConnectedTo(system, *controller, context)) call(*wanted);
    }
}
template<class T = IController>
void DisconnectAll(IController& system, SceneContext<>* context = ProjectContext::Current()) {
    ForEachConnected<T>(system, [&](IController& controller) { Disconnect(system, controller, context); }, context);
}
template<class T = IController>
void UpdateConnections(const IController& system) {
    ForEachConnected<T>(system, [](T& controller) {
        if (auto* const connection = dynamic_cast<IUpdateConnection*>(&controller)) connection->UpdateConnection();
    });
}

// The controller's own pool, made at the first call: it ends when the controller is disconnected or the scene ends.
// Whoever has one stays alive as long as it. Constructors can't ask for it yet, and once the scene has ended nobody can.
UnloadPool& UnloadPoolOf(IController& controller);
UnloadPool& UnloadPoolOf(IController& controller, SceneContext<>& context);

// For controllers that belong to no system in particular.
class Controller {
public:
    static IController& Root();

    template<std::derived_from<IController> T>
    static std::shared_ptr<T> Connect() { return framework::Connect(Root(), std::make_shared<T>()); }
    template<std::derived_from<IController> T>
    static std::shared_ptr<T> Connect(const std::vector<Dependency>& dependencies) {
        return framework::Connect<T>(Root(), dependencies);
    }
    static void Connect(const std::shared_ptr<IController>& controller) { framework::Connect(Root(), controller); }
    template<std::derived_from<IController> T>
    static void Connect(const std::vector<std::shared_ptr<T>>& controllers) { framework::Connect(Root(), controllers); }
    // One or several, under a system that they do belong to.
    template<class Controllers>
    static void Connect(IController& system, const Controllers& controllers) { framework::Connect(system, controllers); }
    static void Disconnect(IController& controller, SceneContext<>* context = ProjectContext::Current()) {
        framework::Disconnect(Root(), controller, context);
    }
    static void Disconnect(IController& system, IController& controller, SceneContext<>* context = ProjectContext::Current()) {
        framework::Disconnect(system, controller, context);
    }
};

}
