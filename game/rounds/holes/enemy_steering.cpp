#include "engine/application/shared_state.h"
#include "engine/drawing/debug_view.h"
#include "engine/jobs/jobs.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "engine/physics/opening.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/rivalry.h"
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

struct FoodPlace {
    Ref<ObjScore> food;
    Vec2 place;
    int level;
    bool isLive;
};

namespace {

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

}

struct FoodChoice {
    std::size_t index;
    Vec2 feast;
};

// What a rival looks at when it chooses where to go. Without sense that is the way alone.
struct FoodSearch {
    Vec2 probe{0};
    Vec2 feast{0};
    int level = 0;
    float sense = 0;  // 0 to 1
    std::array<float, 32> worth{};  // by level, for this much sense

    // The best that the level covers. Without any the first one, which is tested when it is reached.
    std::size_t GetTargetFood(const FoodSnapshot& foods) const {
        std::size_t found = 0;
        float best = std::numeric_limits<float>::max();
        for (std::size_t i = 0; i < foods.size(); ++i) {
            if (!foods[i].isLive) continue;
            if (foods[i].level > level) break;  // the list rises by level
            // On the way to the feast the smaller things are welcome, too.
            const float way = glm::distance(foods[i].place, probe) + sense * (2 + 0.5f * glm::distance(foods[i].place, feast));
            const float cost = way / worth[foods[i].level];
            if (cost > best) continue;
            best = cost;
            found = i;
        }
        return found;
    }

    // The part of the map that gives most for the time that it takes.
    Vec2 Feast(const FoodSnapshot& foods) const {
        constexpr int cells = 32;
        constexpr float cell = 14;  // units; a full-grown hole clears it in passing
        std::array<float, cells * cells> sums{};
        const auto indexOf = [](float place) { return std::clamp(static_cast<int>(std::floor(place / cell)) + cells / 2, 0, cells - 1); };
        for (const FoodPlace& food : foods) {
            if (!food.isLive) continue;
            if (food.level > level) break;
            sums[indexOf(food.place.y) * cells + indexOf(food.place.x)] += worth[food.level];
        }
        Vec2 best = probe;
        float most = 0;
        for (int i = 0; i < cells * cells; ++i) {
            if (sums[i] == 0) continue;
            const Vec2 middle = (Vec2(i % cells, i / cells) - (cells / 2 - 0.5f)) * cell;
            const float rate = sums[i] / (glm::distance(middle, probe) + 2 * cell);
            if (rate <= most) continue;
            most = rate;
            best = middle;
        }
        return best;
    }
};

FoodSearch Enemy::BeginSearch() const {
    constexpr float farthest = 20;  // things; nobody has more sense
    const Vec3 ahead = Ahead();
    FoodSearch search{.probe = {ahead.x, ahead.z}, .feast = _feast, .level = level};
    search.sense = std::clamp(static_cast<float>(_difficulty.foresight - 1) / (farthest - 1), 0.0f, 1.0f);
    const std::vector<int>& points = LocalInformation::round.place->scoreEatFood;
    search.worth.fill(1);
    for (std::size_t i = 0; i < std::min(points.size(), search.worth.size()); ++i) {
        search.worth[i] = std::pow(static_cast<float>(std::max(points[i], 1)), search.sense);
    }
    return search;
}

Vec3 Enemy::Ahead() const { return (transform.Position() + _direction * _size * 0.5f) * Vec3(1, 0, 1); }

float Enemy::Reach(float size) const { return std::max(1.8f, (transform.LocalScale().x - size) * 0.5f); }

// Whatever she is after.
float Enemy::ReachOfPlayer() const { return Reach(static_cast<float>(LocalInformation::round.playerLevel())); }

engine::Routine Enemy::FindFoodProcess() {
    constexpr double pause = 0.5;
    while (true) {
        const std::shared_ptr<const FoodSnapshot> foods = TakeSnapshot();
        if (!foods->empty()) {
            LookBelow(*foods);
            const auto search = [foods, look = BeginSearch()] {
                FoodSearch known = look;
                if (known.sense > 0) known.feast = known.Feast(*foods);
                return FoodChoice{known.GetTargetFood(*foods), known.feast};
            };
            const FoodChoice choice = co_await engine::OnWorker(search);
            _feast = choice.feast;
            SetTargetFood((*foods)[choice.index].food.Get());
        }
        co_await engine::Seconds(pause);
    }
}

