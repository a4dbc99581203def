/*
 * Stores dependencies by context and finds them by class. Containers that are replaced or removed
 * as a whole are kept until the frame ends, so pointers taken from them last through the calls
 * that are still running. A new context key also gets a table in ProjectContext::components, which
 * is removed together with its container.
 */
#include "framework/boot/project_data.h"

#include <memory>

#include "engine/objects/lifecycle.h"
#include "framework/boot/project_components.h"

namespace framework {

namespace {

void LetGo(DependencyContainer container) {
    engine::Lifecycle::KeepUntilFrameEnd(std::make_shared<DependencyContainer>(std::move(container)));
}

}

void ProjectData::Add(const std::string& contextKey, const std::vector<Dependency>& dependencies) {
    if (DependencyContainer* const known = contexts.Find(contextKey)) {
        for (const Dependency& dependency : dependencies) known->Update(dependency);
        return;
    }
    // Built before anything is stored: if the list holds two of one class this throws, and neither
    // a table nor a container is left under the key.
    DependencyContainer container(dependencies);
    ProjectContext::components.tables.Add(contextKey, {});
    contexts.Add(contextKey, std::move(container));
}

void ProjectData::Remove(std::string_view contextKey, const IDependency& dependency) {
    const std::type_index type = dependency.GetType();
    tempContainer.Remove(type);
    viewsContainer.Remove(type);
    if (DependencyContainer* const container = contexts.Find(contextKey)) container->Remove(type);
}

void ProjectData::Remove(std::string_view contextKey) {
    if (auto removed = contexts.Remove(contextKey)) LetGo(std::move(*removed));
    ProjectContext::components.tables.Remove(contextKey);
}

Link<IDependency> ProjectData::Find(std::type_index type, std::optional<std::string_view> contextKey) const {
    Link<IDependency> found;
    // Returning true ends the search, so the first container that has the class wins.
    SearchContainers(contextKey, [&](const DependencyContainer& container) {
        found = container.Find(type);
        return bool(found);
    });
    return found;
}

void ProjectData::SetTemporary(DependencyContainer container) { LetGo(std::exchange(tempContainer, std::move(container))); }
void ProjectData::SetViews(DependencyContainer container) { LetGo(std::exchange(viewsContainer, std::move(container))); }

}
