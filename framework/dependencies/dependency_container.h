#pragma once

#include <typeindex>
#include <vector>

#include "framework/dependencies/dependency.h"
#include "framework/placed_map.h"

namespace framework {

// What one scene context offers, at most one of each class.
class DependencyContainer {
public:
    DependencyContainer() = default;
    // Two of one class are a mistake here: throws std::invalid_argument.
    explicit DependencyContainer(const std::vector<Dependency>& dependencies);

    // Takes the place of what stands under the same class.
    void Update(const Dependency& dependency);
    void Remove(std::type_index type);

    // Only what was offered under exactly this class. Missing if there is none, or if it has died.
    Link<IDependency> Find(std::type_index type) const;

    auto Entries() const { return dependencies.Entries(); }

private:
    PlacedMap<std::type_index, Link<IDependency>> dependencies;
};

}
