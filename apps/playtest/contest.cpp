#include "apps/playtest/contest.h"

#include <algorithm>
#include <filesystem>
#include <iostream>
#include <numeric>

#include <fmt/format.h>

#include "apps/playtest/play_apart.h"
#include "apps/playtest/whole_rounds.h"
#include "game/game.h"
#include "game/progress/maps_data_base.h"

namespace playtest {

namespace {

// Whom the rows of data/resources/Difficulty/DifficultyBase.xml are for, and how many of ten rounds he should win there.
struct Pairing {
    std::string skill;
    int row;
    int wins;
};
const std::vector<Pairing> pairings = {{"beginner", 1, 7}, {"average", 3, 5}, {"practised", 5, 6}};
constexpr int rowOfFirstLevels = 1;

struct Outcome {
    int score = 0;
    int bestRival = 0;
    int level = 0;
    int bestRivalsLevel = 0;
};

// The map's first level where most points win.
int LevelWithRivals(int map) {
    const std::vector<game::progress::LevelDesign>& levels = game::progress::MapsDataBase::data().maps.at(map).levels;
    const auto found = std::ranges::find(levels, game::shell::GameModeTypes::Classic, &game::progress::LevelDesign::gameModes);
    if (found - levels.begin() >= game::progress::MapData::levelsInRow) throw Failure("this map's first row has no Classic level");
    return static_cast<int>(found - levels.begin());
}

Outcome Compete(int map, int level, const Pairing& pairing, unsigned seed, const std::filesystem::path& data) {
    const int harder = pairing.row - rowOfFirstLevels;
    Player player = StartAt(map, level, seed, data, {{"GlobalDifficultyLevelId", level}, {"GlobalDifficultyOffset", harder}});
    EnterRound(player);
    const Report round = PlayRound(player, pairing.skill).end;

    Outcome outcome;
    for (const Report& hole : round["holes"]) {
        const int score = hole["score"];
        if (hole["isPlayer"]) {
            outcome.score = score;
            outcome.level = hole["level"];
        } else if (score >= outcome.bestRival) {
            outcome.bestRival = score;
            outcome.bestRivalsLevel = hole["level"];
        }
    }
    return outcome;
}

std::vector<Outcome> PlayRounds(int map, const Pairing& pairing, int count) {
    const int level = LevelWithRivals(map);
    return PlayApart<Outcome>(count, [&](unsigned seed, const std::filesystem::path& data) {
        return Compete(map, level, pairing, seed, data);
    });
}

void Print(const Pairing& pairing, const std::vector<Outcome>& outcomes) {
    if (outcomes.empty()) return;
    std::vector<float> shares;
    int wins = 0;
    float score = 0, level = 0, rivalsLevel = 0;
    for (const Outcome& each : outcomes) {
        wins += each.score >= each.bestRival;
        score += static_cast<float>(each.score);
        level += static_cast<float>(each.level + 1);
        rivalsLevel += static_cast<float>(each.bestRivalsLevel + 1);
        shares.push_back(static_cast<float>(each.bestRival) / static_cast<float>(std::max(each.score, 1)));
    }
    std::ranges::sort(shares);
    const auto count = static_cast<float>(outcomes.size());
    const auto within = std::ranges::count_if(shares, [](float share) { return share >= 0.6f && share <= 1.3f; });
    fmt::print("{:<10} row {}: wins {:.1f} of 10 (wanted {}), {:.0f} points on average, lvl {:.1f}; the best rival has {:.2f} times his "
               "points (middle round; {:.2f} to {:.2f}, {} of {} between 0.6 and 1.3), lvl {:.1f}\n",
               pairing.skill, pairing.row, static_cast<float>(wins) * 10 / count, pairing.wins, score / count, level / count,
               shares[shares.size() / 2], shares.front(), shares.back(), within, shares.size(), rivalsLevel / count);
    std::cout.flush();
}

}

int Contest(const std::vector<std::string>& words) {
    const auto number = [&](std::size_t place, int fallback) {
        return place < words.size() ? static_cast<int>(ToNumber(words[place])) : fallback;
    };
    const int map = number(0, 0), count = number(1, 30);
    game::Register();  // for the levels; each round starts a game of its own
    for (const Pairing& each : pairings) {
        if (words.size() > 2 && words[2] != each.skill) continue;
        const Pairing pairing{each.skill, number(3, each.row), each.wins};
        Print(pairing, PlayRounds(map, pairing, count));
    }
    return 0;
}

}
