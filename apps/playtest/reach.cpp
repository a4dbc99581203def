#include "apps/playtest/reach.h"

#include <deque>

#include "apps/playtest/whole_rounds.h"
#include "engine/time/time.h"
#include "game/game.h"
#include "game/progress/level_rules.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/player_control.h"

namespace playtest {

using game::progress::LocationLevels;
using game::progress::ObjectType;
using game::shell::GameModeTypes;

namespace {

struct Outcome {
    int points = 0, things = 0, perSecond = 0, rivals = 0, percent = 0;
    int named = 0;  // things that the word means

    void KeepLeast(const Outcome& other) {
        for (int Outcome::*part : {&Outcome::points, &Outcome::things, &Outcome::perSecond, &Outcome::rivals, &Outcome::percent, &Outcome::named}) {
            this->*part = std::min(this->*part, other.*part);
        }
    }
};

// With a word, he prefers what it means: things, or rivals.
Outcome Measure(int map, int level, const std::string& word, unsigned seed, const std::filesystem::path& data) {
    Player player = StartAt(map, level, seed, data);
    EnterRound(player);

    Outcome outcome;
    std::deque<double> bites;
    const ObjectType wanted = ObjectType::Named(word);
    game::rounds::PlayerControl::ateFood.AddFunction(&outcome, [&](game::rounds::ObjScore* food) {
        ++outcome.things;
        outcome.named += food->thisType.IsOfKind(wanted);
        bites.push_back(engine::Time::Now(engine::Clock::Game));
        while (bites.front() < bites.back() - 1) bites.pop_front();
        outcome.perSecond = std::max(outcome.perSecond, static_cast<int>(bites.size()));
    });
    if (!word.empty()) player.Do(ParseLine("favour " + word));
    const Report round = PlayRound(player).end;
    game::rounds::PlayerControl::ateFood.RemoveAllOf(&outcome);
    outcome.points = round["player"]["score"];
    outcome.rivals = round["player"]["kills"];
    outcome.percent = outcome.things * 100 / std::max(round["foodTotal"].get<int>(), 1);
    return outcome;
}

Outcome LeastOfThree(int map, int level, const std::string& word) {
    const auto outcomes = PlayApart<Outcome>(3, [&](unsigned seed, const std::filesystem::path& data) {
        return Measure(map, level, word, seed, data);
    });
    if (outcomes.empty()) return {};
    Outcome least = outcomes.front();
    for (const Outcome& each : outcomes) least.KeepLeast(each);
    return least;
}

struct Plan {
    int classic = -1, solo = -1;  // levels of these modes
    std::vector<std::string> words;
};

Plan PlanOf(const LocationLevels& location) {
    Plan plan;
    int level = 0;
    for (const game::progress::LevelRow& row : location.rows) {
        plan.words.insert(plan.words.end(), row.words.begin(), row.words.end());
        for (const game::progress::LevelLine& line : row.levels) {
            if (line.mode == GameModeTypes::Classic && plan.classic < 0) plan.classic = level;
            if (line.mode == GameModeTypes::Solo && plan.solo < 0) plan.solo = level;
            ++level;
        }
    }
    return plan;
}

void Print(int map, const Plan& plan, const char* mode, int level, int seconds) {
    const Outcome all = LeastOfThree(map, level, "");
    fmt::print("        <{} seconds=\"{}\" points=\"{}\" things=\"{}\" perSecond=\"{}\"", mode, seconds, all.points, all.things, all.perSecond);
    if (level == plan.solo) fmt::print(" percent=\"{}\">\n", all.percent);
    else fmt::print(" rivals=\"{}\">\n", LeastOfThree(map, level, "rivals").rivals);
    fmt::print("            <words");
    for (const std::string& word : plan.words) fmt::print(" {}=\"{}\"", word, LeastOfThree(map, level, word).named);
    fmt::print("/>\n        </{}>\n", mode);
    std::cout.flush();
}

}

int MeasureReach(const std::vector<std::string>& maps) {
    game::Register();  // for the levels; each round starts a game of its own
    for (const std::string& word : maps) {
        const int map = static_cast<int>(ToNumber(word));
        const std::string file = game::progress::MapsDataBase::data().maps.at(map).sceneLocalizeName;
        const Plan plan = PlanOf(*engine::Resources::Load<LocationLevels>("Levels/" + file));
        fmt::print("{}\n    <reach>\n", file);
        Print(map, plan, "Classic", plan.classic, 120);
        Print(map, plan, "Solo", plan.solo, 180);
        fmt::print("        <Unlimited seconds=\"480\"/>\n    </reach>\n");
    }
    return 0;
}

}
