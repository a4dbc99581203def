/*
 * Runs a helper hole from its hop out of the player's hole to its end. In each frame it picks the
 * nearest food, the mode gets a chance to change that goal, and Follow then either moves towards
 * it or eats it. Its points and level live in the round's tables, keyed by the clone: CreateClone
 * enters them and OnDisabled takes them out. Food it eats is also passed to the player's
 * ScoreAddFood, so a bite counts for both.
 */
#include "game/rounds/holes/player_clone.h"

#include <limits>

#include "engine/interface/joystick.h"
#include "engine/maths/random.h"
#include "engine/time/time.h"
#include "engine/tweens/transform_tweens.h"
#include "game/boosters/boosters_controller.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/hole_growth.h"
#include "game/rounds/holes/name.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/swallowed_hole.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/ranking.h"
#include "game/rounds/scenery/map_border.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/skins/skin_view.h"
#include "game/skins/skins_data_base.h"
#include "utilities/extensions/routine_extension.h"

namespace game::rounds {

using engine::Random;
using engine::Ref;
using engine::Vec3;
using shell::ApplicationController;
using shell::MakeFrom;

namespace {

const GameController& Settings() { return *LocalInformation::round.place; }
BaseGameModeHandler& Mode() { return *LocalInformation::round.rules; }

float WayTo(const engine::Transform& hole, Vec3 place) { return glm::length((place - hole.Position()) * Vec3(1, 0, 1)); }

}

PlayerClone* PlayerClone::CreateClone(float size, int level) {
    return CreateClone(size, level, ApplicationController::run.skinsData->currentSkin().GetCurrentLevel().modelTemplate);
}

PlayerClone* PlayerClone::CreateClone(float size, int level, const Ref<engine::Object>& skinTemplate) {
    if (LocalInformation::round.end) return nullptr;  // the player has grown by the last bite
    PlayerControl& player = *LocalInformation::player;
    const Vec3 rim = player.transform.Position();
    auto* const clone = MakeFrom<PlayerClone>(Settings().prefabsContainer->playerClone, nullptr);
    if (!clone) return nullptr;
    // The player's hole destroys its temporary objects when it is destroyed itself, so a clone
    // can't outlast it.
    player.AddTempObject(clone->object);
    clone->object.name = "Clone";
    clone->_skin = MakeFrom<skins::SkinView>(skinTemplate, &clone->object);
    // A hole's points begin with its level.
    LocalInformation::round.enemiesLevels[*clone] = LocalInformation::round.scores[*clone] = level;

    constexpr float hop = 0.3f;
    engine::Transform& transform = clone->transform;
    transform.SetPosition(rim);
    transform.SetLocalScale(size);
    // Up to one size along each axis, so at most about 1.4 sizes away on the diagonal. The landing
    // place is worked out while the transform still has its full size, before the tween that grows
    // it begins.
    const Vec3 aside(Random::Float(-size, size), 0, Random::Float(-size, size));
    engine::MoveTo(transform, NearestOnMap(transform, rim + aside), hop).With(engine::Ease::CubicOut);
    engine::ScaleTo(transform, size, hop).FromNow(size / 4).With(engine::Ease::BackOut);
    MakeFrom(Settings().prefabsContainer->respawnEffect, &clone->object);
    return clone;
}

float PlayerClone::StartSize(int level) {
    if (LocalInformation::round.playerLevel() == 0) return LocalInformation::player->transform.LocalScale().x;
    // The level must have an entry in levelsLimits, as `at` throws otherwise.
    return Settings().levelsLimits.at(level) * Settings().holeSizeUpKoef * boosters::BoostersController::SizeKoef();
}

int PlayerClone::level() const { return LocalInformation::round.enemiesLevels.Get(*this); }

// The bite that brings it may be the round's last.
void PlayerClone::OnCreated() {
    GameManager::gameEnd.AddFunction(this, [this] { engine::Destroy(&object); });  // the result has no line for it
}

void PlayerClone::OnStarted() {
    const auto& joystick = LocalInformation::display.joystick;
    // Drawn once for each clone, up to a tenth slower or faster than the player, so that several
    // don't move in step. Without a joystick it stays where it is.
    _speed = joystick ? joystick->tmSpeed * Random::Float(0.9f, 1.1f) : 0;
}

void PlayerClone::OnFrame() {
    if (engine::Time::FrameTime() == 0) return;  // below an open form
    _closest = FindClosestFood();
    // Asked between the search and the move, so that a call of FindClosestEnemy from here replaces
    // the food that was just found.
    Mode().OnCloneFindTarget(*this);
    if (_closest) Follow();
    KeepOnMap(transform);
}

ObjScore* PlayerClone::FindClosestFood() const {
    const int own = level();
    const Vec3 position = transform.Position();
    const std::vector<FoodModel>& models = LocalInformation::round.foodModels;
    const FoodModel* closest = models.empty() ? nullptr : &models.front();
    // Squared distances on the ground are enough for comparing and need no root; height is left
    // out.
    float shortest = std::numeric_limits<float>::max();
    for (const FoodModel& model : models) {
        if (!model.isLive || !model.food) continue;
        if (model.level > own) break;  // the list rises by level
        const Vec3 way = model.food->getPosition() - position;
        const float squared = way.x * way.x + way.z * way.z;
        if (squared > shortest) continue;
        shortest = squared;
        closest = &model;
    }
    return closest ? closest->food.Get() : nullptr;
}

void PlayerClone::FindClosestEnemy() {
    const Round& round = LocalInformation::round;
    if (!LocalInformation::player || !LocalInformation::player->IsEatEnemy) return;
    // The first rival that qualifies is taken, not the nearest. At a scale of 2 it must be less
    // than 6 away, and its level must be below the clone's own: an equal one is passed over. If
    // none qualifies, the goal stays the food.
    for (const Ref<Enemy>& rival : round.enemies) {
        if (!rival || !rival->object.IsActive() || rival->isImmortal || rival->isStartImmortal) continue;
        if (round.enemiesImmortal.Get(*rival) || round.enemiesLevels.Get(*rival) >= level()) continue;
        if (WayTo(transform, rival->transform.Position()) >= 3 * transform.LocalScale().x) continue;
        _closest = rival;
        return;
    }
}

void PlayerClone::Follow() {
    // What lies at the border is reached from as near as the hole may come.
    const Vec3 goal = NearestOnMap(transform, _closest->getTransform().Position() * Vec3(1, 0, 1));
    // Small clones still reach 1.8 far: at a scale of 3 half would be only 1.5, while at 6 it is
    // 3. In a frame in which it eats, the clone doesn't move.
    if (WayTo(transform, goal) <= std::max(1.8f, transform.LocalScale().x * 0.5f)) {
        if (auto* const rival = dynamic_cast<Enemy*>(_closest.Get())) EatEnemy(*rival);
        else if (auto* const food = dynamic_cast<ObjScore*>(_closest.Get())) EatFood(*food);
        return;
    }
    const Vec3 way = engine::Normalized((goal - transform.Position()) * Vec3(1, 0, 1));
    if (_skin) _skin->RotateTo(way);
    const Vec3 ahead = _skin && _skin->outline ? _skin->outline->transform.Forward() : way;
    transform.SetPosition((transform.Position() + ahead * (_speed * engine::Time::FrameTime())) * Vec3(1, 0, 1));
}

void PlayerClone::EatFood(ObjScore& food) {
    // FindClosestFood may fall back on a thing that is inactive or above the clone's level; it is
    // refused here.
    if (!food.isActive || food.foodLevel > level()) return;
    // The clone's own points and level come before the player's share, because that may end the
    // round, and the end of the game destroys the clone.
    LocalInformation::round.scores[*this] += Settings().scoreEatFood.at(food.foodLevel);
    TryLevelUp();
    LocalInformation::player->ScoreAddFood(food, transform.Position());  // sorts the leaderboard, and may end the round
}

void PlayerClone::EatEnemy(Enemy& rival) {
    // The rival's level, place and size are read before the mode's hook gets the rival and can
    // change them.
    LocalInformation::round.scores[*this] += Settings().scoreEatEnemy.at(LocalInformation::round.enemiesLevels.Get(rival));
    TryLevelUp();
    rival.CreateDeathEffect(rival.transform.Position(), rival.transform.LocalScale());
    SwallowedHole::Show(rival.object, object);
    Mode().OnCloneEatEnemy(*this, rival);
    Ranking::ResortScores(Mode().ranking());
}

void PlayerClone::TryLevelUp() {
    const std::vector<int>& thresholds = Settings().scoreInLevel;
    const int now = level();
    // An entry is the score needed to leave that level, and the last one isn't used: with 5
    // entries the clone stops at level 4. One call raises it by one level at most, so a gain that
    // passes two thresholds needs another bite for the second.
    if (now >= static_cast<int>(thresholds.size()) - 1 || LocalInformation::round.scores.Get(*this) < thresholds[now]) return;
    LocalInformation::round.enemiesLevels[*this] = now + 1;
    // A hop still under way is finished first, as its tween would write the scale at the same time
    // as the growth. An unfinished growth is stopped, and the new one goes on from the scale
    // reached so far.
    engine::Tweens::Complete(transform);
    _growing.Stop();
    const float size = HoleGrowth::SizeOfLevel(now + 1) * boosters::BoostersController::SizeKoef();
    _growing = StartRoutine(HoleGrowth::LevelUpPlayer(this, transform.LocalScale().x, size));
    if (auto* const label = object.Get<Name>()) label->UpdateName();
}

void PlayerClone::EnableImmortal(float seconds) {
    utilities::extensions::RoutineExtension::RestartRoutine(*this, _immortality, ImmortalFor(seconds));
}

engine::Routine PlayerClone::ImmortalFor(float seconds) {
    isStartImmortal = true;
    // After a restart the effect of the stopped run is still there and is used again, so there is
    // never a second one.
    if (!_immortalParticle) _immortalParticle = MakeFrom(Settings().prefabsContainer->immortalEffect, &object);
    co_await engine::Seconds(seconds);
    isStartImmortal = false;
    engine::Destroy(_immortalParticle.Get());
}

void PlayerClone::Burst() {
    // Made at a place in the world and not below the clone, so that it outlives the object
    // destroyed next.
    if (auto* const effect = MakeFrom(Settings().prefabsContainer->cloneBurst, transform.Position())) {
        effect->transform.SetLocalScale(transform.LocalScale());
    }
    engine::Destroy(&object);
}

void PlayerClone::OnDisabled() {
    // Table entries don't go with their hole; left here, they would still be walked by whatever
    // goes through the tables.
    LocalInformation::round.scores.Remove(*this);
    LocalInformation::round.enemiesLevels.Remove(*this);
}

}
