#pragma once

#include "engine/drawing/animator_states.h"

// What animation states do to their figure when they begin.
namespace game::rounds {

// Somebody begins to run. Once for each animator.
struct RunStart : engine::StateHook {
    static void Describe(engine::Fields<RunStart>&) {}
    bool OnEnter(engine::Animator& animator) override;
};

}