// What she may be below before the next look.
void Enemy::LookBelow(const std::vector<FoodPlace>& foods) {
    const float near = transform.LocalScale().x + Speed();
    const Vec2 place(transform.Position().x, transform.Position().z);
    _leaning.Forget();
    for (const FoodPlace& food : foods) {
        if (food.level > level) break;
        if (food.isLive && glm::distance(food.place, place) < near && food.food) _leaning.Add(*food.food);
    }
}

void Enemy::ForceFindClosestFood() {
    _closest = nullptr;
    const std::shared_ptr<const FoodSnapshot> foods = TakeSnapshot();
    if (foods->empty()) return;
    SetTargetFood((*foods)[BeginSearch().GetTargetFood(*foods)].food.Get());
}

void Enemy::SetTargetFood(ObjScore* food) {
    _closest = food;
    LocalInformation::round.rules->OnEnemyFindTarget(*this);
}

void Enemy::FindClosestEnemy() {
    const HoleTable<int>& levels = LocalInformation::round.enemiesLevels;
    const int own = levels.Get(*this);
    const int appetite = LocalInformation::round.rules->pursuit() > 0 ? _difficulty.priorityToEatPlayer : 0;  // for the player, in percent
    float nearest = huntsWithin * transform.LocalScale().x * LocalInformation::round.rules->greed();
    for (const auto& [hole, otherLevel] : levels) {
        IEatable* const other = hole.Get();
        if (!other || other == this || other->isStartImmortal || other->isImmortal || otherLevel >= own) continue;
        const bool isPlayer = other == LocalInformation::player.Get();
        const bool isOnTrail = isPlayer && _isHuntStarted;
        if (isPlayer && (_waitSavePlayer || (!isOnTrail && Random::Int(0, 100) >= appetite))) continue;
        const Vec3 felt = other->getTransform().Position() * Vec3(1, 2, 1);
        const float distance = glm::distance(transform.Position(), felt);
        if (!isOnTrail && distance >= nearest) continue;
        nearest = std::min(nearest, distance);
        _closest = hole;
        if (isPlayer && LocalInformation::round.rules->isPlayerHunted()) {
            StartHunt();
            return;  // smaller prey on the way doesn't count
        }
    }
}

// It may have grown since it was chosen.
bool Enemy::IsOutgrownBy(const IEatable& target) const {
    const HoleTable<int>& levels = LocalInformation::round.enemiesLevels;
    return levels.Contains(target) && levels.Get(target) >= levels.Get(*this);
}

void Enemy::OnFrame() {
    if (DebugView::IsOn()) {
        constexpr engine::Color plans(1, 0.4f, 0.3f, 1);
        DebugView::Ring(transform.Position(), Reach(foodSize), plans);
        if (_closest) DebugView::Line(transform.Position(), _closest->getTransform().Position(), plans);
    }
    if (engine::Time::FrameTime() == 0) return;  // below an open form
    if (_closest && IsOutgrownBy(*_closest)) ForceFindClosestFood();
    if (const Vec3 way = WayOut(); way != Vec3(0)) {
        TurnAndMove(way, ApplicationController::run.settingsContainer->enemiesRotationSpeed, Speed());
    } else if (_bump.IsTakenAback() && _skinView && LocalInformation::player) {
        _skinView->RotateTo((LocalInformation::player->transform.Position() - transform.Position()) * Vec3(1, 0, 1));
    } else if (_closest && _closest->getGameObject().IsActive()) {
        FollowTarget();
        if (object.IsActive()) HuntPlayer();
    } else {
        Drift();
    }
    KeepOnMap(transform);
    SlideIn();
    _bump.OnFrame();
    // She didn't aim for it, and it brings her nothing: how strong rivals are is a matter of their difficulty alone.
    ObjScore* const fallen = _leaning.Lean(transform.Position(), transform.LocalScale().x);
    if (fallen) fallen->EatFoodMath(transform.Position(), false);
}

