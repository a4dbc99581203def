/*
 * Moves and throws particles, and lists the enabled systems for All. Play only sets flags; the
 * next OnFrame throws the burst and then what the rate owes, until a round of duration ends. Each
 * frame ages, moves and removes what flies before it throws, so new particles are first moved one
 * frame later. With followsObject they are kept in the object's space, otherwise in the world's.
 */
#include "engine/drawing/particles.h"

#include <cmath>
#include <utility>

#include "engine/input/onlooker.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"

namespace engine {

namespace {

// Holds what lies between OnEnabled and OnDisabled, without owning it. Either call changes the
// vector, so a span from All mustn't be kept across them.
std::vector<Particles*> active;

}

void Particles::Describe(Fields<Particles>& fields) {
    fields("shape", &Particles::shape);
    fields("burst", &Particles::burst).Range(0, 1000);
    fields("rate", &Particles::rate).Range(0, 1000);
    fields("duration", &Particles::duration).Range(0, 3600);
    fields("isLooping", &Particles::isLooping);
    fields("playsOnStart", &Particles::playsOnStart);
    fields("isUnscaled", &Particles::isUnscaled);
    fields("lifetime", &Particles::lifetime).Range(0, 60);
    fields("speed", &Particles::speed);
    fields("size", &Particles::size).Range(0, 1000);
    fields("spin", &Particles::spin);
    fields("coneAngle", &Particles::coneAngle).Range(0, 180);
    fields("radius", &Particles::radius).Range(0, 1000);
    fields("isOutward", &Particles::isOutward);
    fields("verticalSpeed", &Particles::verticalSpeed);
    fields("gravity", &Particles::gravity);
    fields("drag", &Particles::drag).Range(0, 100);
    fields("glow", &Particles::glow).Range(0, 1);
    fields("colors", &Particles::colors);
    fields("sizes", &Particles::sizes);
    fields("followsObject", &Particles::followsObject);
    fields("liesFlat", &Particles::liesFlat);
}

template<class Call>
void Particles::ForAll(bool withChildren, Call call) {
    if (!withChildren) return call(*this);
    object.ForEachBelow([&](Object& each) {
        for (Component* component : each.Components()) {
            if (auto* particles = component->Type().Cast<Particles>(component)) call(*particles);
        }
    });
}

void Particles::Play(bool withChildren) {
    ForAll(withChildren, [](Particles& each) {
        // One that still throws keeps its round; after Stop a new round begins while older
        // particles fly on.
        if (each.isThrowing || !each.object.IsActive()) return;
        each.isThrowing = each.isBurstDue = true;
        each.time = each.owed = 0;
    });
}

void Particles::Stop(bool withChildren) {
    ForAll(withChildren, [](Particles& each) { each.isThrowing = false; });
}

void Particles::Clear(bool withChildren) {
    ForAll(withChildren, [](Particles& each) { each.flying.clear(); });
}

bool Particles::HasFinished(const Object& object) {
    bool isPlaying = false;
    object.ForEachBelow([&](const Object& each) {
        for (Component* component : each.Components()) {
            const auto* const particles = component->Type().Cast<Particles>(component);
            // With no systems at all this stays false, so the object counts as finished.
            isPlaying |= particles && particles->IsPlaying();
        }
    });
    return !isPlaying;
}

std::span<Particles* const> Particles::All() { return active; }

void Particles::OnEnabled() {
    active.push_back(this);
    random = RandomStream(static_cast<std::uint64_t>(object.Id()));
    if (playsOnStart) Play(false);
}

void Particles::OnDisabled() {
    std::erase(active, this);
    // Without this, Play would return early when the system is enabled again.
    isThrowing = false;
    flying.clear();
}

void Particles::Throw(int count) {
    const Mat4& placement = transform.Matrix();
    // The length of the x axis stands for the whole scale, so an uneven one counts by x alone.
    const float scale = glm::length(Vec3(placement[0]));
    // Who follows the object flies in its space, which turns and scales the way already.
    const Quat turn = followsObject ? Quat(1, 0, 0, 0) : transform.Rotation();
    const float stretch = followsObject ? 1 : scale;
    const auto draw = [&](Vec2 range) { return random.Float(range.x, range.y); };
    for (int i = 0; i < count; ++i) {
        const float around = random.Float(0, glm::two_pi<float>());
        // Draws the cosine evenly, not the angle, or they would crowd at the axis. With coneAngle
        // 90, a draw of 0.5 gives acos(0.5), 60 degrees rather than 45.
        const float off = std::acos(1 - random.Unit() * (1 - std::cos(glm::radians(coneAngle))));  // even over the cone
        const Vec3 way = turn * Vec3(std::cos(around) * std::sin(off), std::cos(off), std::sin(around) * std::sin(off));
        const float side = isOutward ? around : random.Float(0, glm::two_pi<float>());
        // The root spreads them evenly over the disc: a quarter of the draws fall within half the
        // radius, which has a quarter of the area.
        const float distance = radius * std::sqrt(random.Unit());
        const Vec3 start(std::cos(side) * distance, 0, std::sin(side) * distance);

        Particle particle{};
        particle.position = followsObject ? start : Vec3(placement * Vec4(start, 1));
        particle.velocity = way * draw(speed) * stretch + up * verticalSpeed;
        particle.lifetime = std::max(draw(lifetime), 0.01f);
        // Unlike start and speed, the size takes the scale even with followsObject.
        particle.size = draw(size) * scale;
        particle.spin = glm::radians(draw(spin));
        particle.angle = particle.spin != 0 ? around : 0;
        flying.push_back(particle);
    }
}

void Particles::OnFrame() {
    const float seconds = isUnscaled ? Time::UnscaledFrameTime() : Time::FrameTime();
    // Two short frames brake as much as a long one; at drag 1, about 37% of the speed is left
    // after a second.
    const float kept = std::exp(-drag * seconds);
    for (Particle& each : flying) {
        each.age += seconds;
        each.velocity.y -= gravity * seconds;
        each.velocity *= kept;
        each.position += each.velocity * seconds;
        each.angle += each.spin * seconds;
    }
    std::erase_if(flying, [](const Particle& each) { return each.age >= each.lifetime; });
    if (!isThrowing) return;

    if (std::exchange(isBurstDue, false)) Throw(burst);
    // Pace changes only how much a looping system throws, not how its particles fly.
    const float thrownFor = isLooping ? seconds * Onlooker::Pace() : seconds;
    time += thrownFor;
    owed += rate * thrownFor;
    // The fraction is carried over: at rate 40 and 1/32 s a frame owes 1.25, so three frames throw
    // 1 and the fourth 2.
    const int due = static_cast<int>(owed);
    owed -= static_cast<float>(due);
    Throw(due);
    if (time < duration) return;
    // Drops any overrun, so at most one new round begins in a frame, even at duration 0.
    time = 0;
    if (isLooping) Throw(burst);
    else isThrowing = false;
}

}
