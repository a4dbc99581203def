/*
 * Plays clips on an object and those below it. AdvanceAll calls Advance on the enabled animators;
 * that moves the time on, lets GoOn take at most one transition and ends in Show, which writes the
 * poses. Prepare does its work once, at first use: it copies the parameters' first values and
 * records the joints' rest poses, from which Show builds each pose anew. An AnimatorStates asset
 * can be shared, so values, time, fade and removed hooks are kept in the animator.
 */
#include "engine/drawing/animator.h"

#include <algorithm>
#include <cmath>

#include "engine/log/log.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"

namespace engine {

namespace {

std::vector<Animator*> active;

// Eases in and out: 0.25 gives 0.15625, 0.5 gives 0.5, and the slope is 0 at both ends.
float Soft(float part) { return part * part * (3 - 2 * part); }

Pose Mixed(const Pose& from, const Pose& to, float part) {
    return {glm::mix(from.position, to.position, part), glm::slerp(from.rotation, to.rotation, part),
            glm::mix(from.scale, to.scale, part)};
}

Pose PoseOf(const Object& object) {
    return {object.transform.LocalPosition(), object.transform.LocalRotation(), object.transform.LocalScale()};
}

}

void ClipTrack::Change(Pose& pose, float second) const {
    if (keys.empty()) return;
    const auto next = std::find_if(keys.begin(), keys.end(), [&](const Vec4& key) { return key.x > second; });
    Vec3 value;
    if (next == keys.begin()) {
        value = Vec3(keys.front().y, keys.front().z, keys.front().w);
    } else if (next == keys.end()) {
        value = Vec3(keys.back().y, keys.back().z, keys.back().w);
    } else {
        // The key before isn't later than `second` and the next one is, so the divisor is above 0
        // even if two keys share a time. Keys 0 0 0 0 and 0.3 0 0 40 at second 0.075 give part
        // 0.25, softened to 0.15625, and so z = 6.25.
        const Vec4 mixed = glm::mix(*(next - 1), *next, Soft((second - (next - 1)->x) / (next->x - (next - 1)->x)));
        value = Vec3(mixed.y, mixed.z, mixed.w);
    }
    // A change of 0 leaves a position as it is, while a scale needs 1 for that. Angles multiply on
    // the right, so they turn about the object's own axes at rest.
    switch (part) {
        case AnimatedPart::Position: pose.position += value; break;
        case AnimatedPart::Angles: pose.rotation = pose.rotation * FromAngles(value); break;
        case AnimatedPart::Scale: pose.scale *= value; break;
    }
}

void Animator::Describe(Fields<Animator>& fields) {
    fields("states", &Animator::states);
    fields("clip", &Animator::clip);
    fields("speed", &Animator::speed).Range(0, 100);
    fields("isUnscaled", &Animator::isUnscaled);
}

Animator::Value* Animator::Find(int id) {
    Prepare();
    const auto found = std::find_if(values.begin(), values.end(), [&](const Value& each) { return each.id == id; });
    return found == values.end() ? nullptr : &*found;
}

float Animator::Get(int id) {
    const Value* const found = Find(id);
    return found ? found->value : 0;
}

void Animator::Set(int id, float value) {
    if (Value* const found = Find(id)) found->value = value;
}

void Animator::Prepare() {
    if (isPrepared) return;
    isPrepared = true;
    AddJoints(clip);
    if (!states || states->states.empty()) return;
    // Kept in the order of `states->parameters`, as Reset pairs the two by index.
    for (const AnimatorParameter& each : states->parameters) values.push_back({AnimatorId(each.name), each.kind, each.value});
    // The joints of all states are gathered now, so that one moved in a single state goes back to
    // rest in the others.
    for (const AnimatorState& each : states->states) AddJoints(each.clip);
}

void Animator::AddJoints(const AnimationClip* from) {
    if (!from) return;
    for (const ClipTrack& track : from->tracks) {
        Joint* const joint = JointFor(track);
        if (!joint) continue;
        joint->isMoved |= track.part == AnimatedPart::Position;
        joint->isTurned |= track.part == AnimatedPart::Angles;
        joint->isScaled |= track.part == AnimatedPart::Scale;
    }
}

Animator::Joint* Animator::JointFor(const ClipTrack& track) {
    const auto known = std::find_if(joints.begin(), joints.end(), [&](const Joint& each) { return each.name == track.target; });
    if (known != joints.end()) return &*known;
    Object* const target = track.target.empty() ? &object : object.Find(track.target);
    // The pose at this moment becomes the rest pose, also for a clip first played later. The
    // pointer holds only until another joint is added.
    return target ? &joints.emplace_back(Joint{target, track.target, PoseOf(*target), PoseOf(*target)}) : nullptr;
}

void Animator::Play(std::string_view name) {
    Prepare();
    if (const AnimatorState* const next = states ? states->Find(name) : nullptr) Enter(*next, 0);
}

void Animator::Play(AnimationClip* simpleClip) {
    Prepare();
    AddJoints(simpleClip);
    clip = simpleClip;
    state = nullptr;
    time = fade = 0;
}

void Animator::Reset() {
    Prepare();
    // Cleared before Enter, so that the first state's hooks are told again, even those that had
    // left.
    removedHooks.clear();
    for (std::size_t i = 0; i < values.size(); ++i) values[i].value = states->parameters[i].value;
    if (states && !states->states.empty()) Enter(states->states.front(), 0);
    time = fade = 0;
    Show();
}

bool Animator::HasFinished() const {
    const AnimationClip* const current = CurrentClip();
    return !current || (!current->isLooping && time >= current->length);
}

void Animator::TellHooks(const AnimatorState& of, bool isEntering) {
    for (const std::shared_ptr<StateHook>& hook : of.hooks) {
        // Removal goes by the hook's address, so a hook shared by several states is gone from all
        // of them until Reset.
        if (!hook || std::find(removedHooks.begin(), removedHooks.end(), hook.get()) != removedHooks.end()) continue;
        const bool stays = isEntering ? hook->OnEnter(*this) : hook->OnExit(*this);
        if (!stays) removedHooks.push_back(hook.get());
    }
}

void Animator::Enter(const AnimatorState& next, float fadeSeconds) {
    for (Joint& joint : joints) {
        // Taken from the objects as they stand, so a fade cut short goes on from the pose it had
        // reached.
        if (joint.object) joint.before = PoseOf(*joint.object);
    }
    fade = fadeLength = fadeSeconds;
    time = 0;
    // `state` is already the new one while exit hooks run. If such a hook plays another state, the
    // check below skips the enter hooks of `next`.
    if (const AnimatorState* const left = std::exchange(state, &next)) TellHooks(*left, false);
    if (state == &next) TellHooks(next, true);  // a hook may have gone on to another state
}

bool Animator::Allows(const AnimatorTransition& transition) {
    const AnimationClip* const current = CurrentClip();
    // With length 0.6 and `after` 0.5 this waits for 0.3 seconds. Without a clip `after` is
    // ignored, and an empty list of conditions counts as met.
    if (current && time < transition.after * current->length) return false;
    return std::all_of(transition.conditions.begin(), transition.conditions.end(), [&](const AnimatorCondition& each) {
        const float value = Get(each.parameter);
        switch (each.is) {
            case Comparison::Equal: return value == each.value;
            case Comparison::Unequal: return value != each.value;
            case Comparison::Greater: return value > each.value;
            case Comparison::Less: return value < each.value;
        }
        return false;
    });
}

void Animator::Advance(float seconds) {
    Prepare();
    if (!state && !clip && states && !states->states.empty()) Enter(states->states.front(), 0);
    const float factor = state ? state->speed * (state->speedParameter.empty() ? 1 : Get(state->speedParameter)) : 1;
    const AnimationClip* const current = CurrentClip();
    const float step = seconds * speed * factor;
    time += current && current->isLooping ? static_cast<float>(rounds.Step(step, time, current->length)) : step;
    // Fades run in the seconds handed in, untouched by any of the speeds.
    fade = std::max(0.0f, fade - seconds);
    if (state) GoOn();
    Show();
}

void Animator::GoOn() {
    const auto open = std::find_if(state->transitions.begin(), state->transitions.end(),
                                   [&](const AnimatorTransition& each) { return Allows(each); });
    if (open == state->transitions.end()) return;
    // The first open transition in written order is taken, and only that one uses up its triggers.
    // This comes before Enter, so a trigger that a hook sets again stays set.
    for (const AnimatorCondition& each : open->conditions) {
        Value* const used = Find(AnimatorId(each.parameter));
        if (used && used->kind == ParameterKind::Trigger) used->value = 0;
    }
    if (const AnimatorState* const next = states->Find(open->to)) Enter(*next, open->fade);
}

void Animator::Show() {
    const AnimationClip* const current = CurrentClip();
    const float second = !current ? 0 : current->isLooping ? std::fmod(time, current->length) : std::min(time, current->length);
    // With 0.05 of 0.1 seconds left this is Soft(0.5) = 0.5, halfway between the two poses.
    const float part = fadeLength > 0 ? Soft(1 - fade / fadeLength) : 1;
    for (const Joint& joint : joints) {
        if (!joint.object) continue;
        // Starting from rest keeps the changes from adding up frame by frame.
        Pose pose = joint.rest;
        if (current) {
            for (const ClipTrack& track : current->tracks) {
                if (track.target == joint.name) track.Change(pose, second);
            }
        }
        if (part < 1) pose = Mixed(joint.before, pose, part);
        Transform& moved = joint.object->transform;
        if (joint.isMoved) moved.SetLocalPosition(pose.position);
        if (joint.isTurned) moved.SetLocalRotation(pose.rotation);
        if (joint.isScaled) moved.SetLocalScale(pose.scale);
    }
}

void Animator::OnEnabled() { active.push_back(this); }

void Animator::OnDisabled() { std::erase(active, this); }

void Animator::AdvanceAll() {
    // An index stays usable when the list grows under the loop; an iterator might not.
    for (std::size_t i = 0; i < active.size(); ++i) {  // hooks may switch animators on and off
        Animator& each = *active[i];
        Guarded(each.object.name, [&] { each.Advance(each.isUnscaled ? Time::UnscaledFrameTime() : Time::FrameTime()); });
    }
}

}
