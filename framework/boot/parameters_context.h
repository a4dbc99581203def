#pragma once

#include <concepts>
#include <memory>
#include <stdexcept>
#include <vector>

#include "engine/log/class_name.h"
#include "framework/boot/project_context.h"
#include "framework/dependencies/dependency.h"

namespace framework {

// The settings assets of one scene:
//
//     struct Parameters : ParametersContext {
//         void Create() override { Add(engine::Resources::Load<GardenSettings>("GardenSettings")); }
//     };
class ParametersContext {
public:
    virtual ~ParametersContext() = default;
    static std::shared_ptr<ParametersContext> Empty();

    virtual void Create() = 0;

    // An absent asset ends the scene's start.
    template<std::derived_from<IDependency> T>
    void Add(T* asset) {
        if (!asset) throw std::runtime_error("there is no settings asset " + engine::ShortClassName(typeid(T)));
        all.push_back(asset);
    }

private:
    friend class SceneContext<void>;

    std::vector<Dependency> all;
};

}
