/*
 * Makes the levels of a map from what is written for its place and from the rules of each mode.
 * MakeLevels goes row by row and, for each group of three tasks, draws kinds, lets written tasks
 * replace them, then names the subject and sets the goal. The draws look back at the levels made
 * so far, and the last of these is the one being filled, so the order of the loops is part of the
 * result. Nothing is random: the same data gives the same levels.
 */
#include "game/progress/level_rules.h"

#include <algorithm>
#include <array>
#include <ranges>

#include "game/progress/global_game_data.h"
#include "game/shell/names/booster_type.h"
#include "game/shell/run/additional_settings.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

using shell::GameModeTypes;
using utilities::types::EnumName;
using utilities::types::ValueNamed;
using enum TaskType;

namespace {

bool IsAboutRival(TaskType type) { return type == MoreKillsThanBotX || type == MorePointsThanBotX; }

// Lists are counted round and round.
template<class Value>
Value Entry(const std::vector<Value>& list, int number) { return list.empty() ? Value{} : list[number % list.size()]; }

// Numbers that one can remember.
int RoundedDown(int goal) {
    // Steps grow with the goal: 11 stays 11, 58 becomes 55, 297 becomes 290 and 1234 becomes 1200.
    // A goal of 1 is raised to 2.
    const int step = goal < 12 ? 1 : goal < 60 ? 5 : goal < 300 ? 10 : goal < 1000 ? 50 : 100;
    return std::max(goal / step * step, 2);  // words speak of several
}

int RivalNamed(std::string_view name) {
    const std::vector<std::string>& names = engine::Resources::Load<shell::AdditionalSettingsContainer>()->enemiesName;
    const auto found = std::ranges::find(names, name);
    // A name that isn't in the settings gives -1, which the check of the levels reports.
    return found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

}

void TaskLine::Describe(engine::Fields<TaskLine>& fields) {
    fields("of", &TaskLine::of);
    fields("booster", &TaskLine::booster);
    // A written goal starts at 1, so that 0 can mean that none is written and MakeLevels has to
    // work it out.
    fields("goal", &TaskLine::goal).Range(1, 65535);
}

void LevelLine::Describe(engine::Fields<LevelLine>& fields) {
    fields("mode", &LevelLine::mode).Required();
    fields("", &LevelLine::tasks);
}

void LevelRow::Describe(engine::Fields<LevelRow>& fields) {
    fields("words", &LevelRow::words).Required();
    fields("", &LevelRow::levels);
}

void LocationLevels::Describe(engine::Fields<LocationLevels>& fields) {
    fields("landmarks", &LocationLevels::landmarks).Required();
    fields("pictures", &LocationLevels::pictures);
    fields("examples", &LocationLevels::examples);
    fields("reach", &LocationLevels::reach);
    fields("", &LocationLevels::rows);
}

const std::string& LocationLevels::PictureOf(const ObjectType& things) const {
    // Static, because a reference to it is returned when nothing is found.
    static const std::string none;
    const auto in = [](const auto& shown, const auto& key) -> const std::string& {
        const auto found = shown.find(key);
        return found == shown.end() ? none : found->second;
    };
    // Landmarks have pictures of their own. Other things are looked up by their type, or by their
    // group if they have no type.
    if (things.IsUnique()) return in(pictures, things.uniqueObjectType);
    const bool isKind = things.baseType != ObjectType::BaseTypeEnum::None;
    return in(examples, isKind ? EnumName(things.baseType).ToString() : EnumName(things.baseGroup).ToString());
}

void ModeRule::Describe(engine::Fields<ModeRule>& fields) {
    fields("first", &ModeRule::first).Required();
    fields("second", &ModeRule::second).Required();
    fields("third", &ModeRule::third).Required();
    fields("later", &ModeRule::later);
    fields("also", &ModeRule::also);
    fields("landmark", &ModeRule::landmark).Range(0, 4);
}

void LevelRules::Describe(engine::Fields<LevelRules>& fields) {
    fields("modes", &LevelRules::modes).Required();
    fields("shares", &LevelRules::shares).Required().Range(1, 100);
    fields("step", &LevelRules::step).Range(0, 100);
    fields("highestShare", &LevelRules::highestShare).Range(1, 100);
}

const ModeRule& LevelRules::RuleOf(GameModeTypes mode) const {
    // A mode without a rule gets empty lists, which DrawKinds can cope with.
    static const ModeRule none;
    const auto found = modes.find(mode);
    return found == modes.end() ? none : found->second;
}

int LevelRules::ShareOf(int row, int column, int group) const {
    // With a step of 5, a column's share of 40 becomes 55 in row 2 of group 1, as 40 + 5 * 3.
    // Columns beyond the list start again at its front.
    return std::min(Entry(shares, column) + step * (row + group), highestShare);
}

namespace {

using Kinds = std::array<TaskType, LevelData::slots>;

// Three tasks that are asked for at one time.
struct GroupPlace {
    int map, row, column, group;

