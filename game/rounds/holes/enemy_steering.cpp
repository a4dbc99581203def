#include "engine/application/shared_state.h"
#include "engine/jobs/jobs.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/scenery/map_border.h"
#include "game/shell/additional_settings.h"
#include "game/shell/application_controller.h"
#include "game/skins/skin_view.h"

// Where a rival goes. The search for food runs on a worker, over a snapshot.
namespace game::rounds {

using engine::Random;
using engine::Ref;
using engine::Vec2;
using engine::Vec3;
using shell::ApplicationController;

namespace {

struct FoodPlace {
    Ref<ObjScore> food;
    Vec2 place;
    int level;
    bool isLive;
};
using FoodSnapshot = std::vector<FoodPlace>;

struct Snapshots {
    std::vector<std::shared_ptr<FoodSnapshot>> all;
    std::shared_ptr<FoodSnapshot> newest;
    std::int64_t frame = -1;  // of the newest
};
engine::SharedState<Snapshots> snapshots;

// All rivals that search in one frame share one. What no worker reads any more is written anew.
std::shared_ptr<const FoodSnapshot> TakeSnapshot() {
    auto& [all, newest, frame] = *snapshots;
    if (frame == engine::Time::FrameCount()) return newest;
    frame = engine::Time::FrameCount();
    newest = nullptr;
    const auto unread = std::ranges::find(all, 1, &std::shared_ptr<FoodSnapshot>::use_count);
    newest = unread != all.end() ? *unread : all.emplace_back(std::make_shared<FoodSnapshot>());
    newest->clear();
    for (const FoodModel& model : LocalInformation::round.foodModels) {
        const Vec3 position = model.food ? model.food->getPosition() : Vec3(0);
        newest->push_back({model.food, {position.x, position.z}, model.level, model.isLive && model.food});
    }
    return newest;
}

// The nearest that the level covers. Without any the first one, which is tested when it is reached.
std::size_t GetTargetFood(const FoodSnapshot& foods, Vec2 probe, int level) {
    std::size_t found = 0;
    float best = std::numeric_limits<float>::max();
    for (std::size_t i = 0; i < foods.size(); ++i) {
        if (!foods[i].isLive) continue;
        if (foods[i].level > level) break;  // the list rises by level
        const Vec2 way = foods[i].place - probe;
        const float distance = glm::dot(way, way);
        if (distance > best) continue;
        best = distance;
        found = i;
    }
    return found;
}

}

Vec3 Enemy::Ahead() const { return (transform.Position() + _direction * _size * 0.5f) * Vec3(1, 0, 1); }

float Enemy::Reach() const { return std::max(1.8f, (transform.LocalScale().x - foodSize) * 0.5f); }

engine::Routine Enemy::FindFoodProcess() {
    constexpr double pause = 0.5;
    while (true) {
        const std::shared_ptr<const FoodSnapshot> foods = TakeSnapshot();
        if (!foods->empty()) {
            const Vec3 ahead = Ahead();
            const auto search = [foods, probe = Vec2(ahead.x, ahead.z), own = level] { return GetTargetFood(*foods, probe, own); };
            const std::size_t found = co_await engine::OnWorker(search);
            SetTargetFood((*foods)[found].food.Get());
        }
        co_await engine::Seconds(pause);
    }
}

void Enemy::ForceFindClosestFood() {
    _closest = nullptr;
    const std::shared_ptr<const FoodSnapshot> foods = TakeSnapshot();
    if (foods->empty()) return;
    const Vec3 ahead = Ahead();
    const std::size_t found = GetTargetFood(*foods, {ahead.x, ahead.z}, level);
    SetTargetFood((*foods)[found].food.Get());
}

void Enemy::SetTargetFood(ObjScore* food) {
    _closest = food;
    ApplicationController::gameController->modeHandler->OnEnemyFindTarget(*this);
}

void Enemy::FindClosestEnemy() {
    const HoleTable<int>& levels = LocalInformation::round.enemiesLevels;
    const int own = levels.Get(*this);
    for (const auto& [hole, otherLevel] : levels) {
        IEatable* const other = hole.Get();
        if (!other || other == this || other->isStartImmortal || other->isImmortal || otherLevel >= own) continue;
        if (other == LocalInformation::player.Get()) {
            if (_waitSavePlayer || Random::Int(0, 100) >= _difficulty.priorityToEatPlayer) continue;
        }
        const Vec3 felt = other->getTransform().Position() * Vec3(1, 2, 1);
        if (glm::distance(transform.Position(), felt) < 3 * transform.LocalScale().x) _closest = hole;
    }
}

// It may have grown since it was chosen.
bool Enemy::IsOutgrownBy(const IEatable& target) const {
    const HoleTable<int>& levels = LocalInformation::round.enemiesLevels;
    return levels.Contains(target) && levels.Get(target) >= levels.Get(*this);
}

void Enemy::OnFrame() {
    if (engine::Time::FrameTime() == 0) return;  // below an open form
    if (_closest && IsOutgrownBy(*_closest)) ForceFindClosestFood();
    if (_closest && _closest->getGameObject().IsActive()) {
        FollowTarget();
        if (object.IsActive()) HuntPlayer();
    } else {
        Drift();
    }
    KeepOnMap(transform);
}

void Enemy::Drift() {
    constexpr int far = 5000;
    const Vec3 somewhere(Random::Int(-far, far), 0, Random::Int(-far, far));
    const float speed = _speed * _difficulty.speedMultiplier * (1 - _deceleratorSpeedMultiplier);
    TurnAndMove(engine::Normalized(somewhere - transform.Position()), 5, speed);
}

void Enemy::FollowTarget() {
    // What lies at the border is reached from as near as the hole may come.
    const Vec3 goal = NearestOnMap(transform, _closest->getTransform().Position() * Vec3(1, 0, 1));
    if (glm::distance(transform.Position(), goal) <= Reach()) {
        EatObject(_closest->getGameObject());
        return;
    }
    _direction = engine::Normalized(goal - transform.Position());
    const float balance = LocalInformation::round.enemiesSpeedKoef;
    const float speed = _speed * _difficulty.speedMultiplier * balance * _tutorialSpeedCoof * (1 - _deceleratorSpeedMultiplier);
    TurnAndMove(_direction, ApplicationController::settingsContainer->enemiesRotationSpeed * balance, speed);
}

void Enemy::TurnAndMove(Vec3 direction, float turnRate, float speed) {
    if (!_skinView || !_skinView->outline) return;
    _skinView->RotateTo(direction * Vec3(1, 0, 1), turnRate);
    const Vec3 next = transform.Position() + _skinView->outline->transform.Forward() * (speed * engine::Time::FrameTime());
    transform.SetPosition(next * Vec3(1, 0, 1));
}

void Enemy::HuntPlayer() {
    const auto& player = LocalInformation::player;
    if (!_eatPlayerDO || _waitSavePlayer || !player || player->isStartImmortal || player->isImmortal) return;
    const float distance = glm::distance(transform.Position(), player->transform.Position());
    if (!isHuntStarted) {
        if (distance > 3 * transform.LocalScale().x) return;
        isHuntStarted = true;
        _waitStopEatPlayer = StartRoutine(WaitStopEatPlayer());
        return;
    }
    const bool isBigger = LocalInformation::round.enemiesLevels.Get(*this) > LocalInformation::round.playerLevel;
    if (isBigger && distance >= Reach()) return;
    if (isBigger) EatObject(player->object);
    isHuntStarted = _eatPlayerDO = false;
    _waitStopEatPlayer.Stop();
}

engine::Routine Enemy::WaitStopEatPlayer() {
    const auto& settings = *ApplicationController::settingsContainer;
    co_await engine::Seconds(Random::Int(settings.waitStopEatPlayerMin, settings.waitStopEatPlayerMax));
    isHuntStarted = _eatPlayerDO = false;
    StartWaitingSavePlayer();
}

void Enemy::StartWaitingSavePlayer() {
    savingPlayer.Stop();
    savingPlayer = StartRoutine(WaitSavePlayer());
}

engine::Routine Enemy::WaitSavePlayer() {
    _waitSavePlayer = true;
    co_await engine::Seconds(Random::Int(3, 6));
    _waitSavePlayer = false;
}

void Enemy::ForgetPlayer() {
    _waitStopEatPlayer.Stop();
    isHuntStarted = _eatPlayerDO = false;
    if (_closest && _closest == LocalInformation::player.Get()) _closest = nullptr;
    if (object.IsActive()) StartWaitingSavePlayer();
}

void Enemy::ForgetEverything() {
    isHuntStarted = _eatPlayerDO = _waitSavePlayer = false;
    _deceleratorSpeedMultiplier = 0;
    _closest = nullptr;
    StopFreeze();
}

}
