/*
 * Steers towards the food that is worth most for its distance. Direction turns the target into an
 * angle, and has Choose look for another when it is gone, inactive or was chosen over two game
 * seconds ago. Choose notes the time even if it finds nothing.
 */
#include "apps/playtest/practised_player.h"

#include <cmath>

#include "engine/physics/collider.h"
#include "engine/time/time.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/scenery/map_border.h"
#include "game/shell/application_controller.h"

namespace playtest {

using game::rounds::LocalInformation;
using game::rounds::ObjScore;

std::optional<double> PractisedPlayer::Direction() {
    if (!LocalInformation::player) return std::nullopt;
    constexpr double patience = 2;  // seconds for one thing
    if (!target || !target->isActive || engine::Time::Game() > chosenAt + patience) Choose();
    if (!target) return std::nullopt;
    // The middle: what has toppled lies beside its foot.
    const auto* const box = target->object.Get<engine::BoxCollider>();
    const engine::Vec3 goal = box ? box->WorldCenter() : target->getPosition();
    const engine::Vec3 way = goal - LocalInformation::player->transform.Position();
    // Height doesn't matter. Straight along z is 0 and along x is 90, as Steer expects.
    return glm::degrees(std::atan2(way.x, way.z));
}

void PractisedPlayer::Choose() {
    const game::rounds::RoundInformation& round = LocalInformation::round;
    const engine::Transform& hole = LocalInformation::player->transform;
    const std::vector<int>& points = game::shell::ApplicationController::gameController->scoreEatFood;
    target = nullptr;
    chosenAt = engine::Time::Game();
    float best = 0;
    for (const game::rounds::FoodModel& food : round.foodModels) {
        if (!food.isLive || !food.food || food.level > round.playerLevel) continue;
        if (!game::rounds::CanGetUnder(hole, food.food->getPosition())) continue;
        const float distance = glm::distance(food.food->getPosition(), hole.Position());
        // The hole's size softens the distance, so that food right beside it doesn't win by
        // nearness alone: 10 points at distance 3 with scale 2 make 10 / (3 + 3), about 1.67.
        const float worth = static_cast<float>(points.at(food.level)) / (distance + 1.5f * hole.LocalScale().x);
        if (worth <= best) continue;
        best = worth;
        target = food.food;
    }
}

}
