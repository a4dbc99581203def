/*
 * Pins down the numeric helpers where a small change would go unnoticed: ties and overflow in
 * rounding, the bounds and seeds of random numbers, smoothing over time, and hash values. Each
 * test calls the functions directly; the random ones share one generator, so they set its seed
 * first.
 */
#include <array>

#include <doctest/doctest.h>

#include "engine/maths/hash.h"
#include "engine/maths/random.h"
#include "engine/maths/rounding.h"
#include "engine/maths/smoothing.h"

using namespace engine;
using doctest::Approx;

TEST_CASE("Halves go to the even side, and conversions cut towards zero") {
    struct Case { float value; float rounded; int cut; };
    for (const Case& c : {Case{0.5f, 0, 0}, {1.5f, 2, 1}, {2.5f, 2, 2}, {-0.5f, 0, 0}, {-2.7f, -3, -2}}) {
        INFO(c.value);
        CHECK(Rounded(c.value) == c.rounded);
        CHECK(ToInt(c.value) == c.cut);
    }
    CHECK(ToInt(2147483647.0) == 2147483647);
    // Whatever doesn't fit, on either side, and NaN as well give the lowest int. It is written as
    // a difference because 2147483648 alone is no int.
    for (const double tooLarge : {3e9, -3e9, 2147483648.0, std::nan("")}) CHECK(ToInt(tooLarge) == -2147483647 - 1);
    CHECK(Clamped(5, 0, 3) == 3);
    CHECK(Clamped(-5, 0, 3) == 0);
    // The lower bound wins: even 9, which is above both, becomes 6.
    for (const int value : {1, 5, 9}) CHECK(Clamped(value, 6, 3) == 6);  // crossed bounds
}

TEST_CASE("Random numbers reach every value that their bounds include, and repeat with their seed") {
    Random::SetSeed(7);
    std::array<int, 4> counts{};
    // The upper bound is left out for whole numbers, so -2 to 1 become the places 0 to 3. A 2
    // would make at() throw.
    for (int i = 0; i < 4000; ++i) ++counts.at(Random::Int(-2, 2) + 2);
    for (const int count : counts) CHECK(count == Approx(1000).epsilon(0.1));
    CHECK(Random::Int(5, 5) == 5);
    for (int i = 0; i < 1000; ++i) {
        const float value = Random::Float(2, 3);
        CHECK((value >= 2 && value <= 3));
    }
    Random::SetSeed(7);
    const int first = Random::Int(0, 1'000'000);
    Random::SetSeed(7);
    CHECK(Random::Int(0, 1'000'000) == first);
}

TEST_CASE("Smoothing stands still without time, never swings past and doesn't depend on the frame rate") {
    float velocity = 0;
    CHECK(Smoothed(1.0f, 5.0f, velocity, 1, 0) == 1);
    const auto after = [](float seconds, int frames) {
        float value = 0;
        float speed = 0;
        for (int i = 0; i < frames; ++i) {
            value = Smoothed(value, 10.0f, speed, 1, seconds / static_cast<float>(frames));
            CHECK(value <= 10);
        }
        return value;
    };
    CHECK(after(1, 60) == Approx(10 * (1 - 3 * std::exp(-2.0))));  // (1 + 2t) e^-2t of the way is left
    // Works because speed is carried from frame to frame; both runs get about 5.94 of 10.
    CHECK(after(1, 20) == Approx(after(1, 60)));
    CHECK(after(10, 600) == Approx(10));
}

TEST_CASE("Stored hashes keep their values") {
    // Written out rather than calculated, so that a changed algorithm shows up even if it agrees
    // with itself.
    CHECK(StableHash("") == 0x811c9dc5u);
    CHECK(StableHash("a") == 0xe40c292cu);
    CHECK(StableHash("foobar") == 0xbf9cf968u);
}
