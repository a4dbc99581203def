#pragma once

#include <cstdint>
#include <utility>

namespace engine {

// Chance with a seed of its own: the same numbers on every machine.
class RandomStream {
public:
    explicit RandomStream(std::uint64_t seed) : state(seed) {}

    int Int(int from, int to);          // without `to`; equal bounds give the bound
    float Float(float from, float to);  // with both
    float Unit() { return Float(0, 1); }
    bool Chance(float probability) { return Unit() < probability; }

    // Any element of a list that isn't empty.
    template<class List>
    auto& Pick(List& list) { return list[Int(0, static_cast<int>(list.size()))]; }
    template<class List>
    void Shuffle(List& list) {
        using std::swap;
        for (int i = static_cast<int>(list.size()) - 1; i > 0; --i) swap(list[i], list[Int(0, i + 1)]);
    }

    std::uint64_t Seed() const { return state; }  // a stream that begins with it gives the numbers that come next here

private:
    std::uint32_t Next();

    std::uint64_t state;
};

// The chance that all of the game shares, for the main thread. Tests and scripted play set its seed.
class Random {
public:
    static void SetSeed(std::uint64_t seed) { shared = RandomStream(seed); }
    static std::uint64_t Seed() { return shared.Seed(); }

    static int Int(int from, int to) { return shared.Int(from, to); }
    static float Float(float from, float to) { return shared.Float(from, to); }
    static float Unit() { return shared.Unit(); }
    static bool Chance(float probability) { return shared.Chance(probability); }
    template<class List> static auto& Pick(List& list) { return shared.Pick(list); }
    template<class List> static void Shuffle(List& list) { shared.Shuffle(list); }

private:
    static RandomStream shared;
};

}
