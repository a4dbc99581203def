#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/events/event.h"
#include "engine/services/analytics.h"
#include "game/rounds/holes/hole_table.h"
#include "game/shell/names/mode_types.h"

namespace engine {
class Camera;
}
namespace game::progress {
struct ObjectType;
}

namespace game::rounds {

class AfterGameEndAnimation;
class Enemy;
class GameManager;
class ObjScore;
class PauseFormView;
class PlayerClone;
class PlayerControl;
class PvpPointsBarController;

// What the result shows of a round, and which bests are kept of it.
struct ResultParts {
    bool place = false;
    bool kills = false;
    bool points = false;
    bool percent = false;    // of the place that was eaten
    bool time = false;       // that it took
    bool leaderBoard = false;
};

// The rules of one round. Holes, food, timers and the round controller ask the current one what happens next:
// ApplicationController::run.gameController->modeHandler. A mode is a subclass that overrides what differs;
// it makes its changes in the round's tables and keeps little of its own.
//
// Order in a round: Reset, playersCount, InitMainObjects, CreateGameOverObject, the play hooks, OnTimerEnd or a
// decision of its own, then "Winner" or "GameOver" on the event bus, and OnStopGameReaction with the world stopped.
class BaseGameModeHandler {
public:
    using Scores = HoleTable<int>;
    using SortedScores = engine::RecycledVector<Scores::Entry>;

    inline static engine::Event<shell::GameModeTypes> playerWin;  // outright, not only a task

    BaseGameModeHandler() = default;
    virtual ~BaseGameModeHandler() = default;

    virtual shell::GameModeTypes type() const = 0;
    virtual int playersCount() const = 0;  // rows of the leaderboard in use
    virtual bool isNeedChangeKing() const = 0;
    virtual bool isNeedPvpLevelBar() const = 0;
    virtual bool isHaveStoryTasks() const = 0;
    virtual int playersCountWithoutClones() const = 0;
    virtual const Scores& ranking() const;  // the table that orders the holes: their points, unless the mode counts something else
    virtual ResultParts resultParts() const = 0;
    virtual bool isWinCelebrated() const { return true; }  // with confetti

    // Setting up and ending.
    virtual void Reset() {}
    virtual void InitMainObjects(GameManager&) {}
    virtual engine::Object* CreateGameOverObject(GameManager& gameManager, engine::Camera& mainCamera);
    virtual PauseFormView* CreatePauseObject();
    virtual void OnHalfTime() {}  // of a clock that counts down
    virtual void OnTimerEnd(GameManager&) {}
    virtual void OnStopGameReaction(GameManager& gameManager);

    // The player's hole.
    virtual void OnPlayerUpdate(PlayerControl&) {}
    virtual void OnPlayerEatEnemy(PlayerControl&, IEatable&) {}
    virtual void OnPlayerScoreAddReaction(PlayerControl&) {}
    virtual void OnPlayerLevelUp(PlayerControl&) {}
    virtual void OnPlayerEatenGameOver() {}
    virtual int GetLocalPlayerPlace() const { return 20; }  // 1 is first
    virtual bool HasChosenBoosters() const { return true; }   // the player's own come along
    virtual bool HasRewardBoosters() const { return false; }  // super boosters come by

    // Rivals.
    virtual void OnEnemyEatPlayer(Enemy&, PlayerControl&) {}
    virtual void OnEnemyEatEnemy(Enemy&, Enemy&) {}
    virtual void OnEnemyLevelUp(Enemy&) {}
    virtual void OnEnemyFindTarget(Enemy&) {}
    virtual bool isPlayerHunted() const { return false; }  // by rivals that have just outgrown him

    // The player's helpers.
    virtual void OnCloneFindTarget(PlayerClone&) {}
    virtual void OnCloneEatEnemy(PlayerClone&, Enemy&) {}

    // Points of a hole that ate something. They return its new score.
    virtual int GetScoreByEnemyEatingEnemy(Enemy& current, int targetLevel);
    virtual int GetScoreByEnemyEatingFood(Enemy& current, int targetLevel, float scoreMultiplier);
    virtual void OnAddScoreByEnemyEatingEnemy(Enemy&, int /*targetLevel*/) {}
    virtual void OnAddScoreByEnemyEatingFood(Enemy&, int /*targetLevel*/) {}

    // Food: 0.5 s after it was swallowed, decides whether it comes back.
    virtual void OnEatFoodMath(ObjScore&) {}
    virtual void OnCreateAdditionalZubo();

    // Leaderboard and results.
    virtual void OnLeaderboardGetFirstPlace(const SortedScores& /*sortedBoard*/, const Scores&) {}
    virtual void OnResortScores(const SortedScores& /*top*/) {}
    virtual void OnVersusBarShown() {}  // in the middle of a round
    virtual void OnEnableWinForm(PvpPointsBarController& pointsBar);
    virtual std::string GetPlaceText() const { return {}; }
    virtual int GetAdditionalZubosCount() const { return 0; }
    virtual std::vector<engine::Analytics::Parameter> GetOnStopGameAnalyticsData() const { return {}; }

    // Tasks of the level. Without an object type nothing was eaten.
    virtual void RefreshProgressTasks(const progress::ObjectType* thisType, bool ignoreFoodTasks, bool hasGameEnded);
    virtual void RefreshCompleteTasks(bool hasGameEnded);

protected:
    void CreateLastChancePrefab();
    bool CheckIsFirstTaskFinished() const;
    void CheckTasks(bool hasGameEnded);
    void OnEnemyEaten(IEatable& eatable);

    void SetTaskDataInAfterGame();
    // The animation, then an advertisement, then the end screen. Without an animation, at once.
    void StartAfterGameFlow(AfterGameEndAnimation* endAnimation);
    void ShowAfterGame();

    // The skin's answer to the player being eaten; true if that saves him.
    static bool OnPlayerKilled(Enemy& killer, bool isGameOver);
};

// Of handlers that choose what lies on the map.
class IFoodPreInitCommand {
public:
    virtual ~IFoodPreInitCommand() = default;
    // Gets the level's edible objects before they wake, once for each scene, and gives those that wake instead.
    virtual std::vector<ObjScore*> FoodPreInitCommand(std::vector<ObjScore*> food) = 0;
};

}