const engine::Opening* Enemy::PitForHer() const {
    const auto& player = LocalInformation::player;
    const bool isSafe = !player || !player->object.IsActive() || LocalInformation::round.enemiesImmortal.Get(*this);
    return !isSafe && RivalryWith(*this) == Rivalry::Prey ? player->object.Get<engine::Opening>() : nullptr;
}

bool Enemy::IsBitten() const {
    const engine::Opening* const pit = PitForHer();
    const auto* const own = object.Get<engine::Opening>();
    return pit && own && glm::distance(pit->transform.Position(), transform.Position()) < pit->Radius() + own->Radius();
}

// She hangs over the player's pit and is small enough for it: like all that has lost its support she tips, runs in
// vain and slides towards its middle, where she is swallowed.
void Enemy::SlideIn() {
    const auto& player = LocalInformation::player;
    if (!_skinView || !player) return;
    const Vec3 way = player->transform.Position() - transform.Position();
    const engine::Opening* const pit = PitForHer();
    const auto* const own = object.Get<engine::Opening>();
    constexpr float hangsOver = 0.5f;  // of her radius
    const float from = pit && own ? pit->Radius() + hangsOver * own->Radius() : 0;
    _footingLost = pit ? LeaningThings::Amount(glm::length(way), from, player->ReachOf(*this)) : 0;
    _skinView->TipTowards(way, _footingLost);
    const float pull = ApplicationController::run.settingsContainer->pitPullsPrey * player->transform.LocalScale().x;
    const float step = std::min(pull * _footingLost * engine::Time::FrameTime(), glm::length(way));
    if (step > 0) transform.SetPosition(transform.Position() + engine::Normalized(way) * step);
}

void Enemy::Drift() {
    constexpr int far = 5000;
    const Vec3 somewhere(Random::Int(-far, far), 0, Random::Int(-far, far));
    const float speed = _speed * _difficulty.speedMultiplier * (1 - _deceleratorSpeedMultiplier);
    TurnAndMove(engine::Normalized(somewhere - transform.Position()), 5, speed);
}

float Enemy::Speed() const {
    const float balance = LocalInformation::round.enemiesSpeedKoef();
    return _speed * _difficulty.speedMultiplier * balance * _tutorialSpeedCoof * (1 - _deceleratorSpeedMultiplier) * (1 - _footingLost);
}

// The more it thinks ahead, the earlier it turns away.
Vec3 Enemy::WayOut() const {
    if (_difficulty.foresight <= 1) return Vec3(0);
    const HoleTable<int>& levels = LocalInformation::round.enemiesLevels;
    const int own = levels.Get(*this);
    const float reach = 0.7f + 0.03f * static_cast<float>(_difficulty.foresight);  // in scales of the larger one
    for (const auto& [hole, otherLevel] : levels) {
        IEatable* const other = hole.Get();
        if (!other || otherLevel <= own || !other->getGameObject().IsActive()) continue;
        const Vec3 away = (transform.Position() - other->getTransform().Position()) * Vec3(1, 0, 1);
        if (glm::length(away) < reach * other->getTransform().LocalScale().x) return engine::Normalized(away);
    }
    return Vec3(0);
}

void Enemy::FollowTarget() {
    // What lies at the border is reached from as near as the hole may come.
    const Vec3 goal = NearestOnMap(transform, _closest->getTransform().Position() * Vec3(1, 0, 1));
    if (glm::distance(transform.Position(), goal) <= Reach(foodSize)) {
        EatObject(_closest->getGameObject());
        return;
    }
    _direction = _bump.Past(engine::Normalized(NearestOnMap(transform, WhereToMeet(*_closest)) - transform.Position()));
    const float balance = LocalInformation::round.enemiesSpeedKoef();
    TurnAndMove(_direction, ApplicationController::run.settingsContainer->enemiesRotationSpeed * balance, Speed());
}