    int Turn() const { return map + row + column + group; }  // so neighbours differ
};

Kinds KindsAt(const LevelDesign& level, int group) {
    // The three tasks of this group must have been added already, since nothing checks the length
    // here.
    const auto first = level.levelTasks.begin() + group * LevelData::slots;
    return {first[0].taskType, first[1].taskType, first[2].taskType};
}

bool HasTwice(const Kinds& kinds) { return kinds[0] == kinds[1] || kinds[0] == kinds[2] || kinds[1] == kinds[2]; }

// Three of the lists, by number. Neighbours differ in each of them.
Kinds KindsNumbered(int number, const ModeRule& rule, const std::vector<TaskType>& third) {
    const int firsts = static_cast<int>(rule.first.size()), seconds = static_cast<int>(rule.second.size());
    // The number is taken apart like digits, so that each one below the product of the three sizes
    // picks other positions. With 3 firsts and 2 seconds, number 7 gives first 1, second 1 + 2 % 2
    // = 1 and third 1 + 2 / 2 = 2. Adding the earlier position shifts the later lists along.
    // Neither of the first two lists may be empty.
    const int first = number % firsts, second = first + number / firsts % seconds;
    return {rule.first[first], Entry(rule.second, second), Entry(third, second + number / firsts / seconds)};
}

// Whose turn it is, or else the next three that neither this level had before nor another one of the map has now.
Kinds DrawKinds(const GroupPlace& place, const ModeRule& rule, const std::vector<LevelDesign>& levels) {
    // A copy, since the later kinds join it for renewed maps only and the rule is shared by all
    // groups.
    std::vector<TaskType> third = rule.third;
    if (place.group > 0) third.insert(third.end(), rule.later.begin(), rule.later.end());
    const LevelDesign& own = levels.back();
    const auto isTaken = [&](const Kinds& kinds) {
        // Kinds are compared slot by slot, so the same three in another order count as different.
        if (HasTwice(kinds) || (place.group > 0 && KindsAt(own, place.group - 1) == kinds)) return true;
        // The last level is left out: it is the one being filled and has no tasks in this group
        // yet, so KindsAt would read past its end.
        return std::any_of(levels.begin(), levels.end() - 1, [&](const LevelDesign& other) {
            return other.gameModes == own.gameModes && KindsAt(other, place.group) == kinds;
        });
    };
    // Steps that spread the levels of all places evenly: no three stand more than three times.
    const int turn = 17 * place.map + 4 * (MapData::levelsInRow * place.row + place.column) + 3 * place.group;
    // An empty list makes this 0. Then the loop doesn't run, and KindsNumbered never divides by
    // the size of an empty list.
    const int count = static_cast<int>(rule.first.size() * rule.second.size() * third.size());
    Kinds kinds{};
    // Starts at the level's own turn and tries each combination once. If all are taken, the last
    // one tried stands.
    for (int skipped = 0; skipped < count; ++skipped) {
        kinds = KindsNumbered((turn + skipped) % count, rule, third);
        if (!isTaken(kinds)) break;
    }
    return kinds;
}

// A renewed map shares its landmarks out: each time the one that fewest of its levels ask for. Who comes back knows the way, also
// to the next larger one.
std::string DrawLandmark(const GroupPlace& place, const LocationLevels& location, const ModeRule& rule,
                         const std::vector<LevelDesign>& levels) {
    // On a new map the rule's number picks the landmark, counted round if the place has fewer.
    if (place.group == 0) return Entry(location.landmarks, rule.landmark);
    const auto timesAsked = [&](const std::string& landmark) {
        const auto wanted = ValueNamed<ObjectType::UniqueObjets>(landmark);
        return std::ranges::count_if(levels, [&](const LevelDesign& level) {
            // The level being filled is counted too, with only the tasks it has so far. Drop and
            // take accept such a short list.
            const auto tasks = level.levelTasks | std::views::drop(place.group * LevelData::slots) | std::views::take(LevelData::slots);
            return std::ranges::any_of(tasks, [&](const TaskDesign& task) { return task.typeObject.uniqueObjectType == wanted; });
        });
    };
    // A rule with landmark 1 chooses among the first three, 0 to 2. With landmark 4 it would be
    // six, so the size of the list is the limit.
    const auto end = location.landmarks.begin() + std::min<std::ptrdiff_t>(rule.landmark + 2, std::ssize(location.landmarks));
    // Of several that are asked for equally often, the first wins, which is the smallest as
    // landmarks are written from small to large.
    const auto drawn = std::ranges::min_element(location.landmarks.begin(), end, {}, timesAsked);
    return drawn == end ? "" : *drawn;
}

// The things, the landmark or the rival that the task names: the written word, or whose turn it is.
void NameSubject(TaskDesign& task, const std::string& written, const GroupPlace& place, int slot, const LocationLevels& location,
                 const ModeRule& rule, const std::vector<LevelDesign>& levels) {
    const bool isWritten = !written.empty();
    if (task.taskType == AbsorbObjects) {
        // The slot is added to the turn, so that two tasks of a group that count things start at
        // different words. Turn 3 and slot 1 give 4, which is entry 1 of three words.
        task.typeObject = ObjectType::Named(isWritten ? written : Entry(location.rows[place.row].words, place.Turn() + slot));
    } else if (IsAboutLandmark(task.taskType)) {
        const std::string name = isWritten ? written : DrawLandmark(place, location, rule, levels);
        task.typeObject.uniqueObjectType = ValueNamed<ObjectType::UniqueObjets>(name).value_or(ObjectType::UniqueObjets::None);
    } else if (IsAboutRival(task.taskType) && isWritten) {
        // Without a written name the rival that MakeLevels has set before stays.
        task.enemyNameIndex = RivalNamed(written);
    }
}

int GoalFor(const TaskDesign& task, const Reach& reach, int share, int row) {
    if (IsInTime(task.taskType)) {
        constexpr int step = 5;  // so that most rounds are too slow, but not by much
        // Adds 8 % and goes up to the next multiple of 5, even from an exact one: 100 s give 108
        // and then 110, 125 s give 135 and then 140.
        return (reach.seconds * 27 / 25 / step + 1) * step;
    }
    if (task.taskType == UseBooster || task.taskType == FirstPlace_UseBoosters) return row == 2 ? 3 : 2;
    const int most = ReachOf(reach, task);
    // A reach of 200 with a share of 47 gives 94, rounded down to 90. Without a reach to go by,
    // once is enough.
    return most > 0 ? RoundedDown(most * share / 100) : 1;
}

}

bool IsAboutLandmark(TaskType type) { return type == UniqueObject || type == DontEatUniqueObject; }

std::string SetOf(const LevelDesign& level, int group) {
    using utilities::types::EnumName;
    std::string set = EnumName(level.gameModes).ToString();
    // The kinds keep their order, as in DrawKinds, so both have the same idea of two levels being
    // alike.
    for (const TaskType kind : KindsAt(level, group)) set += " " + EnumName(kind).ToString();
    return set;
}

std::vector<LevelDesign> LevelRules::MakeLevels(const LocationLevels& location, int map, int skin, const LocationLevels& usual) const {
    std::vector<LevelDesign> levels;
    const auto addTasks = [&](const LevelLine& line, const GroupPlace& place) {
        const ModeRule& rule = RuleOf(line.mode);
        const Reach reach = ReachOf(location, line.mode, usual);
        // Drawn before any task of this group is added, and without regard to the written ones. A
        // written kind can therefore meet the same kind in a drawn slot, which the check of the
        // levels reports.
        const Kinds drawn = DrawKinds(place, rule, levels);
        for (int slot = 0; slot < LevelData::slots; ++slot) {
            // Written tasks are counted through all groups: slot 2 of group 1 is number 5. A level
            // with two written tasks has the other seven made by the rule.
            const std::size_t number = place.group * LevelData::slots + slot;
            const TaskLine written = number < line.tasks.size() ? line.tasks[number] : TaskLine{.taskType = drawn[slot]};
            TaskDesign& task = levels.back().levelTasks.emplace_back();
            task.mode = line.mode;
            task.taskType = written.taskType;
            const auto drawnBooster = place.Turn() % 2 == 0 ? shell::BoosterType::Magneto : shell::BoosterType::HoleRain;
            task.unavailableBooster = written.booster.value_or(drawnBooster);
            task.skinDataId = std::max(skin, 0);
            // The rival unless NameSubject finds a written one, so it has to be set first. Map 2,
            // row 1 has number 7.
            task.enemyNameIndex = 3 * map + place.row;
            NameSubject(task, written.of, place, slot, location, rule, levels);
            const int most = ShareOf(place.row, place.column, place.group);
            // A share of 60 becomes 40 for the first slot.
            const int share = slot == 0 ? most * 2 / 3 : most;  // it decides the round: nine of ten should do it
            // A written goal is taken as it is, without rounding. Otherwise GoalFor reads the kind
            // and the subject, so both must be set by now.
            task.toFinishScoreTask = written.goal > 0 ? written.goal : GoalFor(task, reach, share, place.row);
        }
    };
    for (int row = 0; row < static_cast<int>(location.rows.size()); ++row) {
        for (int column = 0; column < static_cast<int>(location.rows[row].levels.size()); ++column) {
            const LevelLine& line = location.rows[row].levels[column];
            // Added before its tasks, because addTasks and the draws take the last level for the
            // one being filled.
            levels.emplace_back().gameModes = line.mode;
            // Groups are added in order, which puts the tasks of group 1 at 3 to 5 and those of
            // group 2 at 6 to 8.
            for (int group = 0; group < groups; ++group) addTasks(line, {map, row, column, group});
        }
    }
    return levels;
}

}

bool engine::ValueKindFor<game::progress::TaskLine>::Read(const DataValue& from, void* value) const {
    const auto type = from.IsElement() ? utilities::types::ValueNamed<game::progress::TaskType>(from.Element().name()) : std::nullopt;
    // Text or an unknown element name is refused before the line is touched.
    if (!type) return false;
    auto& line = *static_cast<game::progress::TaskLine*>(value);
    line.taskType = *type;
    DescriptionOf<game::progress::TaskLine>().Read(from, &line);
    return true;
}
