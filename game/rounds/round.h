#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "game/rounds/food/food_model.h"
#include "game/rounds/holes/hole_table.h"
#include "game/rounds/tasks/in_game_task_data.h"
#include "game/shell/names/mode_types.h"

namespace game::shell {
enum class BoosterType : std::uint8_t;
}
namespace game::skins {
class ISkinAbility;
}
namespace game::rewards {
class PaidReward;
}

namespace game::rounds {

class BaseGameModeHandler;
class BaseGameModeParameters;
class Enemy;
class GameController;
class GameManager;
class GameTaskController;

// How a round ended. Whoever wants to know whether it was won, and what that counts for, asks here.
struct RoundEnd {
    // What it was about: the level's first task, the stage of an event, or to be the last hole of all.
    enum class Goal {
        None,           // nothing was at stake, as in free play, or it goes on in the next round
        Missed,
        Reached,
        ReachedBefore,  // and missed this time: a level that was passed stays so
    };
    enum class Cause { Done, TimeUp, Swallowed, Kicked, Left };

    Goal goal = Goal::None;
    Cause cause = Cause::Done;
    std::string swallowedBy = {};  // the rival's name

    // These follow from the round.
    int place = 0;       // 1 is first
    bool isTie = false;  // nobody has more than the others of what ranks them

    bool isWon() const { return goal == Goal::Reached; }  // now: it counts as one more win
    bool isLost() const { return goal == Goal::Missed; }
};

// The round that is played. It is made when its level gets ready, and made anew when the level restarts on the same scene.
struct Round {
    // Outside the story a level's tasks don't count.
    Round(const GameController& place, const BaseGameModeParameters& mode, bool isFree = false);
    Round(const GameController& place, const BaseGameModeParameters& mode, std::unique_ptr<BaseGameModeHandler> rules, bool isFree = false);
    Round();  // none is played
    ~Round();
    Round(Round&&) noexcept;
    Round& operator=(Round&&) noexcept;
    Round Again() &&;  // the same, from its beginning

    // What is played.
    const GameController* place = nullptr;
    const BaseGameModeParameters* parameters = nullptr;
    std::unique_ptr<BaseGameModeHandler> rules;
    bool isFree = false;  // any mode on any place, for coins
    shell::GameModeTypes mode() const;
    bool isLevel() const;  // of the story: its tasks decide

    // Its end. The mode says it, once; what comes later doesn't count, nor what happens after the player has left.
    void End(RoundEnd how);
    bool Leave();  // for the map or the next round, so nothing else can be chosen; false if that has happened already
    std::optional<RoundEnd> end;
    bool isLeft = false;
    bool isAdvertised = false;  // since its end: no second advertisement follows on the way out

    // Holes, and what each of them has reached.
    std::vector<engine::Ref<Enemy>> enemies;  // in the order of their creation
    HoleTable<int> scores;
    HoleTable<int> enemiesKills;
    HoleTable<int> enemiesLevels;     // the size level of every hole, the player's included
    HoleTable<bool> enemiesImmortal;  // whom the player can't swallow, whatever the sizes
    std::vector<float> enemiesSpeed;  // start speeds for the rivals not yet made, first one first
    // Of the rivals not yet made. The mode chooses them while the player waits, so that workers have made their shapes by then.
    std::vector<engine::Ref<engine::Object>> enemiesLooks;
    void ChooseLooks();
    float speedBalance = 1;           // of all rivals, by the scores
    float enemiesSpeedKoef() const;   // how fast they are with that; slow as long as they are frozen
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
    void ResetPlayerCollectionSpeed();

    // Coins.
    int localZubos = 0;            // found, and not paid out yet
    int tempAdditionalZubos = 0;   // gathered for the next one that hops out of things
    int additionalZubosCount = 0;  // arrived at their counter
    int dzenZubos = 0;             // earned by a free round

    // Boosters.
    std::optional<shell::BoosterType> foundBooster;  // what hops out of things in this round
    int additionalBoostersCount = 0;                 // how many have
    int additionalBoostersAbilityCount = 0;          // and how many more by the skin's ability
    std::set<shell::BoosterType> boostersAtHand;     // have a button; others that are found are for later rounds
    std::map<shell::BoosterType, int> usedBoosters;  // how often each was activated; the task controller counts them
    bool isShowingSuperBooster = false;              // its offer

    // Its course.
    engine::Ref<GameManager> gameManagerComp;
    engine::Ref<GameTaskController> gameTaskController;
    InGameTaskData taskData;
    float roundTime = 0;  // seconds of the round's clock that have passed
    // If the game dies, the player has it back: what the way in has cost until the first tap, and what going on has cost until
    // the end.
    std::vector<std::shared_ptr<rewards::PaidReward>> paid;
    void SpendPaid();
};

}
