/*
 * Passes connecting and disconnecting on to a scene context and keeps one unload pool per
 * controller there. Without a context, connecting and disconnecting do nothing and ConnectedTo is
 * empty, but UnloadPoolOf throws.
 */
#include "framework/controllers/controller.h"

#include <algorithm>
#include <stdexcept>

#include "framework/boot/scene_context.h"

namespace framework {

void ConnectIn(SceneContext<>* context, IController& system, const std::shared_ptr<IController>& controller) {
    if (context) context->ConnectController(system, controller);
}

void Disconnect(IController& system, IController& controller, SceneContext<>* context) {
    if (context) context->DisconnectController(system, controller);
}

std::vector<std::shared_ptr<IController>> ConnectedTo(const IController& system, SceneContext<>* context) {
    // A copy that shares ownership, so callers can disconnect controllers while they loop over it.
    std::vector<std::shared_ptr<IController>> connected;
    const auto* const links = context ? context->controllers->ConnectedTo(typeid(system)) : nullptr;
    if (!links) return connected;
    for (const Link<IController>& each : *links) connected.push_back(each.Shared());
    std::reverse(connected.begin(), connected.end());
    return connected;
}

bool IsConnectedTo(const IController& system, const IController& controller, SceneContext<>* context) {
    const auto connected = ConnectedTo(system, context);
    return std::any_of(connected.begin(), connected.end(), [&](const auto& each) { return each.get() == &controller; });
}

UnloadPool& UnloadPoolOf(IController& controller) {
    if (!ProjectContext::scene) throw engine::MissingObject();
    return UnloadPoolOf(controller, *ProjectContext::scene);
}

UnloadPool& UnloadPoolOf(IController& controller, SceneContext<>& context) {
    // Looked up before isOver is checked: the flag only stops new pools from being made.
    if (const auto* const own = context.unloads.Find(&controller)) return *own->pool;
    if (context.isOver) throw engine::MissingObject();
    // Empty until a shared_ptr owns the controller, so a call from its constructor ends in the
    // throw below.
    const std::shared_ptr<IController> owner = controller.weak_from_this().lock();
    if (!owner) throw std::logic_error("a controller has no pool before its Init");
    context.unloads.Add(&controller, {std::make_shared<UnloadPool>(), owner});
    return *context.unloads.Find(&controller)->pool;
}

// Made at the first call. Having a class of its own keeps its connections apart, as ConnectedTo
// looks them up by the system's class.
IController& Controller::Root() {
    struct RootSystem final : IController {};
    static RootSystem root;
    return root;
}

}
