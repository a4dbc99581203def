#include "framework/boot/controllers_context.h"

#include "framework/loop/dispatch.h"

namespace framework {

std::shared_ptr<ControllersContext> ControllersContext::Empty() {
    struct EmptyContext final : ControllersContext {
        void Create() override {}
    };
    return std::make_shared<EmptyContext>();
}

std::vector<Link<IController>>& ControllersContext::ConnectedTo(std::type_index systemClass) {
    controllers.Add(systemClass, {});
    return *controllers.Find(systemClass);
}

void ControllersContext::Init(const engine::CancellationToken& token) {
    for (const auto& make : std::exchange(initLazyList, {})) {
        EndIfCancelled(token);
        systems.push_back(make());
    }
}

void ControllersContext::Unload() {
    const auto connected = controllers;  // an Unload may connect and disconnect others
    for (const auto& [systemClass, listed] : connected.Entries()) reactive::TryUnload(listed);
    reactive::TryUnload(systems);
}

}
