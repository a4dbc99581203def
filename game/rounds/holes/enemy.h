#pragma once

#include "engine/events/event.h"
#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/rounds/eatable.h"
#include "game/rounds/holes/bump.h"
#include "game/rounds/holes/leaning_things.h"
#include "game/rounds/rules/difficulty.h"

namespace engine {
class Opening;
class SphereCollider;
}
namespace game::skins {
class SkinView;
}

namespace game::rounds {

class ObjScore;
class PlayerControl;

struct FoodPlace;
struct FoodSearch;

// A rival hole. It looks for food and smaller holes, swallows what it reaches, and grows like the player.
class Enemy : public engine::Component, public IEatable {
public:
    inline static engine::Event<Enemy*> increasedSize;

    void SetSkin(engine::Object& skin, const engine::Ref<engine::Object>& skinTemplate);
    void ApplyName(const std::string& name);

    // Eating.
    void EatObject(engine::Object& reached);
    void ScoreAddFood(int objectLevel);
    void ScoreAddEnemy(int holeLevel);
    void StartEatEnemies() { _isEatEnemies = true; }
    void StopEatEnemies() { _isEatEnemies = false; }
    void FindClosestEnemy();
    void StartHunt();  // of the player, for a while and from any distance
    bool IsAfterPlayer() const;
    bool SparesPlayer() const;  // for now, whatever the sizes

    // Levels.
    void TryLevelUp(int score);
    void LevelDown();
    void FakeLvLUp(int levels);
    // Larger than her points make her, as long as she is after the player: then it bursts, and she may be prey. What her points
    // catch up with meanwhile stays.
    void PutOnGiantSuit(int levels);
    bool IsInGiantSuit() const { return _suit > 0; }
    void UpdateLevelView();

    void TempDecelerate(float duration, float multiplier);
    void Freeze();
    void StopFreeze();

    void StartWaitingSavePlayer();
    void OnPlayerEatenGameOver();
    void StartWaitRespawnEnemy(Enemy& eaten);
    void CreateDeathEffect(engine::Vec3 position, engine::Vec3 scale);
    void DisableObject();  // out of the round

    static constexpr float huntsWithin = 3;  // of her own scale: whom she may be after there
    float Reach(float size) const;  // how near the middle of a target has to be
    float ReachOfPlayer() const;

    float speed() const { return _speed; }
    void SetSpeed(float value) { _speed = value; }
    engine::Ref<IEatable> target() const { return _closest; }
    skins::SkinView* skinView() const { return _skinView.Get(); }
    const engine::Ref<engine::Object>& skinTemplate() const { return _skinTemplate; }
    engine::Object& getGameObject() override { return object; }

    bool isScoreGainEnabled = true;
    bool isAlive = true;  // takes part in the round
    bool isEatEnemies() const { return _isEatEnemies; }
    double seenAt = -60;  // when the player last had her in view; game seconds
    int level = 0;        // as of the last score; LocalInformation::round.enemiesLevels decides between holes
    float foodSize = 0;   // of the target; set by the mode

    void OnCreated() override;
    void OnStarted() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;
    void ForgetPlayer();

private:
    // Ends hunt, truce and slow-down, too: it would come back with them.
    void ForgetEverything();
    void TurnAndMove(engine::Vec3 direction, float turnRate, float speed);
    void Drift();
    float Speed() const;
    engine::Vec3 WayOut() const;  // from a larger hole that is too near; none is 0
    void FollowTarget();
    engine::Vec3 WhereToMeet(IEatable& target);
    void HuntPlayer();
    void EndHunt();
    void TakeOffGiantSuit();
    const engine::Opening* PitForHer() const;  // the player's, while he can swallow her
    bool IsBitten() const;                     // she touches it
    void SlideIn();
    FoodSearch BeginSearch() const;
    bool IsOutgrownBy(const IEatable& target) const;
    engine::Vec3 Ahead() const;
    void SetTargetFood(ObjScore* food);
    void ForceFindClosestFood();

    void LookBelow(const std::vector<FoodPlace>& foods);

    engine::Routine FindFoodProcess();
    engine::Routine WaitStopEatPlayer();
    engine::Routine WaitSavePlayer();
    engine::Routine WaitDecelerate(float duration, float valueBefore);

    int _actualLevel = 0;  // the next threshold
    int _suit = 0;         // levels that it adds
    engine::Ref<IEatable> _closest;
    engine::Ref<IEatable> _followed;  // the target of the frame before, and where it was then
    engine::Vec3 _targetPlace{0};
    LeaningThings _leaning;
    Bump _bump{*this};
    engine::Vec2 _feast{0};  // where most of what it can eat lies
    bool _isHuntStarted = false;  // the player is the goal, whatever the target is
    engine::RoutineHandle _waitStopEatPlayer;
    engine::RoutineHandle _savingPlayer;
    engine::RoutineHandle _findFoodProcess;
    engine::RoutineHandle _tempDecelerateRoutine;
    engine::RoutineHandle _growing;
    bool _eatPlayerDO = false;     // may hunt the player
    bool _waitSavePlayer = false;  // spares the player for a while
    bool _isEatEnemies = false;
    float _speed = 0;
    engine::SphereCollider* _sphereCollider = nullptr;
    engine::Vec3 _direction{0};
    float _deceleratorSpeedMultiplier = 0;  // share of the speed that is taken away
    float _speedBeforeSlowing = 0;
    float _hadInMouth = 0;  // seconds that the player has been there
    float _footingLost = 0;  // 1 as the player's pit swallows it
    engine::Ref<engine::Object> _freezeEffect;
    engine::Ref<engine::Object> _skinTemplate;
    engine::Ref<skins::SkinView> _skinView;
    EnemyLocalDifficultyParameters _difficulty;
    float _tutorialSpeedCoof = 1;
    float _size = 0;
};

}
