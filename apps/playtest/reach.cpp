/*
 * Plays rounds on each map and prints the least that was reached, as XML. For each mode
 * LeastOfThree plays the first level of that mode three times, each through Measure in a process
 * of its own, and keeps the lowest figures. WordsOf first counts what stands on the map, which
 * decides the words that get rounds of their own. Outcome and Standing cross between processes as
 * plain bytes, so they may hold numbers but no strings or vectors.
 */
#include "apps/playtest/reach.h"

#include <algorithm>
#include <array>
#include <iostream>
#include <map>

#include <fmt/format.h>

#include "apps/playtest/play_apart.h"
#include "apps/playtest/swallowed.h"
#include "apps/playtest/whole_rounds.h"
#include "game/game.h"
#include "game/progress/level_rules.h"
#include "game/progress/maps_data_base.h"
#include "utilities/types/enum_name.h"

namespace playtest {

using game::progress::LocationLevels;
using game::progress::MapDesign;
using game::progress::ObjectType;
using game::shell::GameModeTypes;

namespace {

struct Outcome {
    int seconds = 0, points = 0, things = 0, perSecond = 0, rivals = 0, percent = 0;
    int named = 0;  // things that the word means

    // Takes the least of each part by itself, so the result may mix rounds: 500 points with 30
    // things and 400 with 40 become 400 and 30. A new field has to join the list below, or it
    // keeps the first round's value.
    void KeepLeast(const Outcome& other) {
        seconds = std::min(seconds, other.seconds);  // nobody is faster
        for (int Outcome::*part : {&Outcome::points, &Outcome::things, &Outcome::perSecond, &Outcome::rivals, &Outcome::percent, &Outcome::named}) {
            this->*part = std::min(this->*part, other.*part);
        }
    }
};

// With a word, he prefers what it means: things, or rivals.
Outcome Measure(int map, int level, const std::string& word, unsigned seed, const std::filesystem::path& data) {
    Player player = StartAt(map, level, seed, data);
    EnterRound(player);

    // Made once the round is entered and before it is played, and read only afterwards, so that it
    // covers the whole round.
    const Swallowed swallowed(ObjectType::Named(word));
    if (!word.empty()) player.Do(ParseLine("favour " + word));
    const PlayedRound played = PlayRound(player);
    const Report& round = played.end;
    Outcome outcome{.things = swallowed.things, .perSecond = swallowed.perSecond, .named = swallowed.wanted};
    outcome.seconds = played.seconds;
    outcome.points = round["player"]["score"];
    outcome.rivals = round["player"]["kills"];
    // At least 1, so that a round without food doesn't divide by zero. The rest is cut off: 50 of
    // 60 things are 83 percent.
    outcome.percent = outcome.things * 100 / std::max(round["foodTotal"].get<int>(), 1);
    return outcome;
}

Outcome LeastOfThree(int map, int level, const std::string& word) {
    const auto outcomes = PlayApart<Outcome>(3, [&](unsigned seed, const std::filesystem::path& data) {
        return Measure(map, level, word, seed, data);
    });
    // Failed rounds are missing here, so the least may be of two or one. If all have failed, every
    // figure is 0.
    if (outcomes.empty()) return {};
    Outcome least = outcomes.front();
    for (const Outcome& each : outcomes) least.KeepLeast(each);
    return least;
}

// The place of the first level with this mode, or -1 if the map has none.
int FirstLevelOf(const MapDesign& map, GameModeTypes mode) {
    const auto found = std::ranges::find(map.levels, mode, &game::progress::LevelDesign::gameModes);
    return found == map.levels.end() ? -1 : static_cast<int>(found - map.levels.begin());
}

struct Standing {
    // A fixed size, as a vector couldn't be copied as bytes. With more than 100 words, at() throws
    // while counting.
    std::array<int, 100> counts{};  // of each word
};

// All that tasks could ask for, and how much of it stands there. A map can only be laid out in a game that runs.
std::map<std::string, int> WordsOf(const MapDesign& map) {
    std::vector<std::string> words;
    const auto add = [&](const auto& names) {
        for (const auto& [name, value] : names) words.emplace_back(name);
    };
    add(NamesOf(ObjectType::ObjectGroup()));
    add(NamesOf(ObjectType::BaseTypeEnum()));
    add(NamesOf(ObjectType::ObjectColor()));
    const auto counted = PlayApart<Standing>(1, [&](unsigned, const std::filesystem::path&) {
        game::Start();
        Standing standing;
        for (std::size_t i = 0; i < words.size(); ++i) {
            standing.counts.at(i) = LocationLevels::countOnMap(map.sceneId, ObjectType::Named(words[i]));
        }
        return standing;
    });
    constexpr int fewest = 5;
    std::map<std::string, int> often;
    for (std::size_t i = 0; i < words.size(); ++i) {
        // If the counting process failed, there is no first element and at() throws here.
        if (counted.at(0).counts[i] >= fewest) often[words[i]] = counted[0].counts[i];
    }
    return often;
}

void Print(int number, const MapDesign& map, GameModeTypes mode, const std::map<std::string, int>& words) {
    const int level = FirstLevelOf(map, mode);
    const std::string name = utilities::types::EnumName(mode).ToString();
    const Outcome all = LeastOfThree(number, level, "");
    fmt::print("        <{} seconds=\"{}\"", name, all.seconds);
    if (mode == GameModeTypes::Unlimited) return fmt::print("/>\n");
    fmt::print(" points=\"{}\" things=\"{}\" perSecond=\"{}\"", all.points, all.things, all.perSecond);
    // Rivals come from three more rounds in which he hunts them, since one who goes for food meets
    // fewer.
    if (mode == GameModeTypes::Solo) fmt::print(" percent=\"{}\">\n", all.percent);
    else fmt::print(" rivals=\"{}\">\n", LeastOfThree(number, level, "rivals").rivals);
    fmt::print("            <words");
    for (const auto& [word, standing] : words) {  // more can be had where it grows again, but nobody would believe it
        // Each word costs three more rounds. If 12 were swallowed but only 9 stand there at once,
        // 9 is printed.
        fmt::print(" {}=\"{}\"", word, std::min(LeastOfThree(number, level, word).named, standing));
    }
    fmt::print("/>\n        </{}>\n", name);
    std::cout.flush();
}

}

int MeasureReach(const std::vector<std::string>& maps) {
    game::Register();  // for the levels; each round starts a game of its own
    for (const std::string& word : maps) {
        const int map = static_cast<int>(ToNumber(word));
        const MapDesign& design = game::progress::MapsDataBase::data().maps.at(map);
        fmt::print("{}\n    <reach>\n", design.sceneLocalizeName);
        const std::map<std::string, int> words = WordsOf(design);
        using enum GameModeTypes;
        for (const GameModeTypes mode : {Classic, Solo, Unlimited}) Print(map, design, mode, words);
        fmt::print("    </reach>\n");
    }
    return 0;
}

}
