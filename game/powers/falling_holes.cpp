#include "game/powers/falling_holes.h"

#include <cmath>
#include <limits>

#include "engine/drawing/particles.h"
#include "engine/maths/random.h"
#include "engine/physics/opening.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/scenery/map_border.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/screen/crack_effect.h"
#include "game/shell/screen/effects.h"
#include "game/skins/skin_view.h"
#include "game/skins/skins_data_base.h"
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

// One sees whose they are.
Ref<skins::SkinView> Dress(CrackEffectView& crack) {
    constexpr float madeFor = 0.9f;  // the radius of a hole's opening, by its scale
    const auto& look = shell::ApplicationController::run.skinsData->currentSkin().GetCurrentLevel().modelTemplate;
    auto* const made = shell::MakeFrom<skins::SkinView>(look, &crack.object);
    if (!made) return nullptr;
    made->transform.SetLocalScale(crack.object.Get<engine::Opening>()->radiusPerScale / madeFor);
    made->transform.SetRotation({1, 0, 0, 0});
    return made;
}

engine::Routine Swallow(rounds::ObjScore& food, Vec3 hole) {
    co_await food.physics.TipInto(hole);
    if (!LocalInformation::player) co_return;
    if (LocalInformation::round.end) food.EatFoodMath(hole, false);  // nothing counts any more
    else LocalInformation::player->ScoreAddFood(food, hole);
}

// What is too large to fall in drives across closed ground.
float RoomBetweenLargeOnes(Vec3 position, float radius) {
    const std::vector<rounds::FoodModel>& models = LocalInformation::round.foodModels;
    float room = 1;
    for (auto model = models.rbegin(); model != models.rend() && model->level > LocalInformation::round.playerLevel(); ++model) {
        if (!model->isLive || !model->food || !model->food->path()) continue;
        const float way = utilities::maths::Vector3Utility::DistanceXZ(position, model->food->getPosition());
        room = std::min(room, (way - model->food->size / 2) / radius);
    }
    return std::max(room, 0.0f);
}

}

Task<> FallingHoles::CreateHoles(float radius, int count) {
    const auto& player = LocalInformation::player;
    if (!player || !player->object.IsActive()) co_return;  // swallowed, he lies far outside the map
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
    const Ref<skins::SkinView> look = Dress(*crack);
    crack->Show(size);
    const int milliseconds = Random::Int(250, 350);  // until it is open
    engine::ScaleTo(crack->transform, size, static_cast<float>(milliseconds) / 1000).FromNow(size / 3).With(engine::Ease::QuadInOut);
    player->AddTempObject(crack->object);
    cracks.push_back(crack);
    EatFood(crack, look, size / 2);
    co_await Pause(milliseconds, cancellation);
}

void FallingHoles::KillEnemies(engine::Object& hole, float radius) {
    const Ref<rounds::PlayerControl> player = LocalInformation::player;
    if (!player->IsEatEnemy) return;
    const std::vector<Ref<rounds::Enemy>> rivals = LocalInformation::round.enemies;  // modes may take an eaten one out
    for (const Ref<rounds::Enemy>& rival : rivals) {
        if (!player || !CanBeEaten(rival)) continue;
        if (glm::distance(rival->transform.Position(), hole.transform.Position()) < radius) player->EatEnemy(*rival, &hole);
    }
}

// What stands there falls as soon as the widening hole reaches below its middle, and what drives there later, too: as long as
// anything of the hole is seen. Other holes fall into an open one.
Task<> FallingHoles::EatFood(Ref<CrackEffectView> crack, Ref<skins::SkinView> look, float radius) {
    while (true) {
        co_await engine::Frames(1);
        if (!crack || !LocalInformation::player || LocalInformation::round.end) co_return;
        const Vec3 position = crack->position();
        const float room = RoomBetweenLargeOnes(position, radius);
        if (look) look->MakeRoom(room);
        const float width = std::min(crack->transform.LocalScale().x / 2, radius), reach = width * room;
        for (const rounds::FoodModel& model : LocalInformation::round.foodModels) {
            if (model.level > LocalInformation::round.playerLevel()) break;
            if (!model.isLive || !model.food || !model.food->isActive) continue;
            if (utilities::maths::Vector3Utility::DistanceXZ(position, model.food->getPosition()) >= reach) continue;
            model.food->isActive = false;  // nobody else gets it now
            model.food->StartRoutine(Swallow(*model.food, position));
            if (look) look->Gulp();
        }
        if (width == radius) KillEnemies(crack->object, reach);  // may end the round, and this booster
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
