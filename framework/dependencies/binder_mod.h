#pragma once

#include "framework/boot/project_context.h"
#include "framework/reactive/unload.h"

namespace framework {

template<class T = void>
class BinderMod;

// Changes a model that another binder has made. Used once and dropped, as binders are.
template<>
class BinderMod<void> {
public:
    virtual ~BinderMod() = default;
    virtual void BindInternal() = 0;
    void ConnectUnload(reactive::UnloadPool& pool) { unload = &pool; }

protected:
    reactive::UnloadPool* unload = nullptr;
};

// Without such a model nothing happens.
template<class T>
class BinderMod : public BinderMod<> {
public:
    void BindInternal() final {
        if (const Link<T> model = ProjectContext::data.Get<T>()) Bind(*model);
    }

protected:
    virtual void Bind(T& model) = 0;
};

}
