// Whether all that the levels of a place ask for can be won.
#include <algorithm>
#include <array>

#include "game/progress/global_game_data.h"
#include "game/progress/level_rules.h"
#include "game/progress/task_name_connector.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

using utilities::types::EnumName;
using enum TaskType;

namespace {

bool IsIn(const std::vector<TaskType>& kinds, TaskType kind) { return std::ranges::find(kinds, kind) != kinds.end(); }

// " de fr"
std::string LanguagesWithout(const std::string& term) {
    std::string lacking;
    for (const char* const language : {"en", "es", "pt", "de", "fr", "ru"}) {
        // Each language brings its own space in front, so the message can put the list right
        // behind "into".
        if (!engine::Localisation::HasTerm(language, term)) lacking += std::string(" ") + language;
    }
    return lacking;
}

// All that is wrong with one task of a level.
class TaskCheck {
public:
    // Only references are kept, so the place and the level must outlive the check. The id is the
    // task's position among all of its level, not its slot.
    TaskCheck(const LocationLevels& location, const LevelDesign& level, int id)
        : location(location), level(level), task(level.levelTasks[id]), id(id) {}

    std::vector<std::string> Run(const ModeRule& rule, const Reach& reach, int sceneId) {
        CheckKind(rule);
        CheckSubject(sceneId);
        CheckWords();
        CheckGoal(reach);
        // The list is given away, so a check is run once. Validate gets it by value and can loop
        // over it without needing this object any longer.
        return std::move(faults);
    }

private:
    template<class... Values>
    void Say(fmt::format_string<const Values&...> text, const Values&... values) {
        faults.push_back(fmt::format(text, values...));
    }

    void CheckKind(const ModeRule& rule) {
        // Every list counts here, also the kinds that may be written but are never drawn.
        const bool isKnown = std::ranges::any_of(std::array{&rule.first, &rule.second, &rule.third, &rule.later, &rule.also},
                                                 [&](const auto* kinds) { return IsIn(*kinds, task.taskType); });
        if (!isKnown) Say("this mode can't ask for that");
        else if (id == 0 && !IsIn(rule.first, task.taskType)) Say("this can't decide a round");

        // Goes back to the start of the task's group: id 5 is compared with 3 and 4. Looking only
        // at earlier tasks reports a pair once, at the later of the two.
        const auto own = level.levelTasks.begin() + id, group = own - id % LevelData::slots;
        const bool isTwice = std::any_of(group, own, [&](const TaskDesign& other) { return other.taskType == task.taskType; });
        if (isTwice) Say("the level asks twice for the same");
    }

    void CheckSubject(int sceneId) {
        // RivalNamed gives -1 for an unknown name. This stands before the return below, which
        // tasks about rivals take.
        if (task.enemyNameIndex < 0) Say("no rival has this name");
        const bool isLandmark = IsAboutLandmark(task.taskType);
        // The other kinds name neither a landmark nor things to swallow, so there is nothing more
        // to look up.
        if (!isLandmark && task.taskType != AbsorbObjects) return;
        if (isLandmark && !task.typeObject.IsUnique()) Say("nobody knows this landmark");
        if (!isLandmark && task.typeObject == ObjectType()) Say("nobody knows these things");
        const bool isColor = task.typeObject.baseColor != ObjectType::ObjectColor::None;
        if (!isLandmark && !isColor && !engine::Resources::Load<engine::Object>(location.PictureOf(task.typeObject))) {
            Say("nobody knows what these things look like here: `examples` has none");
        }
        // Until the room above has set this function nothing can be counted, and the two checks
        // that need it are left out.
        if (!LocationLevels::countOnMap) return;
        const int standing = LocationLevels::countOnMap(sceneId, task.typeObject);
        if (isLandmark && standing == 0) Say("this landmark isn't on the map");
        // For things the goal itself must be there: 30 is too many if 24 stand on the map. For a
        // landmark one is enough, whatever the goal.
        if (!isLandmark && task.toFinishScoreTask > standing) {
            Say("{} is more than the {} that stand on the map", task.toFinishScoreTask, standing);
        }
    }

    void CheckWords() {
        std::string lacking = LanguagesWithout(TaskNameConnector::TermOf(task));
        // A landmark's name is a term of its own, beside the sentence of the task, and both need
        // all the languages.
        if (IsAboutLandmark(task.taskType)) lacking += LanguagesWithout("Uniq/" + EnumName(task.typeObject.uniqueObjectType).ToString());
        if (!lacking.empty()) Say("its words lack a translation into{}", lacking);
    }

    void CheckGoal(const Reach& reach) {
        constexpr int shares[] = {70, 120, 160};  // of the least of three rounds: a third star may want a good one
        const int most = ReachOf(reach, task), allowed = shares[id % LevelData::slots];
        // Multiplied out rather than divided, so that nothing is lost by rounding. With a reach of
        // 200 the slots allow 140, 240 and 320, and a first goal of 141 is reported. Where the
        // reach gives no number, there is nothing to compare.
        if (most > 0 && task.toFinishScoreTask * 100 > most * allowed) {
            Say("{} is more than {} % of the {} that can be reached", task.toFinishScoreTask, allowed, most);
        }
        const bool isHelped = level.gameModes == shell::GameModeTypes::PvPUnlimited;  // by his rival
        // If a map takes 100 s, a goal of 99 s is reported, but with the rival's help only one
        // below 80 s.
        const int fastest = isHelped ? reach.seconds * 4 / 5 : reach.seconds;
        if (IsInTime(task.taskType) && task.toFinishScoreTask < fastest) {
            Say("nobody eats all within {} s, but within {}", task.toFinishScoreTask, fastest);
        }
    }

