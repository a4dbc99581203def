#pragma once

#include "framework/boot/models_context.h"

namespace framework {

// Groups what a feature binds: its Bind adds binders and modifiers, as a models context's does.
class BinderSystem {
public:
    virtual ~BinderSystem() = default;
    virtual void Bind() = 0;

    // The pool that its binders get. Without one, they get the scene's.
    void ConnectUnload(UnloadPool& pool) { unload = &pool; }
    // Binds everything, whatever its conditions say.
    void Connect(ModelsContext& models) {
        context = &models;
        Bind();
    }

protected:
    void Add(Binder<>&& binder) { context->Run(binder, unload); }
    void Add(BinderMod<>&& modifier) { context->Run(modifier, unload); }

    UnloadPool* unload = nullptr;

private:
    ModelsContext* context = nullptr;
};

}
