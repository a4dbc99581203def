#pragma once

#include "engine/drawing/animator_states.h"
#include "engine/objects/component_type.h"
#include "game/rounds/resettable.h"

// How soldiers stand, aim and shoot. All of it is parameters of their animators, of the same names.
namespace game::rounds {

struct SoldierParameters {
    float Speed_f = 0;
    float Head_Horizontal_f = 0;
    float Head_Vertical_f = 0;
    float Body_Horizontal_f = 0;
    float Body_Vertical_f = 0;
    int Animation_int = 0;
    int WeaponType_int = 0;
    int DeathType_int = 0;
    int ShootsCount = 0;
    bool Death_b = false;
    bool Jump_b = false;
    bool Crouch_b = false;
    bool Grounded = false;
    bool FullAuto_b = false;
    bool Shoot_b = false;
    bool Reload_b = false;
    bool Static_b = false;

    static void Describe(engine::Fields<SoldierParameters>& fields);
};

// What a soldier begins each round with.
class SetMilitaryAnimatorValues : public engine::Component, public SoldierParameters, public IResettableActor {
public:
    bool IsIdle = false;

    static void Describe(engine::Fields<SetMilitaryAnimatorValues>& fields);

    int resetPriority() const override { return 8; }
    int postResetPriority() const override { return 8; }
    void ResetActor() override {}
    void PostResetActor() override;
    void OnStarted() override { PostResetActor(); }
};

// The state gives its parameters to whoever enters it.
struct SetStartParamsMilitary : engine::StateHook, SoldierParameters {
    static void Describe(engine::Fields<SetStartParamsMilitary>& fields) { fields.Include<SoldierParameters>(); }
    bool OnEnter(engine::Animator& animator) override;
};

// Counts the shots: after so many, the soldier has to reload.
struct ShootCounter : engine::StateHook {
    int bulletsCount = 7;

    static void Describe(engine::Fields<ShootCounter>& fields) { fields("bulletsCount", &ShootCounter::bulletsCount).Range(1, 1000); }
    bool OnExit(engine::Animator& animator) override;
};

// Has reloaded, and shoots on.
struct ReloadController : engine::StateHook {
    static void Describe(engine::Fields<ReloadController>&) {}
    bool OnExit(engine::Animator& animator) override;
};

}
