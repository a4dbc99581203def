/*
 * Keeps the local placement and computes the world matrix from it when it is read. A change marks
 * the matrix stale here and below, and Matrix makes it fresh again together with those of the
 * parents. Hence the rule that Changed relies on: below a stale object everything is stale.
 */
#include "engine/objects/transform.h"

#include "engine/objects/object.h"

namespace engine {

namespace {

Mat4 Compose(const Vec3& position, const Quat& rotation, const Vec3& scale) {
    const glm::mat3 axes = glm::mat3_cast(rotation);
    // The scaled axes are the columns, so a point is scaled first, then turned, then moved.
    return {Vec4(axes[0] * scale.x, 0), Vec4(axes[1] * scale.y, 0), Vec4(axes[2] * scale.z, 0), Vec4(position, 1)};
}

}

const Transform* Transform::ParentTransform() const { return object.parent ? &object.parent->transform : nullptr; }

void Transform::SetLocalPosition(Vec3 value) {
    if (localPosition == value) return;
    localPosition = value;
    Changed();
}

void Transform::SetLocalRotation(const Quat& value) {
    if (localRotation == value) return;
    localRotation = value;
    Changed();
}

void Transform::SetLocalScale(Vec3 value) {
    if (localScale == value) return;
    localScale = value;
    Changed();
}

Quat Transform::Rotation() const {
    const Transform* parent = ParentTransform();
    // Multiplied up through the parents instead of read from the matrix, so scale can't distort
    // it.
    return parent ? parent->Rotation() * localRotation : localRotation;
}

Vec3 Transform::WorldScale() const {
    const Mat4& world = Matrix();
    const Vec3 lengths(glm::length(Vec3(world[0])), glm::length(Vec3(world[1])), glm::length(Vec3(world[2])));
    // Lengths lose their sign. An odd number of mirrored axes is reported as a mirrored x: a scale
    // of (1, -2, 1) reads as (-1, 2, 1).
    const bool isMirrored = glm::determinant(glm::mat3(world)) < 0;
    return isMirrored ? Vec3(-lengths.x, lengths.y, lengths.z) : lengths;
}

void Transform::SetPosition(Vec3 value) {
    const Transform* parent = ParentTransform();
    SetLocalPosition(parent ? parent->ToLocal(value) : value);
}

void Transform::SetRotation(const Quat& value) {
    const Transform* parent = ParentTransform();
    SetLocalRotation(parent ? glm::inverse(parent->Rotation()) * value : value);
}

void Transform::SetPositionAndRotation(Vec3 position, const Quat& rotation) {
    SetPosition(position);
    SetRotation(rotation);
}

void Transform::LookAt(Vec3 point) {
    const Vec3 way = point - Position();
    if (Normalized(way) != Vec3(0)) SetRotation(LookRotation(way));
}

const Mat4& Transform::Matrix() const {
    if (isStale) {
        const Mat4 own = Compose(localPosition, localRotation, localScale);
        const Transform* parent = ParentTransform();
        matrix = parent ? parent->Matrix() * own : own;
        isStale = false;
    }
    return matrix;
}

void Transform::Changed() {
    // Below a stale object everything is stale already.
    if (isStale) return;
    // Set before the handlers run, so one that reads the matrix gets the new placement.
    isStale = true;
    if (object.hearsMoves) {
        // By index, as a handler that adds a component could make iterators invalid.
        for (std::size_t i = 0; i < object.components.size(); ++i) {
            Component& component = *object.components[i];
            if (component.Type().calls.moved) component.OnMoved();
        }
    }
    for (Object* child : object.Children()) child->transform.Changed();
}

}
