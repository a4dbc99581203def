/*
 * Carries the player's hole through a round: it keeps the hole on the map, frees things that come
 * near, and works through what follows from a bite. Food arrives in ScoreAddFood, from clones too,
 * and rivals in EatEnemy. Both inform the mode and other listeners and call ScoreAddReaction late,
 * since that can change the hole or end the round. What is registered as a temporary object lives
 * no longer than the hole.
 */
#include "game/rounds/holes/player_control.h"

#include "engine/drawing/camera.h"
#include "engine/drawing/debug_view.h"
#include "engine/events/event_bus.h"
#include "engine/interface/joystick.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "engine/physics/collider.h"
#include "engine/physics/opening.h"
#include "engine/physics/swallowing.h"
#include "engine/time/time.h"
#include "game/boosters/boosters_controller.h"
#include "game/rounds/food/food_finds.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/hole_camera.h"
#include "game/rounds/holes/hole_growth.h"
#include "game/rounds/holes/respawns.h"
#include "game/rounds/holes/swallowed_hole.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/difficulty.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/scenery/map_border.h"
#include "game/rounds/skin_ability.h"
#include "game/rounds/tasks/in_game_task_data.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/sound/feedback.h"
#include "game/skins/skin_view.h"

namespace game::rounds {

using engine::DebugView;
using engine::EventBus;
using engine::Object;
using engine::Ref;
using engine::Vec3;
using shell::ApplicationController;
using shell::AudioSystemExtension;
using shell::Feedback;
using shell::GameEvents;
using shell::MakeFrom;

namespace {

const GameController& Settings() { return *LocalInformation::round.place; }

}

void PlayerControl::ConnectDependencies(engine::Camera& camera) {
    if (auto* follower = camera.object.Get<HoleCamera>()) follower->SetTarget(&object);
    if (const auto& joystick = LocalInformation::display.joystick) {
        joystick->SetTarget(&object);
        // The joystick reports its moves by itself, so the border is checked right after each one
        // and not only in OnFrame.
        joystick->onMoved.Add(this, &PlayerControl::StayOnMap);
    }
}

void PlayerControl::SetSkin(skins::SkinView* skinView) { _skin = skinView; }

void PlayerControl::OnCreated() {
    // Read once, when the hole is created; a later change of difficulty doesn't reach it.
    _difficultyDoubleFoodScoreChance =
        static_cast<float>(GameDifficulty::GetCurrentGlobalParameters().foodDoubleScoreChance);
    if (auto* near = object.Get<engine::NearVolume>()) near->reached.Add(this, &PlayerControl::LoosenFood);
}

void PlayerControl::OnStarted() {
    _isLive = true;
    EventBus::Add(GameEvents::StartVampire, this, &PlayerControl::StartVampire);
    EventBus::Add(GameEvents::StopVampire, this, &PlayerControl::StopVampire);
    EventBus::Add(GameEvents::DoEatEnemies, this, &PlayerControl::DoEatEnemies);
    if (auto* const ability = TryGetAbility<skins::IOnStartSkinAbility>()) ability->Activate();
    _size = HoleGrowth::SizeOfLevel(LocalInformation::round.playerLevel()) * boosters::BoostersController::SizeKoef();
}

void PlayerControl::OnFrame() {
    if (DebugView::IsOn()) {  // within it, things may tip and fall
        DebugView::Ring(transform.Position(), engine::NearVolume::looseDistance * transform.LocalScale().x, {0.3f, 0.6f, 1, 1});
    }
    if (engine::Time::FrameTime() > 0) LocalInformation::round.rules->OnPlayerUpdate(*this);  // nobody is swallowed below an open form
    const auto& joystick = LocalInformation::display.joystick;
    const engine::Vec2 way = joystick ? joystick->Direction() : engine::Vec2(0);
    // Without a direction the skin keeps facing the way it last went.
    if (_skin && way != engine::Vec2(0)) _skin->RotateTo({way.x, 0, way.y});
    StayOnMap();
}

// After whatever moves the hole: the camera must not see it beyond the border.
void PlayerControl::StayOnMap() { KeepOnMap(transform); }

// Things get their physics only when the hole comes near, and from then on they can tip and fall.
// Objects without an ObjScore are ignored.
void PlayerControl::LoosenFood(Object& near) {
    if (auto* food = near.Get<ObjScore>()) food->physics.EnablePhysics();
}

void PlayerControl::OnTriggerEnter(engine::Collider& other) {
    if (other.object.tag == "unlimIndicator") other.object.SetActive(false);
}

// A target chosen before must not be followed when the hole is enabled again.
void PlayerControl::OnDisabled() { autoplay.ResetAutoObjects(); }

void PlayerControl::OnDestroyed() {
    LocalInformation::round.ability = nullptr;
    _isDestroyed = true;
    for (const Ref<Object>& each : _unlimIndicators) engine::Destroy(each.Get());
    for (const Ref<Object>& each : _tempObjects) engine::Destroy(each.Get());
}

// All that a bite leads to, in this order. Whether the thing comes back the mode is asked when it has fallen out of sight.
void PlayerControl::ScoreAddFood(ObjScore& food, Vec3 eaterPosition) {
    Round& round = LocalInformation::round;
    FoodFinds::TryCreateZubo();
    FoodFinds::RandomBooster();
    // Reset before this bite is counted, so that it becomes the first of the new second.
    if (engine::Time::Game() >= round.secondBegan + 1) round.ResetPlayerCollectionSpeed();  // no clock runs, as in Royale before its duel
    ++round.collectedObjectsPerLastSecondAmount;
    // The level returned here, not the food's own field, decides the event and the points below.
    const int level = food.EatFoodMath(eaterPosition, true);
    EventBus::Broadcast(GameEvents::PlayerScoreAdd, &food, level);
    ateFood(&food);

    int points = Settings().scoreEatFood.at(level);
    if (round.totalLocationScores > 0) {
        // Progress uses the plain points, before ability and doubling: food worth 5 of 200 adds
        // 2.5 percent, even if the player then scores 10 for it.
        round.percent += static_cast<float>(points) / static_cast<float>(round.totalLocationScores) * 100;
    }
    auto* const ability = TryGetAbility<skins::IOnEatSkinAbility>();
    const bool isMore = ability && ability->GetNewScoreAmount(points);
    // A chance of 25 doubles the points on draws from 0 to 24; a chance of 0 never does.
    if (_difficultyDoubleFoodScoreChance > static_cast<float>(engine::Random::Int(0, 100))) points *= 2;
    round.scores[*this] += points;
    const shell::PrefabsContainer& prefabs = *Settings().prefabsContainer;
    scoreTexts.StartScoreText(points, isMore ? prefabs.scoreAddExampleVampirism : prefabs.scoreAddExampleFood);

    if (!LocalInformation::round.isFree) LocalInformation::round.rules->RefreshProgressTasks(&food.thisType, false);
    ScoreAddReaction();  // the hole may grow, and the round may end
}

void PlayerControl::FindClosestEnemy() {
    const std::vector<Ref<Enemy>>& enemies = LocalInformation::round.enemies;
    for (std::size_t i = 0; i < enemies.size(); ++i) {  // modes may take an eaten one out
        // A copy, because the slot in the list may change or go while EatEnemy runs. Walking by
        // index keeps the loop valid for the same reason.
        const Ref<Enemy> enemy = enemies[i];
        if (!enemy || LocalInformation::round.enemiesImmortal.Get(*enemy) || !enemy->object.IsActive()) continue;
        if (glm::distance(transform.Position(), enemy->transform.Position()) >= ReachOf(*enemy)) continue;
        if (LocalInformation::round.enemiesLevels.Get(*enemy) < LocalInformation::round.playerLevel()) EatEnemy(*enemy);
    }
}

// How near the middles must come for a bite. At scales of 3 and 2 it is 0.85 * 3 - 1 = 1.55; at 4
// and 2 the ratio reaches 2, which gives 0.7 * 4 - 1 = 1.8 instead of 2.4, so a much smaller rival
// has to be deeper inside. For a rival of twice the hole's own scale the result is negative, and
// no distance is below that.
float PlayerControl::ReachOf(const Enemy& enemy) const {
    const float own = transform.LocalScale().x;
    const float others = enemy.transform.LocalScale().x;
    return (own / others >= 2 ? 0.7f : 0.85f) * own - 0.5f * others;
}

void PlayerControl::EatEnemy(Enemy& enemy, Object* mouth) {
    // The mode's hook below may do away with the rival, so the steps after it go through this Ref
    // and not through the parameter.
    const Ref<Enemy> victim = &enemy;
    if (auto* const ability = TryGetAbility<skins::IOnKillSkinAbility>()) ability->Activate(enemy);
    // Noted before the mode's hook, which could change the rival's entry in the table.
    _tempEnemyScoreLevel = LocalInformation::round.enemiesLevels.Get(enemy);
    AudioSystemExtension::Play(Settings().soundsContainer->actionSounds.kill);
    Feedback::DoVibration(ApplicationController::run.settingsContainer->vibration.eatEnemy);
    if (Object* effect = MakeFrom(Settings().prefabsContainer->killEffect, enemy.transform.Position())) {
        effect->transform.SetLocalScale(enemy.transform.LocalScale());
        AddTempObject(*effect);
    }
    // Without a mouth given, the player's own hole is the one that swallows. This comes before the
    // mode's hook, while the rival is still as it was when caught.
    SwallowedHole::Show(enemy.object, mouth ? *mouth : object);
    LocalInformation::round.rules->OnPlayerEatEnemy(*this, enemy);
    ateHole(victim.Get());
    ScoreAddReaction();
    EventBus::Broadcast(GameEvents::LocalHoleEatsNetworkHole, victim.Get());
}

void PlayerControl::StartWaitingRespawnEnemy(Enemy& enemy) { Respawns::WaitRespawnEnemy(enemy); }

}
