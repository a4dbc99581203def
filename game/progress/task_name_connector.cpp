/*
 * Puts a task into words in the player's language. WordsOf gives each type its term and tells what
 * the sentence has to name. ParameterOf turns that into text, and TermOf completes the term or
 * takes another one from the data for this mode. ChangeTaskName brings them together in an engine
 * text, with {$} for the main parameter and {%} for a booster or a skin beside it.
 */
#include "game/progress/task_name_connector.h"

#include "engine/interface/text.h"
#include "game/shell/names/booster_type.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/clock_text.h"
#include "utilities/types/enum_name.h"

namespace game::progress {

using engine::Localisation;
using shell::GameModeTypes;
using utilities::types::EnumName;

namespace {

// What stands for {$}, or for {%} beside a number.
enum class Names { Nothing, Goal, Time, Landmark, Skin, Rival };

// The term lacks its common beginning, which TermOf puts before it. Both flags fill {%}, so a type
// may set only one of them.
struct Words {
    const char* term;
    Names parameter = Names::Nothing;
    bool namesBooster = false;
    bool alsoNamesSkin = false;
};

Words WordsOf(TaskType type) {
    using enum TaskType;
    using enum Names;
    // There is no default, so that a compiler can warn about a type without words. The empty term
    // below is for numbers outside the enum.
    switch (type) {
    case AbsorbObjects: return {"Collect", Goal};
    case AbsorbEnemies: return {"Main/EatEnemies", Goal};
    case LocationPercent: return {"Main/LocationPercent", Goal};
    case UniqueObject: return {"Find_Uniq", Landmark};
    case CompleteOnRating: return {"Main/TakePlace", Goal};
    case FirstPlace: return {"Main/GetWin"};
    case WithoutBooster: return {"Main/NoBooster", Nothing, true};
    case WithoutBoosters: return {"Main/NoBoosters"};
    case MaximumHoleLevel: return {"Main/GetMaxLevel"};
    case YouCannotBeAbsorbed: return {"Main/DontDie"};
    case FirstPlace_WithoutBoosters: return {"Main/WinNoBoosters"};
    case FirstPlace_WithoutBooster: return {"Main/WinNoBooster", Nothing, true};
    case MaximumHoleLevel_WithoutAbsorbingEnemies: return {"Main/MaxLevelNoEnemies"};
    case MaximumHoleLevel_WithoutBoosters: return {"Main/MaxLevelNoBoosters"};
    // The skin is the only thing named here, so it takes {$}. Where a goal or a time already
    // stands there, as in LocationPercent_UseSkin, the skin goes to {%} through the last flag.
    case FirstPlace_UseSkin: return {"Main/WinWithSkin", Skin};
    case LocationPercent_WithoutBoosters: return {"Main/LocationPercentNoBoosters", Goal};
    case LocationPercent_WithoutBooster: return {"Main/LocationPercentNoBooster", Goal, true};
    case LocationPercent_UseSkin: return {"Main/LocationPercentSkin", Goal, false, true};
    case OneVsOneWinOnPoints: return {"Main/WinRoyalPvpByPoints"};
    case AbsorbAll_InTheTime: return {"Main/CollectByTime", Time};
    case AbsorbAll_InTheTime_WithoutBoosters: return {"Main/CollectByTimeNoBoosters", Time};
    case AbsorbAll_InTheTime_WithoutBooster: return {"Main/CollectByTimeNoBooster", Time, true};
    case AbsorbAll_WithoutBoosters: return {"Main/CollectAllNoBoosters"};
    case AbsorbAll_WithoutBooster: return {"Main/CollectAllNoBooster", Nothing, true};
    case AbsorbAll_InTheTime_UseSkin: return {"Main/CollectByTimeWithSkin", Time, false, true};
    case AbsorbAll_UseSkin: return {"Main/CollectAllSkin", Skin};
    case WinningOnPoints: return {"Main/WinBossByPoints"};
    case AbsorbBoss: return {"Main/WinBossByCollecting"};
    case CollectPoints: return {"Collect_points", Goal};
    case UseBooster: return {"Daily/UseBoosters", Goal};
    case FirstPlace_WithoutKills: return {"Main/WinNoEnemies"};
    case CollectObjects: return {"Collect_objects", Goal};
    case FirstPlace_UseBoosters: return {"Main/WinAndUseBoosters", Goal};
    case FirstPlace_AbsorbEnemies: return {"Main/WinAndEatEnemies", Goal};
    case FirstPlace_CollectPoints: return {"Main/WinAndCollectPoints", Goal};
    case FirstPlace_CollectObjects: return {"Main/WinAndCollectObjects", Goal};
    case DontEatUniqueObject: return {"Main/DontEatUniq", Landmark};
    case CollectObjectsPerSec: return {"Main/EatInSecond", Goal};
    case MoreKillsThanBotX: return {"MoreKillThanBotX", Rival};
    case MorePointsThanBotX: return {"MorePointsThanBotX", Rival};
    case AbsorbAll: return {"Main/CollectAll"};
    }
    return {""};
}

std::string SkinNamed(int skin) { return Localisation::Translate("Skins/" + TaskNameConnector::skinNamed(skin)); }

std::string RivalNamed(int number) {
    const std::vector<std::string>& names = engine::Resources::Load<shell::AdditionalSettingsContainer>()->enemiesName;
    // The number comes from the task and the list from the settings, so they may not fit together.
    // A number outside the list gives an empty name.
    return number >= 0 && number < static_cast<int>(names.size()) ? names[number] : "";
}

std::string ParameterOf(Names what, const TaskGoal& task) {
    switch (what) {
    case Names::Nothing: return "";
    case Names::Goal: return std::to_string(task.toFinishScoreTask);
    // The goal of these types is in seconds, and is shown as a clock.
    case Names::Time: return TaskNameConnector::ConvertSecondsToMinutes(task.toFinishScoreTask);
    case Names::Landmark: return Localisation::Translate("Uniq/" + EnumName(task.typeObject.uniqueObjectType).ToString());
    case Names::Skin: return SkinNamed(task.skinDataId);
    case Names::Rival: return RivalNamed(task.enemyNameIndex);
    }
    return "";
}

}

void TaskNamesParameters::Config::Describe(engine::Fields<Config>& fields) {
    // An entry replaces one term for one type in one mode, so it means nothing unless all three
    // are given.
    fields("mode", &Config::mode).Required();
    fields("type", &Config::type).Required();
    fields("term", &Config::term).Required();
}

void TaskNamesParameters::Describe(engine::Fields<TaskNamesParameters>& fields) { fields("", &TaskNamesParameters::_configs); }

const engine::Term* TaskNamesParameters::TryGetTermOverride(GameModeTypes mode, TaskType type) const {
    // The first entry that fits wins, a second one for the same mode and type has no effect. The
    // result points into the list and is valid only as long as the list stays unchanged.
    const auto found = std::ranges::find_if(_configs, [&](const Config& each) { return each.mode == mode && each.type == type; });
    return found == _configs.end() ? nullptr : &found->term;
}

std::string TaskNameConnector::TermOf(const TaskGoal& task) {
    const auto* const names = engine::Resources::Load<TaskNamesParameters>();
    // A term from the data is taken as it is, without the common beginning and without the endings
    // for things. The asset may be missing, then the built-in terms serve.
    if (const engine::Term* const other = names ? names->TryGetTermOverride(task.mode, task.taskType) : nullptr) return *other;
    std::string term = std::string("ObjectsTasks_v2/") + WordsOf(task.taskType).term;
    if (task.taskType != TaskType::AbsorbObjects) return term;
    const ObjectType& things = task.typeObject;
    // Each part that is set adds an ending, always in the order group, colour, type. Things with a
    // group and a colour get "ObjectsTasks_v2/Collect_", the group, "_" and the colour, and a term
    // with exactly this name has to exist in the translations.
    if (things.baseGroup != ObjectType::ObjectGroup::None) term += "_" + EnumName(things.baseGroup).ToString();
    if (things.baseColor != ObjectType::ObjectColor::None) term += "_" + EnumName(things.baseColor).ToString();
    if (things.baseType != ObjectType::BaseTypeEnum::None) term += "_" + EnumName(things.baseType).ToString();
    return term;
}

void TaskNameConnector::ChangeTaskName(const TaskGoal& task, engine::Text& text) {
    const Words words = WordsOf(task.taskType);
    // Set even when it is empty, so that a text which showed another task before doesn't keep that
    // task's number.
    text.SetParameter("$", ParameterOf(words.parameter, task));
    if (words.namesBooster) {
        // The key is put together from the enum's name: renaming a booster there also needs a new
        // key in the translations.
        text.SetParameter("%", Localisation::Translate("Boosters/" + EnumName(task.unavailableBooster).ToString() + "Name"));
    }
    if (words.alsoNamesSkin) text.SetParameter("%", SkinNamed(task.skinDataId));
    text.SetTerm(TermOf(task));
}

std::string TaskNameConnector::ConvertSecondsToMinutes(int totalSeconds) {
    return shell::ClockText(std::chrono::seconds(totalSeconds));
}

}
