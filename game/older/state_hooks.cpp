/*
 * Entering an animator state calls OnEnter, which draws random numbers and writes them into the
 * animator's parameters under fixed or configured names. Nothing is kept between entries, so each
 * one draws afresh from the fields that Describe exposes.
 */
#include "game/older/state_hooks.h"

#include "engine/drawing/animator.h"
#include "engine/maths/random.h"

namespace game::older {

using engine::Random;

void AnimatorFloatRandom::Describe(engine::Fields<AnimatorFloatRandom>& fields) {
    fields("min", &AnimatorFloatRandom::min);
    fields("max", &AnimatorFloatRandom::max);
    fields("ParameterName", &AnimatorFloatRandom::ParameterName).Required();
}

bool AnimatorFloatRandom::OnEnter(engine::Animator& animator) {
    animator.Set(ParameterName, Random::Float(min, max));
    return true;
}

void AnimatorIdleRandomiser::Describe(engine::Fields<AnimatorIdleRandomiser>& fields) {
    // At least 1, so that there is an index to draw from when the state begins.
    fields("animationCount", &AnimatorIdleRandomiser::animationCount).Range(1, 1000);
}

bool AnimatorIdleRandomiser::OnEnter(engine::Animator& animator) {
    animator.Set("IdleIndex", static_cast<float>(Random::Int(0, animationCount)));
    animator.Set("Speed_f", static_cast<float>(Random::Int(1, 3)));
    return true;
}

void SetAnimalRandomiser::Describe(engine::Fields<SetAnimalRandomiser>& fields) {
    fields("RandomiserMax", &SetAnimalRandomiser::RandomiserMax);
    fields("ParameterName", &SetAnimalRandomiser::ParameterName).Required();
    fields("speedMax", &SetAnimalRandomiser::speedMax);
    fields("speedName", &SetAnimalRandomiser::speedName).Required();
}

bool SetAnimalRandomiser::OnEnter(engine::Animator& animator) {
    animator.Set(ParameterName, Random::Float(0, RandomiserMax));
    // The lower end is fixed at 0.5, so speedMax has to be at least that for the range to be in
    // order.
    animator.Set(speedName, Random::Float(0.5f, speedMax));
    return true;
}

}
