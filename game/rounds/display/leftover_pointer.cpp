#include "game/rounds/display/leftover_pointer.h"

#include "engine/drawing/camera.h"
#include "engine/input/screen.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/rectangle.h"
#include "game/rounds/display/free_screen.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"

using engine::Vec2;
using engine::Vec3;

namespace game::rounds {

void LeftoverPointer::Describe(engine::Fields<LeftoverPointer>& fields) {
    fields("arrow", &LeftoverPointer::arrow).Required();
    fields("thing", &LeftoverPointer::thing).Required();
    fields("picture", &LeftoverPointer::picture).Required();
    fields("edge", &LeftoverPointer::edge).Range(0, 0.5);
}

const engine::Object* LeftoverPointer::NearestLeft() {
    const Vec3 player = LocalInformation::player->transform.Position();
    const engine::Object* nearest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (const FoodModel& model : LocalInformation::round.foodModels) {
        if (!model.isLive || !model.food) continue;
        const float distance = glm::distance(model.food->transform.Position(), player);
        if (distance >= least) continue;
        least = distance;
        nearest = &model.food->object;
    }
    return nearest;
}

void LeftoverPointer::PointAt(ObjScore& food, const engine::Object* look) {
    hasGoal = true;
    goal = &food;
    picture->SetSubject(look);
}

const engine::Object* LeftoverPointer::Goal() const {
    if (!hasGoal) return NearestLeft();
    const bool isWithinReach = goal && goal->isActive && goal->foodLevel <= LocalInformation::round.playerLevel();
    return isWithinReach ? &goal->object : nullptr;
}

void LeftoverPointer::OnLateFrame() {
    const engine::Camera* const camera = engine::Camera::Main();
    const engine::Object* const left = camera && LocalInformation::player ? Goal() : nullptr;
    const Vec2 middle = Vec2(engine::Screen::Width(), engine::Screen::Height()) * 0.5f;
    const Vec2 reach = middle - edge * 2 * std::min(middle.x, middle.y);
    const Vec3 seen = left ? camera->ToScreen(left->transform.Position()) : Vec3(middle, 1);
    // What lies behind the camera is mirrored.
    const Vec2 away = (Vec2(seen) - middle) * (seen.z < 0 ? -1.0f : 1.0f);
    const float beyond = std::max(std::abs(away.x) / reach.x, std::abs(away.y) / reach.y);
    const bool isOutOfSight = seen.z < 0 || beyond > 1;
    arrow->SetActive(isOutOfSight);
    thing->SetActive(isOutOfSight && hasGoal);
    if (isOutOfSight) Show(middle, away / std::max(beyond, 0.001f));
}

// Clear of what the round shows; the thing on the inner side of its arrow.
void LeftoverPointer::Show(Vec2 middle, Vec2 toEdge) {
    const Vec2 way = toEdge / std::max(glm::length(toEdge), 1.0f);
    const float size = thing->Get<engine::Rectangle>()->OnScreen().Size().x;
    const Vec2 inwards = thing->IsActiveSelf() ? way * -size : Vec2(0), half = Vec2(size) * 0.5f;
    const Vec2 tip = middle + toEdge, end = tip + inwards;
    const Vec2 shift = FreeScreen::Now().ForPointers().WayOut({glm::min(tip, end) - half, glm::max(tip, end) + half});
    arrow->transform.SetPosition({tip + shift, 0});
    arrow->transform.SetLocalAngles({0, 0, glm::degrees(std::atan2(-way.x, way.y))});
    thing->transform.SetPosition({end + shift, 0});
}

}
