#pragma once

#include "engine/scenes/scenes.h"

namespace engine {

template<class T>
T* Object::Get() const {
    for (Component* component : components) {
        if (T* found = component->Type().template Cast<T>(component)) return found;
    }
    return nullptr;
}

template<class T>
T& Object::GetOrAdd() {
    if (T* found = Get<T>()) return *found;
    return Add<T>();
}

template<class T>
T* Object::GetInParents() const {
    for (const Object* object = this; object; object = object->parent) {
        if (T* found = object->Get<T>()) return found;
    }
    return nullptr;
}

template<class T>
T* Object::GetBelow(bool withInactive) const {
    if (!withInactive && !isActive) return nullptr;
    if (T* found = Get<T>()) return found;
    for (const Object* child : children) {
        if (T* found = child->GetBelow<T>(withInactive)) return found;
    }
    return nullptr;
}

template<class T>
std::vector<T*> Object::GetAll() const {
    std::vector<T*> all;
    for (Component* component : components) {
        if (T* found = component->Type().template Cast<T>(component)) all.push_back(found);
    }
    return all;
}

template<class Visit>
void Object::ForEachBelow(Visit visit, bool withInactive) const {
    if (!withInactive && !isActive) return;
    visit(const_cast<Object&>(*this));
    for (const Object* child : Children()) child->ForEachBelow(visit, withInactive);
}

template<class T>
std::vector<T*> Object::GetAllBelow(bool withInactive) const {
    std::vector<T*> all;
    ForEachBelow([&](Object& object) {
        for (Component* component : object.components) {
            if (T* found = component->Type().template Cast<T>(component)) all.push_back(found);
        }
    }, withInactive);
    return all;
}

template<class T>
T* FindAnywhere(bool withInactive) {
    for (Object* top : Scenes::TopLevelObjects()) {
        if (T* found = top->GetBelow<T>(withInactive)) return found;
    }
    return nullptr;
}

template<class T>
std::vector<T*> FindAllAnywhere(bool withInactive) {
    std::vector<T*> all;
    for (Object* top : Scenes::TopLevelObjects()) {
        for (T* found : top->GetAllBelow<T>(withInactive)) all.push_back(found);
    }
    return all;
}

}
