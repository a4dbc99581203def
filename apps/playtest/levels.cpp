#include "apps/playtest/levels.h"

#include <algorithm>
#include <array>
#include <cstdlib>
#include <iostream>
#include <map>
#include <numeric>

#include <fmt/format.h>

#include "apps/playtest/play_apart.h"
#include "apps/playtest/swallowed.h"
#include "apps/playtest/whole_rounds.h"
#include "engine/storage/preferences.h"
#include "game/game.h"
#include "game/progress/level_rules.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/local_information.h"
#include "game/shell/run/application_controller.h"
#include "game/skins/skins_data_base.h"
#include "utilities/types/enum_name.h"

namespace playtest {

using game::progress::LevelData;
using game::progress::LevelDesign;
using game::progress::MapDesign;
using game::progress::MapsDataBase;
using game::progress::TaskData;
using game::progress::TaskDesign;
using game::progress::TaskType;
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
    std::array<int, LevelData::slots> reached{};  // the same, but not only up to the goal
    int points = 0, things = 0, perSecond = 0, rivals = 0, place = 0;
};

// What a task would have counted by the end of the round, or the seconds that passed.
int Reached(const TaskData& task, const Swallowed& swallowed, const Report& round) {
    if (task.taskType == game::progress::TaskType::AbsorbObjects) return swallowed.wanted;
    if (IsInTime(task.taskType)) return static_cast<int>(game::rounds::LocalInformation::round.roundTime) + 1;
    game::progress::Reach reach;
    reach.points = round["player"]["score"];
    reach.things = swallowed.things;
    reach.perSecond = swallowed.perSecond;
    reach.rivals = round["player"]["kills"];
    reach.percent = swallowed.things * 100 / std::max(round["foodTotal"].get<int>(), 1);
    const int counted = ReachOf(reach, task);
    return counted > 0 ? counted : task.currentScoreTask;
}

