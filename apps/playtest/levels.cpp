#include "apps/playtest/levels.h"

#include <iostream>
#include <numeric>

#include "apps/playtest/whole_rounds.h"
#include "game/game.h"
#include "game/progress/maps_data_base.h"
#include "utilities/types/enum_name.h"

namespace playtest {

using game::progress::MapsDataBase;
using game::progress::TaskDesign;
using utilities::types::EnumName;

namespace {

struct Outcome {
    int level = 0;
    bool isWon = false;
    int progress = 0;  // of the task that decides the round
};

// He goes after what decides the round.
Outcome PlayLevel(int map, int level, unsigned seed, const std::filesystem::path& data) {
    Player player = StartAt(map, level, seed, data);
    EnterRound(player);
    player.Favour(MapsDataBase::GetTask(0)->typeObject);
    const Report round = PlayRound(player).end;
    return {level, round["result"] != "lose", MapsDataBase::GetTask(0)->currentScoreTask};
}

}

int TryLevels(const std::vector<std::string>& maps) {
    game::Register();  // for the designs; each round starts a game of its own
    int missing = 0;
    for (const std::string& word : maps) {
        const int map = static_cast<int>(ToNumber(word));
        const game::progress::MapDesign& design = MapsDataBase::data().maps.at(map);
        std::vector<int> open(design.levels.size());
        std::iota(open.begin(), open.end(), 0);
        std::vector<Outcome> last;
        constexpr unsigned tries = 3;
        for (unsigned attempt = 0; attempt < tries && !open.empty(); ++attempt) {
            last = PlayApart<Outcome>(static_cast<int>(open.size()), [&](unsigned number, const std::filesystem::path& data) {
                return PlayLevel(map, open[number - 1], number + 100 * attempt, data);
            });
            for (const Outcome& each : last) {
                if (each.isWon) std::erase(open, each.level);
            }
        }
        missing += static_cast<int>(open.size());
        fmt::print("{}: {} of {} levels are won\n", design.sceneLocalizeName, design.levels.size() - open.size(), design.levels.size());
        for (const int level : open) {
            const TaskDesign& task = design.levels[level].levelTasks.front();
            const auto outcome = std::ranges::find(last, level, &Outcome::level);
            fmt::print("    level {}, {}: {} {}, {} at the end\n", level, EnumName(design.levels[level].gameModes).ToString(),
                       EnumName(task.taskType).ToString(), task.toFinishScoreTask, outcome == last.end() ? 0 : outcome->progress);
        }
        std::cout.flush();
    }
    return missing > 0;
}

}
