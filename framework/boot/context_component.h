#pragma once

#include <concepts>
#include <vector>

#include "framework/boot/controllers_context.h"
#include "framework/boot/models_context.h"
#include "framework/boot/parameters_context.h"
#include "framework/views/view.h"

namespace framework {

// Adds to a scene context what its class doesn't name: views, controllers, models, settings. The context lists it:
//
//     <GardenContext components="Bees"/>
class ContextComponent : public engine::Component {
public:
    std::vector<engine::Ref<View>> assets;  // templates: the scene gets a copy of each

    static void Describe(engine::Fields<ContextComponent>& fields) { fields("assets", &ContextComponent::assets); }

protected:
    // Each comes when the context's own step of that kind is over.
    virtual void CreateControllers() {}
    virtual void CreateParameters() {}
    virtual void CreateBinders() {}
    virtual void CreateModels(std::vector<Dependency>& /*models*/) {}

    // For the calls above.
    template<std::derived_from<IController> T>
    void Add() { controllers->Add<T>(); }
    template<std::derived_from<IDependency> T>
    void Load(T* asset) { parameters->Add(asset); }
    void AddBinder(Binder<>&& binder) { models->Add(std::move(binder)); }

private:
    friend class SceneContext<void>;

    ControllersContext* controllers = nullptr;
    ModelsContext* models = nullptr;
    ParametersContext* parameters = nullptr;
};

}
