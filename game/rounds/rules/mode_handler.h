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
class AfterGameMenu;
class EnemiesSkins;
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

// The rules of a round. Holes, food, timers and the round controller ask what happens next: LocalInformation::round.rules.
// A mode is a subclass that overrides what differs; it makes its changes in the round's tables and keeps little of its own.
// Most begin with one of game/modes/: holes that race each other, or a place that is eaten up.
//
// Order in a round: InitMainObjects, CreateGameOverObject, the play hooks, OnTimerEnd or a decision of its own, then Round::End,
// and OnStopGameReaction with the world stopped. A retry begins again with the same rules.
class BaseGameModeHandler {
public:
    using Scores = HoleTable<int>;
    using SortedScores = engine::RecycledVector<Scores::Entry>;
    using Looks = std::vector<engine::Ref<engine::Object>>;

    BaseGameModeHandler() = default;
    virtual ~BaseGameModeHandler() = default;

    // What every mode says.

    virtual shell::GameModeTypes type() const = 0;
    virtual ResultParts resultParts() const = 0;
    virtual void InitMainObjects(GameManager&) = 0;  // rivals, the clock, and what else is seen

    // What makes it another one. Nothing happens by itself.

    virtual Looks ChooseLooks(const EnemiesSkins&) const { return {}; }  // for its rivals
    virtual const Scores& ranking() const;  // the table that orders the holes: their points, unless the mode counts something else
    virtual bool isNeedChangeKing() const { return false; }   // the first wears a crown
    virtual bool isNeedPvpLevelBar() const { return false; }  // a bar shows who of two is ahead
    virtual bool endsAsDuel() const { return false; }         // that bar comes in the middle of a round
    virtual bool isPlayerHunted() const { return false; }     // by rivals that have just outgrown him
    virtual bool DoesHunt(const Enemy&) const { return false; }  // this rival looks for smaller holes, the player's included
    virtual bool HasRewardBoosters() const { return false; }  // super boosters come by

    virtual void OnHalfTime() {}  // of a clock that counts down
    virtual void OnTimerEnd(GameManager&) {}
    virtual void OnTimeDeclined(GameManager&) {}  // that was offered when the clock had run out

    virtual void OnPlayerEatEnemy(PlayerControl&, IEatable&) {}
    virtual void OnEnemyEatPlayer(Enemy&, PlayerControl&) {}
    virtual void OnEnemyEatEnemy(Enemy&, Enemy&) {}
    virtual void OnCloneEatEnemy(PlayerClone&, Enemy&) {}  // a helper of the player's
    virtual void OnPlayerScoreAddReaction(PlayerControl&) {}
    virtual void OnAddScoreByEnemyEatingEnemy(Enemy&, int /*targetLevel*/) {}
    virtual void OnAddScoreByEnemyEatingFood(Enemy&, int /*targetLevel*/) {}
    virtual void OnPlayerLevelUp(PlayerControl&) {}
    virtual void OnEnemyLevelUp(Enemy&) {}
    virtual void OnEatFoodMath(ObjScore&) {}  // 0.5 s after it was swallowed, decides whether it comes back

    virtual int GetLocalPlayerPlace() const { return 20; }  // 1 is first; without places, one that no task takes for the first
    virtual std::string GetPlaceText() const { return {}; }
    virtual int GetAdditionalZubosCount() const { return 0; }  // what a free round pays
    virtual bool isSwallowedLast() const { return false; }     // whoever lives is before whoever was swallowed, whatever their points
    virtual std::vector<engine::Analytics::Parameter> GetOnStopGameAnalyticsData() const { return {}; }

    // What nearly all leave as it is.

    virtual bool isHaveStoryTasks() const { return true; }
    virtual bool WasClose() const;  // to a win, when its clock ran out
    virtual bool beginsAtEasyPoint() const { return false; }  // also on a level that isn't easy
    virtual bool HasChosenBoosters() const { return true; }  // the player's own come along
    virtual float radarReach() const { return 1; }           // of the booster that finds rivals, times its own

    virtual engine::Object* CreateGameOverObject(GameManager& gameManager, engine::Camera& mainCamera);
    virtual PauseFormView* CreatePauseObject();
    virtual void OnStopGameReaction(GameManager& gameManager);

    virtual void OnPlayerUpdate(PlayerControl&) {}
    virtual void OnPlayerEatenGameOver() {}
    virtual void OnEnemyFindTarget(Enemy&) {}
    virtual void OnCloneFindTarget(PlayerClone&) {}

    // Points of a hole that ate something. They return its new score.
    virtual int GetScoreByEnemyEatingEnemy(Enemy& current, int targetLevel);
    virtual int GetScoreByEnemyEatingFood(Enemy& current, int targetLevel, float scoreMultiplier);
    virtual void OnCreateAdditionalZubo();

    virtual void OnLeaderboardGetFirstPlace(const SortedScores& /*sortedBoard*/, const Scores&) {}
    virtual void OnResortScores(const SortedScores& /*top*/) {}
    virtual void OnVersusBarShown() {}  // in the middle of a round
    virtual void OnEnableWinForm(PvpPointsBarController& pointsBar);

    // Tasks of the level. `swallowed` is null for a check without a bite.
    virtual void RefreshProgressTasks(const progress::ObjectType* swallowed, bool hasGameEnded);
    virtual void RefreshCompleteTasks(bool hasGameEnded);

protected:
    void CreateLastChancePrefab(const Enemy& eater);
    bool CheckIsFirstTaskFinished() const;
    void CheckTasks(bool hasGameEnded);
    void OnEnemyEaten(IEatable& eatable);

    virtual void SetTaskDataInAfterGame(AfterGameMenu& menu) const;  // what the end screen shows
    // The animation, then an advertisement, what the round has opened, and the end screen. Without an animation, at once.
    void StartAfterGameFlow(AfterGameEndAnimation* endAnimation);
    void ShowOpenedContentAfterGame();
    void ShowAfterGame();

    // The skin's answer to the player being eaten; true if that saves him.
    virtual bool OnPlayerKilled(Enemy& killer, bool isGameOver);
};

// Of handlers that choose what lies on the map.
class IFoodPreInitCommand {
public:
    virtual ~IFoodPreInitCommand() = default;
    // Gets the level's edible objects before they wake, once for each scene, and gives those that wake instead.
    virtual std::vector<ObjScore*> FoodPreInitCommand(std::vector<ObjScore*> food) = 0;
};

}
