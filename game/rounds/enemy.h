#pragma once

#include "engine/events/event.h"
#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/rounds/difficulty.h"
#include "game/rounds/eatable.h"

namespace engine {
class SphereCollider;
class Text;
}
namespace game::skins {
class SkinView;
}

namespace game::rounds {

class PlayerControl;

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
    void StartPvpMode();
    void FindClosestEnemy();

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
    int level = 0;        // as of the last score; LocalInformation::round.enemiesLevels decides between holes
    float foodSize = 0;   // of the target; set by the mode

    void OnCreated() override;
    void OnStarted() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    void StopHunt();  // also when it is taken off the map in the middle of one
    void Steer();
    void ChooseTarget();
    engine::Routine SearchFood();
    engine::Routine HuntPlayer();
    engine::Routine SparePlayer();
    engine::Routine Decelerate(float duration, float multiplier);

    int _actualLevel = 0;  // the next threshold
    engine::Ref<engine::Object> _objToGet;
    engine::Ref<IEatable> _closest;
    engine::RoutineHandle _waitStopEatPlayer;
    engine::RoutineHandle _findFoodProcess;
    engine::RoutineHandle _tempDecelerateRoutine;
    engine::RoutineHandle growing;
    bool _eatPlayerDO = false;
    bool _gettingPlayer = false;
    bool _waitSavePlayer = false;
    bool _isEatEnemies = false;
    float _speed = 0;
    int _foodLevel = 0;
    engine::SphereCollider* _sphereCollider = nullptr;
    engine::Vec3 _startPosition{0};
    engine::Vec3 _direction{0};
    float _deceleratorSpeedMultiplier = 0;  // share of the speed that is taken away
    engine::Ref<engine::Text> _enemyName;
    engine::Ref<engine::Object> _freezeEffect;
    engine::Ref<engine::Object> _skinTemplate;
    engine::Ref<skins::SkinView> _skinView;
    float _tutorialSpeedCoof = 1;
    EnemyLocalDifficultyParameters _difficulty;
    float _size = 0;
};

}
