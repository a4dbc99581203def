/*
 * Files a model's parts by class, changing the model's own dictionary before
 * ProjectContext::components hears of it.
 */
#include "framework/dependencies/model.h"

#include "framework/boot/project_components.h"

namespace framework {

bool Model::AddComponent(std::type_index type, const std::shared_ptr<ModelComponent>& component) {
    if (components.ContainsKey(type)) return false;
    components.Add(type, component);
    ProjectContext::components.Add(*this, component);
    return true;
}

bool Model::RemoveComponent(std::type_index type) {
    const std::shared_ptr<ModelComponent>* const found = components.TryGetValue(type);
    if (!found) return false;
    // Copied because found points into the dictionary, and the part is still needed after its
    // removal.
    const std::shared_ptr<ModelComponent> component = *found;
    components.Remove(type);
    ProjectContext::components.Remove(*this, component);
    return true;
}

}
