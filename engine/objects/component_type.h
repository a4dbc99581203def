#pragma once

#include <string>
#include <type_traits>
#include <typeindex>
#include <typeinfo>
#include <utility>
#include <vector>

#include "engine/data/describe.h"
#include "engine/data/kinds.h"
#include "engine/objects/component.h"

namespace engine {

// Which calls a component class overrides; the engine makes no others.
struct ComponentCalls {
    bool physicsStep = false;
    bool frame = false;
    bool lateFrame = false;
    bool moved = false;
    bool touch = false;  // triggers and contacts
};

// What the engine knows of a component class: one for each class, made when it is first used.
class ComponentType {
public:
    std::string name;  // as in authored data; empty until the class is registered
    ComponentCalls calls;
    bool isCreatedFirst = false;  // `static constexpr bool isCreatedFirst = true;` in the class asks for it
    const Description* description = nullptr;
    Component* (*make)() = nullptr;
    void* (*whole)(Component*) = nullptr;  // the component as its own class, which the fields' offsets count from

    // The component as another class or interface, or null. Looked up once for each pair of classes.
    template<class T>
    T* Cast(Component* component) const {
        static const int target = nextTarget++;
        if (target >= static_cast<int>(casts.size())) casts.resize(target + 1, unknown);
        if (casts[target] == unknown) {
            T* const found = dynamic_cast<T*>(component);
            casts[target] = found ? reinterpret_cast<char*>(found) - reinterpret_cast<char*>(component) : none;
        }
        if (casts[target] == none) return nullptr;
        return reinterpret_cast<T*>(reinterpret_cast<char*>(component) + casts[target]);
    }

private:
    static constexpr std::ptrdiff_t unknown = std::numeric_limits<std::ptrdiff_t>::max();
    static constexpr std::ptrdiff_t none = unknown - 1;
    static int nextTarget;

    mutable std::vector<std::ptrdiff_t> casts;
};

template<auto Method, auto Base>
inline constexpr bool overrides = !std::is_same_v<decltype(Method), decltype(Base)>;

template<class T>
ComponentType& TypeOf() {
    static_assert(std::is_base_of_v<Component, T>);
    static ComponentType type = [] {
        ComponentType made;
        made.calls = {
            .physicsStep = overrides<&T::OnPhysicsStep, &Component::OnPhysicsStep>,
            .frame = overrides<&T::OnFrame, &Component::OnFrame>,
            .lateFrame = overrides<&T::OnLateFrame, &Component::OnLateFrame>,
            .moved = overrides<&T::OnMoved, &Component::OnMoved>,
            .touch = overrides<&T::OnTriggerEnter, &Component::OnTriggerEnter> ||
                     overrides<&T::OnTriggerExit, &Component::OnTriggerExit> ||
                     overrides<&T::OnTouched, &Component::OnTouched>,
        };
        if constexpr (requires { T::isCreatedFirst; }) made.isCreatedFirst = T::isCreatedFirst;
        made.description = &DescriptionOf<T>();
        made.make = []() -> Component* { return new T; };
        made.whole = [](Component* component) -> void* { return static_cast<T*>(component); };
        return made;
    }();
    return type;
}

// The component classes that authored data can name. Each room registers its own in one function.
class ComponentTypes {
public:
    template<class T>
    static void Add(std::string name) { Add(std::move(name), TypeOf<T>()); }
    static const ComponentType* Find(std::string_view name);

private:
    static void Add(std::string name, ComponentType& type);
};

}
