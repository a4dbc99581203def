/*
 * Plays rounds against many rivals and prints, for each level, mode and skill, how close they
 * were. Contest sorts its words into skills, modes and places, and calls PlayTries for each
 * combination. That plays one round for each seed through PlayApart, then plays the seeds that
 * were lost again with a lower difficulty offset. Compete plays a single round: it gathers what
 * passes second by second in a callback, and the rest from the final report, into an Outcome.
 * Apart from the wins within all tries, the printed figures come from the first try alone.
 */
#include "apps/playtest/contest.h"

#include <algorithm>
#include <iostream>
#include <numeric>

#include <fmt/format.h>

#include "apps/playtest/play_apart.h"
#include "apps/playtest/whole_rounds.h"
#include "game/boosters/boosters_controller.h"
#include "game/game.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/local_information.h"
#include "utilities/types/enum_name.h"

namespace playtest {

using game::boosters::BoostersController;
using game::progress::LevelDesign;
using game::progress::MapsDataBase;
using game::rounds::LocalInformation;
using game::shell::BoosterType;
using game::shell::GameModeTypes;
using utilities::types::EnumName;

namespace {

// Played when no mode is named.
constexpr GameModeTypes contests[] = {GameModeTypes::Classic, GameModeTypes::DeathMatch, GameModeTypes::BattleRoyale};
constexpr int mostTries = 3;
constexpr int lastPart = 30;  // seconds, in which the first place should still be open

// He takes along what is open first, one of each, and keeps some for later.
constexpr BoosterType taken[] = {BoosterType::Magneto, BoosterType::HoleRain, BoosterType::Speed};
// Goes with `taken` by index, so both need the same length: Magneto at 5, HoleRain at 35, Speed at
// 65.
constexpr int usedAt[] = {5, 35, 65};  // seconds

struct Setting {
    std::string skill;
    GameModeTypes mode = GameModeTypes::Classic;
    int map = 0, level = 0;
    bool hasBoosters = true;
};

// What is left of one round. PlayTries finds the seeds that won by `seed`, so it has to be the one
// that was handed to Compete.
struct Outcome {
    unsigned seed = 0;
    bool isFirst = false;
    float share = 0;       // of the best rival, in the player's points
    bool hasChanged = false;  // who is first, in the last part
    int swallowed = 0;     // how often the player was
    int kills = 0, mostKills = 0;  // holes that he swallowed, and that a rival did
    int level = 0, largest = 0;  // the player's and the largest rival's after half a minute
    int seconds = 0;
};

// Who leads is known by his name, as places change faster than what they stand for.
std::string LeaderOf(const Report& round, GameModeTypes mode) {
    // Pairs compare by their first number, then by the second. With 3 kills and 50 points a hole
    // is ahead of one with 2 kills and 90 points in DeathMatch, and behind it in the other modes.
    const auto rank = [&](const Report& hole) {
        const int score = hole["score"], kills = hole["kills"];
        return mode == GameModeTypes::DeathMatch ? std::pair(kills, score) : std::pair(score, kills);
    };
    const Report* first = nullptr;
    for (const Report& hole : round["holes"]) {
        // At a full tie the one listed earlier stays first.
        if (!first || rank(hole) > rank(*first)) first = &hole;
    }
    return first ? first->at("name").get<std::string>() : "";
}

void TakeBoosters() {
    // Whatever was chosen before is dropped, so that exactly the three in `taken` come along.
    BoostersController::UnChooseAll();
    for (const BoosterType type : taken) {
        BoostersController::OpenBooster(type);
        BoostersController::SetBoosterCount(type, 1);
        BoostersController::ChooseBooster(type);
    }
}

void UseBooster(Player& player, int seconds) {
    // Only an exact match counts: at 35 the second booster is tapped, at 34 or 36 nothing happens.
    const auto* const moment = std::ranges::find(usedAt, seconds);
    if (moment == std::end(usedAt)) return;
    player.Do(ParseLine(fmt::format("try tap #{}Booster", EnumName(taken[moment - usedAt]).ToString())));
}

Outcome Compete(const Setting& setting, int losses, unsigned seed, const std::filesystem::path& data) {
    // Each loss shifts the seed by 100, so that another try isn't the same round again: seed 4
    // becomes 104, then 204. The offset falls by one at the same time.
    Player player = StartAt(setting.map, setting.level, seed + 100 * static_cast<unsigned>(losses), data,
                            {{"GlobalDifficultyLevelId", setting.level}, {"GlobalDifficultyOffset", -losses}});
    player.Do(ParseLine("wait until text \"Map\" 30"));
    if (setting.hasBoosters) TakeBoosters();
    EnterRound(player);

    Outcome outcome{.seed = seed};
    std::vector<std::string> leaders;
    bool wasThere = true;
    const auto watch = [&](const Report& now, int seconds) {
        leaders.push_back(LeaderOf(now, setting.mode));
        const bool isThere = now.contains("player") && now["player"]["alive"];
        // Counts the change from being there to being gone, so an absence of several seconds
        // counts once.
        outcome.swallowed += wasThere && !isThere;
        wasThere = isThere;
        if (setting.hasBoosters && now["state"] == "playing") UseBooster(player, seconds);
        // What follows is a snapshot at half a minute. If the round is over before that, both
        // levels stay 0.
        if (seconds != 30) return;
        for (const Report& hole : now["holes"]) {
            int& level = hole["isPlayer"] ? outcome.level : outcome.largest;
            // The report counts levels from 0, the printed line from 1.
            level = std::max(level, hole["level"].get<int>() + 1);
        }
    };
    const PlayedRound round = PlayRound(player, setting.skill, 900, watch);
    const Report& end = round.end;
    outcome.seconds = round.seconds;

    const auto& how = LocalInformation::round.end;
    // No result at all counts as not being first, and so does a shared first place.
    outcome.isFirst = how && how->place == 1 && !how->isTie;  // as the mode counts: points, or holes that he swallowed
    int best = 0;
    for (const Report& hole : end["holes"]) {
        int& kills = hole["isPlayer"] ? outcome.kills : outcome.mostKills;
        kills = std::max(kills, hole["kills"].get<int>());
        if (!hole["isPlayer"]) best = std::max(best, hole["score"].get<int>());
    }
    // 80 points of the best rival against 100 of the player give 0.8; above 1 the rival had more.
    // The lower bound of 1 prevents a division by zero.
    outcome.share = static_cast<float>(best) / static_cast<float>(std::max(end["player"]["score"].get<int>(), 1));
    // A round with fewer entries than `lastPart` is looked at as a whole, as the iterator must not
    // go before the beginning.
    const auto late = leaders.end() - std::min<std::ptrdiff_t>(lastPart, std::ssize(leaders));
    outcome.hasChanged = std::adjacent_find(late, leaders.end(), std::not_equal_to()) != leaders.end();
    return outcome;
}

// Takes a pointer to a field or a function. Booleans count as 0 or 1, so 3 wins in 12 rounds give
// 0.25. An empty list gives 0.
template<class Value>
float Mean(const std::vector<Outcome>& outcomes, Value&& valueOf) {
    float sum = 0;
    for (const Outcome& each : outcomes) sum += static_cast<float>(std::invoke(valueOf, each));
    return sum / static_cast<float>(std::max<std::size_t>(outcomes.size(), 1));
}

// The first try tells how close it is, all of them how long a level can hold somebody up.
void PlayTries(const Setting& setting, int count, int skipped) {
    std::vector<unsigned> open(count);
    // Seeds start after the skipped ones: 12 rounds with 12 skipped play seeds 13 to 24, which
    // continues an earlier run.
    std::iota(open.begin(), open.end(), static_cast<unsigned>(skipped + 1));
    std::vector<Outcome> first;
    for (int losses = 0; losses < mostTries && !open.empty(); ++losses) {
        const auto outcomes = PlayApart<Outcome>(static_cast<int>(open.size()), [&](unsigned number, const std::filesystem::path& data) {
            // `number` counts from 1 through the seeds still open: if these are 2, 5 and 9, number
            // 2 plays seed 5. So `open` may change only after PlayApart has returned.
            return Compete(setting, losses, open[number - 1], data);
        });
        if (losses == 0) first = outcomes;
        for (const Outcome& each : outcomes) {
            if (each.isFirst) std::erase(open, each.seed);
        }
    }
    // Whatever is still open was never won: 3 of 12 left give 10 - 2.5 = 7.5 of 10.
    const float within = 10 - 10 * static_cast<float>(open.size()) / static_cast<float>(count);
    // The median below needs at least one share.
    if (first.empty()) return;
    std::vector<float> shares;
    for (const Outcome& each : first) shares.push_back(each.share);
    // The median is printed rather than the mean, as one round with hardly any points for the
    // player would make its share huge.
    std::ranges::sort(shares);
    const int seconds = static_cast<int>(Mean(first, &Outcome::seconds));
    fmt::print(
        "{:2}.{:<2} {:12} {:9}: {}:{:02} long; first in {:.1f} of 10, {:.1f} within {} tries; the best rival has {:.2f} times his points; "
        "the first changes late in {:3.1f} of 10; "
        "he swallows {:.1f} holes, the best rival {:.1f}, and is swallowed {:.1f} times; after 30 s lvl {:.1f}, the largest rival {:.1f}\n",
        setting.map, setting.level, EnumName(setting.mode).ToString(), setting.skill, seconds / 60, seconds % 60,
        10 * Mean(first, &Outcome::isFirst), within, mostTries, shares[shares.size() / 2], 10 * Mean(first, &Outcome::hasChanged),
        Mean(first, &Outcome::kills), Mean(first, &Outcome::mostKills), Mean(first, &Outcome::swallowed), Mean(first, &Outcome::level),
        Mean(first, &Outcome::largest));
    std::cout.flush();
}

}

int Contest(const std::vector<std::string>& words) {
    std::vector<std::string> players;
    std::vector<GameModeTypes> modes;
    std::vector<std::string> places;
    int count = 12, skipped = 0;
    Setting setting;
    for (const std::string& word : words) {
        // The first test that fits decides, and a word that fits none is taken for a place.
        if (const auto mode = utilities::types::ValueNamed<GameModeTypes>(word)) modes.push_back(*mode);
        else if (word == "plain") setting.hasBoosters = false;
        else if (word.starts_with('x')) count = static_cast<int>(ToNumber(word.substr(1)));
        else if (word.starts_with('+')) skipped = static_cast<int>(ToNumber(word.substr(1)));
        else if (FindSkill(word) || word == "idle") players.push_back(word);
        else places.push_back(word);
    }
    if (players.empty()) players = {"beginner", "average", "practised"};
    if (modes.empty()) modes.assign(std::begin(contests), std::end(contests));
    game::Register();  // for the levels; each round starts a game of its own
    const auto play = [&](int level) {
        setting.level = level;
        for (const std::string& skill : players) {
            setting.skill = skill;
            PlayTries(setting, count, skipped);
        }
    };
    for (const std::string& place : places) {
        const std::size_t point = place.find('.');
        setting.map = static_cast<int>(ToNumber(place.substr(0, point)));
        const std::vector<LevelDesign>& levels = MapsDataBase::data().maps.at(setting.map).levels;
        // "2.5" means level 5 of map 2 in that level's own mode, whatever modes were named. "2"
        // alone looks for a level for each mode.
        if (point != place.npos) {
            const int level = static_cast<int>(ToNumber(place.substr(point + 1)));
            setting.mode = levels.at(level).gameModes;
            play(level);
            continue;
        }
        for (const GameModeTypes mode : modes) {
            const auto level = std::ranges::find(levels, mode, &LevelDesign::gameModes);
            setting.mode = mode;
            // A map without a level of this mode is passed over silently.
            if (level != levels.end()) play(static_cast<int>(level - levels.begin()));
        }
    }
    return 0;
}

}
