/*
 * Settles what a rival gains and loses. A reached target goes to EatObject, which tells the kinds
 * of prey apart; points then come from the mode and are held against the thresholds in TryLevelUp.
 * Two counts run side by side: the shared level in LocalInformation::round.enemiesLevels, by which
 * holes are compared, and _actualLevel, the threshold she has to pass next. After a change of the
 * shared level, UpdateLevelView brings size, sign, trigger and hunt into line with it.
 */
#include "game/rounds/holes/enemy.h"

#include "engine/events/event_bus.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "engine/physics/collider.h"
#include "engine/tweens/tween.h"
#include "game/boosters/active_boosters.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/hole_growth.h"
#include "game/rounds/holes/name.h"
#include "game/rounds/holes/player_clone.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/respawns.h"
#include "game/rounds/holes/spawn_point.h"
#include "game/rounds/holes/swallowed_hole.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/ranking.h"
#include "game/services/rs_controller.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/feedback.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "game/skins/skin_view.h"

namespace game::rounds {

using engine::EventBus;
using engine::Object;
using engine::Random;
using engine::Ref;
using engine::Vec3;
using shell::ApplicationController;
using shell::GameEvents;
using shell::MakeFrom;

namespace {

const GameController& Settings() { return *LocalInformation::round.place; }
BaseGameModeHandler& Mode() { return *LocalInformation::round.rules; }

bool HasHappened(int percent) { return Random::Int(0, 100) < percent; }

}

void Enemy::SetSkin(Object& skin, const Ref<Object>& template_) {
    _skinTemplate = template_;
    _skinView = skin.Get<skins::SkinView>();
}

void Enemy::ApplyName(const std::string& name) {
    object.name = name;
    if (auto* label = object.Get<Name>()) label->UpdateName();
}

void Enemy::OnCreated() {
    // Rivals take the harder end of each range.
    _difficulty = GameDifficulty::GetCurrentLocalParameters().ForEnemy(ApplicationController::run.isLargeLocation(), 1);
    if (shell::TutorialController::IsPlayed()) {
        // The remote value can only slow rivals down, to half their speed at most; a 0 becomes
        // 0.5.
        _tutorialSpeedCoof = std::clamp(services::RSController::RSGetFirebaseFloat("tutorialEnemiesSpeedKoef"), 0.5f, 1.0f);
    }
}

void Enemy::OnStarted() {
    level = LocalInformation::round.enemiesLevels.Get(*this);
    _size = HoleGrowth::SizeOfLevel(level);
    _sphereCollider = object.Get<engine::SphereCollider>();
    if (_sphereCollider) _sphereCollider->SetRadius(static_cast<float>(Settings().scoreInLevel.size()));
    EventBus::Add(GameEvents::StartFreeze, this, &Enemy::Freeze);
    EventBus::Add(GameEvents::StopFreeze, this, &Enemy::StopFreeze);
    EventBus::Add(GameEvents::StartImmortal, this, &Enemy::ForgetPlayer);
    EventBus::Add(GameEvents::DoEatEnemies, this, &Enemy::StartEatEnemies);
    if (boosters::ActiveBoosters::now.freeze.isActive) Freeze();  // the player's skin was first
}

void Enemy::EatObject(Object& reached) {
    if (auto* player = reached.Get<PlayerControl>()) {
        // While she spares him, or once he is dead, reaching him has no effect beyond the new
        // search below.
        if (!_waitSavePlayer && player->isLive()) {
            SwallowedHole::Show(player->object, object);
            player->OnDead();
            shell::Feedback::DoVibration(ApplicationController::run.settingsContainer->vibration.eatEnemy);
            Mode().OnEnemyEatPlayer(*this, *player);
        }
    } else if (auto* rival = reached.Get<Enemy>()) {
        // Read before the mode hears of the bite, which may take the eaten one out of the table. A
        // rival that wasn't in it is swallowed without points.
        const HoleTable<int>& levels = LocalInformation::round.enemiesLevels;
        const bool counts = levels.Contains(*rival);
        const int size = levels.Get(*rival);
        CreateDeathEffect(rival->transform.Position(), rival->transform.LocalScale());
        SwallowedHole::Show(rival->object, object);
        Mode().OnEnemyEatEnemy(*this, *rival);
        if (counts) ScoreAddEnemy(size);  // now that it is out: she may be full-grown by it, and choose whom she fights on
    } else if (auto* clone = reached.Get<PlayerClone>()) {
        ScoreAddEnemy(clone->level());
        SwallowedHole::Show(clone->object, object);
        clone->Burst();
    } else if (auto* food = reached.Get<ObjScore>()) {
        const FoodModel* const model = TryGet(LocalInformation::round.foodModels, *food);
        // The search may hand over a food that she can't eat, so it is tested here: at level 1 she
        // leaves a thing of level 2 alone and just searches again.
        if (food->object.IsActive() && model && model->isLive && level >= model->level) {
            // The further a rival is ahead of the player, the less its food counts.
            const int ahead = level - LocalInformation::round.playerLevel();
            // A percentage. A rival of level 4 against a player of level 2 is 2 ahead and takes
            // the first chance; one that is level or behind is refused nothing.
            const int refused = ahead >= 2   ? _difficulty.chanceToNotGetFoodIfMoreThanOneSizeLarger
                                : ahead == 1 ? _difficulty.chanceToNotGetFoodIfOneSizeLarger
                                             : 0;
            // The food is gone in either case; the draw decides only whether it counts for her.
            const int foodLevel = food->EatFoodMath(transform.Position(), false);
            if (!HasHappened(refused)) ScoreAddFood(foodLevel);
        }
    }
    // Runs even when nothing was eaten, so she doesn't stay on a used-up target until the next
    // regular search.
    ForceFindClosestFood();
}

void Enemy::ScoreAddFood(int objectLevel) {
    if (!isScoreGainEnabled) return;
    // Out of the score table she keeps 0, yet the mode is still told of the bite. The score is
    // compared with the same thresholds as the table's entry in LevelDown.
    int score = 0;
    if (LocalInformation::round.scores.Contains(*this)) {
        const float multiplier = HasHappened(_difficulty.chanceToGetX2Food) ? 3 : 1;  // three times, whatever the name says
        score = Mode().GetScoreByEnemyEatingFood(*this, objectLevel, multiplier);
    }
    Mode().OnAddScoreByEnemyEatingFood(*this, objectLevel);
    TryLevelUp(score);
    // Read back from the table, because the level may have risen on the way here.
    level = LocalInformation::round.enemiesLevels.Get(*this);
}

void Enemy::ScoreAddEnemy(int holeLevel) {
    if (!isScoreGainEnabled) return;
    int score = 0;
    if (LocalInformation::round.scores.Contains(*this)) score = Mode().GetScoreByEnemyEatingEnemy(*this, holeLevel);
    Mode().OnAddScoreByEnemyEatingEnemy(*this, holeLevel);
    TryLevelUp(score);
    level = LocalInformation::round.enemiesLevels.Get(*this);
}

// One step for each bite. The player needs only to reach a threshold, a rival has to pass it.
void Enemy::TryLevelUp(int score) {
    const std::vector<int>& thresholds = Settings().scoreInLevel;
    // With thresholds of 10 and 30, a score of 10 doesn't lift her from the first step, but 11
    // does. A score of 50 lifts her one step now and the next one at another bite. Past the last
    // threshold nothing more happens.
    if (_actualLevel >= static_cast<int>(thresholds.size()) || score <= thresholds[_actualLevel]) return;
    int& shared = LocalInformation::round.enemiesLevels[*this];
    // After FakeLvLUp the shared level can be ahead, say 2 against 0. The next two thresholds then
    // only let _actualLevel catch up, and her size stays.
    if (_actualLevel < shared) {
        ++_actualLevel;  // it was lifted to this level before
    } else if (shared < LocalInformation::round.parameters->maxEnemyLevel) {
        ++shared;
        ++_actualLevel;
        // Listeners find the new level in the table, while the level field and the scale are still
        // the old ones.
        increasedSize(this);
        UpdateLevelView();
        Mode().OnEnemyLevelUp(*this);
    }
}

void Enemy::LevelDown() {
    int& shared = LocalInformation::round.enemiesLevels[*this];
    if (shared == 0) return;
    --shared;
    int& score = LocalInformation::round.scores[*this];
    const std::vector<int>& thresholds = Settings().scoreInLevel;
    if (shared == 0) score = 0;
    else if (score >= thresholds[shared]) score = thresholds[shared - 1];
    UpdateLevelView();
}

void Enemy::FakeLvLUp(int levels) {
    int& shared = LocalInformation::round.enemiesLevels[*this];
    // Kept within the table's limits: at level 4 with a highest level of 5, three more levels give
    // 5. The score and _actualLevel stay as they are.
    const int raised = std::clamp(shared + levels, 0, LocalInformation::round.parameters->maxEnemyLevel);
    if (raised == shared) return;
    shared = raised;
    increasedSize(this);
    UpdateLevelView();
    level = raised;
    Ranking::ResortScores(LocalInformation::round.scores);
}

void Enemy::UpdateLevelView() {
    const int shared = LocalInformation::round.enemiesLevels.Get(*this);
    // The name is the same; the call is for the sign, which is updated with it.
    ApplyName(object.name);
    _size = HoleGrowth::SizeOfLevel(shared);
    // Two growing routines at once would both write the scale.
    _growing.Stop();
    constexpr float quietly = 0.35f;
    // The quiet value goes along only when she gets larger than she is now; on shrinking it is 0.
    if (_skinView) _skinView->GrowUp(_size, _size > transform.LocalScale().x ? quietly : 0);
    if (object.IsActive()) _growing = StartRoutine(HoleGrowth::LevelUpPlayer(this, transform.LocalScale().x, _size));
    // Small holes are noticed from far away, large ones anyway.
    if (_sphereCollider) _sphereCollider->SetRadius(static_cast<float>(static_cast<int>(Settings().scoreInLevel.size()) - shared));
    // In modes that hunt the player, each change of level renews or withdraws the permission; a
    // player of equal level is no prey.
    if (Mode().isPlayerHunted()) _eatPlayerDO = LocalInformation::round.playerLevel() < shared;
}

void Enemy::TempDecelerate(float duration, float multiplier) {
    // A renewed slow-down still ends at the speed from before the first one.
    if (_tempDecelerateRoutine.IsDone()) _speedBeforeSlowing = _deceleratorSpeedMultiplier;
    // The earlier timer would otherwise end the new slow-down too soon.
    _tempDecelerateRoutine.Stop();
    Freeze();
    _deceleratorSpeedMultiplier = multiplier;
    _tempDecelerateRoutine = StartRoutine(WaitDecelerate(duration, _speedBeforeSlowing));
}

engine::Routine Enemy::WaitDecelerate(float duration, float valueBefore) {
    co_await engine::Seconds(duration);
    _deceleratorSpeedMultiplier = valueBefore;
    // While the booster's freeze lasts, the ice belongs to it and stays.
    if (!boosters::ActiveBoosters::now.freeze.isActive) StopFreeze();
}

void Enemy::Freeze() {
    // The booster, a slow-down and OnEnabled may all ask for it; she wears one effect at a time.
    if (!_freezeEffect) _freezeEffect = MakeFrom(Settings().prefabsContainer->freezeEffect, &object);
}

void Enemy::StopFreeze() { engine::Destroy(_freezeEffect.Get()); }

void Enemy::OnPlayerEatenGameOver() {
    // Listens once only, so that a second event can't score the player again.
    EventBus::Remove(GameEvents::PlayerEaten, this, &Enemy::OnPlayerEatenGameOver);
    ScoreAddEnemy(LocalInformation::round.playerLevel());
    _isHuntStarted = _eatPlayerDO = false;
    Mode().OnPlayerEatenGameOver();
    LocalInformation::round.End({.goal = RoundEnd::Goal::Missed, .cause = RoundEnd::Cause::Swallowed, .swallowedBy = object.name});
}

void Enemy::StartWaitRespawnEnemy(Enemy& eaten) { Respawns::WaitRespawnEnemy(eaten); }

void Enemy::CreateDeathEffect(Vec3 position, Vec3 scale) {
    if (Object* effect = MakeFrom(Settings().prefabsContainer->killEffect, position)) effect->transform.SetLocalScale(scale);
}

void Enemy::DisableObject() {
    engine::Tweens::Complete(transform);
    LocalInformation::round.scores.Remove(*this);
    SpawnPoint::Free(object);
    isAlive = false;
    // Comes last: switching off leads to OnDisabled, which drops hunt, target and slow-down.
    object.SetActive(false);
}

void Enemy::OnEnabled() {
    // OnDisabled has taken the ice away, so a freeze that still lasts has to be shown again.
    if (boosters::ActiveBoosters::now.freeze.isActive) Freeze();
    // A search that still runs is kept; a second loop would compete with it for the target.
    if (_findFoodProcess.IsDone()) _findFoodProcess = StartRoutine(FindFoodProcess());
}

void Enemy::OnDisabled() { ForgetEverything(); }

}
