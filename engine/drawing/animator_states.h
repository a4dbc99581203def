#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/record_types.h"
#include "engine/drawing/animation_clip.h"

namespace engine {

class Animator;

// What happens when an animator enters or leaves a state. Shared by all animators that use the state, so it keeps
// nothing of its own; what belongs to one animator lies in its parameters.
class StateHook {
public:
    virtual ~StateHook() = default;
    // False removes the hook from this animator.
    virtual bool OnEnter(Animator&) { return true; }
    virtual bool OnExit(Animator&) { return true; }
};

enum class ParameterKind { Float, Int, Bool, Trigger };

inline EnumNames<ParameterKind> NamesOf(ParameterKind) {
    return {{"Float", ParameterKind::Float}, {"Int", ParameterKind::Int},
            {"Bool", ParameterKind::Bool}, {"Trigger", ParameterKind::Trigger}};
}

struct AnimatorParameter {
    std::string name;
    ParameterKind kind = ParameterKind::Float;
    float value = 0;  // at the beginning; 1 is true

    static void Describe(Fields<AnimatorParameter>& fields) {
        fields("name", &AnimatorParameter::name).Required();
        fields("kind", &AnimatorParameter::kind);
        fields("value", &AnimatorParameter::value);
    }
};

enum class Comparison { Equal, Unequal, Greater, Less };

inline EnumNames<Comparison> NamesOf(Comparison) {
    return {{"Equal", Comparison::Equal}, {"Unequal", Comparison::Unequal},
            {"Greater", Comparison::Greater}, {"Less", Comparison::Less}};
}

struct AnimatorCondition {
    std::string parameter;
    Comparison is = Comparison::Equal;
    float value = 1;

    static void Describe(Fields<AnimatorCondition>& fields) {
        fields("parameter", &AnimatorCondition::parameter).Required();
        fields("is", &AnimatorCondition::is);
        fields("value", &AnimatorCondition::value);
    }
};

struct AnimatorTransition {
    std::string to;
    std::vector<AnimatorCondition> conditions;  // all must hold
    float after = 0;    // not before this share of the clip has run; 1: once it is over
    float fade = 0.1f;  // seconds in which one pose becomes the other

    static void Describe(Fields<AnimatorTransition>& fields) {
        fields("to", &AnimatorTransition::to).Required();
        fields("conditions", &AnimatorTransition::conditions);
        fields("after", &AnimatorTransition::after).Range(0, 1000);
        fields("fade", &AnimatorTransition::fade).Range(0, 60);
    }
};

struct AnimatorState {
    std::string name;
    AnimationClip* clip = nullptr;  // none: stands at rest
    float speed = 1;
    std::string speedParameter;  // multiplies the speed
    std::vector<AnimatorTransition> transitions;
    std::vector<std::shared_ptr<StateHook>> hooks;

    static void Describe(Fields<AnimatorState>& fields) {
        fields("name", &AnimatorState::name).Required();
        fields("clip", &AnimatorState::clip);
        fields("speed", &AnimatorState::speed).Range(0, 100);
        fields("speedParameter", &AnimatorState::speedParameter);
        fields("transitions", &AnimatorState::transitions);
        fields("hooks", &AnimatorState::hooks);
    }
};

// The states that an animator goes through. The first one is where it begins.
class AnimatorStates : public Asset {
public:
    std::vector<AnimatorParameter> parameters;
    std::vector<AnimatorState> states;

    const AnimatorState* Find(std::string_view name) const;  // null if there is none
    bool HasParameter(std::string_view name) const;
    void Validate(std::vector<std::string>& problems) const override;

    static void Describe(Fields<AnimatorStates>& fields) {
        fields("parameters", &AnimatorStates::parameters);
        fields("states", &AnimatorStates::states).Required();
    }
};

}
