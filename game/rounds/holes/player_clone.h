#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/rounds/eatable.h"

namespace game::skins {
class SkinView;
}

namespace game::rounds {

class Enemy;
class ObjScore;

// A small hole on the player's side. It looks for food and smaller rivals by itself, and what it swallows counts for him.
// It has points and a level of its own, and larger rivals swallow it. Whoever makes one ends it with `Burst`; at the latest
// it goes with the player's hole.
class PlayerClone : public engine::Component, public IEatable {
public:
    // Hops out of the player's hole, also with a look of its own in his colours.
    static PlayerClone* CreateClone(float size, int level);
    static PlayerClone* CreateClone(float size, int level, const engine::Ref<engine::Object>& skinTemplate);
    // The size for that. Beside a hole that hasn't grown yet it is as large as that one.
    static float StartSize(int level);

    void EnableImmortal(float seconds);
    void FindClosestEnemy();  // if one is near it is the goal
    void Burst();             // its end

    int level() const;
    engine::Object& getGameObject() override { return object; }

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDisabled() override;  // out of the round

private:
    ObjScore* FindClosestFood() const;  // without any the first thing of all, which is tested when it is reached
    void Follow();
    void EatFood(ObjScore& food);
    void EatEnemy(Enemy& rival);
    void TryLevelUp();
    engine::Routine ImmortalFor(float seconds);

    engine::Ref<IEatable> _closest;
    engine::Ref<skins::SkinView> _skin;
    float _speed = 0;
    engine::RoutineHandle _growing;
    engine::RoutineHandle _immortality;
    engine::Ref<engine::Object> _immortalParticle;
};

}
