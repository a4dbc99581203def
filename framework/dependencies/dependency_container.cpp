/*
 * Files links under classes and finds them by exactly that class. The constructor throws if a
 * class is already taken, whereas Update replaces the entry. Models that Update or Remove push out
 * are kept until the frame ends.
 */
#include "framework/dependencies/dependency_container.h"

#include <stdexcept>

#include "engine/log/class_name.h"
#include "engine/objects/lifecycle.h"

namespace framework {

namespace {

// Offered with types A and B, one link gets two entries; offered without types, it gets one, under
// the object's own class, and a missing object throws there.
template<class Call>
void ForEachType(const Dependency& dependency, Call call) {
    if (dependency.types.empty()) call(dependency.link->GetType());
    for (const std::type_index type : dependency.types) call(type);
}

}

DependencyContainer::DependencyContainer(const std::vector<Dependency>& offered) {
    for (const Dependency& dependency : offered) {
        ForEachType(dependency, [&](std::type_index type) {
            if (dependencies.Add(type, dependency.link)) return;
            throw std::invalid_argument("two dependencies of the class " + engine::ClassName(type));
        });
    }
}

void DependencyContainer::Update(const Dependency& dependency) {
    ForEachType(dependency, [&](std::type_index type) {
        if (Link<IDependency>* const known = dependencies.Find(type)) {
            // Has to come before the assignment, which may drop the last owner.
            engine::Lifecycle::KeepUntilFrameEnd(known->Shared());
            *known = dependency.link;
        } else {
            dependencies.Add(type, dependency.link);
        }
    });
}

void DependencyContainer::Remove(std::type_index type) {
    if (const auto removed = dependencies.Remove(type)) engine::Lifecycle::KeepUntilFrameEnd(removed->Shared());
}

Link<IDependency> DependencyContainer::Find(std::type_index type) const {
    const Link<IDependency>* const found = dependencies.Find(type);
    return found ? *found : nullptr;
}

}
