#pragma once

#include <span>
#include <vector>

#include "engine/flow/recycled.h"
#include "engine/maths/random.h"
#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

enum class ParticleShape { Soft, Ball, Puff, Star, Ring, Chip, Wave };

inline EnumNames<ParticleShape> NamesOf(ParticleShape) {
    return {{"Soft", ParticleShape::Soft}, {"Ball", ParticleShape::Ball}, {"Puff", ParticleShape::Puff},
            {"Star", ParticleShape::Star}, {"Ring", ParticleShape::Ring}, {"Chip", ParticleShape::Chip},
            {"Wave", ParticleShape::Wave}};
}

// Throws many small pictures into the air: dust, sparks, confetti. They leave along the object's y axis.
// Sizes and speeds grow with the object. All fields may change while it plays.
class Particles : public Component {
public:
    ParticleShape shape = ParticleShape::Soft;
    int burst = 0;       // at once at the beginning of each round of `duration`
    float rate = 0;      // more of them each second
    float duration = 1;  // seconds in which particles are thrown
    bool isLooping = false;
    bool playsOnStart = true;
    bool isUnscaled = false;  // goes on at time scale 0, as in menus

    // From and to; each particle draws its own.
    Vec2 lifetime{0.5f, 0.9f};  // seconds
    Vec2 speed{4, 8};           // units a second
    Vec2 size{0.3f, 0.6f};      // across, in units
    Vec2 spin{0, 0};            // degrees a second

    float coneAngle = 25;     // degrees off the y axis; 180 throws in all directions
    float radius = 0;         // they begin on a disc of this size
    bool isOutward = false;   // each leaves to the side where it begins
    float verticalSpeed = 0;  // added along the world's y axis
    float gravity = 0;        // downwards, units/s²
    float drag = 0;           // share of the speed lost in a second at first
    float glow = 0;           // 0: covers what lies behind, 1: adds its light to it
    std::vector<Color> colors{Color(1)};  // over its life, evenly spread
    std::vector<float> sizes{1};          // factors over its life, evenly spread
    bool followsObject = false;
    bool liesFlat = false;  // on the ground, instead of facing the camera

    static void Describe(Fields<Particles>& fields);

    void Play(bool withChildren = true);
    void Stop(bool withChildren = true);   // those in the air live on
    void Clear(bool withChildren = true);  // those in the air vanish

    // Until nothing is thrown any more and the last one is gone.
    bool IsPlaying() const { return isThrowing || !flying.empty(); }
    // Looks at all systems on and below the object.
    static bool HasFinished(const Object& object);

    struct Particle {
        Vec3 position;
        Vec3 velocity;
        float age;
        float lifetime;
        float size;
        float angle;  // radians
        float spin;
    };
    std::span<const Particle> Flying() const { return flying; }
    static std::span<Particles* const> All();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;

private:
    void Throw(int count);
    template<class Call> void ForAll(bool withChildren, Call call);

    RecycledVector<Particle> flying;
    RandomStream random{0};
    bool isThrowing = false;
    bool isBurstDue = false;  // thrown with the next frame: whoever made the object may still move and scale it
    float time = 0;  // in this round of `duration`
    float owed = 0;  // parts of a particle that `rate` has not thrown yet
};

}
