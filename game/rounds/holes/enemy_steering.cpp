/*
 * Moves a rival and picks what she goes for. A routine takes a snapshot of the food, lets a worker
 * search it, sets the target and pauses; each frame then follows that target or, without one,
 * drifts. The hunt for the player runs beside this: _eatPlayerDO permits it, _isHuntStarted marks
 * it as running against a timer, and _waitSavePlayer bars it for a while. At the end of a frame
 * she is held on the map, and things leaning over her may fall in.
 */
#include "engine/application/shared_state.h"
#include "engine/drawing/debug_view.h"
#include "engine/jobs/jobs.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/scenery/map_border.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/skins/skin_view.h"
#include "utilities/extensions/routine_extension.h"

// Where a rival goes. The search for food runs on a worker, over a snapshot.
namespace game::rounds {

using engine::DebugView;
using engine::Random;
using engine::Ref;
using engine::Vec2;
using engine::Vec3;
using shell::ApplicationController;

// Place, level and liveness are copies, so the worker reads no object of the round; the reference
// is followed only after the search.
struct FoodPlace {
    Ref<ObjScore> food;
    Vec2 place;
    int level;
    bool isLive;
};

namespace {

using FoodSnapshot = std::vector<FoodPlace>;

// Lists are kept for reuse. The newest is held twice, here and among all.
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
    // Lets go of the last list first; otherwise this second hold would make it look as if it were
    // still being read.
    newest = nullptr;
    // A count of 1 means that only the pool holds the list. A running search holds it, too, so
    // slow workers make the pool grow instead of having their list rewritten.
    const auto unread = std::ranges::find(all, 1, &std::shared_ptr<FoodSnapshot>::use_count);
    newest = unread != all.end() ? *unread : all.emplace_back(std::make_shared<FoodSnapshot>());
    newest->clear();
    for (const FoodModel& model : LocalInformation::round.foodModels) {
        const Vec3 position = model.food ? model.food->getPosition() : Vec3(0);
        // Vanished food stays in as not live, which keeps the order of the round's list. The
        // searches below rely on that order when they stop at the first level that is too high.
        newest->push_back({model.food, {position.x, position.z}, model.level, model.isLive && model.food});
    }
    return newest;
}

}

// The nearest that the level covers. Without any the first one, which is tested when it is reached.
std::size_t Enemy::GetTargetFood(const std::vector<FoodPlace>& foods, Vec2 probe, int level) {
    // Index 0 is also the answer when nothing fits, so callers must not pass an empty list. The
    // method uses its arguments alone, which lets it run on a worker.
    std::size_t found = 0;
    float nearest = std::numeric_limits<float>::max();
    for (std::size_t i = 0; i < foods.size(); ++i) {
        if (!foods[i].isLive) continue;
        if (foods[i].level > level) break;  // the list rises by level
        const float distance = glm::distance(foods[i].place, probe);
        // Of two at the same distance the later one wins, which is never of a lower level.
        if (distance > nearest) continue;
        nearest = distance;
        found = i;
    }
    return found;
}

Vec2 Enemy::Ahead() const {
    // Measured from half her size ahead, so food in front wins over food as near behind her. At
    // size 4 that is 2 units.
    const Vec3 place = transform.Position() + _direction * _size * 0.5f;
    return {place.x, place.z};
}

// At scale 10, food of size 2 is reached from 4 units; at scale 3 it would be 0.5, so the lower
// bound of 1.8 holds.
float Enemy::Reach() const { return std::max(1.8f, (transform.LocalScale().x - foodSize) * 0.5f); }

engine::Routine Enemy::FindFoodProcess() {
    constexpr double pause = 0.5;
    while (true) {
        const std::shared_ptr<const FoodSnapshot> foods = TakeSnapshot();
        if (!foods->empty()) {
            LookBelow(*foods);
            // The search holds the list itself and copies of place and level: the list can't be
            // reused meanwhile, and the worker never touches her.
            const auto search = [foods, probe = Ahead(), own = level] { return GetTargetFood(*foods, probe, own); };
            const std::size_t choice = co_await engine::OnWorker(search);
            SetTargetFood((*foods)[choice].food.Get());
        }
        co_await engine::Seconds(pause);
    }
}

// What she may be below before the next look.
void Enemy::LookBelow(const std::vector<FoodPlace>& foods) {
    // Her own width plus the way she makes in a second, about twice what she covers before the
    // next look.
    const float near = transform.LocalScale().x + Speed();
    const Vec2 place(transform.Position().x, transform.Position().z);
    _leaning.Forget();
    for (const FoodPlace& food : foods) {
        if (food.level > level) break;
        if (food.isLive && glm::distance(food.place, place) < near && food.food) _leaning.Add(*food.food);
    }
}

