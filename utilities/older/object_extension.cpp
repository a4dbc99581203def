/*
 * Walks and changes an object's hierarchy through its transform. Lookups go from a transform to
 * its object, search parents or children there, and hand back transforms, with null where a single
 * result can be missing. The lists are built afresh for each call and point to transforms that the
 * objects own, so they don't follow later changes of the hierarchy.
 */
#include "utilities/older/object_extension.h"

#include "utilities/older/vector_extension.h"

namespace utilities::older {

using engine::Object;
using engine::Transform;
using engine::Vec3;

// Multiplies the present local scale rather than replacing it: a scale of 2 with a factor of 3
// becomes 6, and a second call makes it 18.
Object& SceneObjectExtension::ScaleTo(Object& object, Vec3 localScale) {
    return TransformExtension::ScaleTo(object.transform, localScale).object;
}

void TransformExtension::ScaleGlobal(Transform& transform, Vec3 scale) {
    // Each ancestor's scale is divided out, because all of them multiply into the final size. To
    // appear at 6 below parents of scale 2 and 3, the local scale becomes 6 / 2 / 3 = 1.
    for (const Object* above = transform.object.Parent(); above; above = above->Parent()) {
        scale = Vector3Extension::DivideValues(scale, above->transform.LocalScale());
    }
    transform.SetLocalScale(scale);
}

Transform* TransformExtension::TryFindChildWithName(const Transform& transform, std::string_view name) {
    Object* const found = transform.object.Find(name);
    return found ? &found->transform : nullptr;
}

std::vector<Transform*> TransformExtension::GetChildTransforms(const Transform& transform) {
    std::vector<Transform*> children;
    for (Object* child : transform.object.Children()) children.push_back(&child->transform);
    return children;
}

std::vector<Transform*> TransformExtension::GetAllChildren(const Transform& transform) {
    std::vector<Transform*> all;
    GetAllChildren(transform, all);
    return all;
}

void TransformExtension::GetAllChildren(const Transform& transform, std::vector<Transform*>& output) {
    transform.object.ForEachBelow([&](Object& each) {
        // The starting transform is kept out, so that the list holds only what is below it.
        if (&each != &transform.object) output.push_back(&each.transform);
    });
}

std::vector<Vec3> TransformExtension::GetChildrenPositions(const Transform& transform) {
    std::vector<Vec3> positions;
    for (const Object* child : transform.object.Children()) positions.push_back(child->transform.Position());
    return positions;
}

Transform* TransformExtension::GetMainParent(const Transform& transform) {
    // Starts at the parent, not at the object itself, so that an object without a parent gives
    // null instead of itself.
    Object* top = transform.object.Parent();
    while (top && top->Parent()) top = top->Parent();
    return top ? &top->transform : nullptr;
}

Transform& TransformExtension::AddChild(Transform& transform, std::string name) {
    Object& child = Object::Create(std::move(name));
    child.SetParent(&transform.object);
    return child.transform;
}

void TransformExtension::DestroyChildren(Transform& transform, float delay) {
    // Goes through a separate list of the children, so the loop doesn't depend on the object's own
    // list while they are being destroyed. A delay of 0 or less means the end of this frame.
    for (const Transform* child : GetChildTransforms(transform) | std::views::reverse) {
        delay > 0 ? engine::DestroyAfter(&child->object, delay) : engine::DestroyAtFrameEnd(&child->object);
    }
}

bool TransformExtension::IsDefault(const Transform& transform) {
    // Compares exactly, without a tolerance: a tiny rounding difference already makes it false.
    return transform.Position() == Vec3(0) && transform.Rotation() == engine::Quat(1, 0, 0, 0) && transform.LocalScale() == Vec3(1);
}

}
