#pragma once

#include <vector>

#include "engine/data/resources.h"
#include "utilities/types/ranges.h"

namespace game::shell {
enum class BoosterType : std::uint8_t;
}

namespace game::rounds {

using utilities::types::FloatMinMax;
using utilities::types::IntMinMax;

// Whole numbers are cut, not rounded. `t` outside 0 to 1 counts as the nearer end.
int Lerp(const IntMinMax& range, float t);
float Lerp(const FloatMinMax& range, float t);

// How hard the game is for the player's own hole.
struct GlobalDifficultyParameters {
    int foodDoubleScoreChance = 0;  // percent
    float rewardsMultiplier = 1;
    std::vector<shell::BoosterType> targetActionBoosters;  // that a pick-up may give

    static void Describe(engine::Fields<GlobalDifficultyParameters>& fields);
};

// What one rival uses. Chances in percent.
struct EnemyLocalDifficultyParameters {
    int chanceToGetX2Food = 0;
    int priorityToEatPlayer = 0;
    int chanceToNotGetFoodIfOneSizeLarger = 0;
    int chanceToNotGetFoodIfMoreThanOneSizeLarger = 0;
    float speedMultiplier = 1;
};

// How rivals behave: each takes a value between the ends.
struct LocalDifficultyParameters {
    IntMinMax chanceToGetX2Food;
    IntMinMax priorityToEatPlayer;
    IntMinMax chanceToNotGetFoodIfOneSizeLarger;          // than the player, in levels
    IntMinMax chanceToNotGetFoodIfMoreThanOneSizeLarger;
    FloatMinMax enemiesSpeedMultiplierLargeLocation{1, 1};
    FloatMinMax enemiesSpeedMultiplierSmallLocations{1, 1};

    float CalculateSpeedMultiplier(bool isLargeLocation, float rangeInterpolation) const;
    EnemyLocalDifficultyParameters ForEnemy(bool isLargeLocation, float rangeInterpolation) const;

    static void Describe(engine::Fields<LocalDifficultyParameters>& fields);
};

// The rows of difficulty, the easiest first. A level begins at the row of its band.
class DifficultyBase : public engine::Asset {
public:
    static constexpr const char* resource = "Difficulty/DifficultyBase";
    static void Describe(engine::Fields<DifficultyBase>& fields);

    int LevelToDifficulty(int level) const;
    // Past either end, the row at that end.
    const GlobalDifficultyParameters& GetGlobalParameters(int index) const;
    const LocalDifficultyParameters& GetLocalParameters(int index) const;

private:
    int levelEasy = 0;    // levels 0 to 4
    int levelMedium = 0;  // levels 5 to 9
    int levelHard = 0;
    std::vector<LocalDifficultyParameters> _localDifficultyParameters;
    std::vector<GlobalDifficultyParameters> _globalDifficultyParameters;
};

// The rows that count now. Each story round on the same level makes the next one a row easier, as long as the level's first
// task isn't done. With that, or on another level, it begins anew at the level's own row.
class GameDifficulty {
public:
    static void Initialize();  // comes before everything else here

    static int GetPersonalDifficulty(int currentLevel);
    static const GlobalDifficultyParameters& GetCurrentGlobalParameters();
    static const LocalDifficultyParameters& GetCurrentLocalParameters();
};

}