void Enemy::ForceFindClosestFood() {
    // Cleared first, so that without any food she drifts instead of going on after the old target.
    _closest = nullptr;
    const std::shared_ptr<const FoodSnapshot> foods = TakeSnapshot();
    if (foods->empty()) return;
    // Searches right here, without a worker, so that she has a new target in the same frame.
    SetTargetFood((*foods)[GetTargetFood(*foods, Ahead(), level)].food.Get());
}

void Enemy::SetTargetFood(ObjScore* food) {
    _closest = food;
    // The mode hears of each choice; the size of the food, on which Reach depends, comes from
    // there.
    LocalInformation::round.rules->OnEnemyFindTarget(*this);
}

// Of several the last one that entered the round.
void Enemy::FindClosestEnemy() {
    for (const auto& [hole, level] : LocalInformation::round.enemiesLevels) {
        IEatable* const other = hole.Get();
        if (!other || !CanSwallow(*other)) continue;
        const bool isPlayer = other == LocalInformation::player.Get();
        // The draw starts at 0, so a priority of 0 rules him out. During a truce he is passed over
        // without a draw.
        if (isPlayer && (_waitSavePlayer || Random::Int(0, 100) >= _difficulty.priorityToEatPlayer)) continue;
        const Vec3 felt = other->getTransform().Position() * Vec3(1, 2, 1);
        // At scale 2 she notices holes within 6 units. If none is near enough, the target stays
        // what it was.
        if (glm::distance(transform.Position(), felt) < huntsWithin * transform.LocalScale().x) _closest = hole;
    }
}

bool Enemy::CanSwallow(const IEatable& hole) const {
    const HoleTable<int>& levels = LocalInformation::round.enemiesLevels;
    // Equal levels don't swallow each other, and either kind of protection is enough to keep a
    // hole out.
    return levels.Get(hole) < levels.Get(*this) && !hole.isStartImmortal && !hole.isImmortal;
}

bool Enemy::IsDanger() const {
    const auto& player = LocalInformation::player;
    if (!player || _waitSavePlayer || !CanSwallow(*player)) return false;
    return _eatPlayerDO || (_difficulty.priorityToEatPlayer > 0 && LocalInformation::round.rules->DoesHunt(*this));
}

void Enemy::OnFrame() {
    if (DebugView::IsOn()) {
        constexpr engine::Color plans(1, 0.4f, 0.3f, 1);
        DebugView::Ring(transform.Position(), Reach(), plans);
        if (_closest) DebugView::Line(transform.Position(), _closest->getTransform().Position(), plans);
    }
    if (engine::Time::FrameTime() == 0) return;  // below an open form
    // Food has no entry in the table of levels, so this tells holes from food.
    const bool isHole = _closest && LocalInformation::round.enemiesLevels.Contains(*_closest);
    if (isHole && !CanSwallow(*_closest)) ForceFindClosestFood();  // it has grown since it was chosen, or is protected
    if (_closest && _closest->getGameObject().IsActive()) {
        FollowTarget();
        // Following may end in a bite, and what that sets off may have switched her off.
        if (object.IsActive()) HuntPlayer();
    } else {
        Drift();
    }
    // After all movement and before the leaning things, which need her final place.
    KeepOnMap(transform);
    // She didn't aim for it, and it brings her nothing: how strong rivals are is a matter of their difficulty alone.
    ObjScore* const fallen = _leaning.Lean(transform.Position(), transform.LocalScale().x);
    if (fallen) fallen->EatFoodMath(transform.Position(), false);
}

void Enemy::Drift() {
    constexpr int far = 5000;
    // The point is drawn anew each frame, so her heading wavers instead of leading anywhere.
    const Vec3 somewhere(Random::Int(-far, far), 0, Random::Int(-far, far));
    const float speed = _speed * _difficulty.speedMultiplier * (1 - _deceleratorSpeedMultiplier);
    TurnAndMove(engine::Normalized(somewhere - transform.Position()), 5, speed);
}

float Enemy::Speed() const {
    const float balance = LocalInformation::round.enemiesSpeedKoef();
    // The slow-down is the share taken away: 0.3 leaves 70 percent of the speed.
    return _speed * _difficulty.speedMultiplier * balance * _tutorialSpeedCoof * (1 - _deceleratorSpeedMultiplier);
}

