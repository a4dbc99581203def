/*
 * Brings changes to a model's parts from callers that know only the base classes to listeners for
 * particular ones. Both calls go through TryInvoke, each with its own list, and listeners are
 * called only if model and component both fit.
 */
#pragma once

#include "framework/dependencies/model.h"
#include "framework/reactive/listener_lists.h"

namespace framework {

// Has no template parameters, so listeners for different pairs of classes can be held and called
// alike.
class IComponentListeners {
public:
    virtual ~IComponentListeners() = default;
    virtual void TryInvokeAdd(Model& model, ModelComponent& component) = 0;
    virtual void TryInvokeRemove(Model& model, ModelComponent& component) = 0;
};

// Who listens for parts of one class on models of another. Everything else is passed over.
template<class TModel, class TComponent>
class ComponentListeners final : public IComponentListeners {
public:
    using Listener = reactive::ActionListener<TModel*, TComponent*>;
    using Listeners = reactive::ListenerLists<Listener>;

    Listeners onAdd{8};
    Listeners onRemove{8};

    void TryInvokeAdd(Model& model, ModelComponent& component) override { TryInvoke(onAdd, model, component); }
    void TryInvokeRemove(Model& model, ModelComponent& component) override { TryInvoke(onRemove, model, component); }

private:
    static void TryInvoke(const Listeners& listeners, Model& model, ModelComponent& component) {
        // The casts also accept derived classes: listeners for a base class hear of everything
        // derived from it.
        TModel* const ownModel = dynamic_cast<TModel*>(&model);
        TComponent* const ownComponent = dynamic_cast<TComponent*>(&component);
        if (ownModel && ownComponent) listeners.Begin().Call(ownModel, ownComponent);
    }
};

}
