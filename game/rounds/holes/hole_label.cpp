/*
 * Draws the sign and name of one hole and keeps what they need from frame to frame; the caller
 * decides where they go. Show picks the coloured part, which also settles what SignSize measures
 * and whether teeth count. MoveTo stores `place`, and NameAt reads from it on which side the name
 * lies, so it has to come first.
 */
#include "game/rounds/holes/hole_label.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/interface/canvas_group.h"
#include "engine/interface/text.h"
#include "engine/interface/world_label.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "engine/tweens/transform_tweens.h"

namespace game::rounds {

using engine::Vec2;

void HoleLabel::Describe(engine::Fields<HoleLabel>& fields) {
    fields("level", &HoleLabel::level).Required();
    fields("name", &HoleLabel::name).Required();
    fields("sign", &HoleLabel::sign).Required();
    fields("words", &HoleLabel::words).Required();
    fields("crown", &HoleLabel::crown).Required();
    fields("prey", &HoleLabel::prey);
    fields("danger", &HoleLabel::danger);
    fields("teethHeight", &HoleLabel::teethHeight).Range(0, 100);
    fields("comesIn", &HoleLabel::comesIn).Range(0.01, 5);
    fields("comesAfter", &HoleLabel::comesAfter).Range(0, 5);
}

void HoleLabel::OnCreated() {
    label = object.Get<engine::WorldLabel>();
    colours = room = object.Get<engine::Rectangle>();
    // Only distances are kept; MoveTo gives them their direction again each time.
    nameHeight = std::abs(words->object.Get<engine::Rectangle>()->AnchoredPosition().y);
    crownHeight = std::abs(crown->AnchoredPosition().y);
}

void HoleLabel::Show(Rivalry value) {
    if (value == rivalry) return;
    rivalry = value;
    // Stays so if there is no part for this rivalry: the sign is then as large as the level's own
    // rectangle.
    colours = room;
    for (const auto& [part, meaning] : {std::pair(prey, Rivalry::Prey), {danger, Rivalry::Danger}}) {
        if (!part) continue;
        part->SetActive(value == meaning);
        if (value == meaning) colours = part->Get<engine::Rectangle>();
    }
    sign->object.Get<engine::Rectangle>()->SetAnchoredPosition({0, TeethHeight() / 2});  // sign and teeth are in the middle together
    // Show comes before isHoleSeen is set for a hole new in view, so its sign appears without a
    // jump.
    if (isHoleSeen) Jump();
}

void HoleLabel::ShowSign(bool isShown) { sign->SetAlpha(isShown ? 1 : 0); }
bool HoleLabel::IsSignShown() const { return sign->Alpha() > 0; }

void HoleLabel::ShowName(bool hasRoom) {
    // A single frame without room starts the wait anew. As this begins at -1000, the very first
    // name needn't wait.
    if (!hasRoom) hadNoRoomAt = engine::Time::Real();
    const bool isShown = engine::Time::Real() - hadNoRoomAt > comesAfter;
    const float more = engine::Time::UnscaledFrameTime() / comesIn;
    words->SetAlpha(isShown ? std::min(words->Alpha() + more, 1.0f) : 0);
}

void HoleLabel::Jump() {
    for (engine::Object* const part : object.Children()) {
        if (part == &words->object) continue;
        engine::Tweens::Complete(part->transform);
        PunchScale(part->transform, engine::Vec3(0.7f, 0.7f, 0), 0.7f, {.back = 0.3f});
    }
}

void HoleLabel::ShowSize(float part) {
    // A step of at most 1/12 at 60 frames a second and 0.2 seconds: from 1 to 0.72 takes four
    // frames.
    const float now = object.transform.LocalScale().x, way = engine::Time::UnscaledFrameTime() / comesIn;
    object.transform.SetLocalScale(now + std::clamp(part - now, -way, way));
}

void HoleLabel::MoveTo(Vec2 value) {
    place = value;
    // Only the drawn shift is in whole pixels. `place` keeps its fractions, or slow glides would
    // get stuck.
    label->shift = glm::round(value);
    const float side = place.y < 0 ? -1 : 1;
    words->object.Get<engine::Rectangle>()->SetAnchoredPosition({0, side * (nameHeight + TeethHeight() / 2)});
    crown->SetAnchoredPosition({0, side * crownHeight});
}

float HoleLabel::TeethHeight() const { return rivalry == Rivalry::Danger ? teethHeight : 0; }

// Teeth are in the rectangle's own units, so they go in as a share of its height: 14 on 56 makes
// the sign 1.25 times as high, at any scale.
Vec2 HoleLabel::SignSize() const { return colours->OnScreen().Size() * Vec2(1, 1 + TeethHeight() / colours->Size().y); }

engine::Area HoleLabel::NameAt(Vec2 middle) const {
    const engine::Area now = name->OnScreen();
    const Vec2 fromSign = now.Center() - room->OnScreen().Center();
    // The name may still lie on its former side, so only its distance is taken from there and the
    // side from `place`.
    const Vec2 there = middle + Vec2(fromSign.x, std::copysign(fromSign.y, place.y)), half = now.Size() * 0.5f;
    engine::Area area{there - half, there + half};
    const float above = crown->object.IsActiveSelf() ? crown->OnScreen().Size().y : 0;
    (place.y < 0 ? area.min.y : area.max.y) += std::copysign(above, place.y);
    return area;
}

}
