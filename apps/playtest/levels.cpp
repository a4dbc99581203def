#include "apps/playtest/levels.h"

#include <algorithm>
#include <array>
#include <iostream>
#include <numeric>

#include "apps/playtest/whole_rounds.h"
#include "engine/storage/preferences.h"
#include "game/game.h"
#include "game/progress/maps_data_base.h"
#include "game/shell/run/application_controller.h"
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
    std::vector<int> open{};  // slots that no round has done yet
    int losses = 0;         // in a row: each makes the rivals of the next round weaker
    std::array<int, LevelData::slots> most{};  // how far the best round came
};

struct Outcome {
    int group = 0;
    std::array<bool, LevelData::slots> isDone{};
    std::array<int, LevelData::slots> progress{};
};

void UseBoosters(Player& player, int times, const std::string& skill) {
    for (int used = 0; used < times; ++used) {
        player.Do(ParseLine("try tap #MagnetoBooster"));
        player.Do(ParseLine("play 29 " + skill));  // it works for 8 s, then rests for 20
    }
}

// Goes for one of the group's tasks, and sees what becomes of the others.
Outcome PlayGroup(int map, const Group& group, int slot, const std::string& skill, unsigned attempt, const std::filesystem::path& data) {
    Player player = StartAt(map, group.level, group.level + 1 + 100 * attempt, data,
                            {{"Magneto", 3}, {"GlobalDifficultyLevelId", group.level}, {"GlobalDifficultyOffset", -group.losses}});
    engine::Preferences::SetString("ActiveBoosters", "Magneto");
    player.Do(ParseLine("wait until text \"Map\" 30"));
    std::vector<std::uint8_t> asked(LevelData::slots);
    std::iota(asked.begin(), asked.end(), static_cast<std::uint8_t>(group.first));
    MapsDataBase::GetMap(map).GetLevel(group.level).playerLevelId.Set(std::move(asked));
    EnterRound(player);
    PlayForTask(player, *MapsDataBase::GetTask(slot), skill);
    Outcome outcome;
    for (int each = 0; each < LevelData::slots; ++each) {
        const TaskData& task = *MapsDataBase::GetTask(each);
        outcome.isDone[each] = task.IsFinishedTask();
        outcome.progress[each] = task.currentScoreTask;
    }
    return outcome;
}

// Plays until every open task was done in some round, at most `tries` times, and keeps the groups with tasks that weren't.
void Play(int map, std::vector<Group>& groups, unsigned tries) {
    for (unsigned attempt = 0; attempt < tries && !groups.empty(); ++attempt) {
        const auto outcomes = PlayApart<Outcome>(static_cast<int>(groups.size()), [&](unsigned number, const std::filesystem::path& data) {
            const Group& group = groups[number - 1];
            Outcome outcome = PlayGroup(map, group, group.open[attempt % group.open.size()], "practised", attempt, data);
            outcome.group = static_cast<int>(number - 1);
            return outcome;
        });
        for (const Outcome& outcome : outcomes) {
            Group& group = groups[outcome.group];
            group.losses = outcome.isDone[0] ? 0 : group.losses + 1;
            std::erase_if(group.open, [&](int slot) { return outcome.isDone[slot]; });
            for (int slot = 0; slot < LevelData::slots; ++slot) group.most[slot] = std::max(group.most[slot], outcome.progress[slot]);
        }
        std::erase_if(groups, [](const Group& group) { return group.open.empty(); });
    }
}

int CountOpen(const std::vector<Group>& groups) {
    return std::accumulate(groups.begin(), groups.end(), 0, [](int sum, const Group& group) { return sum + static_cast<int>(group.open.size()); });
}

