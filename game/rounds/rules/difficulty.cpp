/*
 * Decides how hard the current level is by choosing a row from a global and a local table. The
 * level number gives a base row, and a personal offset, kept in the preferences, is added to it.
 * The offset drops by one after a story round that ends without the first task finished, and
 * returns to 0 once that is finished or the level changes. Initialize has to come first, because
 * until then the getters only return default values.
 */
#include "game/rounds/rules/difficulty.h"

#include <algorithm>

#include "engine/application/application.h"
#include "engine/log/log.h"
#include "engine/storage/preferences.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/booster_type.h"

namespace game::rounds {

using engine::Preferences;
using progress::MapsDataBase;

namespace {

constexpr const char* offsetKey = "GlobalDifficultyOffset";
constexpr const char* levelKey = "GlobalDifficultyLevelId";

template<class Row>
const Row& RowAt(const std::vector<Row>& rows, int index) {
    // Static, because a reference to it leaves the function.
    static const Row ordinary;
    if (rows.empty()) return ordinary;
    // An index outside the table takes the nearest row: of 5 rows, -3 gives the first and 12 the
    // last. Callers can therefore add offsets without checking.
    return rows[std::clamp(index, 0, static_cast<int>(rows.size()) - 1)];
}

// How the player has done on the level so far: 0, or a row less for each round without its first task.
struct PersonalDifficulty {
    static constexpr int farthest = 100;  // beyond the easiest and the hardest row
    int offset = 0;
    int levelId = 0;