// Prey runs on while she comes: the more she thinks ahead, the less she trails behind it.
Vec3 Enemy::WhereToMeet(IEatable& target) {
    const Vec3 place = target.getTransform().Position() * Vec3(1, 0, 1);
    const Vec3 before = std::exchange(_targetPlace, place);
    const bool isNew = std::exchange(_followed, &target) != &target;
    if (isNew || !LocalInformation::round.enemiesLevels.Contains(target)) return place;
    constexpr float step = 0.1f;  // seconds
    const float ahead = std::min(step * static_cast<float>(_difficulty.foresight - 1),
                                 glm::distance(place, transform.Position()) / std::max(Speed(), 1.0f));
    return place + (place - before) * (ahead / engine::Time::FrameTime());
}

void Enemy::TurnAndMove(Vec3 direction, float turnRate, float speed) {
    const bool isTimeHeld = engine::Time::FrameTime() == 0;  // rounding alone would move it, and the picture would never rest
    if (isTimeHeld || !_skinView || !_skinView->outline) return;
    constexpr float usual = 20;  // units a second; whoever is faster would circle around what lies ahead
    _skinView->RotateTo(direction * Vec3(1, 0, 1), turnRate * std::max(1.0f, speed / usual));
    const Vec3 ahead = engine::Normalized(_skinView->outline->transform.Forward() * Vec3(1, 0, 1));
    const Vec3 next = transform.Position() + ahead * (speed * engine::Time::FrameTime());
    transform.SetPosition(next * Vec3(1, 0, 1));
}

bool Enemy::IsAfterPlayer() const { return _isHuntStarted || (_closest && _closest == LocalInformation::player.Get()); }

bool Enemy::SparesPlayer() const {
    const auto& player = LocalInformation::player;
    return _waitSavePlayer || !player || player->isStartImmortal || player->isImmortal;
}

// Who gets into her mouth is swallowed, hunted or not: her label says so. A moment is left to get out again.
void Enemy::HuntPlayer() {
    const auto& player = LocalInformation::player;
    const float inMouth = std::exchange(_hadInMouth, 0.0f);
    if (SparesPlayer()) return;
    const bool isDanger = RivalryWith(*this) == Rivalry::Danger;
    const float distance = glm::distance(transform.Position(), player->transform.Position());
    constexpr float stays = 0.4f;  // seconds
    if (isDanger && distance < ReachOfPlayer()) _hadInMouth = inMouth + engine::Time::FrameTime();
    if (_hadInMouth > (_isHuntStarted ? 0 : stays)) {
        EatObject(player->object);
    } else if (!_eatPlayerDO) {
        return;
    } else if (!_isHuntStarted) {
        if (distance <= huntsWithin * transform.LocalScale().x && LocalInformation::round.rules->pursuit() > 0) StartHunt();
        return;
    } else if (isDanger) {
        return;
    }
    _waitStopEatPlayer.Stop();
    EndHunt();
}

void Enemy::StartHunt() {
    if (std::exchange(_isHuntStarted, true)) return;
    _eatPlayerDO = true;
    _waitStopEatPlayer = StartRoutine(WaitStopEatPlayer());
}

void Enemy::EndHunt() {
    TakeOffGiantSuit();  // looks anew whether she is larger than the player
    _isHuntStarted = _eatPlayerDO = false;
}

engine::Routine Enemy::WaitStopEatPlayer() {
    const auto& settings = *ApplicationController::run.settingsContainer;
    co_await engine::Seconds(Random::Int(settings.waitStopEatPlayerMin, settings.waitStopEatPlayerMax));
    EndHunt();
    StartWaitingSavePlayer();
}

void Enemy::StartWaitingSavePlayer() {
    utilities::extensions::RoutineExtension::RestartRoutine(*this, _savingPlayer, WaitSavePlayer());
}

engine::Routine Enemy::WaitSavePlayer() {
    _waitSavePlayer = true;
    co_await engine::Seconds(Random::Int(3, 6));
    _waitSavePlayer = false;
}

void Enemy::ForgetPlayer() {
    _waitStopEatPlayer.Stop();
    EndHunt();
    if (_closest && _closest == LocalInformation::player.Get()) _closest = nullptr;
    if (object.IsActive()) StartWaitingSavePlayer();
}

void Enemy::ForgetEverything() {
    EndHunt();
    _waitSavePlayer = false;
    _deceleratorSpeedMultiplier = 0;
    _closest = _followed = nullptr;
    _leaning.LetGo();
    _bump.Forget();
    StopFreeze();
}

}
