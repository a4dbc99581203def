#include "engine/interface/joystick.h"
#include "engine/physics/collider.h"
#include "game/boosters/active_boosters.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/scenery/map_border.h"
#include "game/skins/skin_view.h"

// The player's hole steering by itself.
namespace game::rounds {

using engine::Vec3;

namespace {

// What lies high above the ground is far away: it has to come down first.
Vec3 FeltPlace(Vec3 position) { return position * Vec3(1, 2, 1); }

}

bool PlayerControl::IsAutoplay() const {
    const auto& joystick = LocalInformation::round.joystick;
    const bool isBoosted = boosters::ActiveBoosters::now.isAutoplay;
    return isBoosted && joystick && !joystick->visible;
}

void PlayerControl::ResetAutoObjects() {
    _closestEatable = nullptr;
    _GOclosest = nullptr;
}

void PlayerControl::AutoFindClosestFood() {
    if (!_closestEatable) {
        const Vec3 ahead = (transform.Position() + _direction * _size * 0.5f) * Vec3(1, 0, 1);
        for (const FoodModel& model : LocalInformation::round.foodModels) {
            if (!model.isLive || !model.food) continue;
            if (model.level > LocalInformation::round.playerLevel) break;  // the list rises by level
            const float distance = glm::distance(ahead, FeltPlace(model.food->transform.Position()));
            if (distance >= _distance || !CanGetUnder(transform, model.food->transform.Position())) continue;
            _distance = distance;
            _closestEatable = model.food;
        }
    }
    if (const auto* food = dynamic_cast<const ObjScore*>(_closestEatable.Get())) _foodSize = food->size;
    else if (const auto* rival = dynamic_cast<const Enemy*>(_closestEatable.Get()); rival && IsEatEnemy) {
        _foodSize = static_cast<float>(rival->level);
    }
    _distance = std::numeric_limits<float>::infinity();
}

void PlayerControl::AutoFindClosestEnemy() {
    const HoleTable<int>& levels = LocalInformation::round.enemiesLevels;
    const int own = levels.Get(*this);
    for (const auto& [hole, level] : levels) {
        auto* const rival = dynamic_cast<Enemy*>(hole.Get());
        if (!rival || level >= own) continue;
        const float distance = glm::distance(transform.Position(), FeltPlace(rival->transform.Position()));
        if (distance >= 2 * transform.LocalScale().x || distance >= _distance) continue;
        _distance = distance;
        _closestEatable = rival;
    }
}

void PlayerControl::AutoFindController() {
    if (!_closestEatable) return;
    _GOclosest = _closestEatable;
    auto* const food = dynamic_cast<ObjScore*>(_GOclosest.Get());
    const auto* const box = food ? food->object.Get<engine::BoxCollider>() : nullptr;
    const Vec3 target = box ? box->WorldCenter() : _GOclosest->getTransform().Position();
    const Vec3 position = transform.Position();
    const float size = transform.LocalScale().x;
    MovePlayer(target * Vec3(1, 0, 1));

    const float distance = glm::distance(engine::Vec2(position.x, position.z), engine::Vec2(target.x, target.z));
    const float reach = size - _foodSize * 0.5f;
    const bool isReached = distance <= reach;
    if (isReached && food && distance <= reach * 0.25f) food->DisableCollision();
    const bool hasFallen = target.y < -2;
    if (isReached || hasFallen || !_GOclosest->getGameObject().IsActive() || IsNeedResetObject()) ResetAutoObjects();
}

void PlayerControl::MovePlayer(Vec3 target) {
    const Vec3 way = engine::Normalized(target - transform.Position());
    _direction = way * Vec3(1, 0, 1);
    if (_skin) _skin->RotateTo(_direction);
    const auto& joystick = LocalInformation::round.joystick;
    const float speed = joystick ? joystick->tmSpeed : 0;
    const Vec3 ahead = _skin && _skin->outline ? _skin->outline->transform.Forward() : _direction;
    const Vec3 next = transform.Position() + ahead * (speed * engine::Time::FrameTime());
    transform.SetPosition(next * Vec3(1, 0, 1));
}

bool PlayerControl::IsNeedResetObject() const {
    const HoleTable<int>& levels = LocalInformation::round.enemiesLevels;
    const IEatable* const target = _GOclosest.Get();
    return target && target != this && levels.Contains(*target) && levels.Get(*target) >= levels.Get(*this);
}

}
