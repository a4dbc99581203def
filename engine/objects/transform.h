#pragma once

#include "engine/maths/vectors.h"

namespace engine {

class Object;

// Where an object is, how it is turned and how large it is: on its own and in the world.
class Transform {
public:
    explicit Transform(Object& owner) : object(owner) {}
    Transform(const Transform&) = delete;
    Transform& operator=(const Transform&) = delete;

    const Vec3& LocalPosition() const { return localPosition; }
    const Quat& LocalRotation() const { return localRotation; }
    const Vec3& LocalScale() const { return localScale; }
    Vec3 LocalAngles() const { return ToAngles(localRotation); }

    void SetLocalPosition(Vec3 value);
    void SetLocalRotation(const Quat& value);
    void SetLocalAngles(Vec3 degrees) { SetLocalRotation(FromAngles(degrees)); }
    void SetLocalScale(Vec3 value);
    void SetLocalScale(float value) { SetLocalScale(Vec3(value)); }

    Vec3 Position() const { return Vec3(Matrix()[3]); }
    Quat Rotation() const;
    Vec3 Angles() const { return ToAngles(Rotation()); }
    // The size in the world. Exact only while no parent is both turned and scaled unevenly.
    Vec3 WorldScale() const;

    void SetPosition(Vec3 value);
    void SetRotation(const Quat& value);
    void SetAngles(Vec3 degrees) { SetRotation(FromAngles(degrees)); }
    void SetPositionAndRotation(Vec3 position, const Quat& rotation);
    void Translate(Vec3 worldOffset) { SetPosition(Position() + worldOffset); }
    void Rotate(Vec3 degrees) { SetLocalRotation(localRotation * FromAngles(degrees)); }
    void LookAt(Vec3 point);

    Vec3 Right() const { return Rotation() * right; }
    Vec3 Up() const { return Rotation() * up; }
    Vec3 Forward() const { return Rotation() * forward; }

    // From this object's space to the world's.
    const Mat4& Matrix() const;
    Vec3 ToWorld(Vec3 localPoint) const { return Vec3(Matrix() * Vec4(localPoint, 1)); }
    Vec3 ToLocal(Vec3 worldPoint) const { return Vec3(glm::inverse(Matrix()) * Vec4(worldPoint, 1)); }

    Object& object;

private:
    friend class Lifecycle;
    friend class Object;

    const Transform* ParentTransform() const;
    void Changed();

    Vec3 localPosition{0};
    Quat localRotation{1, 0, 0, 0};
    Vec3 localScale{1};
    mutable bool isStale = true;  // the matrix must be computed anew, for this object and all below it
    mutable Mat4 matrix{1};
};

}