// Of each level what decides its first rounds, or all that it can ever ask for. Tells how many tasks are left.
int Try(int map, bool isAll, unsigned tries) {
    const MapDesign& design = MapsDataBase::data().maps.at(map);
    std::vector<Group> groups;
    for (int level = 0; level < static_cast<int>(design.levels.size()); ++level) {
        const int end = isAll ? static_cast<int>(design.levels[level].levelTasks.size()) : 1;
        for (int first = 0; first < end; first += LevelData::slots) {
            groups.push_back({.level = level, .first = first, .open = isAll ? std::vector{0, 1, 2} : std::vector{0}});
        }
    }
    const int count = CountOpen(groups);
    Play(map, groups, tries);
    const int missing = CountOpen(groups);
    fmt::print("{}: {} of {} {}\n", design.sceneLocalizeName, count - missing, count, isAll ? "tasks are done" : "levels are won");
    for (const Group& group : groups) {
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

// A level's stars at the first try, each in so many rounds that are played for it.
void CountStars(int map, const std::string& skill) {
    constexpr int rounds = 2;
    const MapDesign& design = MapsDataBase::data().maps.at(map);
    const int levels = static_cast<int>(design.levels.size());
    std::vector<std::array<int, LevelData::slots>> done(levels);
    const auto outcomes = PlayApart<Outcome>(levels * LevelData::slots * rounds, [&](unsigned number, const std::filesystem::path& data) {
        const int level = static_cast<int>(number - 1) % levels, slot = static_cast<int>(number - 1) / levels % LevelData::slots;
        Outcome outcome = PlayGroup(map, {.level = level}, slot, skill, number, data);
        outcome.group = level * LevelData::slots + slot;
        return outcome;
    });
    for (const Outcome& outcome : outcomes) {
        const int slot = outcome.group % LevelData::slots;
        done[outcome.group / LevelData::slots][slot] += outcome.isDone[slot];
    }
    fmt::print("{}, {}:", design.sceneLocalizeName, skill);
    for (int slot = 0; slot < LevelData::slots; ++slot) {
        const int sum = std::accumulate(done.begin(), done.end(), 0, [&](int before, const auto& level) { return before + level[slot]; });
        fmt::print(" {} %", sum * 100 / (levels * rounds));
    }
    fmt::print(" of the first, second and third stars\n");
    for (int level = 0; level < levels; ++level) {
        fmt::print("{:>4} {:<13}", level, EnumName(design.levels[level].gameModes).ToString());
        for (int slot = 0; slot < LevelData::slots; ++slot) {
            const TaskDesign& task = design.levels[level].levelTasks[slot];
            fmt::print("{} {} {} of {}", slot == 0 ? "" : ",", EnumName(task.taskType).ToString(), done[level][slot], rounds);
        }
        fmt::print("\n");
    }
    std::cout.flush();
}

int TryAll(const std::vector<std::string>& maps, bool isAll, unsigned tries) {
    game::Register();  // for the designs; each round starts a game of its own
    int missing = 0;
    for (const std::string& map : maps) missing += Try(static_cast<int>(ToNumber(map)), isAll, tries);
    return missing > 0;
}

}

void PlayForTask(Player& player, const TaskData& task, const std::string& skill) {
    using enum game::progress::TaskType;
    switch (task.taskType) {
    case AbsorbObjects:
    case UniqueObject: player.Favour(task.typeObject); break;
    case DontEatUniqueObject: player.Spare(task.typeObject); break;
    case AbsorbBoss: player.Do(ParseLine("stay 60")); break;  // or he is far away when he can be swallowed
    case AbsorbEnemies:
    case FirstPlace_AbsorbEnemies:
    case MoreKillsThanBotX: player.Do(ParseLine("favour rivals")); break;
    case FirstPlace_WithoutKills:
        player.LeaveRivals();
        UseBoosters(player, 3, skill);
        break;
    case MaximumHoleLevel_WithoutAbsorbingEnemies:
    case WinningOnPoints: player.LeaveRivals(); break;
    case FirstPlace_UseSkin:
    case LocationPercent_UseSkin:
    case AbsorbAll_UseSkin:
    case AbsorbAll_InTheTime_UseSkin: game::shell::ApplicationController::run.skinsData->selectedSkin = task.skinDataId; break;
    case UseBooster:
    case FirstPlace_UseBoosters: UseBoosters(player, task.toFinishScoreTask, skill); break;
    default: break;
    }
    PlayRound(player, skill);
}

int TryLevels(const std::vector<std::string>& maps) { return TryAll(maps, false, 3); }
int TryTasks(const std::vector<std::string>& maps) { return TryAll(maps, true, 6); }

int CountStars(const std::vector<std::string>& words) {
    game::Register();
    std::string skill = "average";
    for (const std::string& word : words) {
        if (FindSkill(word)) skill = word;
        else CountStars(static_cast<int>(ToNumber(word)), skill);
    }
    return 0;
}

}
