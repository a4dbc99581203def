#pragma once

#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "game/rounds/display/round_display.h"
#include "game/rounds/food/food_model.h"
#include "game/rounds/holes/hole_table.h"
#include "game/rounds/tasks/in_game_task_data.h"
#include "game/shell/names/booster_type.h"

namespace game::skins {
class ISkinAbility;
}

namespace game::rounds {

class AbilityActivationUI;
class ChangeLightColor;
class Enemy;
class GameManager;
class GameTaskController;
class PlayerControl;
class SpawnPoint;

// What one round knows. Everything here starts anew with every round, also when it restarts on the same scene.
struct RoundInformation {
    // Holes, and what each of them has reached.
    std::vector<engine::Ref<Enemy>> enemies;  // in the order of their creation
    HoleTable<int> scores;
    HoleTable<int> enemiesKills;
    HoleTable<int> enemiesLevels;     // the size level of every hole, the player's included
    HoleTable<bool> enemiesImmortal;  // whom the player can't swallow, whatever the sizes
    std::vector<float> enemiesSpeed;  // start speeds for the rivals not yet made, first one first
    float enemiesSpeedKoef = 1;       // on all rivals
    int playerLevel() const;
    std::shared_ptr<skins::ISkinAbility> ability;  // the player's; see TryGetAbility

    // The place, and how much of it is eaten.
    std::vector<FoodModel> foodModels;
    int totalLocationScores = 0;  // points of all food together
    int deadFood = 0;             // every eating counts, also of food that came back
    float percent = 0;            // 0 to 100, eaten by points
    float highestPercent = 0;     // 0 to 100, eaten by number; never goes down
    bool isLocationCompleted = false;
    int collectedObjectsPerLastSecondAmount = 0;  // since the second began
    double secondBegan = 0;                       // game time
    void BeginSecond();

    // Coins.
    int localZubos = 0;            // found, and not paid out yet
    int tempAdditionalZubos = 0;   // gathered for the next one that hops out of things
    int additionalZubosCount = 0;  // arrived at their counter
    int dzenZubos = 0;             // earned by a free round

    // Boosters.
    std::optional<shell::BoosterType> foundBooster;  // what hops out of things in this round
    int additionalBoostersCount = 0;                 // how many have
    int additionalBoostersAbilityCount = 0;          // and how many more by the skin's ability
    std::map<shell::BoosterType, int> usedBoosters;  // how often each was activated; the task controller counts them
    bool isShowingSuperBooster = false;              // its offer

    // Its course.
    engine::Ref<GameManager> gameManagerComp;
    engine::Ref<GameTaskController> gameTaskController;
    InGameTaskData taskData;
    float roundTime = 0;  // seconds of the round's clock that have passed
    bool isLeft = false;  // for the map or the next round, so nothing else can be chosen
};

// The round that is played. `round` and `display` end with it, the rest is set again by whoever owns it.
class LocalInformation {
public:
    inline static RoundInformation round;
    inline static RoundDisplay display;

    inline static engine::Ref<PlayerControl> player;
    inline static std::vector<engine::Ref<SpawnPoint>> spawnPoints;
    inline static std::vector<engine::Ref<SpawnPoint>> easySpawnPoints;
    inline static engine::Ref<engine::Object> locationGO;  // root of the scenery
    inline static engine::Ref<ChangeLightColor> lightColor;
    inline static engine::Ref<AbilityActivationUI> abilityActivationUI;

    static constexpr float UNLIMITED_COMPLETE_PERCENT = 99;    // a free-eating round counts as complete
    static constexpr float UNLIMITED_WAIT_LAST_OBJECT = 20;    // seconds that it then waits for the last objects

    static void Reset();
    // The eaten share of the food by number, in percent; never goes down within a round.
    static float CalculatePercent();
};

}
