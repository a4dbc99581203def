#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/boot/project_context.h"
#include "framework/dependencies/binder.h"
#include "framework/dependencies/binder_mod.h"
#include "framework/loop/hooks.h"

namespace framework {

class BinderSystem;

// A binder that only wants to be named in the log.
struct RegisterBinder {
    std::string binderType;
    int priority = 0;

    static std::vector<RegisterBinder> all;
};
inline std::vector<RegisterBinder> RegisterBinder::all;

// The models of one scene, made by binders (see binder.h):
//
//     struct Models : ModelsContext {
//         void Bind() override { Add(GardenBind{}); }
//     };
class ModelsContext {
public:
    virtual ~ModelsContext() = default;
    static std::shared_ptr<ModelsContext> Empty();

    virtual void Bind() = 0;
    // For models that need no binder: append them.
    virtual void Create(std::vector<Dependency>&) {}

    // Each runs at once. What was bound before can already be found.
    void Add(Binder<>&& binder) { Run(binder, unload); }
    void Add(BinderMod<>&& modifier) { Run(modifier, unload); }
    void Add(BinderSystem&& system);

    const std::string& Key() const { return key; }

private:
    friend class SceneContext<void>;
    friend class BinderSystem;

    // Without a pool it gets the scene's.
    void Run(Binder<>& binder, UnloadPool* pool);
    void Run(BinderMod<>& modifier, UnloadPool* pool);

    void CreateBinders(const std::string& contextKey, UnloadPool& unload);
    void Unload();

    std::string key;  // of the scene context
    UnloadPool* unload = nullptr;
    std::vector<Dependency> dependenciesBinded;
    std::vector<Dependency> dependencies;
};

}
