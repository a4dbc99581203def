/*
 * Moves a thing towards the player at each physics step, first within an inner zone and then up to
 * the full reach, and ends the pull when the player has got away or is gone.
 */
#include "game/rounds/food/magnet_pull.h"

#include "engine/time/time.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/scenery/path_movement.h"

namespace game::rounds {

void MagnetPull::Magneto(float radius, float speed) {
    if (food.object.IsActive()) pull = food.StartRoutine(Pull(radius, speed));
}

engine::Routine MagnetPull::Pull(float radius, float speed) {
    const auto isWithin = [this](float squaredDistance) {
        const engine::Ref<PlayerControl>& player = LocalInformation::player;
        if (!player) return false;
        const engine::Vec3 way = player->transform.Position() - food.transform.Position();
        return glm::dot(way, way) < squaredDistance;
    };
    const float scale = LocalInformation::player ? LocalInformation::player->transform.WorldScale().x : 0;
    // This is compared with a squared distance: a scale of 2 and a radius of 9 give 36, so the
    // pull reaches 6 units. It isn't measured again if the player grows meanwhile.
    const float reach = scale * scale * radius;

    while (isWithin(reach / 2)) {
        MoveTowardsPlayer(speed);
        co_await engine::NextPhysicsStep();
    }
    const FoodModel* const model = TryGet(LocalInformation::round.foodModels, food);
    if (model && LocalInformation::player && model->level == LocalInformation::round.playerLevel()) food.physics.Slim();
    while (isWithin(reach)) {
        MoveTowardsPlayer(speed);
        co_await engine::NextPhysicsStep();
    }
    // Called on the thing, not on this object, so that its subscription to the StopMagneto event
    // ends as well.
    food.StopMagneto();
}

void MagnetPull::MoveTowardsPlayer(float speed) {
    // Otherwise the path and the pull would both set the position.
    if (PathMovement* const path = food.path()) path->StopMovement();
    const float step = engine::Time::FrameTime() * (static_cast<float>(LocalInformation::round.playerLevel()) + speed);
    food.UpdatePosition(engine::MoveTowards(food.transform.Position(), LocalInformation::player->transform.Position(), step));
}

void MagnetPull::StopMagneto() {
    pull.Stop();
    PathMovement* const path = food.path();
    const FoodModel* const model = path ? TryGet(LocalInformation::round.foodModels, food) : nullptr;
    // What has been swallowed has a dead record and must not set off along its path again.
    if (model && model->isLive) path->StartMovement();
}

}
