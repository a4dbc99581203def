#pragma once

#include <map>
#include <memory>
#include <optional>
#include <vector>

#include "game/rounds/food/food_model.h"
#include "game/rounds/holes/hole_table.h"
#include "game/rounds/tasks/in_game_task_data.h"
#include "game/shell/names/booster_type.h"

namespace engine {
class Joystick;
}
namespace game::skins {
class ISkinAbility;
}

namespace game::rounds {

class AbilityActivationUI;
class ActionTimerUI;
class ChangeLightColor;
class Enemy;
class GameActionUI;
class GameManager;
class GameTaskController;
class LeaderboardScores;
class LevelProgressBarController;
class MapProgressBar;
class PauseFormView;
class PlayerControl;
class PvpPointsBarController;
class SpawnPoint;
class StartTimer;

// What one round knows. Everything here starts anew with every round, also when it restarts on the same scene.
struct RoundInformation {
    // Holes, and what each of them has reached.
    std::vector<engine::Ref<Enemy>> enemies;  // in the order of their creation
    HoleTable<int> scores;
    HoleTable<int> enemiesKills;
    HoleTable<int> enemiesLevels;  // the size level of every hole, the player's included
    HoleTable<bool> enemiesImmortal;
    std::vector<float> enemiesSpeed;  // start speeds for the rivals not yet made, first one first
    float enemiesSpeedKoef = 1;       // on all rivals
    int playerLevel() const;

    std::vector<FoodModel> foodModels;
    int totalLocationScores = 0;  // points of all food together
    int deadFood = 0;             // every eating counts, also of food that came back
    float percent = 0;            // 0 to 100, eaten by points
    float highestPercent = 0;     // 0 to 100, eaten by number; never goes down
    int collectedObjectsPerLastSecondAmount = 0;  // since the second began
    double secondBegan = 0;                       // game time
    void BeginSecond();

    float roundTime = 0;  // seconds of the round's clock that have passed
    int localZubos = 0;   // coins found in the round
    int dzenZubos = 0;    // coins earned by a free round
    int additionalBoostersCount = 0;
    int additionalBoostersAbilityCount = 0;
    int tempAdditionalZubos = 0;
    int additionalZubosCount = 0;
    bool isLeft = false;  // for the map or the next round, so nothing else can be chosen
    std::map<shell::BoosterType, int> usedBoosters;  // how often each was activated; the task controller counts them
    InGameTaskData taskData;
    bool isLocationCompleted = false;
    std::optional<shell::BoosterType> foundBooster;  // what hops out of things in this round
    bool isShowingSuperBooster = false;
    std::shared_ptr<skins::ISkinAbility> ability;  // see TryGetAbility

    // Shows a copy of a template, null for an empty one, below the round's display. It ends with the round: hidden
    // when that is decided, destroyed before the next one. Whoever speaks to it later keeps the link.
    engine::Object* Show(const engine::Ref<engine::Object>& entry);
    template<class T>
    T* Show(const engine::Ref<engine::Object>& entry) {
        engine::Object* const shown = Show(entry);
        return shown ? shown->template Get<T>() : nullptr;
    }
    std::vector<engine::Ref<engine::Object>> displays;

    // Its parts on the screen, and those who run it.
    engine::Ref<GameManager> gameManagerComp;
    engine::Ref<engine::Joystick> joystick;
    engine::Ref<GameActionUI> mainCanvas;  // parent of all that is made for the round
    engine::Ref<engine::Object> addScoreParentGO;   // parent of the floating scores
    engine::Ref<engine::Object> gameOver;
    engine::Ref<engine::Object> additionalTime;  // once offered, there is no second offer of extra time
    engine::Ref<engine::Object> lastChance;      // the same for coming back
    engine::Ref<engine::Object> additionalZubos;
    engine::Ref<engine::Object> UIbackButton;
    engine::Ref<engine::Object> UIreloadButton;
    engine::Ref<LeaderboardScores> scoresParent;
    engine::Ref<PauseFormView> pauseForm;
    engine::Ref<StartTimer> startTimer;
    engine::Ref<GameTaskController> gameTaskController;
    engine::Ref<MapProgressBar> percentGO;
    engine::Ref<engine::Object> activeTaskUI;
};

// The state of the round that is played. `round` ends with it, the rest is set again by whoever owns it.
class LocalInformation {
public:
    inline static RoundInformation round;

    inline static engine::Ref<PlayerControl> player;
    inline static std::vector<engine::Ref<SpawnPoint>> spawnPoints;
    inline static std::vector<engine::Ref<SpawnPoint>> easySpawnPoints;
    inline static engine::Ref<engine::Object> locationGO;  // root of the scenery
    inline static engine::Ref<ChangeLightColor> lightColor;
    inline static engine::Ref<LevelProgressBarController> levelProgressBarController;
    inline static engine::Ref<ActionTimerUI> actionTimer;
    inline static engine::Ref<AbilityActivationUI> abilityActivationUI;
    inline static engine::Ref<PvpPointsBarController> pvpPointsBar;

    static constexpr float UNLIMITED_COMPLETE_PERCENT = 99;    // a free-eating round counts as complete
    static constexpr float UNLIMITED_WAIT_LAST_OBJECT = 20;    // seconds that it then waits for the last objects

    static void Reset();
    // The eaten share of the food by number, in percent; never goes down within a round.
    static float CalculatePercent();
};

}
