/*
 * Lets particle systems run for set times and checks how many particles fly, where they are and
 * when an effect is over. The expected numbers follow from rate, lifetime, speed and gravity, with
 * some room for the length of a frame.
 */
#include <cmath>

#include "engine/drawing/particles.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "tests/support/world.h"

using namespace engine;

TEST_CASE("Particles burst, fall and end; the finish looks at all systems below") {
    TestWorld world;
    Object& effect = Object::Create("effect");
    Object& part = Object::Create("part", &effect);
    Particles& dust = effect.Add<Particles>();
    Particles& sparks = part.Add<Particles>();
    for (Particles* each : {&dust, &sparks}) {
        // Stopped first, so that neither system is running while its values are set.
        each->Stop();
        each->burst = 10;
        each->duration = 0.2f;
        each->lifetime = {0.5f, 0.5f};
        each->speed = {0, 0};
        each->gravity = 10;
    }
    sparks.lifetime = {1, 1};
    CHECK(Particles::HasFinished(effect));

    // Starts the system on the child as well: sparks has its ten particles without a Play of its
    // own.
    dust.Play();
    effect.transform.SetLocalScale(5);  // a burst has the size of its object, also if that is set after the start
    world.Frames(1);
    CHECK(dust.Flying().size() == 10);
    CHECK(dust.Flying().front().size >= 5 * dust.size.x);
    CHECK(sparks.Flying().size() == 10);
    world.Seconds(0.4);
    CHECK(dust.Flying().front().position.y < -0.7f);  // 10 units/s² for 0.42 s: -0.87

    world.Seconds(0.2);
    CHECK(!dust.IsPlaying());
    // About 0.62 s have passed. The dust lived for 0.5 s and has gone, but the sparks live for 1 s
    // and keep the effect from being finished.
    CHECK(!Particles::HasFinished(effect));
    world.Seconds(0.5);
    CHECK(Particles::HasFinished(effect));
}

TEST_CASE("Particles can stop, clear and run at time scale 0") {
    TestWorld world;
    Particles& smoke = Object::Create("smoke").Add<Particles>();
    smoke.rate = 60;
    smoke.isLooping = true;
    smoke.lifetime = {10, 10};
    world.Seconds(0.5);
    const std::size_t before = smoke.Flying().size();
    // 60 a second for half a second are about 30. With a lifetime of 10 s none of them ends during
    // the test, so the number can only grow.
    CHECK(before >= 28);
    CHECK(before <= 31);

    Time::SetScale(0);
    world.Seconds(0.5);
    CHECK(smoke.Flying().size() == before);
    smoke.isUnscaled = true;
    world.Seconds(0.5);
    CHECK(smoke.Flying().size() > before + 25);

    smoke.Stop();
    // Stop ends the making of new particles and leaves those in the air.
    const std::size_t inTheAir = smoke.Flying().size();
    world.Seconds(0.5);
    CHECK(smoke.Flying().size() == inTheAir);
    smoke.Clear();
    CHECK(!smoke.IsPlaying());
}

TEST_CASE("Particles fly as far for their object's size, whether they follow it or not") {
    TestWorld world;
    for (const bool follows : {false, true}) {
        CAPTURE(follows);
        Object& hole = Object::Create("hole");
        hole.transform.SetLocalScale(10);
        hole.transform.SetAngles({0, 0, -90});  // its y axis points to the right
        Particles& stars = hole.Add<Particles>();
        stars.followsObject = follows;
        stars.burst = 1;
        stars.coneAngle = 0;
        stars.lifetime = {5, 5};
        stars.speed = {2, 2};
        world.Seconds(1);
        REQUIRE(stars.Flying().size() == 1);
        const Vec3 place = stars.Flying().front().position;
        // Particles that follow their object have places in its space, so its matrix takes them
        // into the world; the others are there already. Either way speed 2 times scale 10 for one
        // second makes 20.
        const Vec3 there = follows ? Vec3(hole.transform.Matrix() * Vec4(place, 1)) : place;
        CHECK(there.x == doctest::Approx(20).epsilon(0.05));
        CHECK(std::abs(there.y) < 0.1f);
    }
}
