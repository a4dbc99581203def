/*
 * Guides the player to food with an arrow, recomputed in each late frame. The target is the one
 * given to PointAt or else the nearest live food. OnLateFrame projects it onto the screen and
 * decides between the edge, a place beside the thing and hiding. The two placing methods then ask
 * FreeScreen for a shift away from what is taken, and Place applies it to arrow and card alike.
 * The same pass stores the thing's screen area and nearness, which IsHidden reads later.
 */
#include "game/rounds/display/leftover_pointer.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <string>
#include <utility>

#include "engine/drawing/camera.h"
#include "engine/input/screen.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/rectangle.h"
#include "engine/interface/text.h"
#include "engine/time/time.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rounds/display/free_screen.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/hole_labels.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/rivalry.h"
#include "game/rounds/local_information.h"

using engine::Vec2;
using engine::Vec3;

namespace game::rounds {

namespace {

// With some air, so that it doesn't read as one with the board beside it.
engine::Area Around(Vec2 one, Vec2 other, float size) {
    constexpr float air = 0.15f;  // in sizes
    // For a size of 100, each centre gets 65 on every side instead of 50.
    const float half = size * (0.5f + air);
    return {glm::min(one, other) - half, glm::max(one, other) + half};
}

// Four projected points stand in for the whole body: left and right give the width, the bottom at
// the -z side and the top at the +z side give the height. This relies on a camera that looks
// towards +z.
engine::Area OnScreen(const ObjScore& thing, const engine::Camera& camera) {
    const float half = thing.size / 2, halfHeight = thing.physics.Size().y * thing.transform.LocalScale().y / 2;
    const auto at = [&](Vec3 beside) { return Vec2(camera.ToScreen(thing.physics.Middle() + beside)); };
    return {{at({-half, 0, 0}).x, at({0, -halfHeight, -half}).y}, {at({half, 0, 0}).x, at({0, halfHeight, half}).y}};
}

}

void LeftoverPointer::Describe(engine::Fields<LeftoverPointer>& fields) {
    fields("arrow", &LeftoverPointer::arrow).Required();
    fields("thing", &LeftoverPointer::thing).Required();
    fields("picture", &LeftoverPointer::picture).Required();
    fields("wait", &LeftoverPointer::wait).Required();
    fields("sizeInView", &LeftoverPointer::sizeInView).Range(0.1, 1);
    fields("edge", &LeftoverPointer::edge).Range(0, 0.5);
}

// Reads the player without a check, so call it only while there is one. Null means that no live
// food is left.
const ObjScore* LeftoverPointer::NearestLeft() {
    const Vec3 player = LocalInformation::player->transform.Position();
    const ObjScore* nearest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (const FoodModel& model : LocalInformation::round.foodModels) {
        if (!model.isLive || !model.food) continue;
        const float distance = glm::distance(model.food->transform.Position(), player);
        if (distance >= least) continue;
        least = distance;
        nearest = model.food.Get();
    }
    return nearest;
}

void LeftoverPointer::PointAt(ObjScore& food, const engine::Object* look) {
    // Kept apart from the reference: if the goal is gone, nothing is pointed at, rather than the
    // nearest food instead.
    hasGoal = true;
    goal = &food;
    picture->SetSubject(look);
}

std::optional<Vec3> LeftoverPointer::Goal(const ObjScore* thing) {
    // An infinite return time means that the thing won't come back. One that is away for a while
    // is pointed at by its home.
    if (!thing || !thing->object.IsActive() || std::isinf(thing->returnsAt)) return std::nullopt;
    return thing->isActive ? thing->transform.Position() : thing->Home();
}

void LeftoverPointer::OnLateFrame() {
    const engine::Camera* const camera = engine::Camera::Main();
    const bool isPlayed = camera && LocalInformation::player && !LocalInformation::display.IsWaitingForTap();
    const ObjScore* const food = !isPlayed ? nullptr : hasGoal ? goal.Get() : NearestLeft();
    const std::optional<Vec3> place = isPlayed ? Goal(food) : std::nullopt;
    const Vec2 middle = Vec2(engine::Screen::Width(), engine::Screen::Height()) * 0.5f;
    // The arrow's tip stays within this distance from the middle. On 1080 by 1920 with an edge of
    // 0.13, the margin is 140.4 and the reach is 399.6 by 819.6.
    const Vec2 reach = middle - edge * 2 * std::min(middle.x, middle.y);
    const Vec3 seen = place ? camera->ToScreen(*place) : Vec3(middle, 1);
    // What lies behind the camera is mirrored.
    const Vec2 away = (Vec2(seen) - middle) * (seen.z < 0 ? -1.0f : 1.0f);
    // Above 1 the place lies outside that rectangle, and dividing by it brings the place back to
    // the border: 799.2 to the right gives 2, hence 399.6.
    const float beyond = std::max(std::abs(away.x) / reach.x, std::abs(away.y) / reach.y);
    const bool isOutOfSight = place && (seen.z < 0 || beyond > 1);
    const bool isTooLarge = goal && goal->foodLevel > LocalInformation::round.playerLevel();
    // A goal too large for the player gets no arrow at the edge, but is still marked in view.
    // Without a goal, things in view need no sign.
    const bool isShown = place && (isOutOfSight ? !isTooLarge : goal && !IsAtHole(Vec2(seen), *camera));
    // Both are set before the early return, because IsHidden needs them even when no arrow is
    // shown.
    sight = food && food->isActive && !isOutOfSight ? OnScreen(*food, *camera) : engine::Area();
    isNear = food && IsNearPlayer(food->transform);
    arrow->SetActive(isShown);
    thing->SetActive(isShown && hasGoal);
    if (!isShown) return;
    ShowInView(!isOutOfSight);
    if (hasGoal) ShowCard();
    // The lower bound avoids a division by zero for a place behind the camera and exactly in the
    // middle.
    isOutOfSight ? PointToEdge(middle, away / std::max(beyond, 0.001f)) : PointAtSight(*place, *camera);
}

bool LeftoverPointer::IsHidden(const engine::Area& board, bool isFarToo) const {
    return (isNear || isFarToo) && FreeScreen::Now().IsHidden(sight, board);
}

// There it is found, and the sign would only be in the way.
bool LeftoverPointer::IsAtHole(Vec2 place, const engine::Camera& camera) {
    return HoleLabels::OnScreen(LocalInformation::player->object, camera).Contains(place);
}

// It bounces once as it finds its thing.
void LeftoverPointer::ShowInView(bool isNowInView) {
    // Called in each frame while shown, but only a change may start the tween, or it would begin
    // anew all the time.
    if (std::exchange(isInView, isNowInView) == isNowInView) return;
    for (engine::Object* const part : {arrow.Get(), thing.Get()}) {
        engine::Tweens::Kill(part->transform);
        engine::ScaleTo(part->transform, isInView ? sizeInView : 1, 0.4f).With(engine::Ease::BackOut).Unscaled();
    }
}

// It comes with its picture, which may take a few frames.
void LeftoverPointer::ShowCard() {
    constexpr float faint = 0.5f;
    const bool isTaken = picture->IsTaken(), isThere = !goal || goal->isActive;
    const double seconds = isThere ? 0 : goal->returnsAt - engine::Time::Game();
    thing->Get<engine::Graphic>()->SetEnabled(isTaken);
    picture->SetTint({1, 1, 1, !isTaken ? 0 : isThere ? 1 : faint});
    // Rounded up, so 2.3 seconds read as 3 and the text vanishes only when the time is over.
    wait->SetText(seconds > 0 ? std::to_string(static_cast<int>(std::ceil(seconds))) : "");
}

float LeftoverPointer::Size() const { return thing->Get<engine::Rectangle>()->OnScreen().Size().x; }

// The thing on the inner side of its arrow.
void LeftoverPointer::PointToEdge(Vec2 middle, Vec2 toEdge) {
    const Vec2 way = toEdge / std::max(glm::length(toEdge), 1.0f), tip = middle + toEdge;
    // Without a card both ends coincide, and only the arrow's own square needs free room.
    const Vec2 end = thing->IsActiveSelf() ? tip - way * Size() : tip;
    const Vec2 shift = FreeScreen::Now().ForPointers().WayOut(Around(tip, end, Size()));
    Place(tip + shift, end + shift, way);
}

// From above, or from the side where it is nearest to free room: clear of boards and the player's hole.
void LeftoverPointer::PointAtSight(Vec3 place, const engine::Camera& camera) {
    // While the goal is away, the place is its home and top and foot are the same point.
    const float height = goal->isActive ? goal->physics.Size().y * goal->transform.LocalScale().y : 0;
    const Vec2 top(camera.ToScreen(place + Vec3(0, height, 0))), foot(camera.ToScreen(place));
    FreeScreen screen = FreeScreen::Now().ForPointers();
    screen.Take(HoleLabels::OnScreen(LocalInformation::player->object, camera));
    const float size = Size();
    float least = std::numeric_limits<float>::max();
    // The order is a preference: a later side wins only with a strictly shorter shift, and the
    // first that needs none ends the search.
    for (const Vec2 way : {Vec2(0, -1), Vec2(0, 1), Vec2(-1, 0), Vec2(1, 0)}) {
        // The mix gives the top for the way down, the foot for the way up and the middle for the
        // sides. With a size of 100, the tip stands 50 off that point and the card 150.
        const Vec2 tip = glm::mix(foot, top, (1 - way.y) / 2) - way * size * 0.5f, end = tip - way * size;
        const Vec2 shift = screen.WayOut(Around(tip, end, size));
        if (glm::length(shift) >= least) continue;
        least = glm::length(shift);
        Place(tip + shift, end + shift, way);
        if (least == 0) return;
    }
}

void LeftoverPointer::Place(Vec2 tip, Vec2 end, Vec2 way) {
    arrow->transform.SetPosition({tip, 0});
    // Up gives 0 degrees, right gives -90 and down a half turn. The card isn't turned, so its
    // picture stays upright.
    arrow->transform.SetLocalAngles({0, 0, glm::degrees(std::atan2(-way.x, way.y))});
    thing->transform.SetPosition({end, 0});
}

}
