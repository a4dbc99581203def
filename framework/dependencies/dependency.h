#pragma once

#include <typeindex>
#include <utility>
#include <vector>

#include "framework/dependencies/link.h"

namespace framework {

// Can be found by its class: models, settings assets, some views. Inherit it virtually.
class IDependency {
public:
    virtual ~IDependency() = default;
    std::type_index GetType() const { return typeid(*this); }
};

// Something on offer. Without `types` it is found under its own class, otherwise under these and no other.
struct Dependency {
    template<std::convertible_to<Link<IDependency>> Target>
    Dependency(Target link, std::vector<std::type_index> types = {}) : link(std::move(link)), types(std::move(types)) {}

    Link<IDependency> link;
    std::vector<std::type_index> types;
};

template<class... Types, class Target>
Dependency AsDependency(Target link) {
    return {std::move(link), {typeid(Types)...}};
}

// The classes of several, in their order.
inline std::vector<std::type_index> AsRequirements(const std::vector<Link<IDependency>>& dependencies) {
    std::vector<std::type_index> types;
    for (const Link<IDependency>& dependency : dependencies) types.push_back(dependency->GetType());
    return types;
}

}
