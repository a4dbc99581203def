/*
 * Drops holes around the player that eat food and rivals for him. CreateHoles picks the places,
 * and for each one CreateHole flies a comet down, opens a crack and sets off EatFood and
 * KillEnemies. HolesTracker meanwhile closes cracks that the player comes close to, and
 * RemoveHoles closes the rest. The tasks share one cancellation source, and because objects can
 * vanish during any wait, references are tested again after it.
 */
#include "game/powers/falling_holes.h"

#include <cmath>
#include <limits>

#include "engine/drawing/particles.h"
#include "engine/maths/random.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/scenery/map_border.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/screen/crack_effect.h"
#include "game/shell/screen/effects.h"
#include "utilities/maths/vector_utility.h"

namespace game::powers {

using engine::CancellationToken;
using engine::Random;
using engine::Ref;
using engine::Task;
using engine::Vec3;
using rounds::LocalInformation;
using shell::CrackEffectView;

namespace {

engine::Delay Pause(int milliseconds, CancellationToken cancellation) {
    return {static_cast<double>(milliseconds), engine::Clock::Game, std::move(cancellation)};
}

float NearestDistance(const std::vector<Vec3>& positions, Vec3 position) {
    // With no positions yet the distance is huge, so the first candidate passes each test for
    // spacing.
    float nearest = std::numeric_limits<float>::max();
    for (const Vec3& each : positions) nearest = std::min(nearest, glm::distance(each, position));
    return nearest;
}

bool CanBeEaten(const Ref<rounds::Enemy>& rival) {
    const rounds::Round& round = LocalInformation::round;
    return rival && rival->object.IsActive() && !round.enemiesImmortal.Get(*rival) &&
           round.enemiesLevels.Get(*rival) < round.playerLevel();
}

}

Task<> FallingHoles::CreateHoles(float radius, int count) {
    const auto& player = LocalInformation::player;
    if (!player || !player->object.IsActive()) co_return;  // swallowed, he lies far outside the map
    // Further calls before RemoveHoles share the source, so one cancel ends them all.
    if (!ending) ending.emplace();
    const CancellationToken cancellation = ending->Token();
    constexpr float height = 15;
    const Vec3 middle = player->transform.Position();
    const float size = player->size() * radius;
    std::vector<Task<>> falling;
    for (const Vec3& position : CalculatePositions(middle, size, count)) {
        falling.push_back(CreateHole(middle + Vec3(0, height, 0), position, size, cancellation));
    }
    // One tracker serves all calls, as it goes over the whole list of cracks.
    if (!std::exchange(isTracking, true)) HolesTracker(cancellation);
    // Awaited only after all have been started, so they fall side by side and the slowest decides
    // when this ends.
    for (Task<>& each : falling) co_await each;
}

void FallingHoles::RemoveHoles() {
    constexpr float longestDelay = 2;
    // Cancelled first, so that no comet still in flight goes on to land while the lists are
    // emptied. Close takes no token and therefore still runs to its end afterwards.
    engine::CancellationSource::Reset(ending);
    isTracking = false;
    for (const Ref<engine::Object>& comet : comets) engine::Destroy(comet.Get());
    comets.clear();
    for (const Ref<CrackEffectView>& crack : cracks) Close(crack, Random::Float(0, longestDelay));
    cracks.clear();
}

// Gives back count places, or none if count is not positive. Real targets are taken as long as
// they fit, and CalculateEmptyPosition fills up what is left.
std::vector<Vec3> FallingHoles::CalculatePositions(Vec3 middle, float size, int count) {
    constexpr float reach = 1.75f;  // in sizes
    std::vector<Vec3> positions;
    const auto isFull = [&] { return static_cast<int>(positions.size()) >= count; };
    const auto tryAdd = [&](Vec3 position) {
        position.y = middle.y;
        // With a size of 4, a target must lie within 7 of the middle and more than 4 from each
        // place already taken. Height is levelled beforehand, so it doesn't count.
        if (glm::distance(position, middle) < reach * size && NearestDistance(positions, position) > size) positions.push_back(position);
    };
    const rounds::Round& round = LocalInformation::round;
    if (LocalInformation::player->IsEatEnemy) {
        for (const Ref<rounds::Enemy>& rival : round.enemies) {
            if (isFull()) break;
            if (CanBeEaten(rival)) tryAdd(rival->transform.Position());
        }
    }
    for (const rounds::FoodModel& model : round.foodModels) {
        if (isFull()) break;
        if (!model.isLive || !model.food) continue;
        // Stopping here, instead of skipping, relies on foodModels being sorted by rising level.
        if (model.level > round.playerLevel()) break;
        tryAdd(model.food->getPosition());
    }
    while (!isFull()) positions.push_back(CalculateEmptyPosition(positions, middle, size));
    return positions;
}

// The first one that is free, else the emptiest.
Vec3 FallingHoles::CalculateEmptyPosition(const std::vector<Vec3>& exclude, Vec3 middle, float size) {
    constexpr int tries = 8;
    constexpr float offsetScale = 1.25f;
    Vec3 best = middle;
    // Below any real distance, so the first try always replaces the middle, which is the player's
    // own place.
    float bestDistance = -1;
    for (int i = 0; i < tries && bestDistance <= size; ++i) {
        // The root spreads the points evenly over the disc; without it they would crowd at its
        // centre.
        const float angle = Random::Float(0, glm::two_pi<float>()), distance = std::sqrt(Random::Unit());
        const float side = Random::Chance(0.5f) ? 1.0f : -1.0f;  // away from the player's own hole
        const Vec3 offset(std::cos(angle) * distance + side, 0, std::sin(angle) * distance);
        // The unit disc is shifted by 1 to the left or right. At a size of 4 its centre lies 5
        // from the player and its far edge 10, before the point is brought back onto the map.
        const Vec3 position = rounds::NearestOnMap(LocalInformation::player->transform, middle + offset * offsetScale * size);
        const float free = NearestDistance(exclude, position);
        if (free > bestDistance) {
            best = position;
            bestDistance = free;
        }
    }
    return best;
}

Task<> FallingHoles::CreateHole(Vec3 top, Vec3 position, float size, CancellationToken cancellation) {
    const Ref<engine::Particles> comet = shell::MakeFrom<engine::Particles>(data.projectile, nullptr);
    comet->transform.SetPosition(top);
    comet->transform.SetLocalScale(Vec3(size / 4));
    comets.push_back(&comet->object);
    co_await engine::WithToken(engine::Tween(engine::MoveTo(comet->transform, position, Random::Float(0.4f, 0.8f))), cancellation);
    // RemoveHoles destroys comets in flight.
    if (!comet) co_return;
    comet->Stop();
    shell::ParticleSystemExtension::DestroyObjectOnPlayEnd(*comet);
    if (auto* const landing = shell::MakeFrom(data.explode, position)) landing->transform.SetLocalScale(Vec3(size / 2));
    co_await Pause(Random::Int(250, 350), cancellation);
    const auto& player = LocalInformation::player;
    if (!player) co_return;
    const Ref<CrackEffectView> crack = shell::MakeFrom<CrackEffectView>(data.crack, nullptr);
    crack->transform.SetPosition(position);
    crack->Generate();
    crack->Show(size);
    player->AddTempObject(crack->object);
    cracks.push_back(crack);
    // Not awaited, so CreateHoles ends when the holes have landed, not when they have finished
    // eating.
    EatFood(crack, size / 2, cancellation);
    // It stays last, since nothing of this object may be touched once the booster is gone.
    KillEnemies(crack->object, size / 2);  // may end the round, and this booster
}

void FallingHoles::KillEnemies(engine::Object& hole, float radius) {
    const Ref<rounds::PlayerControl> player = LocalInformation::player;
    if (!player->IsEatEnemy) return;
    const Vec3 position = hole.transform.Position();
    const std::vector<Ref<rounds::Enemy>> rivals = LocalInformation::round.enemies;  // modes may take an eaten one out
    for (const Ref<rounds::Enemy>& rival : rivals) {
        // Tested for each rival, because eating the one before may have removed the player or
        // changed what can be eaten.
        if (!player || !CanBeEaten(rival)) continue;
        if (glm::distance(rival->transform.Position(), position) < radius) player->EatEnemy(*rival, &hole);
    }
}

// Once. Then the pit closes, so that nobody takes it for a hole; the burst ground stays.
Task<> FallingHoles::EatFood(Ref<CrackEffectView> crack, float radius, CancellationToken cancellation) {
    constexpr int opens = 250, closes = 300;  // milliseconds
    const Vec3 position = crack->position();
    co_await Pause(opens, cancellation);
    // Collected first and then eaten one per frame, which spreads the work: 30 pieces take 30
    // frames. The loop below tests each again, as it may have been eaten elsewhere by then.
    std::vector<Ref<rounds::ObjScore>> below;
    for (const rounds::FoodModel& model : LocalInformation::round.foodModels) {
        if (model.level > LocalInformation::round.playerLevel()) break;
        if (!model.isLive || !model.food || !model.food->isActive) continue;
        if (utilities::maths::Vector3Utility::DistanceXZ(position, model.food->getPosition()) < radius) below.push_back(model.food);
    }
    for (const Ref<rounds::ObjScore>& food : below) {
        if (!LocalInformation::player || LocalInformation::round.end) co_return;
        if (food && food->isActive) LocalInformation::player->ScoreAddFood(*food, position);
        co_await engine::Frames(1, cancellation);
    }
    co_await Pause(closes, cancellation);
    if (crack) crack->ClosePit();
}

// Has no end of its own; cancelling during the pause is what stops it.
Task<> FallingHoles::HolesTracker(CancellationToken cancellation) {
    constexpr float hideDistance = 1.25f;  // in sizes of the player
    while (true) {
        std::erase_if(cracks, [](const Ref<CrackEffectView>& crack) {
            const auto& player = LocalInformation::player;
            if (!crack || !player) return true;
            const bool isNear = glm::distance(crack->position(), player->transform.Position()) < hideDistance * player->size();
            // Close holds its own reference, so the entry can leave the list at once. For a player
            // of size 4 this happens nearer than 5.
            if (isNear) Close(crack, 0);
            return isNear;
        });
        co_await Pause(250, cancellation);
    }
}

// The crack is taken by value, because callers drop their list entry while this still waits.
Task<> FallingHoles::Close(Ref<CrackEffectView> crack, float delay) {
    if (!crack) co_return;
    co_await crack->Hide(delay);
    if (!crack) co_return;
    co_await engine::Tween(engine::ScaleTo(crack->transform, 0, 0.15f));
    if (crack) engine::Destroy(&crack->object);
}

}
