#pragma once

#include <functional>

#include "engine/objects/object.h"

namespace utilities::types {

// A template that is copied into the scene when it is first needed, and then stays. T: an Object or a component class.
template<class T>
class SmartLink {
public:
    bool IsCreated() const { return isCreated; }
    // The copy, or the template as long as there is none.
    T* TryGetInstance() const { return instance.Get(); }

protected:
    explicit SmartLink(T* original) : instance(original) {}

    // The first call decides on the parent and prepares the copy.
    T& GetInstance(engine::Object* parent, const std::function<void(T&)>& initialization) {
        if (isCreated) return *instance;
        instance = &engine::Instantiate(*instance, parent);
        isCreated = true;
        if (initialization) initialization(*instance);
        return *instance;
    }

    engine::Ref<T> instance;  // authored as the template

private:
    bool isCreated = false;
};

template<class T>
class HardLink final : public SmartLink<T> {
public:
    explicit HardLink(T* original = nullptr) : SmartLink<T>(original) {}

    T& GetInstance(engine::Object* parent, const std::function<void(T&)>& initialization = {}) {
        return SmartLink<T>::GetInstance(parent, initialization);
    }
    static void Describe(engine::Fields<HardLink>& fields) { fields("template", &HardLink::instance); }
};

// Knows its parent: <window template="windows/gift" root="Canvas"/>.
template<class T>
class SoftLink final : public SmartLink<T> {
public:
    explicit SoftLink(T* original = nullptr, engine::Object* root = nullptr) : SmartLink<T>(original), root(root) {}

    T& GetInstance(const std::function<void(T&)>& initialization = {}) {
        return SmartLink<T>::GetInstance(root.Get(), initialization);
    }
    static void Describe(engine::Fields<SoftLink>& fields) {
        fields("template", &SoftLink::instance);
        fields("root", &SoftLink::root);
    }

private:
    engine::Ref<engine::Object> root;
};

}
