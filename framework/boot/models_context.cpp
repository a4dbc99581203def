/*
 * Builds a scene's models by running binders and keeps them for unloading. A binder that is needed
 * gets its unload pool first, then yields its model, which is published under the scene's key and
 * remembered here. Modifiers and systems pass the same check but add nothing to the list
 * themselves.
 */
#include "framework/boot/models_context.h"

#include "engine/log/log.h"
#include "framework/boot/project_context.h"
#include "framework/dependencies/binder_system.h"

namespace framework {

std::shared_ptr<ModelsContext> ModelsContext::Empty() {
    struct EmptyContext final : ModelsContext {
        void Bind() override {}
    };
    return std::make_shared<EmptyContext>();
}

void ModelsContext::CreateBinders(const std::string& contextKey, UnloadPool& contextUnload) {
    key = contextKey;
    unload = &contextUnload;
    // Needs the key and the pool set above, as each Add inside it runs at once and uses them.
    Bind();
    for (const RegisterBinder& each : RegisterBinder::all) engine::Log::Error("Create: {} :: {}", each.binderType, each.priority);
}

void ModelsContext::Run(Binder<>& binder, UnloadPool* pool) {
    if (!IsNeeded(binder)) return;
    binder.ConnectUnload(pool ? *pool : *unload);
    const Dependency model = binder.GetDependency();
    // Published right away, so that binders run later can find this model.
    ProjectContext::data.Add(key, {model});
    dependenciesBinded.push_back(model);
}

void ModelsContext::Run(BinderMod<>& modifier, UnloadPool* pool) {
    if (!IsNeeded(modifier)) return;
    modifier.ConnectUnload(pool ? *pool : *unload);
    modifier.BindInternal();
}

void ModelsContext::Add(BinderSystem&& system) {
    if (!IsNeeded(system)) return;
    system.ConnectUnload(*unload);
    system.Connect(*this);
}

void ModelsContext::Unload() {
    for (const std::vector<Dependency>* const models : {&dependenciesBinded, &dependencies}) {
        // The size is read anew on each turn, so models appended meanwhile are reached too.
        for (std::size_t i = 0; i < models->size(); ++i) reactive::TryUnloadSingle((*models)[i].link);
    }
}

}
