#pragma once

#include <vector>

#include "engine/events/event.h"
#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/rounds/eatable.h"
#include "game/rounds/holes/player_autoplay.h"
#include "game/rounds/holes/player_vampire.h"
#include "game/rounds/holes/score_texts.h"

namespace engine {
class Camera;
}
namespace game::skins {
class SkinView;
}

namespace game::rounds {

class Enemy;
class ObjScore;

// The player's hole. The joystick moves it; physics drops things into it, and its trigger eats them.
class PlayerControl : public engine::Component, public IEatable {
public:
    inline static engine::Event<> increasedSize;
    inline static engine::Event<> reachedMaxSize;
    inline static engine::Event<> wasEaten;  // he may be back in the same frame
    inline static engine::Event<> becameSpirit;
    inline static engine::Event<Enemy*> ateHole;
    inline static engine::Event<ObjScore*> ateFood;

    void ConnectDependencies(engine::Camera& camera);
    void SetSkin(skins::SkinView* skinView);
    void AddTempObject(engine::Object& effect) { _tempObjects.push_back(&effect); }  // ends with the hole

    // Eating.
    void ScoreAddFood(ObjScore& food, engine::Vec3 eaterPosition);  // a whole bite, also of those who eat for him
    void FindClosestEnemy();
    float ReachOf(const Enemy& enemy) const;  // how near their middles have to be for him to swallow her
    void EatEnemy(Enemy& enemy, engine::Object* mouth = nullptr);  // into one that eats for him
    void StartWaitingRespawnEnemy(Enemy& enemy);

    // Growing.
    void ScoreAddReaction();
    void FakeLevelUp(int levels);
    void AddPercent();

    // Being eaten and coming back.
    void OnDead();
    void OnRespawn();
    void DoPlayerImmortal();
    void TurnIntoSpirit();

    bool isLive() const { return _isLive; }
    bool isSpirit() const { return _isSpirit; }
    float size() const { return _size; }  // the scale of its level, which it grows to
    int tempEnemyScoreLevel() const { return _tempEnemyScoreLevel; }
    skins::SkinView* skinView() const { return _skin.Get(); }
    engine::Object& getGameObject() override { return object; }

    PlayerAutoplay autoplay{*this};
    PlayerVampire vampire{*this};
    ScoreTexts scoreTexts{*this};

    bool IsEatEnemy = true;

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnTriggerEnter(engine::Collider& other) override;
    void OnDisabled() override;
    void OnDestroyed() override;

private:
    void LoosenFood(engine::Object& near);
    void DoEatEnemies() { IsEatEnemy = true; }
    void StartVampire() { vampire.FindVampireEnemy(); }
    void StopVampire() { vampire.StopFindVampireEnemy(); }
    void StayOnMap();
    void ActualLevelUp();
    void TryDoubleLevelUp();
    void RaiseLevel(int levels);
    void Grow();
    engine::Routine StartImmortality();

    int _tempEnemyScoreLevel = 0;  // of the rival that is being eaten
    engine::RoutineHandle _growing;
    bool _isUnlimIndicators = false;

    float _difficultyDoubleFoodScoreChance = 0;  // percent
    std::vector<engine::Ref<engine::Object>> _unlimIndicators;
    std::vector<engine::Ref<engine::Object>> _tempObjects;
    bool _isDestroyed = false;
    bool _isLive = true;
    bool _isSpirit = false;
    engine::RoutineHandle _immortality;
    engine::Ref<engine::Object> _shield;
    float _size = 0;
    engine::Ref<skins::SkinView> _skin;
};

}
