/*
 * Keeps component types by their authored name; the map is made at first use, so static
 * initialization order doesn't matter, and a repeated name leads to the later type.
 */
#include "engine/objects/component_type.h"

#include <map>

namespace engine {

int ComponentType::nextTarget = 0;

namespace {

std::map<std::string, ComponentType*, std::less<>>& ByName() {
    static std::map<std::string, ComponentType*, std::less<>> types;
    return types;
}

}

void ComponentTypes::Add(std::string name, ComponentType& type) {
    type.name = name;
    ByName()[std::move(name)] = &type;
}

const ComponentType* ComponentTypes::Find(std::string_view name) {
    const auto found = ByName().find(name);
    return found == ByName().end() ? nullptr : found->second;
}

}
