#include "game/progress/level_rules.h"

#include <algorithm>
#include <array>
#include <ranges>

#include "game/progress/global_game_data.h"
#include "game/progress/task_name_connector.h"
#include "game/shell/run/additional_settings.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

using shell::GameModeTypes;
using utilities::types::ValueNamed;
using enum TaskType;

namespace {

std::string WordOf(const ObjectType& things) {
    using utilities::types::EnumName;
    if (things.baseGroup != ObjectType::ObjectGroup::None) return EnumName(things.baseGroup).ToString();
    if (things.baseColor != ObjectType::ObjectColor::None) return EnumName(things.baseColor).ToString();
    return EnumName(things.baseType).ToString();
}

bool IsAboutLandmark(TaskType type) { return type == UniqueObject || type == DontEatUniqueObject; }
bool IsAboutRival(TaskType type) { return type == MoreKillsThanBotX || type == MorePointsThanBotX; }

// Lists are counted round and round.
template<class Value>
Value Entry(const std::vector<Value>& list, int number) { return list.empty() ? Value{} : list[number % list.size()]; }

// Numbers that one can remember.
int RoundedDown(int goal) {
    const int step = goal < 12 ? 1 : goal < 60 ? 5 : goal < 300 ? 10 : goal < 1000 ? 50 : 100;
    return std::max(goal / step * step, 2);  // words speak of several
}

// " de fr"
std::string LanguagesWithout(const std::string& term) {
    std::string lacking;
    for (const char* const language : {"en", "es", "pt", "de", "fr", "ru"}) {
        if (!engine::Localisation::HasTerm(language, term)) lacking += std::string(" ") + language;
    }
    return lacking;
}

int RivalNamed(std::string_view name) {
    const std::vector<std::string>& names = engine::Resources::Load<shell::AdditionalSettingsContainer>()->enemiesName;
    const auto found = std::ranges::find(names, name);
    return found == names.end() ? -1 : static_cast<int>(found - names.begin());
}

}

