/*
 * Looks up states and parameters by name and checks that the names used within one asset lead
 * somewhere. Validate only reports: at run time Animator reads an unlisted parameter as 0 and
 * stays in its state when a transition's target is unknown.
 */
#include "engine/drawing/animator_states.h"

#include <algorithm>

namespace engine {

const AnimatorState* AnimatorStates::Find(std::string_view name) const {
    // Of equal names the first wins. Animator keeps the pointer, so `states` must not change while
    // one plays.
    const auto found = std::find_if(states.begin(), states.end(), [&](const AnimatorState& each) { return each.name == name; });
    return found == states.end() ? nullptr : &*found;
}

bool AnimatorStates::HasParameter(std::string_view name) const {
    return std::any_of(parameters.begin(), parameters.end(), [&](const AnimatorParameter& each) { return each.name == name; });
}

void AnimatorStates::Validate(std::vector<std::string>& problems) const {
    for (const AnimatorState& state : states) {
        const auto need = [&](const std::string& parameter) {
            if (HasParameter(parameter)) return;
            problems.push_back(fmt::format("state \"{}\" asks for a parameter \"{}\" that isn't listed", state.name, parameter));
        };
        // An empty name means that no parameter is used.
        if (!state.speedParameter.empty()) need(state.speedParameter);
        for (const AnimatorTransition& transition : state.transitions) {
            if (!Find(transition.to)) {
                problems.push_back(fmt::format("state \"{}\" leads to \"{}\", which isn't there", state.name, transition.to));
            }
            for (const AnimatorCondition& condition : transition.conditions) need(condition.parameter);
        }
    }
}

}