void Enemy::FollowTarget() {
    // What lies at the border is reached from as near as the hole may come.
    const Vec3 goal = NearestOnMap(transform, _closest->getTransform().Position() * Vec3(1, 0, 1));
    if (glm::distance(transform.Position(), goal) <= Reach()) {
        // The bite replaces the target, so the old goal must not be used after it.
        EatObject(_closest->getGameObject());
        return;
    }
    // Kept for Ahead, which places the next search in front of her.
    _direction = engine::Normalized(goal - transform.Position());
    const float balance = LocalInformation::round.enemiesSpeedKoef();
    TurnAndMove(_direction, ApplicationController::run.settingsContainer->enemiesRotationSpeed * balance, Speed());
}

void Enemy::TurnAndMove(Vec3 direction, float turnRate, float speed) {
    const bool isTimeHeld = engine::Time::FrameTime() == 0;  // rounding alone would move it, and the picture would never rest
    if (isTimeHeld || !_skinView || !_skinView->outline) return;
    constexpr float widestTurn = 2.5f;  // units; whoever turns wider circles around what lies beside her
    // The circle she turns in is speed divided by turn rate. At speed 20 the rate is raised to at
    // least 8, which keeps it to 2.5 units.
    _skinView->RotateTo(direction * Vec3(1, 0, 1), std::max(turnRate, speed / widestTurn));
    // She moves where her outline faces, not straight at the goal, so her way curves while she
    // turns.
    const Vec3 ahead = engine::Normalized(_skinView->outline->transform.Forward() * Vec3(1, 0, 1));
    const Vec3 next = transform.Position() + ahead * (speed * engine::Time::FrameTime());
    transform.SetPosition(next * Vec3(1, 0, 1));
}

// Whatever she goes for: as long as it lasts, she swallows the player if he gets into her reach.
void Enemy::HuntPlayer() {
    const auto& player = LocalInformation::player;
    // The permission alone isn't enough: a truce or the player's protection pauses the hunt
    // without ending it.
    if (!_eatPlayerDO || _waitSavePlayer || !player || player->isStartImmortal || player->isImmortal) return;
    const float distance = glm::distance(transform.Position(), player->transform.Position());
    if (!_isHuntStarted) {
        // At scale 2 it starts within 6 units. From the next frame on, distance no longer ends it,
        // only the timer, a bite or his growth.
        if (distance > huntsWithin * transform.LocalScale().x) return;
        _isHuntStarted = true;
        _waitStopEatPlayer = StartRoutine(WaitStopEatPlayer());
    } else if (!CanSwallow(*player)) {
        EndHunt();
    } else if (distance < Reach()) {
        EatObject(player->object);
        EndHunt();
    }
}

void Enemy::EndHunt() {
    // A timer left running would later cut off another hunt and begin a truce.
    _waitStopEatPlayer.Stop();
    _isHuntStarted = _eatPlayerDO = false;
}

engine::Routine Enemy::WaitStopEatPlayer() {
    const auto& settings = *ApplicationController::run.settingsContainer;
    co_await engine::Seconds(Random::Int(settings.waitStopEatPlayerMin, settings.waitStopEatPlayerMax));
    // Clears the flags itself, since EndHunt would stop the very routine that runs here, before
    // the truce has begun.
    _isHuntStarted = _eatPlayerDO = false;
    StartWaitingSavePlayer();
}

void Enemy::StartWaitingSavePlayer() {
    // A new truce replaces the one that runs; two timers would let the first end the second early.
    utilities::extensions::RoutineExtension::RestartRoutine(*this, _savingPlayer, WaitSavePlayer());
}

engine::Routine Enemy::WaitSavePlayer() {
    _waitSavePlayer = true;
    co_await engine::Seconds(Random::Int(3, 6));
    _waitSavePlayer = false;
}

void Enemy::ForgetPlayer() {
    EndHunt();
    // Only the player is dropped as a target; food or another rival stays.
    if (_closest && _closest == LocalInformation::player.Get()) _closest = nullptr;
    // Switched off she starts no routine.
    if (object.IsActive()) StartWaitingSavePlayer();
}

void Enemy::ForgetEverything() {
    EndHunt();
    // The routines that would take back truce and slow-down may not get to their end once she is
    // switched off, so both are reset here.
    _waitSavePlayer = false;
    _deceleratorSpeedMultiplier = 0;
    _closest = nullptr;
    _leaning.LetGo();
    StopFreeze();
}

}
