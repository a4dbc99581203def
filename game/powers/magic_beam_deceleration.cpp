/*
 * Stretches a beam from a rival to the player's hole and keeps it there. TieTo hangs it on the
 * rival, and from then on OnLateFrame lays it anew between the two present positions. It ends
 * through Stop: when the player is gone or inactive, when the distance grows too large, or when
 * StopVampire is broadcast.
 */
#include "game/powers/magic_beam_deceleration.h"

#include <cmath>

#include "engine/drawing/ribbon.h"
#include "engine/events/event_bus.h"
#include "engine/time/time.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/prefabs_container.h"

namespace game::powers {

using rounds::LocalInformation;

void MagicBeamDeceleration::Describe(engine::Fields<MagicBeamDeceleration>& fields) {
    fields("beam", &MagicBeamDeceleration::beam).Required();
    fields("startFlare", &MagicBeamDeceleration::startFlare).Required();
    fields("endFlare", &MagicBeamDeceleration::endFlare).Required();
    fields("textureScrollSpeed", &MagicBeamDeceleration::textureScrollSpeed);
    // The lower bound keeps the division in OnLateFrame away from zero.
    fields("textureLengthScale", &MagicBeamDeceleration::textureLengthScale).Range(0.1, 100);
}

void MagicBeamDeceleration::TieTo(rounds::Enemy& rival, float radiusMultiplier) {
    constexpr const char* name = "DeceleratorEffect";
    // The child's name is the mark that this rival already has a beam, so search and naming must
    // use the same one.
    if (rival.object.Find(name)) return;
    const auto& original = LocalInformation::round.place->prefabsContainer->deceleratorEffect;
    auto* const beam = shell::MakeFrom<MagicBeamDeceleration>(original, &rival.object);
    if (!beam) return;
    beam->object.name = name;
    // Cancels the rival's own scale: at 2 the beam gets 3.5, and 2 times 3.5 is 7 again.
    beam->transform.SetLocalScale(7 / rival.transform.LocalScale().x);
    beam->radiusMultiplier = radiusMultiplier;
    LocalInformation::player->AddTempObject(beam->object);
}

void MagicBeamDeceleration::OnStarted() { engine::EventBus::Add(shell::GameEvents::StopVampire, this, &MagicBeamDeceleration::Stop); }

void MagicBeamDeceleration::OnLateFrame() {
    const auto& player = LocalInformation::player;
    if (!player || !player->object.IsActive()) return Stop();
    const engine::Vec3 from = transform.Position(), to = player->transform.Position();
    const float scale = player->transform.LocalScale().x;
    // The reach grows with the hole: at scale 2 and a multiplier of 5 the beam ends beyond 10
    // units.
    if (glm::distance(from, to) > scale * radiusMultiplier) return Stop();
    const engine::Vec3 points[] = {from + engine::up, to + 3.0f * engine::up};
    beam->SetPoints(points);
    beam->startWidth = std::sqrt(transform.WorldScale().x);
    beam->endWidth = std::sqrt(scale);
    startFlare->transform.SetPosition(points[0]);
    endFlare->transform.SetPosition(points[1]);
    engine::Material& look = beam->OwnMaterial();
    look.patternScale.x = beam->startWidth / textureLengthScale;
    // Counted in time, not in frames: at a speed of 8, half a second shifts the pattern by 4.
    look.patternOffset.x -= textureScrollSpeed * engine::Time::FrameTime();
}

void MagicBeamDeceleration::Stop() { engine::Destroy(&object); }

}
