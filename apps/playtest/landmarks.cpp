/*
 * Measures what comes into the picture of a player who isn't looking for it. For each landmark
 * that a level asks for, several rounds are played up to their half, each from a start of its own;
 * at every report, Sights adds what is in the picture at that moment. Print then counts the rounds
 * that saw the landmark, and from the rounds of all levels together makes one table of places for
 * the map.
 */
#include "apps/playtest/landmarks.h"

#include <algorithm>
#include <array>
#include <iostream>

#include <fmt/format.h>

#include "apps/playtest/play_apart.h"
#include "apps/playtest/whole_rounds.h"
#include "game/game.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/local_information.h"
#include "utilities/types/enum_name.h"

namespace playtest {

using game::progress::MapDesign;
using game::progress::ObjectType;
using game::rounds::LocalInformation;
using utilities::types::EnumName;

namespace {

using Landmark = ObjectType::UniqueObjets;

// Columns and rows are odd, so the middle one lies on the map's centre: the places reach from -210
// to 210 across and from -150 to 150 upwards.
constexpr int gap = 30, columns = 15, rows = 11;  // of the places that are looked at; the widest map has 480 units

// What one round has seen so far: a flag that is set once stays set, so a place counts once per
// round, however long it was in view.
struct Sights {
    bool landmark = false;
    std::array<std::array<bool, columns>, rows> places{};  // from the north-west on

    void Add(Landmark wanted) {
        const engine::Mat4 map = LocalInformation::locationGO->transform.Matrix();
        for (int row = 0; row < rows; ++row) {
            for (int column = 0; column < columns; ++column) {
                // Row 0, column 0 is (-210, 5, 150): z falls as the rows go on, which puts north
                // on top. The 1 at the end lets the matrix also move the place, not just turn it.
                const engine::Vec4 place(gap * (column - columns / 2), 5, gap * (rows / 2 - row), 1);
                places[row][column] |= IsInPicture(engine::Vec3(map * place));
            }
        }
        landmark |= std::ranges::any_of(LocalInformation::round.foodModels, [&](const game::rounds::FoodModel& each) {
            return each.isLive && each.food && each.food->thisType.uniqueObjectType == wanted && IsInPicture(each.food->physics.Middle());
        });
    }
};

Sights PlayHalf(int map, int level, Landmark wanted, unsigned seed, const std::filesystem::path& data) {
    constexpr int duel = 270;  // seconds, about; it has no clock
    // Level 3 with seed 2 starts from 302; up to 100 rounds, no two levels share a start.
    Player player = StartAt(map, level, seed + 100 * level, data);  // or all levels would begin at the same places
    EnterRound(player);
    const auto& clock = LocalInformation::display.actionTimer;
    // The clock can be asked only once the round is entered. Without one, or with a total of 0,
    // the 270 seconds are taken, and half of them, 135, are played.
    const int seconds = clock && clock->totalSeconds() > 0 ? clock->totalSeconds() : duel;
    Sights sights;
    PlayRound(player, "average", seconds / 2, [&](const Report&, int) { sights.Add(wanted); });
    return sights;
}

void Print(int number, const MapDesign& map, int count) {
    fmt::print("{}\n", map.sceneLocalizeName);
    std::vector<Sights> all;
    for (int level = 0; level < std::ssize(map.levels); ++level) {
        for (int slot = 0; slot < game::progress::LevelData::slots; ++slot) {
            const Landmark wanted = map.levels[level].levelTasks[slot].typeObject.uniqueObjectType;
            // A task that names no landmark plays no rounds, so it adds nothing to the table of
            // places either.
            if (wanted == Landmark::None) continue;
            const auto rounds = PlayApart<Sights>(count, [&](unsigned seed, const std::filesystem::path& data) {
                return PlayHalf(number, level, wanted, seed, data);
            });
            fmt::print("    {:2} of {}  {}, level {}, {}\n", std::ranges::count(rounds, true, &Sights::landmark), rounds.size(),
                       EnumName(wanted).ToString(), level, EnumName(map.levels[level].gameModes).ToString());
            std::cout.flush();
            all.insert(all.end(), rounds.begin(), rounds.end());
        }
    }
    fmt::print("    percent of all these rounds, every {} units, north on top\n", gap);
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            const auto seen = std::ranges::count_if(all, [&](const Sights& each) { return each.places[row][column]; });
            // Whole percent, rounded down: 5 of 24 rounds give 20. A map without any landmark has
            // no rounds, and the divisor of at least 1 makes its table all zeros.
            fmt::print("{:5}", 100 * seen / std::max<std::ptrdiff_t>(std::ssize(all), 1));
        }
        fmt::print("\n");
    }
    std::cout.flush();
}

}

// The words are taken in order, so a number of rounds holds for the maps after it: "4 x20 5" plays
// 12 rounds per landmark on map 4 and 20 on map 5.
int CountSights(const std::vector<std::string>& words) {
    game::Register();  // for the levels; each round starts a game of its own
    int rounds = 12;
    for (const std::string& word : words) {
        if (word.starts_with('x')) {
            rounds = static_cast<int>(ToNumber(word.substr(1)));
            continue;
        }
        const int map = static_cast<int>(ToNumber(word));
        Print(map, game::progress::MapsDataBase::data().maps.at(map), rounds);
    }
    return 0;
}

}
