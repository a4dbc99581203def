#include "utilities/older/object_extension.h"

#include "utilities/older/vector_extension.h"

namespace utilities::older {

using engine::Object;
using engine::Transform;
using engine::Vec3;

void TransformExtension::ScaleGlobal(Transform& transform, Vec3 scale) {
    for (const Object* above = transform.object.Parent(); above; above = above->Parent()) {
        scale = Vector3Extension::DivideValues(scale, above->transform.LocalScale());
    }
    transform.SetLocalScale(scale);
}

std::vector<Object*> TransformExtension::GetChildTransforms(const Transform& transform) {
    std::vector<Object*> children;
    for (Object* child : transform.object.Children()) children.push_back(child);
    return children;
}

std::vector<Object*> TransformExtension::GetAllChildren(const Transform& transform) {
    std::vector<Object*> all;
    transform.object.ForEachBelow([&](Object& each) {
        if (&each != &transform.object) all.push_back(&each);
    });
    return all;
}

std::vector<Vec3> TransformExtension::GetChildrenPositions(const Transform& transform) {
    std::vector<Vec3> positions;
    for (const Object* child : transform.object.Children()) positions.push_back(child->transform.Position());
    return positions;
}

Object* TransformExtension::GetMainParent(const Transform& transform) {
    Object* top = transform.object.Parent();
    while (top && top->Parent()) top = top->Parent();
    return top;
}

Transform& TransformExtension::AddChild(Transform& transform, std::string name) {
    Object& child = Object::Create(std::move(name));
    child.SetParent(&transform.object);
    return child.transform;
}

void TransformExtension::DestroyChildren(Transform& transform, float delay) {
    const std::vector<Object*> children = GetChildTransforms(transform);
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        delay > 0 ? engine::DestroyAfter(*child, delay) : engine::DestroyAtFrameEnd(*child);
    }
}

bool TransformExtension::IsDefault(const Transform& transform) {
    return transform.Position() == Vec3(0) && transform.Rotation() == engine::Quat(1, 0, 0, 0) && transform.LocalScale() == Vec3(1);
}

}
