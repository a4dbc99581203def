#include "apps/playtest/levels.h"

#include <algorithm>
#include <array>
#include <iostream>
#include <numeric>

#include "apps/playtest/whole_rounds.h"
#include "engine/storage/preferences.h"
#include "game/game.h"
#include "game/progress/maps_data_base.h"
#include "game/shell/application_controller.h"
#include "game/skins/skins_data_base.h"
#include "utilities/types/enum_name.h"

namespace playtest {

using game::progress::LevelData;
using game::progress::MapDesign;
using game::progress::MapsDataBase;
using game::progress::TaskData;
using game::progress::TaskDesign;
using utilities::types::EnumName;

namespace {

// What a level asks for at one time.
struct Group {
    int level = 0;
    int first = 0;          // of its tasks, by number among all of the level
    std::vector<int> open;  // slots that no round has done yet
    std::array<int, LevelData::slots> most{};  // how far the best round came
};

struct Outcome {
    int group = 0;
    std::array<bool, LevelData::slots> isDone{};
    std::array<int, LevelData::slots> progress{};
};

// As somebody plays who reads the task and has what it takes.
PlayedRound PlayFor(Player& player, const TaskData& task) {
    using enum game::progress::TaskType;
    switch (task.taskType) {
    case AbsorbObjects:
    case UniqueObject: player.Favour(task.typeObject); break;
    case DontEatUniqueObject: player.Spare(task.typeObject); break;
    case AbsorbEnemies:
    case FirstPlace_AbsorbEnemies:
    case MoreKillsThanBotX: player.Do(ParseLine("favour rivals")); break;
    case FirstPlace_WithoutKills:
    case MaximumHoleLevel_WithoutAbsorbingEnemies:
    case WinningOnPoints: player.LeaveRivals(); break;
    case FirstPlace_UseSkin:
    case LocationPercent_UseSkin:
    case AbsorbAll_UseSkin:
    case AbsorbAll_InTheTime_UseSkin: game::shell::ApplicationController::run.skinsData->selectedSkin = task.skinDataId; break;
    case UseBooster:
    case FirstPlace_UseBoosters:
        for (int used = 0; used < task.toFinishScoreTask; ++used) {
            player.Do(ParseLine("tap #MagnetoBooster"));
            player.Do(ParseLine("play 15"));  // until it can be pressed again
        }
        break;
    default: break;
    }
    return PlayRound(player);
}

Outcome PlayGroup(int map, const Group& group, unsigned attempt, const std::filesystem::path& data) {
    Player player = StartAt(map, group.level, group.level + 1 + 100 * attempt, data, {{"Magneto", 3}});
    engine::Preferences::SetString("ActiveBoosters", "Magneto");
    player.Do(ParseLine("wait until text \"Map\" 30"));
    std::vector<std::uint8_t> asked(LevelData::slots);
    std::iota(asked.begin(), asked.end(), static_cast<std::uint8_t>(group.first));
    MapsDataBase::GetMap(map).GetLevel(group.level).playerLevelId.Set(std::move(asked));
    EnterRound(player);
    PlayFor(player, *MapsDataBase::GetTask(group.open[attempt % group.open.size()]));
    Outcome outcome;
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        const TaskData& task = *MapsDataBase::GetTask(slot);
        outcome.isDone[slot] = task.IsFinishedTask();
        outcome.progress[slot] = task.currentScoreTask;
    }
    return outcome;
}

// Plays until every open task was done in some round, at most `tries` times, and keeps the groups with tasks that weren't.
void Play(int map, std::vector<Group>& groups, unsigned tries) {
    for (unsigned attempt = 0; attempt < tries && !groups.empty(); ++attempt) {
        const auto outcomes = PlayApart<Outcome>(static_cast<int>(groups.size()), [&](unsigned number, const std::filesystem::path& data) {
            Outcome outcome = PlayGroup(map, groups[number - 1], attempt, data);
            outcome.group = static_cast<int>(number - 1);
            return outcome;
        });
        for (const Outcome& outcome : outcomes) {
            Group& group = groups[outcome.group];
            std::erase_if(group.open, [&](int slot) { return outcome.isDone[slot]; });
            for (int slot = 0; slot < LevelData::slots; ++slot) group.most[slot] = std::max(group.most[slot], outcome.progress[slot]);
        }
        std::erase_if(groups, [](const Group& group) { return group.open.empty(); });
    }
}

int Tell(const MapDesign& design, const std::vector<Group>& missed, int count, std::string_view what) {
    const int missing = std::accumulate(missed.begin(), missed.end(), 0, [](int sum, const Group& group) {
        return sum + static_cast<int>(group.open.size());
    });
    fmt::print("{}: {} of {} {}\n", design.sceneLocalizeName, count - missing, count, what);
    for (const Group& group : missed) {
        for (const int slot : group.open) {
            const TaskDesign& task = design.levels[group.level].levelTasks[group.first + slot];
            fmt::print("    level {}, task {}, {}: {} {}, {} at best\n", group.level, group.first + slot,
                       EnumName(design.levels[group.level].gameModes).ToString(), EnumName(task.taskType).ToString(),
                       task.toFinishScoreTask, group.most[slot]);
        }
    }
    std::cout.flush();
    return missing;
}

}

int TryLevels(const std::vector<std::string>& maps) {
    game::Register();  // for the designs; each round starts a game of its own
    int missing = 0;
    for (const std::string& word : maps) {
        const int map = static_cast<int>(ToNumber(word));
        const MapDesign& design = MapsDataBase::data().maps.at(map);
        const int levels = static_cast<int>(design.levels.size());
        std::vector<Group> groups;
        for (int level = 0; level < levels; ++level) groups.push_back({.level = level, .open = {0}});
        Play(map, groups, 3);
        missing += Tell(design, groups, levels, "levels are won");
    }
    return missing > 0;
}

int TryTasks(const std::vector<std::string>& maps) {
    game::Register();
    int missing = 0;
    for (const std::string& word : maps) {
        const int map = static_cast<int>(ToNumber(word));
        const MapDesign& design = MapsDataBase::data().maps.at(map);
        std::vector<Group> groups;
        int count = 0;
        for (int level = 0; level < static_cast<int>(design.levels.size()); ++level) {
            const int tasks = static_cast<int>(design.levels[level].levelTasks.size());
            for (int first = 0; first < tasks; first += LevelData::slots) groups.push_back({.level = level, .first = first, .open = {0, 1, 2}});
            count += tasks;
        }
        Play(map, groups, 6);
        missing += Tell(design, groups, count, "tasks are done");
    }
    return missing > 0;
}

}
