/*
 * Small components that tie effects to the player's hole. CreateFire leaves fires behind while he
 * is steered, RotateToObject removes itself once he is far off or StopVampire is sent, WornOnEyes
 * copies the pose of his eyes, and LavaFireballsVelocityCorrection slows its particles as he
 * grows. They look the player up anew at each use, since he may be missing.
 */
#include "game/powers/look_effects.h"

#include "engine/drawing/particles.h"
#include "engine/events/event_bus.h"
#include "engine/interface/joystick.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/skins/skin_view.h"

namespace game::powers {

using rounds::LocalInformation;
using shell::ApplicationController;

void CreateFire::OnStarted() { StartRoutine(LeaveFires()); }

engine::Routine CreateFire::LeaveFires() {
    for (int fires = 0; fires <= _MAX_FIRE_COUNT;) {
        co_await engine::Seconds(_DELAY_BETWEEN_CREATING);
        // Time spent standing still doesn't use up the number of fires.
        if (!IsSteered()) continue;
        LeaveFire();
        ++fires;
    }
}

bool CreateFire::IsSteered() const {
    const auto& player = LocalInformation::player;
    const auto& joystick = LocalInformation::display.joystick;
    // Worn by anything but the player's own hole, it leaves no fire.
    return player && object.Parent() == &player->object && joystick && joystick->visible;
}

// Needs IsSteered to have been true just before, with no wait between, as the player isn't tested
// here.
void CreateFire::LeaveFire() const {
    rounds::PlayerControl& player = *LocalInformation::player;
    const float scale = player.transform.LocalScale().x;
    // At a scale of 4 a fire lands up to 2 off on each axis.
    const auto aside = [&] { return engine::Random::Float(-0.5f, 0.5f) * scale; };
    engine::Object* const fire =
        shell::MakeFrom(ApplicationController::run.prefabs->fire, transform.Position() + engine::Vec3(aside(), 0, aside()));
    if (!fire) return;
    fire->transform.SetLocalScale(0.2f * scale);
    fire->transform.SetAngles({0, static_cast<float>(engine::Random::Int(0, 360)), 0});
    player.AddTempObject(*fire);
}

void RotateToObject::OnStarted() { engine::EventBus::Add(shell::GameEvents::StopVampire, this, &RotateToObject::End); }

void RotateToObject::OnFrame() {
    const auto& player = LocalInformation::player;
    // At a scale of 4 it ends beyond a distance of 12.
    if (player && glm::distance(transform.Position(), player->transform.Position()) > 3 * player->transform.LocalScale().x) End();
}

void RotateToObject::End() { engine::Destroy(&object); }

void WornOnEyes::OnLateFrame() {
    const auto& player = LocalInformation::player;
    const skins::SkinView* const look = player ? player->skinView() : nullptr;
    // Searched each frame, so a changed look is followed; without eyes the last pose stays.
    const engine::Object* const eyes = look && look->outline ? look->outline->Find("Eyes") : nullptr;
    if (!eyes) return;
    transform.SetPosition(eyes->transform.Position());
    transform.SetRotation(eyes->transform.Rotation());
    transform.SetLocalScale(eyes->transform.LocalScale());
}

void LavaFireballsVelocityCorrection::OnStarted() {
    thisParticleSystem = object.Get<engine::Particles>();
    engine::EventBus::Add(shell::GameEvents::PlayerLevelUp, this, &LavaFireballsVelocityCorrection::FollowSize);
}

void LavaFireballsVelocityCorrection::FollowSize() {
    constexpr float minSize = 4, maxSize = 35;  // scales of a hole
    const auto& player = LocalInformation::player;
    if (!player || !thisParticleSystem) return;
    // Size 4 gives a speed of 1, size 35 about 0.11. The scale of the hole makes up for much of
    // that.
    const float speed = (maxSize + minSize - player->size()) / maxSize;
    thisParticleSystem->speed = {speed, 3 * speed};  // times the scale of the hole
}

}
