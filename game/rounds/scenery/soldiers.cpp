/*
 * Hands a soldier's fields to the animator and keeps the cycle of shooting and reloading going.
 * The engine's field descriptions serve as the list of what to hand over, so the same names fill
 * the fields from data and address the animator's parameters. ShootCounter and ReloadController
 * work together through parameters of the animator: one counts up and asks for a reload, the other
 * clears the count and lets the shooting go on.
 */
#include "game/rounds/scenery/soldiers.h"

#include "engine/drawing/animator.h"
#include "engine/objects/object.h"

namespace game::rounds {

namespace {

constexpr int shootsCount = engine::AnimatorId("ShootsCount");
constexpr int reload = engine::AnimatorId("Reload_b");
constexpr int shoot = engine::AnimatorId("Shoot_b");

// Fields and parameters have the same names.
template<class Soldier>
void GiveAll(const Soldier& soldier, engine::Animator& animator) {
    // Each value is read from its offset within the object. An int of 3 is passed as 3.0 and a
    // true as 1. Whatever is neither float nor int is read as a bool, so a described field of
    // another type needs a branch of its own.
    for (const engine::Field& field : engine::DescriptionOf<Soldier>().fields) {
        const char* const value = reinterpret_cast<const char*>(&soldier) + field.offset;
        const int id = engine::AnimatorId(field.name);
        if (field.kind == &engine::KindOf<float>()) animator.Set(id, *reinterpret_cast<const float*>(value));
        else if (field.kind == &engine::KindOf<int>()) animator.Set(id, static_cast<float>(*reinterpret_cast<const int*>(value)));
        else animator.Set(id, *reinterpret_cast<const bool*>(value) ? 1.0f : 0.0f);
    }
}

}

// A field left out here is not handed to the animator either, and a changed string addresses a
// different parameter.
void SoldierParameters::Describe(engine::Fields<SoldierParameters>& fields) {
    fields("Speed_f", &SoldierParameters::Speed_f);
    fields("Head_Horizontal_f", &SoldierParameters::Head_Horizontal_f);
    fields("Head_Vertical_f", &SoldierParameters::Head_Vertical_f);
    fields("Body_Horizontal_f", &SoldierParameters::Body_Horizontal_f);
    fields("Body_Vertical_f", &SoldierParameters::Body_Vertical_f);
    fields("Animation_int", &SoldierParameters::Animation_int);
    fields("WeaponType_int", &SoldierParameters::WeaponType_int);
    fields("DeathType_int", &SoldierParameters::DeathType_int);
    fields("ShootsCount", &SoldierParameters::ShootsCount);
    fields("Death_b", &SoldierParameters::Death_b);
    fields("Jump_b", &SoldierParameters::Jump_b);
    fields("Crouch_b", &SoldierParameters::Crouch_b);
    fields("Grounded", &SoldierParameters::Grounded);
    fields("FullAuto_b", &SoldierParameters::FullAuto_b);
    fields("Shoot_b", &SoldierParameters::Shoot_b);
    fields("Reload_b", &SoldierParameters::Reload_b);
    fields("Static_b", &SoldierParameters::Static_b);
}

void SetMilitaryAnimatorValues::Describe(engine::Fields<SetMilitaryAnimatorValues>& fields) {
    // Brings in the shared fields, so GiveAll passes on those and IsIdle in one go.
    fields.Include<SoldierParameters>();
    fields("IsIdle", &SetMilitaryAnimatorValues::IsIdle);
}

void SetMilitaryAnimatorValues::PostResetActor() {
    if (auto* const animator = object.Get<engine::Animator>()) GiveAll(*this, *animator);
}

bool SetStartParamsMilitary::OnEnter(engine::Animator& animator) {
    GiveAll(*this, animator);
    return true;
}

bool ShootCounter::OnExit(engine::Animator& animator) {
    const float shots = animator.Get(shootsCount) + 1;
    animator.Set(shootsCount, shots);
    // Only the exact number asks for a reload. With bulletsCount 3 the first two exits just count,
    // and the third sets Reload_b and clears Shoot_b.
    if (shots != static_cast<float>(bulletsCount)) return true;
    animator.Set(reload, 1);
    animator.Set(shoot, 0);
    return true;
}

bool ReloadController::OnExit(engine::Animator& animator) {
    // Without the return to 0 the count would go on from 3 to 4, miss the exact comparison in
    // ShootCounter, and no further reload would follow.
    animator.Set(shootsCount, 0);
    animator.Set(reload, 0);
    animator.Set(shoot, 1);
    return true;
}

}
