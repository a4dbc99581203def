/*
 * Moves, wakes and sounds the small things on a map. Each component works by itself, either a
 * little in every frame or in a routine that runs on. Two of them react to the player, whom they
 * look up afresh each time because he may be missing. Only the one that watches him takes part in
 * the reset of a level.
 */
#include "game/rounds/scenery/decorations.h"

#include "engine/drawing/wind.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "engine/physics/collider.h"
#include "engine/sound/audio_clip.h"
#include "engine/sound/audio_source.h"
#include "engine/storage/preferences.h"
#include "game/rounds/food/tumble.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/shell/names/preference_keys.h"

namespace game::rounds {

using engine::Vec3;

void Spin::OnFrame() {
    // Wind scales the speed: 30 degrees a second at strength 0.5 make 15, and without wind it
    // stands still.
    transform.Rotate(anglesPerSecond * engine::Wind::Strength() * (isUnscaled ? engine::Time::UnscaledFrameTime() : engine::Time::FrameTime()));
}

void LookAtRotation::OnCreated() { _sphereCollider = object.Get<engine::SphereCollider>(); }

void LookAtRotation::OnStarted() { _startRotation = transform.LocalRotation(); }

void LookAtRotation::OnEnabled() {
    // Before the start the stored rotation is still the default one, which would wipe out how the
    // thing was placed.
    if (IsStarted()) transform.SetLocalRotation(_startRotation);
}

void LookAtRotation::OnTriggerEnter(engine::Collider& other) {
    if (other.object.tag != "Player" && other.object.tag != "enemy") return;
    StartRoutine(Look());
    // Without its sphere no second hole can start another routine beside the first. PostResetActor
    // turns it on again.
    if (_sphereCollider) _sphereCollider->SetEnabled(false);
}

// Turns about the upright axis of what it stands on, so that it still tips over with that.
engine::Routine LookAtRotation::Look() {
    while (true) {
        if (const engine::Ref<PlayerControl>& player = LocalInformation::player) {
            Vec3 way = player->transform.Position() - transform.Position();
            // Into the space of the parent, since the rotation set below is a local one.
            if (const engine::Object* const ground = object.Parent()) way = glm::inverse(ground->transform.Rotation()) * way;
            way.y = 0;
            // A player straight above or below gives no direction, so the last one is kept.
            if (engine::Normalized(way) != Vec3(0)) {
                const engine::Quat wanted = engine::LookRotation(way), now = transform.LocalRotation();
                const float angle = glm::degrees(glm::angle(wanted * glm::inverse(now)));
                // The short way round: 300 degrees one way are 60 the other.
                const float left = std::min(angle, 360 - angle);
                const float step = speed * engine::Time::FrameTime();
                // Slerp wants a fraction of the way: a step of 1 degree with 40 left is 1/40. The
                // last step lands exactly, which also avoids a division by zero when nothing is
                // left.
                transform.SetLocalRotation(left <= step ? wanted : glm::slerp(now, wanted, step / left));
            }
            co_await engine::NextFrame();
        } else {
            co_await engine::Seconds(1);
        }
    }
}

// Only stops the turning; the rotation and the sphere come back in the later step, PostResetActor.
void LookAtRotation::ResetActor() { StopAllRoutines(); }

void LookAtRotation::PostResetActor() {
    transform.SetLocalRotation(_startRotation);
    if (_sphereCollider) _sphereCollider->SetEnabled(true);
}

void LookDistance::OnFrame() {
    constexpr float nearest = 5, farthest = 15;
    const engine::Ref<PlayerControl>& player = LocalInformation::player;
    if (!player || object.ChildCount() == 0 || object.Child(0).IsActiveSelf()) return;
    // The limit is drawn anew in every frame. Nearer than 5 it wakes at once, from 15 on not at
    // all, and in between it may take some frames, so that neighbours don't wake together.
    if (glm::distance(player->transform.Position(), transform.Position()) >= engine::Random::Float(nearest, farthest)) return;
    engine::Object& woken = object.Child(0);
    auto* const sound = woken.Get<engine::AudioSource>();
    // Muted before it is woken, so that a sound that plays on waking isn't heard.
    if (sound && engine::Preferences::GetInt(shell::PlayerPrefsController::Sounds) == 0) sound->isMuted = true;
    woken.SetActive(true);
}

void SlerpToLookAt::Describe(engine::Fields<SlerpToLookAt>& fields) {
    fields("fallSpeed", &SlerpToLookAt::fallSpeed).Range(0, 1000);
    fields("spinSpeed", &SlerpToLookAt::spinSpeed);
    fields("target", &SlerpToLookAt::Target);
}

void SlerpToLookAt::OnStarted() {
    // Settled once at the start; a target that moves later doesn't change the axis.
    _direction = engine::Normalized(TumbleAxis(transform, Target ? Target->transform.Position() : transform.Position()));
}

void SlerpToLookAt::OnFrame() {
    const float seconds = engine::Time::FrameTime();
    transform.Translate(-engine::up * fallSpeed * seconds);
    if (_direction == Vec3(0)) return;
    // Multiplied from the right, so it turns about an axis of its own that tumbles along with it.
    transform.SetLocalRotation(transform.LocalRotation() * glm::angleAxis(glm::radians(spinSpeed * seconds), _direction));
}

// Needs a parent and a grandparent; without both, p stays null and nothing is compensated.
void RotationCompensator::OnStarted() {
    if (const engine::Object* const held = object.Parent()) p = held->Parent();
}

// Late in the frame, to answer turns made earlier in it. A vehicle at 90 degrees gives its child
// 270, which together make a full turn and so the old heading.
void RotationCompensator::OnLateFrame() {
    if (p) object.Parent()->transform.SetLocalAngles({0, 360 - p->transform.Angles().y, transform.LocalAngles().z});
}

void PlayRandomBackSounds::Describe(engine::Fields<PlayRandomBackSounds>& fields) {
    fields("randomWaitTime", &PlayRandomBackSounds::randomWaitTime).Range(0, 3600);
    fields("clip", &PlayRandomBackSounds::clip);
}

void PlayRandomBackSounds::OnStarted() {
    transform.SetLocalPosition(Vec3(0));
    for (engine::AudioClip* const each : clip) each->ExpectInScene();
    // Without clips there would be nothing to pick from, so the routine isn't started.
    if (!clip.empty()) StartRoutine(PlayNowAndThen());
}

engine::Routine PlayRandomBackSounds::PlayNowAndThen() {
    engine::AudioSource& source = object.GetOrAdd<engine::AudioSource>();
    while (true) {
        co_await engine::Seconds(engine::Random::Float(0, randomWaitTime));
        source.clip = engine::Random::Pick(clip);
        source.Play();
        // Lets the clip end before the next wait begins. With a clip of 3 seconds and a wait of up
        // to 2, starts lie 3 to 5 seconds apart.
        co_await engine::Seconds(source.clip->Length());
    }
}

}
