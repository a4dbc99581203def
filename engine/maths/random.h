#pragma once

#include <cstdint>
#include <utility>

namespace engine {

// Chance, for the main thread. Tests and scripted play set the seed and then get the same numbers on every machine.
class Random {
public:
    static void SetSeed(std::uint64_t seed);

    static int Int(int from, int to);          // without `to`; equal bounds give the bound
    static float Float(float from, float to);  // with both
    static float Unit() { return Float(0, 1); }
    static bool Chance(float probability) { return Unit() < probability; }

    // Any element of a list that isn't empty.
    template<class List>
    static auto& Pick(List& list) { return list[Int(0, static_cast<int>(list.size()))]; }
    template<class List>
    static void Shuffle(List& list) {
        using std::swap;
        for (int i = static_cast<int>(list.size()) - 1; i > 0; --i) swap(list[i], list[Int(0, i + 1)]);
    }

private:
    static std::uint32_t Next();
};

}