    const LocationLevels& location;
    const LevelDesign& level;
    const TaskDesign& task;
    const int id;
    std::vector<std::string> faults;
};

bool AsksFor(const LevelDesign& level, const std::string& landmark) {
    // Only the first group counts, since the others come when the map is renewed. The level must
    // have at least these three tasks.
    return std::any_of(level.levelTasks.begin(), level.levelTasks.begin() + LevelData::slots, [&](const TaskDesign& task) {
        return task.typeObject.IsUnique() && EnumName(task.typeObject.uniqueObjectType).ToString() == landmark;
    });
}

// No two levels of a place may feel alike at a time, nor one level twice in a row.
void CheckVariety(const std::vector<LevelDesign>& levels, std::vector<std::string>& problems) {
    for (int group = 0; group < LevelRules::groups; ++group) {
        // Begun anew for each group, so two levels may share a set as long as they don't have it
        // at the same time.
        std::map<std::string, int> levelsBySet;
        for (int number = 0; number < static_cast<int>(levels.size()); ++number) {
            const std::string set = SetOf(levels[number], group);
            // An existing entry stays as it is, so a third level with the same set is compared
            // with the first one again, not with the second.
            const auto [other, isNew] = levelsBySet.emplace(set, number);
            if (!isNew) problems.push_back(fmt::format("levels {} and {} ask for the same, {}", other->second, number, set));
            // The same level one renewal earlier. Group 0 has nothing before it.
            const bool wasHere = group > 0 && SetOf(levels[number], group - 1) == set;
            if (wasHere) problems.push_back(fmt::format("level {} asks once more for {}", number, set));
        }
    }
}

}

void LocationLevels::Validate(std::vector<std::string>& problems) const {
    const GlobalGameData* const data = engine::Resources::Load<GlobalGameData>();
    const LevelRules* const rules = engine::Resources::Load<LevelRules>();
    // Found by address: the map must point to this very object, and another one with equal content
    // wouldn't do. What gets checked are the finished levels that the map holds, with the tasks
    // the rules have made.
    const auto map = std::ranges::find(data->maps, this, &MapDesign::levelsData);
    if (map == data->maps.end()) return problems.push_back("no map has these levels");
    // Maps beyond the count in use may be unfinished, so nothing more is asked of them.
    if (map - data->maps.begin() >= data->actualMapCount) return;
    if (landmarks.size() != 5) problems.push_back(fmt::format("there are {} landmarks, not 5", landmarks.size()));
    if (map->levels.size() != 15) problems.push_back(fmt::format("there are {} levels, not 15", map->levels.size()));
    for (const std::string& landmark : landmarks) {
        const bool isAskedFor = std::ranges::any_of(map->levels, [&](const LevelDesign& level) { return AsksFor(level, landmark); });
        if (!isAskedFor) problems.push_back(fmt::format("no level asks for {}", landmark));
        // An unknown landmark is looked up as None, so it ends up among those without a picture
        // instead of stopping the check.
        const auto picture =
            pictures.find(utilities::types::ValueNamed<ObjectType::UniqueObjets>(landmark).value_or(ObjectType::UniqueObjets::None));
        const bool isShown = picture != pictures.end() && engine::Resources::Load<engine::Object>(picture->second);
        if (!isShown) problems.push_back(fmt::format("nobody knows what {} looks like", landmark));
    }
    const auto hasNoRule = [&](const LevelDesign& level) { return !rules->modes.contains(level.gameModes); };
    if (const auto level = std::ranges::find_if(map->levels, hasNoRule); level != map->levels.end()) {
        const std::string mode = EnumName(level->gameModes).ToString();
        // Stops here, because with an empty rule every task of such a level would be reported as
        // well and hide the real cause.
        return problems.push_back(fmt::format("Levels/Rules.xml has no row for {}, so its levels can't ask for anything", mode));
    }
    CheckVariety(map->levels, problems);
    for (int number = 0; number < static_cast<int>(map->levels.size()); ++number) {
        const LevelDesign& level = map->levels[number];
        const int row = number / MapData::levelsInRow, column = number % MapData::levelsInRow;
        const std::string name = fmt::format("{}: level {}", At(fmt::format("row[{}]/*[{}]", row + 1, column + 1)), number);
        if (rows.at(row).levels.at(column).tasks.empty()) problems.push_back(name + ": its first task has to be written");
        // The first map's levels stand in for what wasn't measured on this one.
        const Reach own = ReachOf(*this, level.gameModes, *data->maps.front().levelsData);
        for (int id = 0; id < static_cast<int>(level.levelTasks.size()); ++id) {
            const std::string kind = EnumName(level.levelTasks[id].taskType).ToString();
            for (const std::string& fault : TaskCheck(*this, level, id).Run(rules->RuleOf(level.gameModes), own, map->sceneId)) {
                problems.push_back(fmt::format("{}, task {}, {}: {}", name, id, kind, fault));
            }
        }
    }
}

}
