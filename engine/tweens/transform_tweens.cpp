/*
 * Makes tweens for a transform's position, scale and rotation. Those that go to a target hand a
 * reader and a writer to TweenTo, by way of AxisTo if only one axis moves. Punches and shakes
 * first work out a list of offsets; Swing then runs through it and adds them to a rest that is
 * shared by all swings of the same object and property. The offsets are fixed when the tween is
 * made, the rest only when it first moves.
 */
#include "engine/tweens/transform_tweens.h"

#include <memory>
#include <vector>

#include "engine/maths/random.h"
#include "engine/objects/object.h"

namespace engine {

namespace {

template<class V>
using Read = V (*)(const Transform&);
template<class V>
using Write = void (*)(Transform&, V);

// One number of a vector, the other two being left as they are at that moment.
TweenOf<float> AxisTo(Transform& transform, Read<Vec3> read, Write<Vec3> write, Axis axis, float to, float seconds) {
    const int index = static_cast<int>(axis);
    return TweenTo(
        transform, [=](const Transform& each) { return read(each)[index]; },
        [=](Transform& each, float value) {
            // Thanks to this, a tween along x and another along y can run on the same position
            // without undoing each other.
            Vec3 whole = read(each);
            whole[index] = value;
            write(each, whole);
        },
        to, seconds);
}

// Plain functions fit Read and Write, and RestOf tells position, scale and angles apart by the
// address of the reader.
Vec3 LocalPosition(const Transform& transform) { return transform.LocalPosition(); }
void SetLocalPosition(Transform& transform, Vec3 value) { transform.SetLocalPosition(value); }
Vec3 LocalScale(const Transform& transform) { return transform.LocalScale(); }
void SetLocalScale(Transform& transform, Vec3 value) { transform.SetLocalScale(value); }
Vec3 LocalAngles(const Transform& transform) { return transform.LocalAngles(); }
void SetLocalAngles(Transform& transform, Vec3 value) { transform.SetLocalAngles(value); }
Vec3 Angles(const Transform& transform) { return transform.Angles(); }
void SetAngles(Transform& transform, Vec3 value) { transform.SetAngles(value); }

// Where a swinging object rests. All that swing it in the same way share it: whoever joins in later must not take the
// moment's place, angle or size for its own.
struct Rest {
    Ref<Object> object;
    Read<Vec3> read;
    Vec3 value;
};

// Gives the rest that another swing already holds, or takes the present value as a new one. The
// list doesn't keep a rest alive: once the last swing that holds it is gone, the next one reads
// the transform afresh.
std::shared_ptr<const Rest> RestOf(const Transform& transform, Read<Vec3> read) {
    static std::vector<std::weak_ptr<const Rest>> known;  // as long as something swings there
    // Expired entries have to go first, since the loop uses what lock() gives without asking
    // whether it is null.
    std::erase_if(known, [](const auto& each) { return each.expired(); });
    for (const auto& each : known) {
        const auto rest = each.lock();
        if (rest->object == &transform.object && rest->read == read) return rest;
    }
    auto rest = std::make_shared<const Rest>(&transform.object, read, read(transform));
    known.push_back(rest);
    return rest;
}

// Runs through offsets from its rest; the last one is 0.
Tween Swing(Transform& transform, Read<Vec3> read, Write<Vec3> write, std::vector<Vec3> offsets, float seconds) {
    const auto apply = [&transform, read, write, offsets = std::move(offsets), rest = std::shared_ptr<const Rest>()](float x) mutable {
        // Looked up at the first call, so that whatever moved the transform before then is part of
        // the rest.
        if (!rest) rest = RestOf(transform, read);
        const int last = static_cast<int>(offsets.size()) - 1;
        const float place = std::clamp(x, 0.0f, 1.0f) * static_cast<float>(last);
        // With four offsets, x = 0.5 is place 1.5, halfway from offset 1 to offset 2. At x = 1 the
        // place is 3, but the index stays at 2, so that index + 1 is still in the list.
        const int index = std::min(static_cast<int>(place), last - 1);
        // Fast through the middle, slow where it turns.
        const float between = Eased(index == 0 ? Ease::QuadOut : Ease::QuadInOut, place - static_cast<float>(index));
        write(transform, rest->value + Between(offsets[index], offsets[index + 1], between));
    };
    // Linear, because each way from one offset to the next has its own ease already.
    return TweenValue(transform, 0.0f, 1.0f, seconds, apply).With(Ease::Linear);
}

// With fewer than two there would be no offset between the zeros at both ends, and nothing would
// move. At 10 a second, 0.5 s give 5.
int CountOf(int perSecond, float seconds) { return std::max(2, ToInt(static_cast<double>(perSecond) * seconds)); }

// Goes to and fro with falling strength. Strength 1, a count of 4 and `back` 0.5 give 0, 1,
// -0.375, 0.5, 0: every other swing is turned round and scaled by `back`.
std::vector<Vec3> Punch(Vec3 strength, float seconds, Swings swings) {
    const int count = CountOf(swings.perSecond, seconds);
    std::vector<Vec3> offsets{Vec3(0)};
    for (int i = 0; i < count - 1; ++i) {
        const float left = 1 - static_cast<float>(i) / static_cast<float>(count);
        offsets.push_back(strength * left * (i % 2 == 0 ? 1 : -swings.back));
    }
    offsets.push_back(Vec3(0));
    return offsets;
}

// The strength falls as in Punch, but each direction is the opposite of the one before, turned by
// at most `randomness` degrees. With 0 it goes to and fro on one line. Where a component of
// `strength` is 0, that axis keeps still.
std::vector<Vec3> Shake(Vec3 strength, float seconds, Trembling trembling) {
    const auto anyDirection = [] {
        return Normalized(Vec3(Random::Float(-1, 1), Random::Float(-1, 1), Random::Float(-1, 1)));
    };
    const int count = CountOf(trembling.perSecond, seconds);
    std::vector<Vec3> offsets{Vec3(0)};
    Vec3 direction = anyDirection();
    for (int i = 0; i < count - 1; ++i) {
        const float left = 1 - static_cast<float>(i) / static_cast<float>(count);
        offsets.push_back(strength * left * direction);
        const float miss = glm::radians(Random::Float(-trembling.randomness, trembling.randomness));
        const Vec3 axis = Normalized(glm::cross(direction, anyDirection()));
        // If both directions lie on one line, their cross product is 0 and there is no axis to
        // turn about, so the direction is just reversed.
        direction = axis == Vec3(0) ? -direction : glm::angleAxis(miss, axis) * -direction;
    }
    offsets.push_back(Vec3(0));
    return offsets;
}

}

TweenOf<Vec3> MoveTo(Transform& transform, Vec3 position, float seconds) {
    return TweenTo(transform, &Transform::Position, &Transform::SetPosition, position, seconds);
}
TweenOf<Vec3> MoveLocalTo(Transform& transform, Vec3 position, float seconds) {
    return TweenTo(transform, LocalPosition, SetLocalPosition, position, seconds);
}
TweenOf<float> MoveLocalTo(Transform& transform, Axis axis, float position, float seconds) {
    return AxisTo(transform, LocalPosition, SetLocalPosition, axis, position, seconds);
}

TweenOf<Vec3> ScaleTo(Transform& transform, Vec3 scale, float seconds) {
    return TweenTo(transform, LocalScale, SetLocalScale, scale, seconds);
}
TweenOf<float> ScaleTo(Transform& transform, Axis axis, float scale, float seconds) {
    return AxisTo(transform, LocalScale, SetLocalScale, axis, scale, seconds);
}

TweenOf<Quat> TurnTo(Transform& transform, const Quat& rotation, float seconds) {
    return TweenTo(transform, &Transform::Rotation, &Transform::SetRotation, rotation, seconds);
}
TweenOf<Quat> TurnLocalTo(Transform& transform, const Quat& rotation, float seconds) {
    return TweenTo(transform, &Transform::LocalRotation, &Transform::SetLocalRotation, rotation, seconds);
}
TweenOf<float> TurnTo(Transform& transform, Axis axis, float degrees, float seconds) {
    return AxisTo(transform, Angles, SetAngles, axis, degrees, seconds);
}

// Shares its rest with ShakePosition, as both read LocalPosition. Their offsets don't add up when
// both run: each writes the rest plus its own, and the later write counts.
Tween PunchPosition(Transform& transform, Vec3 strength, float seconds, Swings swings) {
    return Swing(transform, LocalPosition, SetLocalPosition, Punch(strength, seconds, swings), seconds);
}
Tween PunchScale(Transform& transform, Vec3 strength, float seconds, Swings swings) {
    return Swing(transform, LocalScale, SetLocalScale, Punch(strength, seconds, swings), seconds);
}
Tween PunchAngles(Transform& transform, Vec3 strength, float seconds, Swings swings) {
    return Swing(transform, LocalAngles, SetLocalAngles, Punch(strength, seconds, swings), seconds);
}

// The directions are drawn here, once, so a tween that loops repeats the same shaking.
Tween ShakePosition(Transform& transform, Vec3 strength, float seconds, Trembling trembling) {
    return Swing(transform, LocalPosition, SetLocalPosition, Shake(strength, seconds, trembling), seconds);
}
Tween ShakeScale(Transform& transform, Vec3 strength, float seconds, Trembling trembling) {
    return Swing(transform, LocalScale, SetLocalScale, Shake(strength, seconds, trembling), seconds);
}
Tween ShakeAngles(Transform& transform, Vec3 strength, float seconds, Trembling trembling) {
    return Swing(transform, LocalAngles, SetLocalAngles, Shake(strength, seconds, trembling), seconds);
}

}
