#pragma once

#include "framework/boot/models_context.h"

namespace framework {

// Groups what a feature binds: its Bind adds binders and modifiers, as a models context's does.
class BinderSystem {
public:
    virtual ~BinderSystem() = default;
    virtual void Bind() = 0;
    void Connect(ModelsContext& models) { context = &models; }

protected:
    void Add(Binder<>&& binder) { context->Add(std::move(binder)); }
    void Add(BinderMod<>&& modifier) { context->Add(std::move(modifier)); }

private:
    ModelsContext* context = nullptr;
};

}