void TaskLine::Describe(engine::Fields<TaskLine>& fields) {
    fields("of", &TaskLine::of);
    fields("booster", &TaskLine::booster);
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

void Reach::Describe(engine::Fields<Reach>& fields) {
    fields("seconds", &Reach::seconds).Range(1, 3600);
    fields("points", &Reach::points);
    fields("things", &Reach::things);
    fields("perSecond", &Reach::perSecond);
    fields("rivals", &Reach::rivals);
    fields("percent", &Reach::percent).Range(0, 100);
    fields("words", &Reach::words);
}

void LocationLevels::Describe(engine::Fields<LocationLevels>& fields) {
    fields("landmarks", &LocationLevels::landmarks).Required();
    fields("reach", &LocationLevels::reach);
    fields("", &LocationLevels::rows);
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
    static const ModeRule none;
    const auto found = modes.find(mode);
    return found == modes.end() ? none : found->second;
}

int LevelRules::ShareOf(int row, int column, int group) const {
    return std::min(Entry(shares, column) + step * (row + group), highestShare);
}

Reach ReachOf(const LocationLevels& location, GameModeTypes mode, const LocationLevels& usual) {
    const auto own = location.reach.find(mode);
    if (own != location.reach.end()) return own->second;
    const bool isMeasured = location.reach.contains(GameModeTypes::Classic);
    const auto& known = isMeasured ? location.reach : usual.reach;
    // In a duel half of the place is the player's, which is what somebody alone eats in three minutes.
    const auto same = known.find(mode == GameModeTypes::PvPUnlimited ? GameModeTypes::Solo : mode), classic = known.find(GameModeTypes::Classic);
    if (classic == known.end()) return {};
    Reach reach = same == known.end() ? classic->second : same->second;
    if (!isMeasured) reach.words.clear();
    const bool isShared = mode == GameModeTypes::PvPUnlimited;  // two eat it up
    if (isShared) reach.seconds = ReachOf(location, GameModeTypes::Unlimited, usual).seconds * 19 / 20;
    if (mode == GameModeTypes::BattleRoyale) {
        // Rivals don't come back, and some are left to others. But it takes longer until all are gone.
        reach.rivals = std::min(reach.rivals, 8);
        reach.perSecond = reach.perSecond * 3 / 2;
        for (int* const part : {&reach.points, &reach.things}) *part *= 2;
        for (auto& [word, count] : reach.words) count = count * 3 / 2;
    }
    if (mode != GameModeTypes::PvP || same != known.end()) return reach;
    // Against the boss it is over sooner, when holes are still small.
    reach.points = reach.points * 3 / 8;
    reach.perSecond = reach.perSecond * 2 / 3;
    for (int* const part : {&reach.things, &reach.rivals}) *part /= 2;
    for (auto& [word, count] : reach.words) count /= 2;
    return reach;
}

int ReachOf(const Reach& reach, const TaskGoal& task) {
    switch (task.taskType) {
    case CollectPoints:
    case FirstPlace_CollectPoints: return reach.points;
    case CollectObjects:
    case FirstPlace_CollectObjects: return reach.things;
    case CollectObjectsPerSec: return reach.perSecond;
    case AbsorbEnemies:
    case FirstPlace_AbsorbEnemies: return reach.rivals;
    case LocationPercent:
    case LocationPercent_WithoutBooster:
    case LocationPercent_WithoutBoosters:
    case LocationPercent_UseSkin: return reach.percent;
    case AbsorbObjects: {
        constexpr int onAnyMap = 40;
        const auto word = reach.words.find(WordOf(task.typeObject));
        return word == reach.words.end() ? onAnyMap : word->second;
    }
    default: return 0;
    }
}

namespace {

using Kinds = std::array<TaskType, LevelData::slots>;

// Three tasks that are asked for at one time.
struct GroupPlace {
    int map, row, column, group;

    int Turn() const { return map + row + column + group; }  // so neighbours differ
};

Kinds KindsAt(const LevelDesign& level, int group) {
    const auto first = level.levelTasks.begin() + group * LevelData::slots;
    return {first[0].taskType, first[1].taskType, first[2].taskType};
}

bool HasTwice(const Kinds& kinds) { return kinds[0] == kinds[1] || kinds[0] == kinds[2] || kinds[1] == kinds[2]; }

// Three of the lists, by number. Neighbours differ in each of them.
Kinds KindsNumbered(int number, const ModeRule& rule, const std::vector<TaskType>& third) {
    const int firsts = static_cast<int>(rule.first.size()), seconds = static_cast<int>(rule.second.size());
    const int first = number % firsts, second = first + number / firsts % seconds;
    return {rule.first[first], Entry(rule.second, second), Entry(third, second + number / firsts / seconds)};
}

// Whose turn it is, or else the next three that neither this level had before nor another one of the map has now.
Kinds DrawKinds(const GroupPlace& place, const ModeRule& rule, const std::vector<LevelDesign>& levels) {
    std::vector<TaskType> third = rule.third;
    if (place.group > 0) third.insert(third.end(), rule.later.begin(), rule.later.end());
    const LevelDesign& own = levels.back();
    const auto isTaken = [&](const Kinds& kinds) {
        if (HasTwice(kinds) || (place.group > 0 && KindsAt(own, place.group - 1) == kinds)) return true;
        return std::any_of(levels.begin(), levels.end() - 1, [&](const LevelDesign& other) {
            return other.gameModes == own.gameModes && KindsAt(other, place.group) == kinds;
        });
    };
    // Steps that spread the levels of all places evenly: no three stand more than three times.
    const int turn = 17 * place.map + 4 * (MapData::levelsInRow * place.row + place.column) + 3 * place.group;
    const int count = static_cast<int>(rule.first.size() * rule.second.size() * third.size());
    Kinds kinds{};
    for (int skipped = 0; skipped < count; ++skipped) {
        kinds = KindsNumbered((turn + skipped) % count, rule, third);
        if (!isTaken(kinds)) break;
    }
    return kinds;
}

// A renewed map shares its landmarks out: each time the one that fewest of its levels ask for. Who comes back knows the way, also
// to the next larger one.
std::string DrawLandmark(const GroupPlace& place, const LocationLevels& location, const ModeRule& rule, const std::vector<LevelDesign>& levels) {
    if (place.group == 0) return Entry(location.landmarks, rule.landmark);
    const auto timesAsked = [&](const std::string& landmark) {
        const auto wanted = ValueNamed<ObjectType::UniqueObjets>(landmark);
        return std::ranges::count_if(levels, [&](const LevelDesign& level) {
            const auto tasks = level.levelTasks | std::views::drop(place.group * LevelData::slots) | std::views::take(LevelData::slots);
            return std::ranges::any_of(tasks, [&](const TaskDesign& task) { return task.typeObject.uniqueObjectType == wanted; });
        });
    };
    const auto end = location.landmarks.begin() + std::min<std::ptrdiff_t>(rule.landmark + 2, std::ssize(location.landmarks));
    const auto drawn = std::ranges::min_element(location.landmarks.begin(), end, {}, timesAsked);
    return drawn == end ? "" : *drawn;
}

// The things, the landmark or the rival that the task names: the written word, or whose turn it is.
void NameSubject(TaskDesign& task, const std::string& written, const GroupPlace& place, int slot, const LocationLevels& location,
                 const ModeRule& rule, const std::vector<LevelDesign>& levels) {
    const bool isWritten = !written.empty();
    if (task.taskType == AbsorbObjects) {
        task.typeObject = ObjectType::Named(isWritten ? written : Entry(location.rows[place.row].words, place.Turn() + slot));
    } else if (IsAboutLandmark(task.taskType)) {
        const std::string name = isWritten ? written : DrawLandmark(place, location, rule, levels);
        task.typeObject.uniqueObjectType = ValueNamed<ObjectType::UniqueObjets>(name).value_or(ObjectType::UniqueObjets::None);
    } else if (IsAboutRival(task.taskType) && isWritten) {
        task.enemyNameIndex = RivalNamed(written);
    }
}

int GoalFor(const TaskDesign& task, const Reach& reach, int share, int row) {
    if (IsInTime(task.taskType)) {
        constexpr int step = 5;  // so that most rounds are too slow, but not by much
        return (reach.seconds * 27 / 25 / step + 1) * step;
    }
    if (task.taskType == UseBooster || task.taskType == FirstPlace_UseBoosters) return row == 2 ? 3 : 2;
    const int most = ReachOf(reach, task);
    return most > 0 ? RoundedDown(most * share / 100) : 1;
}

bool IsIn(const std::vector<TaskType>& kinds, TaskType kind) { return std::ranges::find(kinds, kind) != kinds.end(); }

std::vector<std::string> FaultsOf(const LevelDesign& level, int id, const ModeRule& rule, const Reach& reach, int sceneId) {
    std::vector<std::string> faults;
    const TaskDesign& task = level.levelTasks[id];
    const bool isFirst = id == 0, isLandmark = IsAboutLandmark(task.taskType);
    const bool isKnown = std::ranges::any_of(std::array{&rule.first, &rule.second, &rule.third, &rule.later, &rule.also},
                                             [&](const auto* kinds) { return IsIn(*kinds, task.taskType); });
    if (!isKnown) faults.emplace_back("this mode can't ask for that");
    else if (isFirst && !IsIn(rule.first, task.taskType)) faults.emplace_back("this can't decide a round");

    if (task.taskType == AbsorbObjects && task.typeObject == ObjectType()) faults.emplace_back("nobody knows these things");
    if (isLandmark && !task.typeObject.IsUnique()) faults.emplace_back("nobody knows this landmark");
    if (LocationLevels::countOnMap && (isLandmark || task.taskType == AbsorbObjects)) {
        const int standing = LocationLevels::countOnMap(sceneId, task.typeObject);
        if (isLandmark && standing == 0) faults.emplace_back("this landmark isn't on the map");
        if (!isLandmark && task.toFinishScoreTask > standing) {
            faults.push_back(fmt::format("{} is more than the {} that stand on the map", task.toFinishScoreTask, standing));
        }
    }
    if (task.enemyNameIndex < 0) faults.emplace_back("no rival has this name");

    std::string lacking = LanguagesWithout(TaskNameConnector::TermOf(task));
    if (isLandmark) lacking += LanguagesWithout("Uniq/" + utilities::types::EnumName(task.typeObject.uniqueObjectType).ToString());
    if (!lacking.empty()) faults.push_back("its words lack a translation into" + lacking);

    constexpr int shares[] = {70, 120, 160};  // of the least of three rounds: a third star may want a good one
    const int most = ReachOf(reach, task), allowed = shares[id % LevelData::slots];
    if (most > 0 && task.toFinishScoreTask * 100 > most * allowed) {
        faults.push_back(fmt::format("{} is more than {} % of the {} that can be reached", task.toFinishScoreTask, allowed, most));
    }
    const int fastest = level.gameModes == GameModeTypes::PvPUnlimited ? reach.seconds * 4 / 5 : reach.seconds;  // a hungry rival helps
    if (IsInTime(task.taskType) && task.toFinishScoreTask < fastest) {
        faults.push_back(fmt::format("nobody eats all within {} s, but within {}", task.toFinishScoreTask, fastest));
    }
    const auto own = level.levelTasks.begin() + id, group = own - id % LevelData::slots;
    if (std::any_of(group, own, [&](const TaskDesign& other) { return other.taskType == task.taskType; })) {
        faults.emplace_back("the level asks twice for the same");
    }
    return faults;
}

}

std::string SetOf(const LevelDesign& level, int group) {
    using utilities::types::EnumName;
    std::string set = EnumName(level.gameModes).ToString();
    for (const TaskType kind : KindsAt(level, group)) set += " " + EnumName(kind).ToString();
    return set;
}

std::vector<LevelDesign> LevelRules::MakeLevels(const LocationLevels& location, int map, int skin, const LocationLevels& usual) const {
    std::vector<LevelDesign> levels;
    const auto addTasks = [&](const LevelLine& line, const GroupPlace& place) {
        const ModeRule& rule = RuleOf(line.mode);
        const Reach reach = ReachOf(location, line.mode, usual);
        const Kinds drawn = DrawKinds(place, rule, levels);
        for (int slot = 0; slot < LevelData::slots; ++slot) {
            const std::size_t number = place.group * LevelData::slots + slot;
            const TaskLine written = number < line.tasks.size() ? line.tasks[number] : TaskLine{.taskType = drawn[slot]};
            TaskDesign& task = levels.back().levelTasks.emplace_back();
            task.mode = line.mode;
            task.taskType = written.taskType;
            const auto drawnBooster = place.Turn() % 2 == 0 ? shell::BoosterType::Magneto : shell::BoosterType::HoleRain;
            task.unavailableBooster = written.booster.value_or(drawnBooster);
            task.skinDataId = std::max(skin, 0);
            task.enemyNameIndex = 3 * map + place.row;
            NameSubject(task, written.of, place, slot, location, rule, levels);
            const int most = ShareOf(place.row, place.column, place.group);
            const int share = slot == 0 ? most * 2 / 3 : most;  // it decides the round: nine of ten should do it
            task.toFinishScoreTask = written.goal > 0 ? written.goal : GoalFor(task, reach, share, place.row);
        }
    };
    for (int row = 0; row < static_cast<int>(location.rows.size()); ++row) {
        for (int column = 0; column < static_cast<int>(location.rows[row].levels.size()); ++column) {
            const LevelLine& line = location.rows[row].levels[column];
            levels.emplace_back().gameModes = line.mode;
            for (int group = 0; group < groups; ++group) addTasks(line, {map, row, column, group});
        }
    }
    return levels;
}

// Whether all of it can be won.
void LocationLevels::Validate(std::vector<std::string>& problems) const {
    const GlobalGameData* const data = engine::Resources::Load<GlobalGameData>();
    const LevelRules* const rules = engine::Resources::Load<LevelRules>();
    const auto map = std::ranges::find(data->maps, this, &MapDesign::levelsData);
    if (map == data->maps.end()) return problems.push_back("no map has these levels");
    if (map - data->maps.begin() >= data->actualMapCount) return;
    if (landmarks.size() != 5) problems.push_back(fmt::format("there are {} landmarks, not 5", landmarks.size()));
    if (map->levels.size() != 15) problems.push_back(fmt::format("there are {} levels, not 15", map->levels.size()));
    for (const std::string& landmark : landmarks) {
        const bool isAskedFor = std::ranges::any_of(map->levels, [&](const LevelDesign& level) {
            return std::any_of(level.levelTasks.begin(), level.levelTasks.begin() + LevelData::slots, [&](const TaskDesign& task) {
                return task.typeObject.IsUnique() && utilities::types::EnumName(task.typeObject.uniqueObjectType).ToString() == landmark;
            });
        });
        if (!isAskedFor) problems.push_back(fmt::format("no level asks for {}", landmark));
    }
    for (int group = 0; group < LevelRules::groups; ++group) {
        std::map<std::string, int> levelsBySet;
        for (int number = 0; number < static_cast<int>(map->levels.size()); ++number) {
            const std::string set = SetOf(map->levels[number], group);
            const auto [other, isNew] = levelsBySet.emplace(set, number);
            if (!isNew) problems.push_back(fmt::format("levels {} and {} ask for the same, {}", other->second, number, set));
            const bool wasHere = group > 0 && SetOf(map->levels[number], group - 1) == set;
            if (wasHere) problems.push_back(fmt::format("level {} asks once more for {}", number, set));
        }
    }
    for (int number = 0; number < static_cast<int>(map->levels.size()); ++number) {
        const LevelDesign& level = map->levels[number];
        const bool isDecided = !rows.at(number / MapData::levelsInRow).levels.at(number % MapData::levelsInRow).tasks.empty();
        if (!isDecided) problems.push_back(fmt::format("level {}: its first task has to be written", number));
        const Reach own = ReachOf(*this, level.gameModes, *data->maps.front().levelsData);
        for (int id = 0; id < static_cast<int>(level.levelTasks.size()); ++id) {
            const std::string kind = utilities::types::EnumName(level.levelTasks[id].taskType).ToString();
            for (const std::string& fault : FaultsOf(level, id, rules->RuleOf(level.gameModes), own, map->sceneId)) {
                problems.push_back(fmt::format("level {}, task {}, {}: {}", number, id, kind, fault));
            }
        }
    }
}

}

bool engine::ValueKindFor<game::progress::TaskLine>::Read(const DataValue& from, void* value) const {
    const auto type = from.IsElement() ? utilities::types::ValueNamed<game::progress::TaskType>(from.Element().name()) : std::nullopt;
    if (!type) return false;
    auto& line = *static_cast<game::progress::TaskLine*>(value);
    line.taskType = *type;
    DescriptionOf<game::progress::TaskLine>().Read(from, &line);
    return true;
}