void UseBoosters(Player& player, int times, const std::string& skill) {
    player.Do(ParseLine("play 1 " + skill));  // until the buttons are there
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
    const auto count = [](int each) { return Swallowed(MapsDataBase::GetTask(each)->typeObject); };
    const std::array<Swallowed, LevelData::slots> swallowed{count(0), count(1), count(2)};
    const Report end = PlayForTask(player, *MapsDataBase::GetTask(slot), skill);
    Outcome outcome;
    outcome.points = end["player"]["score"];
    outcome.things = swallowed[0].things;
    outcome.perSecond = swallowed[0].perSecond;
    outcome.rivals = end["player"]["kills"];
    outcome.place = end["player"]["place"];
    for (int each = 0; each < LevelData::slots; ++each) {
        const TaskData& task = *MapsDataBase::GetTask(each);
        outcome.isDone[each] = task.IsFinishedTask();
        outcome.progress[each] = task.currentScoreTask;
        outcome.reached[each] = Reached(task, swallowed[each], end);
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

// What one does anyway in a round, without going for it.
bool IsDoneByTheWay(TaskType type) {
    using enum TaskType;
    return type != AbsorbObjects && type != UniqueObject && type != DontEatUniqueObject && type != AbsorbBoss && type != AbsorbEnemies &&
           type != FirstPlace_AbsorbEnemies && type != MoreKillsThanBotX && type != FirstPlace_WithoutKills && type != WinningOnPoints &&
           type != MaximumHoleLevel_WithoutAbsorbingEnemies && type != UseBooster && type != FirstPlace_UseBoosters &&
           type != AbsorbAll_InTheTime;
}

// A round that tells about some of a level's tasks.
struct Trial {
    int level = 0;
    std::vector<int> slots{};  // he goes for the first of them
};

std::vector<Trial> TrialsOf(const MapDesign& map, const std::vector<int>& levels) {
    std::vector<Trial> trials;
    for (const int level : levels) {
        Trial shared{level};
        for (int slot = 0; slot < LevelData::slots; ++slot) {
            if (IsDoneByTheWay(map.levels[level].levelTasks[slot].taskType)) shared.slots.push_back(slot);
            else trials.push_back({level, {slot}});
        }
        if (!shared.slots.empty()) trials.push_back(shared);
    }
    return trials;
}

// What some rounds came to, of all that were played on one level.
struct LevelTries {
    struct Try {
        int reached = 0;
        bool isDone = false;
        auto operator<=>(const Try&) const = default;
    };
    std::array<std::vector<Try>, LevelData::slots> bySlot;
    std::vector<std::string> inAll;  // what else the rounds would have been good for

    void Add(const Trial& trial, const Outcome& outcome) {
        for (const int slot : trial.slots) bySlot[slot].push_back({outcome.reached[slot], outcome.isDone[slot]});
        inAll.push_back(fmt::format("{} points, {} things, {} in a second, {} rivals, place {}", outcome.points, outcome.things,
                                    outcome.perSecond, outcome.rivals, outcome.place));
    }

    int Stars(int slot) const { return static_cast<int>(std::ranges::count(bySlot[slot], true, &Try::isDone)); }

    void Print(int number, const LevelDesign& level) {
        fmt::print("{:>4} {}\n", number, EnumName(level.gameModes).ToString());
        for (int slot = 0; slot < LevelData::slots; ++slot) {
            const TaskDesign& task = level.levelTasks[slot];
            const std::string kind = EnumName(task.taskType).ToString();
            fmt::print("     {} of {}  {} {}:", Stars(slot), bySlot[slot].size(), kind, task.toFinishScoreTask);
            std::ranges::sort(bySlot[slot]);
            for (const auto& [reached, isDone] : bySlot[slot]) fmt::print(" {}{}", reached, isDone ? "" : "-");
            fmt::print("\n");
        }
        fmt::print("     in all: {}\n", fmt::join(inAll, "; "));
    }
};

// Who plays for the stars, and which of all the rounds that chance can bring.
struct StarRounds {
    std::string skill = "average";
    int count = 2;  // of each trial
    int skipped = 0;
};

// Each star of a level at the first try. Tells how far each round came.
void CountStars(int map, const std::vector<int>& levels, const StarRounds& rounds) {
    const MapDesign& design = MapsDataBase::data().maps.at(map);
    const std::vector<Trial> trials = TrialsOf(design, levels);
    const auto play = [&](unsigned number, const std::filesystem::path& data) {
        const auto [trial, round] = std::div(static_cast<int>(number - 1), rounds.count);
        const int slot = trials[trial].slots[0];
        const unsigned attempt = (rounds.skipped + round) * LevelData::slots + slot;
        Outcome outcome = PlayGroup(map, {.level = trials[trial].level}, slot, rounds.skill, attempt, data);
        outcome.group = trial;
        return outcome;
    };
    std::map<int, LevelTries> tries;
    for (const Outcome& outcome : PlayApart<Outcome>(static_cast<int>(trials.size()) * rounds.count, play)) {
        const Trial& trial = trials[outcome.group];
        tries[trial.level].Add(trial, outcome);
    }

    std::array<int, LevelData::slots> shares{};  // percent, summed up over the levels
    for (auto& [level, each] : tries) {
        each.Print(level, design.levels[level]);
        for (int slot = 0; slot < LevelData::slots; ++slot) {
            shares[slot] += each.Stars(slot) * 100 / std::max(static_cast<int>(each.bySlot[slot].size()), 1);
        }
    }
    fmt::print("{}, {}:", design.sceneLocalizeName, rounds.skill);
    for (const int share : shares) fmt::print(" {} %", share / std::ssize(levels));
    fmt::print(" of the first, second and third stars\n");
    std::cout.flush();
}

int TryAll(const std::vector<std::string>& maps, bool isAll, unsigned tries) {
    game::Register();  // for the designs; each round starts a game of its own
    int missing = 0;
    for (const std::string& map : maps) missing += Try(static_cast<int>(ToNumber(map)), isAll, tries);
    return missing > 0;
}

}

Report PlayForTask(Player& player, const TaskData& task, const std::string& skill) {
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
    case AbsorbAll_InTheTime: UseBoosters(player, 3, skill); break;  // who is in a hurry takes what he has
    default: break;
    }
    return PlayRound(player, skill).end;
}

int TryLevels(const std::vector<std::string>& maps) { return TryAll(maps, false, 3); }
int TryTasks(const std::vector<std::string>& maps) { return TryAll(maps, true, 6); }

int CountStars(const std::vector<std::string>& words) {
    game::Register();
    StarRounds rounds;
    for (const std::string& word : words) {
        if (FindSkill(word)) {
            rounds.skill = word;
            continue;
        }
        if (word.starts_with('x') || word.starts_with('+')) {
            (word[0] == 'x' ? rounds.count : rounds.skipped) = static_cast<int>(ToNumber(word.substr(1)));
            continue;
        }
        const std::size_t point = word.find('.');
        const int map = static_cast<int>(ToNumber(word.substr(0, point)));
        std::vector<int> levels(MapsDataBase::data().maps.at(map).levels.size());
        std::iota(levels.begin(), levels.end(), 0);
        if (point != word.npos) levels = {static_cast<int>(ToNumber(word.substr(point + 1)))};
        CountStars(map, levels, rounds);
    }
    return 0;
}

}
