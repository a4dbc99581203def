#include "apps/playtest/modes.h"

#include <algorithm>
#include <functional>
#include <iostream>
#include <optional>

#include <fmt/format.h>

#include "apps/playtest/play_apart.h"
#include "apps/playtest/whole_rounds.h"
#include "game/game.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/difficulty.h"
#include "game/rounds/rules/game_controller.h"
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
    int mode = 0;
    int seconds = 0;
    int left = 0;    // things
    int score = 0;
    int bestRival = 0;
    int kills = 0;         // holes that he swallowed
    int mostKills = 0;     // of a rival
    int swallowed = 0;     // how often the player was
    int firstSwallowed = 0;  // after so many seconds
    int nearlyDone = 0;      // after so many seconds all but three of a hundred things were eaten
    bool hasEnded = false;
    bool isFirst = false;
};

constexpr int anyLevel = 1;  // of the first row, but not the very first game

// `harder`: rows of difficulty.
Outcome PlayMode(int map, const ModeLimit& limit, const std::string& skill, int harder, unsigned seed, const std::filesystem::path& data) {
    Player player = StartAt(map, anyLevel, seed, data, {{"GlobalDifficultyLevelId", anyLevel}, {"GlobalDifficultyOffset", harder}});
    player.Do(ParseLine("wait until text \"Map\" 30"));
    MapsDataBase::GetMap(map).GetLevel(anyLevel).gameModes = limit.mode;
    EnterRound(player);

    Outcome outcome{.mode = static_cast<int>(&limit - modes)};
    bool wasThere = true;
    const auto watch = [&](const Report& now, int seconds) {
        const bool isThere = now.contains("player") && now["player"]["alive"];
        if (wasThere && !isThere && outcome.swallowed++ == 0) outcome.firstSwallowed = seconds;
        wasThere = isThere;
        const float left = now["foodLeft"], total = now["foodTotal"];
        if (outcome.nearlyDone == 0 && left <= 0.03f * total) outcome.nearlyDone = seconds;
    };
    const PlayedRound round = PlayRound(player, skill, 60 * limit.minutes, watch);
    outcome.seconds = round.seconds;
    outcome.left = round.end["foodLeft"];
    outcome.hasEnded = round.isOver;
    outcome.isFirst = game::rounds::LocalInformation::round.rules->GetLocalPlayerPlace() == 1;
    const bool endedSo = game::rounds::LocalInformation::round.taskData.playerWasKilled && outcome.swallowed == 0;
    if (endedSo) outcome.swallowed = 1, outcome.firstSwallowed = round.seconds;
    for (const Report& hole : round.end["holes"]) {
        int& best = hole["isPlayer"] ? outcome.score : outcome.bestRival;
        best = std::max(best, hole["score"].get<int>());
        int& kills = hole["isPlayer"] ? outcome.kills : outcome.mostKills;
        kills = std::max(kills, hole["kills"].get<int>());
    }
    return outcome;
}

std::string NameOf(int mode) { return utilities::types::EnumName(modes[mode].mode).ToString(); }

int PlayEachOnce(int map) {
    const auto outcomes = PlayApart<Outcome>(std::size(modes), [&](unsigned seed, const std::filesystem::path& data) {
        return PlayMode(map, modes[seed - 1], "practised", 0, 1, data);
    });
    int endless = static_cast<int>(std::size(modes) - outcomes.size());
    for (const Outcome& each : outcomes) {
        fmt::print("map {:2} {:13} {} {:2}:{:02} {:5} things left, {:5} points, best rival {}\n", map, NameOf(each.mode),
                   each.hasEnded ? "over at" : "GOES ON ", each.seconds / 60, each.seconds % 60, each.left, each.score, each.bestRival);
        endless += !each.hasEnded;
    }
    std::cout.flush();
    return endless;
}

