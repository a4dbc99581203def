#include "apps/playtest/modes.h"

#include <iostream>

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
constexpr ModeLimit modes[] = {{Classic, 3}, {DeathMatch, 3}, {Solo, 5}, {Unlimited, 10},
                               {PvP, 2}, {BattleRoyale, 8}, {PvPUnlimited, 8}, {Elimination, 2}};

struct Outcome {
    int mode = 0;
    int seconds = 0;
    int left = 0;    // things
    int score = 0;
    int bestRival = 0;
    bool hasEnded = false;
};

Outcome PlayMode(int map, const ModeLimit& limit, const std::filesystem::path& data) {
    Player player = StartAt(map, 0, 1, data);
    player.Do(ParseLine("wait until text \"Map\" 30"));
    MapsDataBase::GetMap(map).GetLevel(0).gameModes = limit.mode;
    EnterRound(player);

    const PlayedRound round = PlayRound(player, "practised", 60 * limit.minutes);
    Outcome outcome{.mode = static_cast<int>(&limit - modes), .seconds = round.seconds, .left = round.end["foodLeft"], .hasEnded = round.isOver};
    for (const Report& hole : round.end["holes"]) {
        int& best = hole["isPlayer"] ? outcome.score : outcome.bestRival;
        best = std::max(best, hole["score"].get<int>());
    }
    return outcome;
}

}

int PlayAllModes(const std::vector<std::string>& maps) {
    std::vector<int> numbers;
    for (const std::string& word : maps) numbers.push_back(static_cast<int>(ToNumber(word)));
    if (numbers.empty()) {
        game::Register();
        for (int map = 0; map < MapsDataBase::data().mapCount(); ++map) numbers.push_back(map);
    }
    int endless = 0;
    for (const int map : numbers) {
        const auto outcomes = PlayApart<Outcome>(std::size(modes), [&](unsigned seed, const std::filesystem::path& data) {
            return PlayMode(map, modes[seed - 1], data);
        });
        endless += static_cast<int>(std::size(modes) - outcomes.size());
        for (const Outcome& each : outcomes) {
            const std::string mode = utilities::types::EnumName(modes[each.mode].mode).ToString();
            fmt::print("map {:2} {:13} {} {:2}:{:02} {:5} things left, {:5} points, best rival {}\n", map, mode,
                       each.hasEnded ? "over at" : "GOES ON ", each.seconds / 60, each.seconds % 60, each.left, each.score, each.bestRival);
            endless += !each.hasEnded;
        }
        std::cout.flush();
    }
    return endless > 0 ? 1 : 0;
}

}
