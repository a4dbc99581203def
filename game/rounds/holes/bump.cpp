/*
 * Pushes apart holes that touch without swallowing each other. Each frame she first yields to
 * equal rivals, then deals with the player: the time since the last bump drives a recoil that
 * fades, while any overlap is made up for bit by bit. Past is the steering side and bends a wished
 * direction so that it leads alongside a hole in the way. Both sides measure flat on the ground,
 * with the same distance of touch.
 */
#include "game/rounds/holes/bump.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/object.h"
#include "engine/physics/opening.h"
#include "engine/time/time.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/hole_label.h"
#include "game/rounds/holes/name.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/rivalry.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/scenery/map_border.h"
#include "game/shell/run/prefabs_container.h"
#include "game/skins/skin_view.h"

namespace game::rounds {

using engine::Vec3;

namespace {

constexpr float body = 1.25f;  // in radii of the opening: up to the eyes

float RadiusOf(IEatable& hole) {
    const auto* const opening = hole.getGameObject().Get<engine::Opening>();
    return opening ? opening->Radius() : 0;
}

void Move(engine::Transform& hole, Vec3 way) { hole.SetPosition(NearestOnMap(hole, hole.Position() + way)); }

// How much of what lacks between two holes a pushed one makes up for in this frame.
float Yielded() {
    // The share follows the frame time, so two short frames close as much as one long one. A frame
    // of 1/60 s closes about 43 percent, one of 0.03 s about 63.
    constexpr float seconds = 0.03f;
    return 1 - std::exp(-engine::Time::FrameTime() / seconds);
}

bool IsSeen(const Enemy& hole) {
    auto* const name = hole.object.Get<Name>();
    const HoleLabel* const label = name ? name->View() : nullptr;
    return label && label->isHoleSeen;
}

void Jump(IEatable& hole, skins::SkinView* look, bool doesSignTellWhy) {
    if (look) look->Bump();
    if (!doesSignTellWhy) return;
    if (auto* const label = hole.getGameObject().Get<Name>()) label->Jump();
}

}

// Also false without an active player, so OnFrame may use the player once this has passed.
bool Bump::IsHarmless() const {
    const auto& player = LocalInformation::player;
    const Rivalry rivalry = RivalryWith(she);
    return player && player->object.IsActive() && rivalry != Rivalry::Prey && (rivalry != Rivalry::Danger || she.SparesPlayer());
}

// Where nobody looks on they slide over each other, and the next bite decides: else rivals would swallow fewer of their own.
bool Bump::GivesWayTo(const Enemy& other) const {
    const HoleTable<int>& levels = LocalInformation::round.enemiesLevels;
    return &other != &she && other.object.IsActive() && levels.Get(other) == levels.Get(she) && IsSeen(other);
}

// Radii of 2 and 3 touch at 1.25 * 5 = 6.25 units. A hole without an opening adds nothing.
float Bump::Touch(IEatable& other) const { return body * (RadiusOf(she) + RadiusOf(other)); }
Vec3 Bump::From(IEatable& other) const { return (she.transform.Position() - other.getTransform().Position()) * Vec3(1, 0, 1); }

// The other one does the same.
void Bump::GiveWay() {
    // Half for each of the two, as both run this; a full share from both would close the gap
    // twice.
    const float part = 0.5f * Yielded();
    for (const engine::Ref<Enemy>& other : LocalInformation::round.enemies) {
        if (!other || !GivesWayTo(*other)) continue;
        const Vec3 between = From(*other);
        const float lacking = Touch(*other) - glm::length(between);
        if (lacking > 0) Move(she.transform, engine::Normalized(between) * lacking * part);
    }
}

void Bump::OnFrame() {
    // The clock starts at again and advances before it is tested, so the first touch needs no
    // waiting.
    passed += engine::Time::FrameTime();
    GiveWay();
    skins::SkinView* const look = she.skinView();
    if (!look) return;
    if (!IsHarmless()) return look->MakeRoom(1);

    PlayerControl& player = *LocalInformation::player;
    const Vec3 between = From(player);
    // With both middles in one place there is no direction to normalize, so a fixed one stands in.
    const Vec3 away = glm::length(between) > 0.01f ? engine::Normalized(between) : Vec3(1, 0, 0);
    const float lacking = std::max(Touch(player) - glm::length(between), 0.0f);
    // An overlap that lasts starts no new bump before 1.2 seconds are over. Begin sets the clock
    // to 0, so the recoil below is at its strongest in this same frame.
    if (lacking > 0 && passed > again) Begin(player);

    constexpr float force = 5, fades = 0.09f;  // scales a second; seconds
    // Over its whole course it carries a hole about 5 * 0.09 = 0.45 of its own scale; after a
    // quarter of a second some 6 percent of the force is left.
    const float recoil = force * std::exp(-passed / fades) * engine::Time::FrameTime();
    Move(player.transform, -away * recoil * player.transform.LocalScale().x);
    // Only she makes up for the overlap; the player feels nothing but the recoil.
    Move(she.transform, away * (recoil * she.transform.LocalScale().x + lacking * Yielded()));

    // At the border she may have no room: his pit is whole, and hers as wide as it leaves room.
    constexpr float smallest = 0.35f;  // one sees where she is
    // Measured anew, since both have just moved. With radii of 2 each and 3 units between them, 1
    // is free and she gets half her width.
    const float free = glm::length(From(player)) - RadiusOf(player);
    look->MakeRoom(std::clamp(free / RadiusOf(she), smallest, 1.0f));
}

void Bump::Begin(PlayerControl& player) {
    passed = 0;
    const bool doSignsTellWhy = RivalryWith(she) != Rivalry::Danger;
    Jump(player, player.skinView(), doSignsTellWhy);
    Jump(she, she.skinView(), doSignsTellWhy);
    // The effect sits where the rims meet: with radii of 2 for him and 3 for her, 0.4 of the way
    // from him to her.
    const float part = RadiusOf(player) / (RadiusOf(player) + RadiusOf(she));
    const Vec3 place = player.transform.Position() + From(player) * part;
    engine::Object* const effect = shell::MakeFrom(LocalInformation::round.place->prefabsContainer->bumpEffect, place);
    if (effect) effect->transform.SetLocalScale(player.transform.LocalScale());
}

// She could swallow him, but is after something that lies beyond him.
bool Bump::IsOnHerWay() const {
    const auto& player = LocalInformation::player;
    const engine::Ref<IEatable> target = she.target();
    if (!player || !player->object.IsActive() || !target || she.IsAfterPlayer() || RivalryWith(she) != Rivalry::Danger) return false;
    // A target closer to him than this can't be reached around him, so then he isn't merely in the
    // way.
    return glm::distance(target->getTransform().Position(), player->transform.Position()) > Touch(*player);
}

Vec3 Bump::Past(Vec3 way) const {
    // Either condition implies that there is a player. Each further hole bends what the one before
    // has left of the direction.
    if (IsHarmless() || IsOnHerWay()) way = Past(way, *LocalInformation::player);
    for (const engine::Ref<Enemy>& other : LocalInformation::round.enemies) {
        if (other && GivesWayTo(*other)) way = Past(way, *other);
    }
    return way;
}

Vec3 Bump::Past(Vec3 way, IEatable& other) const {
    constexpr float near = 1.25f;  // times as far as where they touch
    const Vec3 there = -From(other);
    if (glm::length(there) > near * Touch(other)) return way;
    const Vec3 through = engine::Normalized(there);
    const float part = glm::dot(way, through);
    if (part <= 0) return way;
    // Takes out the part that leads into the other and keeps the rest: (0.6, 0, 0.8) towards a
    // hole at (0, 0, 1) becomes (1, 0, 0). Head-on almost nothing is left, so she turns square to
    // the line between them.
    const Vec3 past = way - through * part;
    return glm::length(past) > 0.1f ? engine::Normalized(past) : glm::cross(engine::up, through);
}

}
