/*
 * Plays each mode of a table once on every chosen map, or leaves modes with rivals to Contest when
 * the words hold more than map numbers. PlayAllModes sorts the words and fills in all maps if none
 * is named. PlayEachOnce then has PlayMode play one round per mode through PlayApart and prints
 * each Outcome. Rounds that outlast their limit or bring no Outcome are added up, and a sum above
 * zero makes the result 1.
 */
#include "apps/playtest/modes.h"

#include <algorithm>
#include <iostream>

#include <fmt/format.h>

#include "apps/playtest/contest.h"
#include "apps/playtest/play_apart.h"
#include "apps/playtest/whole_rounds.h"
#include "game/game.h"
#include "game/progress/maps_data_base.h"
#include "utilities/types/enum_name.h"

namespace playtest {

using game::progress::MapsDataBase;
using game::shell::GameModeTypes;

namespace {

struct ModeLimit {
    GameModeTypes mode;
    int minutes;  // in which somebody who knows the game is done
};
using enum GameModeTypes;
constexpr ModeLimit modes[] = {{Classic, 3}, {DeathMatch, 3},   {Solo, 5},          {Unlimited, 10},
                               {PvP, 2},     {BattleRoyale, 8}, {PvPUnlimited, 10}, {Elimination, 2}};

struct Outcome {
    // An index into modes, not the value of the enum; NameOf looks it up there.
    int mode = 0;
    int seconds = 0;
    int left = 0;  // things
    int score = 0;
    int bestRival = 0;
    int nearlyDone = 0;  // after so many seconds all but three of a hundred things were eaten
    bool hasEnded = false;
};

constexpr int anyLevel = 1;  // of the first row, but not the very first game

Outcome PlayMode(int map, const ModeLimit& limit, const std::filesystem::path& data) {
    Player player = StartAt(map, anyLevel, 1, data, {{"GlobalDifficultyLevelId", anyLevel}});
    player.Do(ParseLine("wait until text \"Map\" 30"));
    // Has to come before EnterRound, so that the round starts in the mode from the table and not
    // in the level's own.
    MapsDataBase::GetMap(map).GetLevel(anyLevel).gameModes = limit.mode;
    EnterRound(player);

    // Holds only while limit refers to an element of modes itself; a copy would have no place in
    // the table.
    Outcome outcome{.mode = static_cast<int>(&limit - modes)};
    const auto watch = [&](const Report& now, int seconds) {
        const float left = now["foodLeft"], total = now["foodTotal"];
        // Zero means not yet, so only the first such moment is kept.
        if (outcome.nearlyDone == 0 && left <= 0.03f * total) outcome.nearlyDone = seconds;
    };
    const PlayedRound round = PlayRound(player, "practised", 60 * limit.minutes, watch);
    outcome.seconds = round.seconds;
    outcome.left = round.end["foodLeft"];
    outcome.hasEnded = round.isOver;
    for (const Report& hole : round.end["holes"]) {
        int& best = hole["isPlayer"] ? outcome.score : outcome.bestRival;
        best = std::max(best, hole["score"].get<int>());
    }
    return outcome;
}

std::string NameOf(int mode) { return utilities::types::EnumName(modes[mode].mode).ToString(); }

int PlayEachOnce(int map) {
    const auto outcomes = PlayApart<Outcome>(std::size(modes), [&](unsigned seed, const std::filesystem::path& data) {
        return PlayMode(map, modes[seed - 1], data);
    });
    // A mode without an outcome counts as endless too: with 7 outcomes for the 8 modes this starts
    // at 1.
    int endless = static_cast<int>(std::size(modes) - outcomes.size());
    for (const Outcome& each : outcomes) {
        // A round of 125 seconds reads 2:05, and if it was nearly done at 100, the line adds 25 s
        // for the rest.
        fmt::print("map {:2} {:13} {} {:2}:{:02} {:5} things left, {:5} points, best rival {}{}\n", map, NameOf(each.mode),
                   each.hasEnded ? "over at" : "GOES ON ", each.seconds / 60, each.seconds % 60, each.left, each.score, each.bestRival,
                   each.nearlyDone > 0 ? fmt::format(", {} s for the last 3 %", each.seconds - each.nearlyDone) : "");
        endless += !each.hasEnded;
    }
    std::cout.flush();
    return endless;
}

// How somebody does in each mode with rivals, or in one: contests tell it.
int Compete(std::vector<std::string> words, const std::vector<int>& maps) {
    const auto isMode = [](const std::string& word) { return utilities::types::ValueNamed<GameModeTypes>(word).has_value(); };
    // Without a mode among the words these five are taken; Solo, Unlimited and Elimination then
    // stay out.
    if (std::ranges::none_of(words, isMode)) words.insert(words.end(), {"Classic", "DeathMatch", "PvP", "BattleRoyale", "PvPUnlimited"});
    for (const int map : maps) words.push_back(std::to_string(map));
    words.push_back("plain");
    return Contest(words);
}

}

int PlayAllModes(const std::vector<std::string>& words) {
    std::vector<int> maps;
    std::vector<std::string> others;
    for (const std::string& word : words) {
        // A leading digit makes a word a map. One word of another kind is enough to turn the whole
        // run into a contest.
        if (std::isdigit(static_cast<unsigned char>(word.front()))) maps.push_back(static_cast<int>(ToNumber(word)));
        else others.push_back(word);
    }
    game::Register();  // for the levels; each round starts a game of its own
    if (maps.empty()) {
        for (int map = 0; map < MapsDataBase::data().mapCount(); ++map) maps.push_back(map);
    }
    if (!others.empty()) return Compete(others, maps);
    int endless = 0;
    for (const int map : maps) endless += PlayEachOnce(map);
    return endless > 0 ? 1 : 0;
}

}
