#pragma once

#include <string>

#include "engine/drawing/animator_states.h"

// Animation states that choose by chance when they begin, so that a crowd doesn't move in step.
namespace game::older {

struct AnimatorFloatRandom : engine::StateHook {
    float min = 0;
    float max = 1;
    std::string ParameterName;

    static void Describe(engine::Fields<AnimatorFloatRandom>& fields);
    bool OnEnter(engine::Animator& animator) override;
};

struct AnimatorIdleRandomiser : engine::StateHook {
    int animationCount = 1;

    static void Describe(engine::Fields<AnimatorIdleRandomiser>& fields);
    bool OnEnter(engine::Animator& animator) override;
};

struct SetAnimalRandomiser : engine::StateHook {
    float RandomiserMax = 1;
    std::string ParameterName;
    float speedMax = 1;
    std::string speedName;

    static void Describe(engine::Fields<SetAnimalRandomiser>& fields);
    bool OnEnter(engine::Animator& animator) override;
};

}
