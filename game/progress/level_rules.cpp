#include "game/progress/level_rules.h"

#include <algorithm>

#include "game/progress/global_game_data.h"
#include "game/progress/task_name_connector.h"
#include "game/shell/additional_settings.h"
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
bool IsInTime(TaskType type) {
    return type == AbsorbAll_InTheTime || type == AbsorbAll_InTheTime_WithoutBoosters || type == AbsorbAll_InTheTime_WithoutBooster ||
           type == AbsorbAll_InTheTime_UseSkin;
}

// Elsewhere what was eaten comes back.
bool IsEatenUp(GameModeTypes mode) {
    return mode == GameModeTypes::Solo || mode == GameModeTypes::Unlimited || mode == GameModeTypes::PvPUnlimited;
}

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
    if (mode == GameModeTypes::PvPUnlimited) reach.seconds = ReachOf(location, GameModeTypes::Unlimited, usual).seconds * 4 / 5;  // two eat it up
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

std::vector<LevelDesign> LevelRules::MakeLevels(const LocationLevels& location, int map, int skin, const LocationLevels& usual) const {
    std::vector<LevelDesign> levels;
    for (int row = 0; row < static_cast<int>(location.rows.size()); ++row) {
        const LevelRow& theme = location.rows[row];
        for (int column = 0; column < static_cast<int>(theme.levels.size()); ++column) {
            const LevelLine& line = theme.levels[column];
            const ModeRule& rule = RuleOf(line.mode);
            const Reach reach = ReachOf(location, line.mode, usual);
            LevelDesign& level = levels.emplace_back();
            level.gameModes = line.mode;
            for (int number = 0; number < groups * LevelData::slots; ++number) {
                const int group = number / LevelData::slots, slot = number % LevelData::slots;
                const int n = map + row + column + group;
                const TaskLine written = number < static_cast<int>(line.tasks.size()) ? line.tasks[number] : TaskLine{};
                const bool isWritten = number < static_cast<int>(line.tasks.size());

                TaskDesign& task = level.levelTasks.emplace_back();
                std::vector<TaskType> kinds = slot == 0 ? rule.first : slot == 1 ? rule.second : rule.third;
                if (slot == 2 && group > 0) kinds.insert(kinds.end(), rule.later.begin(), rule.later.end());
                task.mode = line.mode;
                task.taskType = isWritten ? written.taskType : Entry(kinds, n);
                task.unavailableBooster = n % 2 == 0 ? shell::BoosterType::Magneto : shell::BoosterType::HoleRain;
                task.skinDataId = std::max(skin, 0);
                task.enemyNameIndex = 3 * map + row;

                const bool isNamed = !written.of.empty();
                if (task.taskType == AbsorbObjects) {
                    task.typeObject = ObjectType::Named(isNamed ? written.of : Entry(theme.words, n + slot));
                } else if (IsAboutLandmark(task.taskType)) {
                    const std::string name = isNamed ? written.of : Entry(location.landmarks, rule.landmark);
                    task.typeObject.uniqueObjectType = ValueNamed<ObjectType::UniqueObjets>(name).value_or(ObjectType::UniqueObjets::None);
                } else if (IsAboutRival(task.taskType) && isNamed) {
                    task.enemyNameIndex = RivalNamed(written.of);
                }

                const int share = ShareOf(row, column, group);
                if (written.goal > 0) {
                    task.toFinishScoreTask = written.goal;
                } else if (IsInTime(task.taskType)) {
                    constexpr int halfMinute = 30;
                    const int seconds = reach.seconds * (170 - share) / 100;
                    task.toFinishScoreTask = (seconds + halfMinute - 1) / halfMinute * halfMinute;
                } else if (task.taskType == UseBooster || task.taskType == FirstPlace_UseBoosters) {
                    task.toFinishScoreTask = row == 2 ? 3 : 2;
                } else if (const int most = ReachOf(reach, task)) {
                    task.toFinishScoreTask = RoundedDown(most * share / 100);
                }
            }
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

    for (int number = 0; number < static_cast<int>(map->levels.size()); ++number) {
        const LevelDesign& level = map->levels[number];
        const ModeRule& rule = rules->RuleOf(level.gameModes);
        const Reach own = ReachOf(*this, level.gameModes, *data->maps.front().levelsData);
        const auto isIn = [](const std::vector<TaskType>& kinds, TaskType kind) { return std::ranges::find(kinds, kind) != kinds.end(); };
        for (int id = 0; id < static_cast<int>(level.levelTasks.size()); ++id) {
            const TaskDesign& task = level.levelTasks[id];
            const auto say = [&](const std::string& what) {
                problems.push_back(fmt::format("level {}, task {}, {}: {}", number, id, utilities::types::EnumName(task.taskType).ToString(), what));
            };
            const bool isKnown = isIn(rule.first, task.taskType) || isIn(rule.second, task.taskType) || isIn(rule.third, task.taskType) ||
                                 isIn(rule.later, task.taskType);
            if (!isKnown) say("this mode can't ask for that");
            else if (id == 0 && !isIn(rule.first, task.taskType)) say("this can't decide a round");
            if (id == 0 && rows.at(number / MapData::levelsInRow).levels.at(number % MapData::levelsInRow).tasks.empty()) {
                say("a level's first task has to be written");
            }
            if (task.taskType == AbsorbObjects && task.typeObject == ObjectType()) say("nobody knows these things");
            if (IsAboutLandmark(task.taskType) && !task.typeObject.IsUnique()) say("nobody knows this landmark");
            if (countOnMap && IsAboutLandmark(task.taskType) && countOnMap(map->sceneId, task.typeObject) == 0) say("this landmark isn't on the map");
            if (countOnMap && task.taskType == AbsorbObjects && IsEatenUp(level.gameModes)) {
                const int standing = countOnMap(map->sceneId, task.typeObject);
                if (task.toFinishScoreTask > standing) say(fmt::format("{} is more than the {} that stand on the map", task.toFinishScoreTask, standing));
            }
            if (task.enemyNameIndex < 0) say("no rival has this name");
            const std::string lacking = LanguagesWithout(TaskNameConnector::TermOf(task)) +
                (IsAboutLandmark(task.taskType) ? LanguagesWithout("Uniq/" + utilities::types::EnumName(task.typeObject.uniqueObjectType).ToString()) : "");
            if (!lacking.empty()) say("its words lack a translation into" + lacking);
            const int most = ReachOf(own, task), allowed = id == 0 ? 70 : 75;
            if (most > 0 && task.toFinishScoreTask * 100 > most * allowed) {
                say(fmt::format("{} is more than {} % of the {} that can be reached", task.toFinishScoreTask, allowed, most));
            }
            if (IsInTime(task.taskType) && task.toFinishScoreTask < own.seconds) {
                say(fmt::format("nobody eats all within {} s, but within {}", task.toFinishScoreTask, own.seconds));
            }
            const auto group = level.levelTasks.begin() + id / LevelData::slots * LevelData::slots;
            if (std::any_of(group, level.levelTasks.begin() + id, [&](const TaskDesign& other) { return other.taskType == task.taskType; })) {
                say("the level asks twice for the same");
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
