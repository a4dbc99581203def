/*
 * Finds a place on the screen for the signs and names of holes, anew in each late frame. Holes in
 * view are collected in `inView` and sorted by importance; then each one takes its place in turn,
 * and what it takes in `screen` is no longer free for those after it. Signs all come before names,
 * so no name takes the room of a sign. Between frames a label keeps its angle, its place and when
 * it last had good room, which is what makes signs stay or glide instead of flickering about.
 */
#include "game/rounds/holes/hole_labels.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <tuple>
#include <utility>

#include "engine/drawing/camera.h"
#include "engine/objects/object.h"
#include "engine/physics/opening.h"
#include "engine/time/time.h"
#include "game/rounds/holes/hole_label.h"
#include "game/rounds/holes/name.h"
#include "game/rounds/holes/player_clone.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/too_large.h"
#include "game/rounds/local_information.h"

namespace game::rounds {

using engine::Area;
using engine::Vec2;
using engine::Vec3;

namespace {

Area Around(Vec2 middle, Vec2 size) { return {middle - size * 0.5f, middle + size * 0.5f}; }

Vec2 Way(float angle) { return {std::cos(glm::radians(angle)), std::sin(glm::radians(angle))}; }

// From 0 to 1 for half a turn.
float Turn(float from, float to) { return std::abs(std::remainder(to - from, 360.0f)) / 180; }

}

void HoleLabels::Describe(engine::Fields<HoleLabels>& fields) {
    fields("rivalsAngle", &HoleLabels::rivalsAngle).Range(0, 360);
    fields("playersAngle", &HoleLabels::playersAngle).Range(0, 360);
    fields("staysFor", &HoleLabels::staysFor).Range(0, 10);
    fields("glidesFor", &HoleLabels::glidesFor).Range(0.01, 10);
}

// The lowest is placed first: danger, prey, the player, rivals that are neither, helpers. Among
// equals the nearer one goes first.
int HoleLabels::Seen::Rank() const {
    if (isPlayer) return 2;
    if (isHelper) return 4;
    return rivalry == Rivalry::Danger ? 0 : rivalry == Rivalry::Prey ? 1 : 3;
}

// The middle of a sign that touches the hole's area from outside: with a hole 100 wide and a sign
// 40 wide, at 0 degrees it is 70 pixels to the right.
Vec2 HoleLabels::Seen::AtRim(Vec2 sign, float angle) const { return hole.Center() + Way(angle) * (hole.Size() + sign) * 0.5f; }

bool HoleLabels::Seen::IsAtRim(Vec2 place, Vec2 sign, float angle) const { return glm::distance(place, AtRim(sign, angle)) < sign.x / 2; }

void HoleLabels::OnLateFrame() {
    const engine::Camera* const camera = engine::Camera::Main();
    const auto& player = LocalInformation::player;
    inView.clear();
    if (!camera || !player) return;
    // Has to be there before Add, which asks for its edge, and starts without the places taken in
    // the last frame.
    screen = FreeScreen::Now();
    for (const auto& [hole, level] : LocalInformation::round.enemiesLevels) {
        if (hole) Add(*hole, *camera);
    }
    constexpr float rim = 0.12f;  // in widths: signs lie across it
    const Area mouth = OnScreen(player->object, *camera);
    if (player->object.IsActive()) screen.Take(mouth.Grown(-rim * mouth.Size().x));
    auto* const advice = player->object.Get<TooLarge>();
    if (const Area sign = advice ? advice->OnScreen() : Area(); !sign.IsEmpty()) screen.Take(sign);
    // MakeRoom takes the front for the most important, so it needs the list sorted.
    std::ranges::sort(inView, {}, [](const Seen& each) { return std::tuple(each.Rank(), each.farness); });
    MakeRoom();
    for (const Seen& each : inView) PlaceSign(each);
    for (const Seen& each : inView) PlaceName(each);
}

Area HoleLabels::OnScreen(const engine::Object& hole, const engine::Camera& camera) {
    constexpr float rim = 1.12f, eyes = 0.5f;  // in radii
    const auto* const opening = hole.Get<engine::Opening>();
    const float radius = opening ? opening->Radius() : 0;
    const auto at = [&](Vec3 place) { return Vec2(camera.ToScreen(hole.transform.Position() + place * radius)); };
    // Four points of the hole are projected one by one, as its near and far sides differ in
    // perspective. The top one is raised by half a radius to make room for the eyes. Without an
    // opening the area shrinks to a point.
    return {{at({-rim, 0, 0}).x, at({0, 0, -rim}).y}, {at({rim, 0, 0}).x, at({0, eyes, rim}).y}};
}

// Goes by the holes of the last late frame. A board that can be seen through matters only for
// urgent ones, an opaque one for every rival in view.
bool HoleLabels::IsHidden(const Area& board, bool isOpaque) const {
    return std::ranges::any_of(inView, [&](const Seen& each) {
        return !each.isPlayer && !each.isHelper && (each.isUrgent || isOpaque) && screen.IsHidden(each.hole, board);
    });
}

void HoleLabels::Add(IEatable& hole, const engine::Camera& camera) {
    const engine::Object& object = hole.getGameObject();
    Name* const name = object.Get<Name>();
    HoleLabel* const label = name ? name->View() : nullptr;
    if (!label) return;
    if (!object.IsActive()) {  // it comes back elsewhere
        // When it is back, PlaceSign takes it for new and puts the sign there at once, without a
        // glide across the screen.
        label->isHoleSeen = false;
        return;
    }
    const engine::Transform& player = LocalInformation::player->transform;
    const bool isPlayer = &object.transform == &player, isHelper = object.Get<PlayerClone>();
    const Rivalry rivalry = isPlayer || isHelper ? Rivalry::None : RivalryWith(hole);
    label->Show(rivalry);
    const Area place = OnScreen(object, camera);
    if (place.Overlaps(screen.Edge())) {
        const Vec2 middle(camera.ToScreen(object.transform.Position()));
        // Urgent signs are shown even when pushed away from the rim; the others are hidden then.
        const bool isUrgent = isPlayer || rivalry == Rivalry::Danger || (rivalry == Rivalry::Prey && IsNearPlayer(object.transform));
        const float farness = glm::distance(object.transform.Position(), player.Position());
        inView.push_back({label, middle, place, rivalry, isPlayer, isHelper, isUrgent, farness});
    } else {
        label->isHoleSeen = false;
        label->MoveTo(Vec2(0));  // beyond the screen, as its hole
    }
}

// Where several meet, the player's own sign stays as large as ever, and so do those of who can swallow him and of who matters most.
// Of the others one only wants to know the level.
void HoleLabels::MakeRoom() {
    constexpr int crowd = 4;  // with the player
    constexpr float small = 0.72f;
    // Helpers don't count, nor do holes far away, so the view across the map before the tap isn't
    // a crowd.
    const bool isCrowded = std::ranges::count_if(inView, [](const Seen& each) { return !each.isHelper && IsNear(each); }) >= crowd;
    for (Seen& each : inView) {
        const bool matters = &each == &inView.front() || each.isPlayer || each.rivalry == Rivalry::Danger;
        each.isSmall = each.isHelper || (isCrowded && !matters);
        each.label->ShowSize(each.isSmall ? small : 1);
    }
}

// The place at the rim, moved by whatever `screen` asks to get clear of what is taken. The result
// may thus lie far from the rim, which callers check with IsAtRim.
Vec2 HoleLabels::FindRoom(const Seen& seen, Vec2 sign, float angle) const {
    const Vec2 rim = seen.AtRim(sign, angle);
    return rim + screen.WayOut(Around(rim, sign));
}

bool HoleLabels::HasRoom(const Seen& seen, Vec2 sign) const {
    constexpr float much = 0.25f;
    const float angle = seen.label->angle;
    const Vec2 room = FindRoom(seen, sign, angle);
    const Area place = Around(room, sign);
    const bool isClear = std::ranges::none_of(inView, [&](const Seen& each) { return &each != &seen && place.Shared(each.hole) > much; });
    if (!isClear || !seen.IsAtRim(room, sign, angle)) return false;
    // Not just a question: each good frame puts off the moment when PlaceSign looks for another
    // angle.
    seen.label->goodAt = engine::Time::Real();
    return true;
}

// Tries 16 angles, 22.5 degrees apart, and takes the cheapest. A quarter turn from the wanted
// angle costs 0.5; if the sign is also pushed half its width off the rim, that adds 1.2 * 0.5 =
// 0.6, so 1.1 in all. Angles may pass 360, which neither Turn nor Way minds.
float HoleLabels::ChooseAngle(const Seen& seen, Vec2 sign, bool isNew) const {
    constexpr int places = 16;
    constexpr float away = 1.2f, change = 0.7f, onHole = 3, beside = 0.5f, gone = 2;  // prices; half a turn costs 1
    const float wanted = seen.isPlayer ? playersAngle : rivalsAngle;
    float best = wanted, lowest = std::numeric_limits<float>::max();
    for (int i = 0; i < places; ++i) {
        const float angle = wanted + static_cast<float>(i) * 360 / places;
        const Vec2 room = FindRoom(seen, sign, angle);
        const Area place = Around(room, sign);
        float price = Turn(wanted, angle) + away * glm::distance(room, seen.AtRim(sign, angle)) / sign.x;
        // PlaceSign would hide such a sign, so nearly any place at the rim is better.
        if (!seen.isUrgent && !seen.IsAtRim(room, sign, angle)) price += gone;
        // Keeps a sign from changing sides for a small gain; a new one has no side to keep.
        if (!isNew) price += change * Turn(seen.label->angle, angle);
        // Other holes count with a margin of half the sign's height, its own without, as the sign
        // is meant to touch that.
        for (const Seen& each : inView) price += onHole * place.Grown(&each == &seen ? 0 : beside * sign.y).Shared(each.hole);
        // At equal prices the earlier angle stays, and the wanted one is tried first.
        if (price >= lowest) continue;
        best = angle;
        lowest = price;
    }
    return best;
}

void HoleLabels::PlaceSign(const Seen& seen) {
    HoleLabel& label = *seen.label;
    const Vec2 sign = label.SignSize();
    const bool isNew = !std::exchange(label.isHoleSeen, true);
    const double now = engine::Time::Real();
    // HasRoom isn't asked for a new sign, which needs an angle anyway. An old one keeps its angle
    // through short trouble and changes it only after staysFor seconds without good room.
    if (isNew || (!HasRoom(seen, sign) && now - label.goodAt > staysFor)) {
        label.angle = ChooseAngle(seen, sign, isNew);
        label.goodAt = now;
    }
    const Vec2 room = FindRoom(seen, sign, label.angle);
    // The same glide at any frame rate: after glidesFor seconds about 63% of the way is done.
    const float part = isNew ? 1 : 1 - std::exp(-engine::Time::UnscaledFrameTime() / glidesFor);
    // `place` is relative to the hole, so the sign moves along with it and only the rest of the
    // way is smoothed.
    const Vec2 before = seen.middle + label.place, onTheWay = glm::mix(before, room, part);
    Vec2 next = onTheWay + screen.WayOut(Around(onTheWay, sign));
    // Without this, a sign pushed back each frame would never get past the board.
    if (glm::distance(next, room) >= glm::distance(before, room)) next = room;  // a board lies between: it jumps across
    const Area place = Around(next, sign);
    label.MoveTo(place.Center() - seen.middle);
    label.ShowSign(seen.isUrgent || (seen.IsAtRim(room, sign, label.angle) && IsNear(seen)));
    // A hidden sign leaves its place to those that follow.
    if (label.IsSignShown()) screen.TakeWords(place);
}

// Before the tap one sees far across the map.
bool HoleLabels::IsNear(const Seen& seen) {
    constexpr float far = 10;  // in scales of the player's hole
    return seen.farness < far * LocalInformation::player->transform.LocalScale().x;
}

void HoleLabels::PlaceName(const Seen& seen) {
    const Area place = seen.label->NameAt(seen.middle + seen.label->place);
    // Small rivals show just their level, while helpers keep their name though they are small too.
    const bool isFree = (!seen.isSmall || seen.isHelper) && seen.label->IsSignShown() && screen.IsFree(place);
    seen.label->ShowName(isFree);
    // Taken even while the name still waits to come in, so that no later name settles there
    // meanwhile.
    if (isFree) screen.TakeWords(place);
}

}
