#pragma once

#include "engine/events/event.h"
#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/rounds/eatable.h"
#include "game/rounds/holes/leaning_things.h"
#include "game/rounds/rules/difficulty.h"

namespace engine {
class SphereCollider;
}
namespace game::skins {
class SkinView;
}

namespace game::rounds {

class ObjScore;
class PlayerControl;

struct FoodPlace;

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
    bool IsDanger() const;  // she may swallow the player at any moment

    // Levels.
    void TryLevelUp(int score);
    void LevelDown();
    void FakeLvLUp(int levels);
    void UpdateLevelView();

    void TempDecelerate(float duration, float multiplier);
    void Freeze();
    void StopFreeze();

    void StartWaitingSavePlayer();
    void OnPlayerEatenGameOver();
    void StartWaitRespawnEnemy(Enemy& eaten);
    void CreateDeathEffect(engine::Vec3 position, engine::Vec3 scale);
    void DisableObject();  // out of the round

    float speed() const { return _speed; }
    void SetSpeed(float value) { _speed = value; }
    engine::Ref<IEatable> target() const { return _closest; }
    skins::SkinView* skinView() const { return _skinView.Get(); }
    const engine::Ref<engine::Object>& skinTemplate() const { return _skinTemplate; }
    engine::Object& getGameObject() override { return object; }

    bool isScoreGainEnabled = true;
    bool isAlive = true;  // takes part in the round
    bool isEatEnemies() const { return _isEatEnemies; }
    int level = 0;       // as of the last score; LocalInformation::round.enemiesLevels decides between holes
    float foodSize = 0;  // of the food that she has chosen; set by the mode

    void OnCreated() override;
    void OnStarted() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;
    void ForgetPlayer();

private:
    static constexpr float huntsWithin = 3;  // of her own scale

    // Ends hunt, truce and slow-down, too: it would come back with them.
    void ForgetEverything();
    void TurnAndMove(engine::Vec3 direction, float turnRate, float speed);
    void Drift();
    float Speed() const;
    void FollowTarget();
    void HuntPlayer();
    void EndHunt();
    bool CanSwallow(const IEatable& hole) const;
    float Reach() const;  // how near the middle of a target has to be
    engine::Vec2 Ahead() const;
    static std::size_t GetTargetFood(const std::vector<FoodPlace>& foods, engine::Vec2 probe, int level);
    void SetTargetFood(ObjScore* food);
    void ForceFindClosestFood();

    void LookBelow(const std::vector<FoodPlace>& foods);

    engine::Routine FindFoodProcess();
    engine::Routine WaitStopEatPlayer();
    engine::Routine WaitSavePlayer();
    engine::Routine WaitDecelerate(float duration, float valueBefore);

    int _actualLevel = 0;  // the next threshold
    engine::Ref<IEatable> _closest;
    LeaningThings _leaning;
    bool _isHuntStarted = false;  // the player is prey, whatever the target is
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
    engine::Ref<engine::Object> _freezeEffect;
    engine::Ref<engine::Object> _skinTemplate;
    engine::Ref<skins::SkinView> _skinView;
    EnemyLocalDifficultyParameters _difficulty;
    float _tutorialSpeedCoof = 1;
    float _size = 0;
};

}
