#pragma once

#include <ranges>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/interface/rectangle.h"
#include "engine/objects/object.h"
#include "utilities/extensions/array_extension.h"

namespace utilities::older {

// What features do with many objects at once, or in one line. `objects`: any list of pointers or Refs. What changes them
// gives them back for the next call.
struct SceneObjectExtension {
    using Object = engine::Object;

    static Object& ScaleTo(Object& object, engine::Vec3 localScale);  // as a transform does

    template<class Objects>
    static Objects SetActive(Objects&& objects, bool value) {
        for (const auto& object : objects) object->SetActive(value);
        return std::forward<Objects>(objects);
    }
    static void SetActiveTrue(Object& object) { object.SetActive(true); }
    static void SetActiveFalse(Object& object) { object.SetActive(false); }
    static void SetActiveSelf(Object& object, bool value) {
        if (object.IsActiveSelf() != value) object.SetActive(value);
    }
    static void SetActiveSelfInverted(Object& object, bool value) { SetActiveSelf(object, !value); }
    template<class Objects>
    static Objects SetLayer(Objects&& objects, int layer) {
        for (const auto& object : objects) object->layer = layer;
        return std::forward<Objects>(objects);
    }
    static Object& DestroyAfter(Object& object, float seconds) {
        engine::DestroyAfter(&object, seconds);
        return object;
    }
    template<class Objects>
    static Objects DestroyAfter(Objects&& objects, float seconds) {
        for (const auto& object : objects) DestroyAfter(*object, seconds);
        return std::forward<Objects>(objects);
    }
    // The first one on any of them.
    template<class T, class Objects>
    static T* TryGetComponent(const Objects& objects) {
        for (const auto& object : objects) {
            if (T* const found = object->template Get<T>()) return found;
        }
        return nullptr;
    }
    template<class T>
    static T* TryGetComponentInParent(const Object& object) { return object.GetInParents<T>(); }
    static Object* GetChildByName(const Object& object, std::string_view name) { return object.FindChildContaining(name); }
};

struct ObjectExtension {
    // For tools that keep their own list of what to save. Here authored data are files, and nobody has to be told.
    static void TrySetDirty(const engine::Object&) {}
};

struct BehaviourExtension {
    // Beside each of them, as far as there is one.
    template<class T, class Behaviours>
    static std::vector<T*> GetComponents(const Behaviours& behaviours) {
        std::vector<T*> found;
        for (const auto& behaviour : behaviours) {
            if (T* const component = behaviour->object.template Get<T>()) found.push_back(component);
        }
        return found;
    }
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

    static Transform* TryFindChildWithName(const Transform& transform, std::string_view name);
    static std::vector<Transform*> GetChildTransforms(const Transform& transform);
    // A child, then all below it, then the next. The second form adds them to `output`.
    static std::vector<Transform*> GetAllChildren(const Transform& transform);
    static void GetAllChildren(const Transform& transform, std::vector<Transform*>& output);
    static std::vector<Vec3> GetChildrenPositions(const Transform& transform);
    static Transform* GetMainParent(const Transform& transform);  // null for one at the top
    static Transform& AddChild(Transform& transform, std::string name);
    // They stay where they are in the world.
    template<class Transforms>
    static Transforms SetParent(Transforms&& transforms, Transform& parent) {
        for (const auto& transform : transforms) transform->object.SetParent(&parent.object);
        return std::forward<Transforms>(transforms);
    }
    template<class Transforms>
    static std::vector<Object*> ToSceneObject(const Transforms& transforms) {
        return extensions::ArrayExtension::ToSceneObjectArray(transforms);
    }

    static engine::Rectangle* RectTransform(const Transform& transform) { return transform.object.Get<engine::Rectangle>(); }
    // Throws without a rectangle.
    static engine::Vec2 SizeDelta(const Transform& transform) { return engine::Ref(RectTransform(transform))->SizeDelta(); }

    static Transform& DestroyAfter(Transform& transform, float seconds) {
        return SceneObjectExtension::DestroyAfter(transform.object, seconds).transform;
    }
    template<class Transforms>
    static Transforms DestroyAfter(Transforms&& transforms, float seconds) {
        for (const auto& transform : transforms) DestroyAfter(*transform, seconds);
        return std::forward<Transforms>(transforms);
    }

    // The last one first. `filter` keeps those for which it is true.
    static void DestroyChildren(Transform& transform, float delay = 0);
    template<class Filter>
    static void DestroyImmediateChildren(Transform& transform, Filter filter) {
        for (const Transform* child : GetChildTransforms(transform) | std::views::reverse) {
            if (!filter(child->object)) engine::Destroy(&child->object);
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
