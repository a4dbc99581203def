/*
 * Keeps a scene's controllers in two groups: the systems, which Init makes from the queued
 * factories, and those connected later under a system's class. Unload takes the connected ones
 * first, then the systems.
 */
#include "framework/boot/controllers_context.h"

#include "framework/loop/dispatch.h"

namespace framework {

std::shared_ptr<ControllersContext> ControllersContext::Empty() {
    struct EmptyContext final : ControllersContext {
        void Create() override {}
    };
    return std::make_shared<EmptyContext>();
}

std::vector<Link<IController>>* ControllersContext::ConnectedTo(std::type_index systemClass) {
    const auto* const known = controllers.Find(systemClass);
    return known ? known->get() : nullptr;
}

void ControllersContext::Connect(std::type_index systemClass, const std::shared_ptr<IController>& controller) {
    if (!ConnectedTo(systemClass)) controllers.Add(systemClass, std::make_shared<std::vector<Link<IController>>>());
    ConnectedTo(systemClass)->push_back(controller);
}

void ControllersContext::Init(const engine::CancellationToken& token) {
    // The queue is emptied before the first factory runs, so a second Init makes nothing twice.
    // Cancelling midway drops the factories that are left.
    for (const auto& make : std::exchange(initLazyList, {})) {
        EndIfCancelled(token);
        systems.push_back(make());
    }
}

void ControllersContext::Unload() {
    // Copies the pointers only: the lists cleared here are the ones in use.
    const auto lists = controllers;  // an Unload may ask for the list of another class
    for (const auto& [systemClass, connected] : lists.Entries()) TryUnloadAndClear(*connected);
    reactive::TryUnload(systems);
}

}
