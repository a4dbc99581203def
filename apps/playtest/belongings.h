#pragma once

#include <compare>
#include <string>

namespace playtest {

// All that can be paid or given, and the marks of what was taken. Plain numbers, as they cross from one process to another.
struct Belongings {
    int coins = 0, gems = 0, energy = 0, stars = 0;
    int boosters = 0, boosterLevels = 0, skins = 0, places = 0, tasks = 0, medals = 0;  // sums: another one is another sum
    int marks = 0;

    static Belongings OfPlayer();
    std::string ToText() const;
    auto operator<=>(const Belongings&) const = default;
};

}