// How many rows harder than on the map's first level this mode is when it first comes there.
int RowsHarder(int map, GameModeTypes mode) {
    const std::vector<game::progress::LevelDesign>& levels = MapsDataBase::data().maps.at(map).levels;
    const auto found = std::ranges::find(levels, mode, &game::progress::LevelDesign::gameModes);
    if (found == levels.end()) return 0;
    const auto* const rows = engine::Resources::Load<game::rounds::DifficultyBase>();
    return rows->LevelToDifficulty(static_cast<int>(found - levels.begin())) - rows->LevelToDifficulty(0);
}

std::string ClockTime(int seconds) { return fmt::format("{}:{:02}", seconds / 60, seconds % 60); }

// The mean over all rounds.
template<class Value>
float Mean(const std::vector<Outcome>& outcomes, Value&& valueOf) {
    float sum = 0;
    for (const Outcome& each : outcomes) sum += static_cast<float>(valueOf(each));
    return sum / static_cast<float>(outcomes.size());
}

std::string TellCleaning(const std::vector<Outcome>& outcomes) {
    const auto lastPart = [](const Outcome& each) { return each.nearlyDone > 0 ? each.seconds - each.nearlyDone : 0; };
    return fmt::format("{:.0f} s for the last 3 %", Mean(outcomes, lastPart));
}

std::string TellContest(const std::vector<Outcome>& outcomes) {
    const float caught = Mean(outcomes, [](const Outcome& each) { return each.swallowed > 0; });
    std::vector<float> shares;
    for (const Outcome& each : outcomes) shares.push_back(static_cast<float>(each.bestRival) / static_cast<float>(std::max(each.score, 1)));
    std::ranges::sort(shares);
    return fmt::format(
        "first in {:.1f} of 10, the best rival has {:.2f} times his points; he swallows {:.1f} holes, the best rival {:.1f}; "
        "swallowed {:.1f} times a round, in {:.1f} of 10, first after {:.0f} s",
        10 * Mean(outcomes, std::mem_fn(&Outcome::isFirst)), shares[shares.size() / 2], Mean(outcomes, std::mem_fn(&Outcome::kills)),
        Mean(outcomes, std::mem_fn(&Outcome::mostKills)), Mean(outcomes, std::mem_fn(&Outcome::swallowed)), 10 * caught,
        caught > 0 ? Mean(outcomes, std::mem_fn(&Outcome::firstSwallowed)) / caught : 0);
}

// What becomes of somebody in the modes with rivals, or in a single one.
int Compete(int map, const std::string& skill, std::optional<GameModeTypes> only) {
    for (const ModeLimit& limit : modes) {
        if (only ? limit.mode != *only : limit.mode == Solo || limit.mode == Unlimited) continue;
        const int harder = RowsHarder(map, limit.mode);
        const bool isAlone = limit.mode == Solo || limit.mode == Unlimited;
        const auto outcomes = PlayApart<Outcome>(isAlone ? 4 : 12, [&](unsigned seed, const std::filesystem::path& data) {
            return PlayMode(map, limit, skill, harder, seed, data);
        });
        if (outcomes.empty()) continue;
        const int length = static_cast<int>(Mean(outcomes, std::mem_fn(&Outcome::seconds)));
        fmt::print("map {:2} {:13} {}: {} long, {}\n", map, NameOf(outcomes.front().mode), skill, ClockTime(length),
                   isAlone ? TellCleaning(outcomes) : TellContest(outcomes));
        std::cout.flush();
    }
    return 0;
}

}

int PlayAllModes(const std::vector<std::string>& words) {
    std::vector<int> numbers;
    std::string skill;
    std::optional<GameModeTypes> mode;
    for (const std::string& word : words) {
        if (std::isdigit(static_cast<unsigned char>(word.front()))) numbers.push_back(static_cast<int>(ToNumber(word)));
        else if (const auto named = utilities::types::ValueNamed<GameModeTypes>(word)) mode = named;
        else skill = word;
    }
    game::Register();  // for the levels; each round starts a game of its own
    if (numbers.empty()) {
        for (int map = 0; map < MapsDataBase::data().mapCount(); ++map) numbers.push_back(map);
    }
    int endless = 0;
    for (const int map : numbers) endless += skill.empty() ? PlayEachOnce(map) : Compete(map, skill, mode);
    return endless > 0 ? 1 : 0;
}

}
