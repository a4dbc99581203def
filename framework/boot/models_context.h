#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/boot/project_context.h"
#include "framework/dependencies/binder.h"
#include "framework/loop/hooks.h"

namespace framework {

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

    // Runs it at once. What was bound before can already be found.
    void Add(Binder<>&& binder);

    const std::string& Key() const { return key; }

private:
    friend class SceneContext<void>;

    void CreateBinders(const std::string& contextKey, UnloadPool& unload);
    void Unload();

    std::string key;  // of the scene context
    UnloadPool* unload = nullptr;
    std::vector<Dependency> dependenciesBinded;
    std::vector<Dependency> dependencies;
};

}