    // Writes both values at once, since an offset means nothing without the level it belongs to.
    void Set(int newOffset, int newLevel) {
        offset = std::clamp(newOffset, -farthest, farthest);
        levelId = newLevel;
        Preferences::SetInt(offsetKey, offset);
        Preferences::SetInt(levelKey, levelId);
    }
    void OnRoundEnd() {
        // Free rounds leave the offset as it is.
        if (!LocalInformation::round.isLevel()) return;
        const progress::TaskData* const first = MapsDataBase::GetTask(0);
        // A level without a first task counts as done and gets 0. With the task unfinished, -2
        // becomes -3.
        Set(!first || first->IsFinishedTask() ? 0 : offset - 1, MapsDataBase::currentLevel);
    }
};

// One object serves all the static functions. Its address, and that of `personal`, also identify
// the listeners added in Initialize.
struct State {
    const DifficultyBase* base = nullptr;
    PersonalDifficulty personal;
};
State state;

}

// The fraction is cut off, not rounded: 10 to 15 at 0.5 is 12.5 and gives 12. In a rising range of
// positive numbers the maximum therefore comes only at t = 1. Values of t outside 0 to 1 count as
// the nearer end.
int Lerp(const IntMinMax& range, float t) {
    const auto min = static_cast<float>(range.min);
    return static_cast<int>(min + std::clamp(t, 0.0f, 1.0f) * (static_cast<float>(range.max) - min));
}

// Keeps the fraction: 0.8 to 1.2 at 0.25 gives 0.9.
float Lerp(const FloatMinMax& range, float t) { return range.min + std::clamp(t, 0.0f, 1.0f) * (range.max - range.min); }

void GlobalDifficultyParameters::Describe(engine::Fields<GlobalDifficultyParameters>& fields) {
    fields("foodDoubleScoreChance", &GlobalDifficultyParameters::foodDoubleScoreChance).Range(0, 100);
    fields("rewardsMultiplier", &GlobalDifficultyParameters::rewardsMultiplier).Range(0, 100);
    fields("targetActionBoosters", &GlobalDifficultyParameters::targetActionBoosters);
}

void LocalDifficultyParameters::Describe(engine::Fields<LocalDifficultyParameters>& fields) {
    fields("chanceToGetX2Food", &LocalDifficultyParameters::chanceToGetX2Food);
    fields("priorityToEatPlayer", &LocalDifficultyParameters::priorityToEatPlayer);
    fields("chanceToNotGetFoodIfOneSizeLarger", &LocalDifficultyParameters::chanceToNotGetFoodIfOneSizeLarger);
    fields("chanceToNotGetFoodIfMoreThanOneSizeLarger", &LocalDifficultyParameters::chanceToNotGetFoodIfMoreThanOneSizeLarger);
    fields("enemiesSpeedMultiplierLargeLocation", &LocalDifficultyParameters::enemiesSpeedMultiplierLargeLocation);
    fields("enemiesSpeedMultiplierSmallLocations", &LocalDifficultyParameters::enemiesSpeedMultiplierSmallLocations);
}

float LocalDifficultyParameters::CalculateSpeedMultiplier(bool isLargeLocation, float rangeInterpolation) const {
    return Lerp(isLargeLocation ? enemiesSpeedMultiplierLargeLocation : enemiesSpeedMultiplierSmallLocations, rangeInterpolation);
}

// One position serves all the ranges, so a rival at 0 gets the minimum of each and one at 1 the
// maximum of each. Only the speed also depends on the size of the map.
EnemyLocalDifficultyParameters LocalDifficultyParameters::ForEnemy(bool isLargeLocation, float rangeInterpolation) const {
    return {.chanceToGetX2Food = Lerp(chanceToGetX2Food, rangeInterpolation),
            .priorityToEatPlayer = Lerp(priorityToEatPlayer, rangeInterpolation),
            .chanceToNotGetFoodIfOneSizeLarger = Lerp(chanceToNotGetFoodIfOneSizeLarger, rangeInterpolation),
            .chanceToNotGetFoodIfMoreThanOneSizeLarger = Lerp(chanceToNotGetFoodIfMoreThanOneSizeLarger, rangeInterpolation),
            .speedMultiplier = CalculateSpeedMultiplier(isLargeLocation, rangeInterpolation)};
}

// The three levels are row numbers for both tables, not difficulties in themselves. One beyond the
// end of a table gives its last row.
void DifficultyBase::Describe(engine::Fields<DifficultyBase>& fields) {
    fields("levelEasy", &DifficultyBase::levelEasy).Range(0, 100);
    fields("levelMedium", &DifficultyBase::levelMedium).Range(0, 100);
    fields("levelHard", &DifficultyBase::levelHard).Range(0, 100);
    fields("local", &DifficultyBase::_localDifficultyParameters).Required();
    fields("global", &DifficultyBase::_globalDifficultyParameters).Required();
}

int DifficultyBase::LevelToDifficulty(int level) const {
    const int bands[] = {levelEasy, levelMedium, levelHard};
    // Five levels share a band: 0 to 4 are easy, 5 to 9 medium, and from 10 on all are hard. Level
    // 7 gives 7 / 5 = 1, so levelMedium.
    return bands[std::clamp(level / 5, 0, 2)];
}

const GlobalDifficultyParameters& DifficultyBase::GetGlobalParameters(int index) const {
    return RowAt(_globalDifficultyParameters, index);
}

const LocalDifficultyParameters& DifficultyBase::GetLocalParameters(int index) const {
    return RowAt(_localDifficultyParameters, index);
}

void GameDifficulty::Initialize() {
    state.base = engine::Resources::Load<DifficultyBase>();
    // The game goes on without the asset; the getters then fall back to their default parameters.
    if (!state.base) engine::Log::Error("{} is missing; every level is as hard as the next", DifficultyBase::resource);
    constexpr int farthest = PersonalDifficulty::farthest;
    // Read with the same limits that Set keeps.
    state.personal.offset = engine::Preference<int>{offsetKey, 0, -farthest, farthest}.Get();
    state.personal.levelId = Preferences::GetInt(levelKey);
    GameManager::gameEnd.Add(&state.personal, &PersonalDifficulty::OnRoundEnd);
    engine::Application::onStop.AddFunction(&state, [] {
        // The listener goes before the state is cleared, so no later round end can write a fresh
        // offset over the saved one.
        GameManager::gameEnd.RemoveAllOf(&state.personal);
        state = {};
    });
}

// More than a question: for a level other than the stored one it first sets the offset to 0 and
// saves that. With a base row of 40 and an offset of -3 the result is 37. It may fall below 0,
// which RowAt takes care of.
int GameDifficulty::GetPersonalDifficulty(int currentLevel) {
    if (currentLevel != state.personal.levelId) state.personal.Set(0, currentLevel);
    return (state.base ? state.base->LevelToDifficulty(currentLevel) : 0) + state.personal.offset;
}

const GlobalDifficultyParameters& GameDifficulty::GetCurrentGlobalParameters() {
    static const GlobalDifficultyParameters ordinary;
    // Without the asset the level isn't compared either, so the stored offset stays untouched.
    return state.base ? state.base->GetGlobalParameters(GetPersonalDifficulty(MapsDataBase::currentLevel)) : ordinary;
}

const LocalDifficultyParameters& GameDifficulty::GetCurrentLocalParameters() {
    static const LocalDifficultyParameters ordinary;
    // Global and local rows share one index, so a failed round moves both tables together.
    return state.base ? state.base->GetLocalParameters(GetPersonalDifficulty(MapsDataBase::currentLevel)) : ordinary;
}

}
