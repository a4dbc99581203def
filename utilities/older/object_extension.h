#pragma once

#include <string_view>
#include <vector>

#include "engine/objects/object.h"

namespace utilities::older {

// What features do with many objects at once, or in one line. `objects`: any list of pointers or Refs.
struct SceneObjectExtension {
    using Object = engine::Object;

    template<class Objects>
    static void SetActive(const Objects& objects, bool value) {
        for (const auto& object : objects) object->SetActive(value);
    }
    static void SetActiveSelf(Object& object, bool value) {
        if (object.IsActiveSelf() != value) object.SetActive(value);
    }
    static void SetActiveSelfInverted(Object& object, bool value) { SetActiveSelf(object, !value); }
    template<class Objects>
    static void SetLayer(const Objects& objects, int layer) {
        for (const auto& object : objects) object->layer = layer;
    }
    template<class Objects>
    static void DestroyAfter(const Objects& objects, float seconds) {
        for (const auto& object : objects) engine::DestroyAfter(&*object, seconds);
    }
    // The first one on any of them.
    template<class T, class Objects>
    static T* GetComponent(const Objects& objects) {
        for (const auto& object : objects) {
            if (T* const found = object->template Get<T>()) return found;
        }
        return nullptr;
    }
    // Of all that have one.
    template<class T, class Objects>
    static std::vector<T*> GetComponents(const Objects& objects) {
        std::vector<T*> found;
        for (const auto& object : objects) {
            if (T* const component = object->template Get<T>()) found.push_back(component);
        }
        return found;
    }
    static Object* GetChildByName(const Object& object, std::string_view name) { return object.FindChildContaining(name); }
};

struct TransformExtension {
    using Transform = engine::Transform;
    using Object = engine::Object;
    using Vec3 = engine::Vec3;

    // Times what it is, not to a size.
    static Transform& ScaleTo(Transform& transform, Vec3 localScale) {
        transform.SetLocalScale(transform.LocalScale() * localScale);
        return transform;
    }
    // The size in the world, as far as parents aren't turned.
    static void ScaleGlobal(Transform& transform, Vec3 scale);

    static Object* TryFindChildWithName(const Transform& transform, std::string_view name) { return transform.object.Find(name); }
    static std::vector<Object*> GetChildTransforms(const Transform& transform);
    static std::vector<Object*> GetAllChildren(const Transform& transform);  // a child, then all below it, then the next
    static std::vector<Vec3> GetChildrenPositions(const Transform& transform);
    static Object* GetMainParent(const Transform& transform);  // null for one at the top
    static Transform& AddChild(Transform& transform, std::string name);

    // The last one first. `filter` keeps those for which it is true.
    static void DestroyChildren(Transform& transform, float delay = 0);
    template<class Filter>
    static void DestroyImmediateChildren(Transform& transform, Filter filter) {
        const std::vector<Object*> children = GetChildTransforms(transform);
        for (auto child = children.rbegin(); child != children.rend(); ++child) {
            if (!filter(**child)) engine::Destroy(*child);
        }
    }
    static void DestroyImmediateChildren(Transform& transform) {
        DestroyImmediateChildren(transform, [](const Object&) { return false; });
    }

    static bool IsDefault(const Transform& transform);
    static void Reset(Transform& transform) { Apply(transform, Vec3(0), engine::Quat(1, 0, 0, 0), Vec3(1)); }
    static void Apply(Transform& transform, Vec3 position, const engine::Quat& rotation, Vec3 localScale) {
        transform.SetPositionAndRotation(position, rotation);
        transform.SetLocalScale(localScale);
    }
};

}
