/*
 * Moves the player's hole towards a target that it keeps from frame to frame. Steer first looks
 * for food if nothing is chosen, then lets a smaller rival nearby take its place, and last moves
 * the hole and drops the target once it is reached or no longer worth following. The direction of
 * the last move shapes the next search for food.
 */
#include "game/rounds/holes/player_autoplay.h"

#include "engine/interface/joystick.h"
#include "game/boosters/active_boosters.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/scenery/map_border.h"
#include "game/skins/skin_view.h"

namespace game::rounds {

using engine::Vec3;

namespace {

// What lies high above the ground is far away: it has to come down first.
Vec3 FeltPlace(Vec3 position) { return position * Vec3(1, 2, 1); }

}

bool PlayerAutoplay::IsAutoplay() {
    const auto& joystick = LocalInformation::display.joystick;
    const bool isBoosted = boosters::ActiveBoosters::now.isAutoplay;
    return isBoosted && joystick && !joystick->visible;
}

void PlayerAutoplay::Steer() {
    // The target is dropped as soon as a finger steers, so that the next search begins from
    // wherever the hole is then.
    if (!IsAutoplay()) {
        ResetAutoObjects();
        return;
    }
    AutoFindClosestFood();
    if (hole.IsEatEnemy) AutoFindClosestEnemy();
    AutoFindController();
}

void PlayerAutoplay::ResetAutoObjects() {
    closestEatable = nullptr;
    GOclosest = nullptr;
}

void PlayerAutoplay::AutoFindClosestFood() {
    if (!closestEatable) {
        // Measured from half a size ahead, so that food in front wins over food equally far
        // behind.
        const Vec3 ahead = (hole.transform.Position() + direction * hole.size() * 0.5f) * Vec3(1, 0, 1);
        for (const FoodModel& model : LocalInformation::round.foodModels) {
            if (!model.isLive || !model.food) continue;
            if (model.level > LocalInformation::round.playerLevel()) break;  // the list rises by level
            // Height counts double: a thing 3 above the point ahead is felt as 6 away.
            const float distance = glm::distance(ahead, FeltPlace(model.food->transform.Position()));
            if (distance >= nearest || !CanGetUnder(hole.transform, model.food->physics.Middle())) continue;
            nearest = distance;
            closestEatable = model.food;
        }
    }
    if (const auto* food = dynamic_cast<const ObjScore*>(closestEatable.Get())) foodSize = food->size;
    else if (const auto* rival = dynamic_cast<const Enemy*>(closestEatable.Get()); rival && hole.IsEatEnemy) {
        foodSize = static_cast<float>(rival->level);
    }
    // Starting again from infinity keeps the food's distance out of the search for rivals: a
    // smaller one within range replaces the food even if it is farther away.
    nearest = std::numeric_limits<float>::infinity();
}

void PlayerAutoplay::AutoFindClosestEnemy() {
    const HoleTable<int>& levels = LocalInformation::round.enemiesLevels;
    const int own = levels.Get(hole);
    for (const auto& [other, level] : levels) {
        // The table also holds the player and his clones, which the cast leaves out.
        auto* const rival = dynamic_cast<Enemy*>(other.Get());
        if (!rival || level >= own) continue;
        const float distance = glm::distance(hole.transform.Position(), FeltPlace(rival->transform.Position()));
        if (distance >= 2 * hole.transform.LocalScale().x || distance >= nearest) continue;
        nearest = distance;
        closestEatable = rival;
    }
}

void PlayerAutoplay::AutoFindController() {
    if (!closestEatable) return;
    GOclosest = closestEatable;
    auto* const food = dynamic_cast<ObjScore*>(GOclosest.Get());
    const Vec3 target = food ? food->physics.Middle() : GOclosest->getTransform().Position();
    const Vec3 position = hole.transform.Position();
    const float size = hole.transform.LocalScale().x;
    MovePlayer(target * Vec3(1, 0, 1));

    const float distance = glm::distance(engine::Vec2(position.x, position.z), engine::Vec2(target.x, target.z));
    // With a size of 4 and a food size of 2 the reach is 3, and collision goes off within 0.75 of
    // the middle.
    const float reach = size - foodSize * 0.5f;
    const bool isReached = distance <= reach;
    if (isReached && food && distance <= reach * 0.25f) food->physics.DisableCollision();
    const bool hasFallen = target.y < -2;
    // Once the target is cleared, the next call of Steer chooses another.
    if (isReached || hasFallen || !GOclosest->getGameObject().IsActive() || IsNeedResetObject()) ResetAutoObjects();
}

void PlayerAutoplay::MovePlayer(Vec3 target) {
    const Vec3 way = engine::Normalized(target - hole.transform.Position());
    direction = way * Vec3(1, 0, 1);
    skins::SkinView* const skin = hole.skinView();
    if (skin) skin->RotateTo(direction);
    const auto& joystick = LocalInformation::display.joystick;
    const float speed = joystick ? joystick->tmSpeed : 0;
    // The hole goes where its outline points, not straight at the target, so its path follows the
    // turning of the skin.
    const Vec3 ahead = skin && skin->outline ? skin->outline->transform.Forward() : direction;
    const Vec3 next = hole.transform.Position() + ahead * (speed * engine::Time::FrameTime());
    hole.transform.SetPosition(next * Vec3(1, 0, 1));
}

// True once a rival has grown to the hole's own level or above it. A target without an entry in
// the table is never dropped for this.
bool PlayerAutoplay::IsNeedResetObject() const {
    const HoleTable<int>& levels = LocalInformation::round.enemiesLevels;
    const IEatable* const target = GOclosest.Get();
    return target && target != &hole && levels.Contains(*target) && levels.Get(*target) >= levels.Get(hole);
}

}
