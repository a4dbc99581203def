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
    if (!player) co_return;
    if (!ending) ending.emplace();
    const CancellationToken cancellation = ending->Token();
    constexpr float height = 15;
    const Vec3 middle = player->transform.Position();
    const float size = player->size() * radius;
    std::vector<Task<>> falling;
    for (const Vec3& position : CalculatePositions(middle, size, count)) {
        falling.push_back(CreateHole(middle + Vec3(0, height, 0), position, size, cancellation));
    }
    if (!std::exchange(isTracking, true)) HolesTracker(cancellation);
    for (Task<>& each : falling) co_await each;
}

void FallingHoles::RemoveHoles(float longestDelay) {
    engine::CancellationSource::Reset(ending);
    isTracking = false;
    for (const Ref<engine::Object>& comet : comets) engine::Destroy(comet.Get());
    comets.clear();
    for (const Ref<CrackEffectView>& crack : cracks) Close(crack, Random::Float(0, longestDelay));
    cracks.clear();
}

std::vector<Vec3> FallingHoles::CalculatePositions(Vec3 middle, float size, int count) {
    constexpr float reach = 1.75f;  // in sizes
    std::vector<Vec3> positions;
    const auto isFull = [&] { return static_cast<int>(positions.size()) >= count; };
    const auto tryAdd = [&](Vec3 position) {
        position.y = middle.y;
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
    float bestDistance = -1;
    for (int i = 0; i < tries && bestDistance <= size; ++i) {
        const float angle = Random::Float(0, glm::two_pi<float>()), distance = std::sqrt(Random::Unit());
        const float side = Random::Chance(0.5f) ? 1.0f : -1.0f;  // away from the player's own hole
        const Vec3 offset(std::cos(angle) * distance + side, 0, std::sin(angle) * distance);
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
    if (!comet) co_return;
    comet->Stop();
    shell::ParticleSystemExtension::DestroyObjectOnPlayEnd(*comet);
    if (auto* const landing = shell::MakeFrom(data.explode, position)) landing->transform.SetLocalScale(Vec3(size / 2));
    const auto& player = LocalInformation::player;
    if (!player) co_return;
    const Ref<CrackEffectView> crack = shell::MakeFrom<CrackEffectView>(data.crack, nullptr);
    crack->transform.SetPosition(position);
    crack->Generate();
    crack->Show(size);
    const int milliseconds = Random::Int(250, 350);  // until it is open
    engine::ScaleTo(crack->transform, size, static_cast<float>(milliseconds) / 1000).FromNow(size / 3).With(engine::Ease::QuadInOut);
    player->AddTempObject(crack->object);
    cracks.push_back(crack);
    EatFood(crack, position, size / 2, cancellation);
    co_await Pause(milliseconds, cancellation);

    if (!LocalInformation::player) co_return;
    KillEnemies(position, size / 2);  // may end the round, and this booster
}

void FallingHoles::KillEnemies(Vec3 position, float radius) {
    const Ref<rounds::PlayerControl> player = LocalInformation::player;
    if (!player->IsEatEnemy) return;
    const std::vector<Ref<rounds::Enemy>> rivals = LocalInformation::round.enemies;  // modes may take an eaten one out
    for (const Ref<rounds::Enemy>& rival : rivals) {
        if (player && CanBeEaten(rival) && glm::distance(rival->transform.Position(), position) < radius) player->EatEnemy(*rival);
    }
}

// What stands there falls as soon as the widening hole reaches below its middle.
Task<> FallingHoles::EatFood(Ref<CrackEffectView> crack, Vec3 position, float radius, CancellationToken cancellation) {
    float reach = 0;
    while (reach < radius) {
        co_await engine::Frames(1, cancellation);
        if (!crack) co_return;
        reach = std::min(crack->transform.LocalScale().x / 2, radius);
        const std::vector<rounds::FoodModel>& models = LocalInformation::round.foodModels;
        for (std::size_t i = 0; i < models.size(); ++i) {  // a bite may end the round
            const rounds::FoodModel& model = models[i];
            if (!LocalInformation::player || model.level > LocalInformation::round.playerLevel()) break;
            if (!model.isLive || !model.food) continue;
            if (utilities::maths::Vector3Utility::DistanceXZ(position, model.food->getPosition()) >= reach) continue;
            LocalInformation::player->ScoreAddFood(*model.food, position);
        }
    }
}

Task<> FallingHoles::HolesTracker(CancellationToken cancellation) {
    constexpr float hideDistance = 1.25f;  // in sizes of the player
    while (true) {
        std::erase_if(cracks, [](const Ref<CrackEffectView>& crack) {
            const auto& player = LocalInformation::player;
            if (!crack || !player) return true;
            const bool isNear = glm::distance(crack->position(), player->transform.Position()) < hideDistance * player->size();
            if (isNear) Close(crack, 0);
            return isNear;
        });
        co_await Pause(250, cancellation);
    }
}

Task<> FallingHoles::Close(Ref<CrackEffectView> crack, float delay) {
    if (!crack) co_return;
    co_await crack->Hide(delay);
    if (!crack) co_return;
    co_await engine::Tween(engine::ScaleTo(crack->transform, 0, 0.15f));
    if (crack) engine::Destroy(&crack->object);
}

}
