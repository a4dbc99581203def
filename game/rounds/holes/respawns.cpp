/*
 * Takes eaten holes off the map and brings them back at a spawn point, at once or after a wait,
 * and kicks the hole in last place. A rival goes through WaitRespawnEnemy to BringBack. The player
 * goes through WaitRespawnPlayer to DoRespawnPlayer, either directly or when the RespawnPlayer
 * event arrives. Levels stay in the round's tables meanwhile, so a hole comes back at the size it
 * had earned.
 */
#include "game/rounds/holes/respawns.h"

#include "engine/events/event_bus.h"
#include "engine/interface/joystick.h"
#include "engine/maths/random.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/hole_growth.h"
#include "game/rounds/holes/player_clone.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/spawn_point.h"
#include "game/rounds/holes/swallowed_hole.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/skin_ability.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/audio_system.h"

namespace game::rounds {

using engine::Vec3;
using shell::ApplicationController;
using shell::AudioSystemExtension;
using shell::GameEvents;
using shell::MakeFrom;

namespace {

using SortedScores = engine::RecycledVector<HoleTable<int>::Entry>;

// Hears when his countdown has ended.
struct WaitingPlayer {
    void ComeBack() { Respawns::DoRespawnPlayer(); }
};
// One object for the whole run, so that adding and removing the listener name the same one.
WaitingPlayer waiting;

const GameController& Settings() { return *LocalInformation::round.place; }

// The point is freed while the hole still hangs on it, before the parent is cleared.
void TakeOffTheMap(engine::Object& hole, float farAway) {
    hole.SetActive(false);
    SpawnPoint::Free(hole);
    hole.SetParent(nullptr);
    hole.transform.SetPosition({0, 0, -farAway});
}

void CreateSpawnEffect(Vec3 position, float size) {
    if (engine::Object* effect = MakeFrom(Settings().prefabsContainer->respawnEffect, position)) {
        effect->transform.SetLocalScale(size);
    }
}

// Holes leave the point that they came in at, and may stand on another one.
bool IsCovered(const SpawnPoint& point) {
    // A hole covers the points nearer than twice its scale: at scale 3, those within 6. Holes that
    // are off the map cover nothing.
    return std::ranges::any_of(LocalInformation::round.scores, [&](const auto& entry) {
        if (!entry.hole || !entry.hole->getGameObject().IsActive()) return false;
        const engine::Transform& hole = entry.hole->getTransform();
        return glm::distance(hole.Position(), point.transform.Position()) < 2 * hole.LocalScale().x;
    });
}

std::vector<engine::Ref<SpawnPoint>> FreePoints() {
    // A copy, so that the erasing leaves the shared list whole.
    std::vector<engine::Ref<SpawnPoint>> left = LocalInformation::spawnPoints;
    std::erase_if(left, [](const auto& point) { return !point || IsCovered(*point); });
    return left;
}

SpawnPoint* ChoosePoint() {
    SpawnPoint* const point = SpawnPoint::GetRandomEnablePoint(FreePoints());
    // When the free points offer none, a covered one is better than no return. The result can
    // still be null.
    return point ? point : SpawnPoint::GetRandomEnablePoint(LocalInformation::spawnPoints);
}

void BringBack(Enemy& enemy) {
    SpawnPoint* const point = ChoosePoint();
    // Without a point the rival stays off the map.
    if (!point) return;
    const float size = HoleGrowth::SizeOfLevel(LocalInformation::round.enemiesLevels.Get(enemy));
    enemy.object.SetParent(&point->object);
    enemy.transform.SetPosition(point->transform.Position());
    enemy.transform.SetLocalScale(size);
    point->SetEnableState(false);
    CreateSpawnEffect(point->transform.Position(), size);
    // Comes last, so the rival appears with its place and scale already set.
    enemy.object.SetActive(true);
}

// Copies the hole's place and scale, so it has to run before the hole is taken out.
void ShowKick(engine::Object& hole) {
    engine::Object* const kick = MakeFrom(Settings().prefabsContainer->kickEffect, hole.transform.Position());
    if (!kick) return;
    kick->transform.SetLocalScale(hole.transform.LocalScale());
    if (engine::Object* const outside = kick->Find("Outside")) SwallowedHole::Show(hole, *outside);
}

// Holds a reference and tests it after the wait, because the rival may be destroyed in the
// meantime.
engine::Routine BringBackAfter(engine::Ref<Enemy> enemy, float seconds) {
    co_await engine::Seconds(seconds);
    if (enemy) BringBack(*enemy);
}

}

// Drops the listener that WaitRespawnPlayer may have left, so that a late event doesn't bring the
// player back.
void Respawns::Forget() { engine::EventBus::Remove(GameEvents::RespawnPlayer, &waiting, &WaitingPlayer::ComeBack); }

// Returns false only when the player himself was last and the round has been ended. An empty table
// kicks nobody and returns true.
bool Respawns::KickLastPlace() {
    const SortedScores sorted = LocalInformation::round.scores.Sorted();
    if (sorted.empty()) return true;
    const engine::Ref<IEatable> last = sorted.back().hole;
    const IEatable* const player = LocalInformation::player.Get();
    // The player is tested first, since being last ends his round instead of removing his hole.
    if (player && last == player) {
        LocalInformation::round.End({.goal = RoundEnd::Goal::Missed, .cause = RoundEnd::Cause::Kicked});
        return false;
    }
    if (auto* const rival = dynamic_cast<Enemy*>(last.Get())) {
        ShowKick(rival->object);
        TakeOut(*rival);
        engine::Destroy(&rival->object);
    } else if (auto* const helper = dynamic_cast<PlayerClone*>(last.Get())) {
        helper->Burst();
    }
    return true;
}

// For good, unlike WaitRespawnEnemy: the level goes too, so there is no size left to come back
// with.
void Respawns::TakeOut(Enemy& rival) {
    LocalInformation::round.enemiesKills.Remove(rival);
    LocalInformation::round.enemiesLevels.Remove(rival);
    rival.DisableObject();
}

void Respawns::WaitRespawnEnemy(Enemy& enemy) {
    TakeOffTheMap(enemy.object, 100'000'000);
    // The kind of mode decides: one with a respawn time makes the rival wait, and in the others it
    // is back within this call.
    const auto* mode = dynamic_cast<const IHaveEnemyRespawn*>(LocalInformation::round.parameters);
    // The eater may be eaten meanwhile, so the round waits in its place.
    if (mode) {
        const auto seconds = static_cast<float>(mode->timeToRespawnEnemy());
        LocalInformation::round.gameManagerComp->StartRoutine(BringBackAfter(&enemy, seconds));
    } else {
        BringBack(enemy);
    }
}

// The player must exist here. DoRespawnPlayer undoes both steps, the joystick's and the hole's.
void Respawns::TakeOutPlayer() {
    if (const auto& joystick = LocalInformation::display.joystick) joystick->SetActivated(false);
    TakeOffTheMap(LocalInformation::player->object, 10'000);
    AudioSystemExtension::Play(Settings().soundsContainer->actionSounds.killPers);
}

void Respawns::WaitRespawnPlayer() {
    TakeOutPlayer();
    auto* const ability = TryGetAbility<skins::IQuickRespawnSkinAbility>();
    const bool isAtOnce = ability && ability->TryRespawnAtOnce();
    const bool hasToWait = !isAtOnce && dynamic_cast<const IHaveEnemyRespawn*>(LocalInformation::round.parameters);
    // If the countdown can't be shown, he comes back at once, as there would be no countdown to
    // wait for.
    if (!hasToWait || !LocalInformation::display.Show(Settings().prefabsContainer->deathmatchTimer)) return DoRespawnPlayer();
    engine::EventBus::Add(GameEvents::RespawnPlayer, &waiting, &WaitingPlayer::ComeBack);
}

void Respawns::DoRespawnPlayer() {
    // Done first, so that one countdown brings him back once. Direct calls come through here as
    // well, with no listener added.
    engine::EventBus::Remove(GameEvents::RespawnPlayer, &waiting, &WaitingPlayer::ComeBack);
    const engine::Ref<PlayerControl> player = LocalInformation::player;
    // A hole that is already back is left alone, so a second call does nothing.
    if (!player || player->object.IsActiveSelf()) return;

    Vec3 position;
    SpawnPoint* const point = GetSpawnPosition(position);
    CreateSpawnEffect(position, player->size());
    AudioSystemExtension::Play(ApplicationController::run.soundsController->actionSounds.respawn);
    player->object.SetParent(point ? &point->object : nullptr);
    player->transform.SetPosition(position);
    // Uses the size of his level, not the scale he was eaten at, so a growth that was cut short is
    // completed.
    player->transform.SetLocalScale(player->size());
    // Has to come before OnRespawn and DoPlayerImmortal: the draining stops on an inactive hole,
    // and immortality isn't given to one.
    player->object.SetActive(true);
    // Before OnRespawn, because a spirit switches the joystick off again there.
    EnableJoystick();
    player->OnRespawn();
    DoPlayerImmortal();
}

SpawnPoint* Respawns::GetSpawnPosition(Vec3& position) {
    // The middle of the map serves when there are no spawn points; the caller then gets null and
    // leaves the hole without a parent.
    position = {0, 0, 0};
    if (LocalInformation::spawnPoints.empty()) return nullptr;
    const auto free = FreePoints();
    // Picks among the uncovered points, or among all when each one is covered.
    const engine::Ref<SpawnPoint> point = engine::Random::Pick(free.empty() ? LocalInformation::spawnPoints : free);
    // Drops the height: a point at (4, 2, 7) puts him at (4, 0, 7).
    position = point->transform.Position() * Vec3(1, 0, 1);
    return point.Get();
}

void Respawns::EnableJoystick() {
    if (const auto& joystick = LocalInformation::display.joystick) {
        joystick->SetEnabled(true);
        joystick->SetActivated(true);
    }
}

void Respawns::DoPlayerImmortal() {
    if (const auto& player = LocalInformation::player) player->DoPlayerImmortal();
}

}
