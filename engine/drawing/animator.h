#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/drawing/animator_states.h"
#include "engine/input/onlooker.h"
#include "engine/maths/hash.h"
#include "engine/objects/component.h"
#include "engine/objects/component_type.h"

namespace engine {

// A parameter's name as a number, for those who ask often.
constexpr int AnimatorId(std::string_view parameter) { return static_cast<int>(StableHash(parameter)); }

// Moves its object and those below it, by states or with one simple clip.
class Animator : public Component {
public:
    AnimatorStates* states = nullptr;
    AnimationClip* clip = nullptr;  // without states
    float speed = 1;
    bool isUnscaled = false;  // goes on at time scale 0, as in menus

    static void Describe(Fields<Animator>& fields);

    // Ints, bools and triggers are the same numbers. One that doesn't exist is passed over and reads 0.
    bool HasParameter(std::string_view name) const { return states && states->HasParameter(name); }
    float Get(int id);
    float Get(std::string_view name) { return Get(AnimatorId(name)); }
    void Set(int id, float value);
    void Set(std::string_view name, float value) { Set(AnimatorId(name), value); }
    void Trigger(std::string_view name) { Set(name, 1); }  // falls back when a transition has used it

    // At once, from its beginning.
    void Play(std::string_view state);
    void Play(AnimationClip* simpleClip);
    // Back to the first state, the parameters' first values and the pose at rest. Hooks that left are there again.
    void Reset();

    std::string_view State() const { return state ? std::string_view(state->name) : std::string_view(); }
    bool HasFinished() const;  // the clip is over and doesn't loop

    void OnEnabled() override;
    void OnDisabled() override;

    // After the frame's tweens, before the late calls.
    static void AdvanceAll();

private:
    struct Value {
        int id;
        ParameterKind kind;
        float value;
    };
    // An object that any of the clips moves.
    struct Joint {
        Ref<Object> object;
        std::string_view name;
        Pose rest;
        Pose before;  // when the current clip began
        bool isMoved = false;  // what no clip changes stays free for others
        bool isTurned = false;
        bool isScaled = false;
    };

    Value* Find(int id);
    const AnimationClip* CurrentClip() const { return state ? state->clip : clip; }
    void Prepare();
    void AddJoints(const AnimationClip* from);
    Joint* JointFor(const ClipTrack& track);
    void Enter(const AnimatorState& next, float fadeSeconds);
    bool Allows(const AnimatorTransition& transition);
    void TellHooks(const AnimatorState& of, bool isEntering);
    void Advance(float seconds);
    void GoOn();  // to the next state, if a transition allows it
    void Show();

    std::vector<Value> values;
    std::vector<Joint> joints;
    std::vector<const StateHook*> removedHooks;
    const AnimatorState* state = nullptr;
    bool isPrepared = false;
    float time = 0;  // in the current clip
    OrnamentalRounds rounds;  // of a looping one
    float fade = 0;  // seconds until the pose before is forgotten
    float fadeLength = 0;
};

}
