/*
 * Puts the holes on the map for a round: the player, his rivals, and the rivals that contest tasks
 * are about. CreatePlayer has to come first, since CreateEnemies may move a rival next to him, and
 * InitContestTasks last, as it chooses among the rivals that are there. All of them write to the
 * shared round, and each new hole takes its spawn point and gets its entries in the tables through
 * EnterRound.
 */
#include "game/rounds/line_up.h"

#include <algorithm>

#include "engine/drawing/model.h"
#include "engine/drawing/pit.h"
#include "engine/log/log.h"
#include "engine/maths/random.h"
#include "engine/storage/preferences.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/hole_growth.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/spawn_point.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/rules/ranking.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "game/skins/skin_view.h"
#include "game/skins/skins_data_base.h"

namespace game::rounds {

using engine::Random;
using engine::Ref;
using engine::Vec3;
using progress::MapsDataBase;
using shell::ApplicationController;
using shell::MakeFrom;
using shell::UserStatsPrefs;

namespace {

Round& round = LocalInformation::round;
const GameController& Settings() { return *LocalInformation::round.place; }

// Every hole begins at the first level, without points.
void EnterRound(IEatable& hole) {
    // Size and level have to agree, as the level is what tells who can swallow whom.
    hole.getTransform().SetLocalScale(HoleGrowth::SizeOfLevel(0));
    round.scores[hole] = 0;
    round.enemiesKills[hole] = 0;
    round.enemiesLevels[hole] = 0;
    round.enemiesImmortal[hole] = false;
}

// A skin that was lent for one round.
void ReturnLentSkin() {
    skins::SkinsDataBase& skins = *ApplicationController::run.skinsData;
    const std::string lent = ApplicationController::run.currentSkin() + "Once";
    // The mark is kept under the name of the current skin with "Once" behind it, and is cleared
    // before anything else, so one loan is returned once.
    if (engine::Preferences::GetInt(lent) != 1) return;
    engine::Preferences::SetInt(lent, 0);
    const auto own = std::ranges::find(skins.data, "Violet", &skins::BaseSkin::name);
    // Without a skin called "Violet" the selection stays as it is, though the mark is gone.
    if (own == skins.data.end()) return;
    skins.selectedSkin = static_cast<int>(own - skins.data.begin());
    skins.SaveData();
    engine::Preferences::SetString(shell::PlayerPrefsController::CurrentSkin, own->name);
}

SpawnPoint* ChoosePlayersPoint() {
    const auto& all = LocalInformation::spawnPoints;
    constexpr int quiet = 3;  // those that the tutorial begins at come first
    // One of the first three points of the list, if it has that many; the upper bound isn't drawn.
    if (shell::TutorialController::IsPlayed() && std::ssize(all) >= quiet) return all[Random::Int(0, quiet)].Get();
    if (UserStatsPrefs::IsFirstGame() && !all.empty()) return all.front().Get();
    const auto& easy = LocalInformation::easySpawnPoints;
    const bool isEasy = MapsDataBase::IsCurrentLevelEasy() || round.rules->beginsAtEasyPoint();
    // The easy points are used only if there are some; otherwise the choice falls back to all of
    // them. Unlike the returns above, this one passes over points that are taken.
    return SpawnPoint::GetRandomEnablePoint(isEasy && !easy.empty() ? easy : all);
}

// Somebody is there to meet from the first second, beside the player and not on top of him.
void MoveOneToPlayer() {
    if (round.enemies.empty()) return;
    constexpr int tries = 1000;
    const engine::Transform& player = LocalInformation::player->transform;
    const auto near = [](float place) {
        // The fraction is cut off, so the places tried lie on whole units: from 7.8 they are
        // counted around 7.
        const int middle = static_cast<int>(place);
        return static_cast<float>(Random::Int(middle - GameController::nextTo, middle + GameController::nextTo));
    };
    // Only her position changes. She stays the child of her spawn point, which remains taken.
    engine::Transform& moved = Random::Pick(round.enemies)->transform;
    for (int i = 0; i < tries; ++i) {
        const float x = near(player.Position().x);
        const Vec3 place{x, moved.Position().y, near(player.Position().z)};
        // Too close is measured by the size at the first level, which both have now. If all tries
        // fail, she stays at her own point.
        if (glm::distance(place, player.Position()) < GameController::roomBetween * HoleGrowth::SizeOfLevel(0)) continue;
        moved.SetPosition(place);
        return;
    }
}

// The rival of this name, made as fast as the fastest; or the fastest that no other task is about.
Enemy* ChooseContestTarget(const std::string& name) {
    Enemy* fastest = nullptr;
    Enemy* fastestFree = nullptr;
    Enemy* named = nullptr;
    for (const Ref<Enemy>& enemy : round.enemies) {
        if (!fastest || enemy->speed() > fastest->speed()) fastest = enemy.Get();
        // Being free matters only for the fallback: a rival with the right name is taken even if
        // another task is about her already. Null comes back if the name isn't found and nobody is
        // free.
        const bool isFree = !round.taskData.IsContestTarget(*enemy);
        if (isFree && (!fastestFree || enemy->speed() > fastestFree->speed())) fastestFree = enemy.Get();
        if (enemy->object.name == name) named = enemy.Get();
    }
    if (!named) return fastestFree;
    named->SetSpeed(fastest->speed());
    return named;
}

}

void LineUp::CreatePlayer(engine::Camera& camera) {
    SpawnPoint& point = *Ref<SpawnPoint>(ChoosePlayersPoint());
    // Taken before the rivals are made, so that none of them is put on the player's point.
    point.SetEnableState(false);
    // Made as a child of the point, which is how SpawnPoint::Free finds it again later.
    engine::Object& hole = *MakeFrom(Settings().prefabsContainer->playerExample, point.transform.Position(), &point.object);
    PlayerControl& player = *hole.Get<PlayerControl>();
    LocalInformation::player = &player;
    player.ConnectDependencies(camera);

    const skins::SkinLevel& look = ApplicationController::run.skinsData->currentSkin().GetCurrentLevel();
    player.SetSkin(MakeFrom<skins::SkinView>(look.modelTemplate, &hole));
    if (ApplicationController::run.skinsData->currentSkin().IsHaveAbility()) player.skinView()->ShowAbilityMark();
    // Comes after the look has been made, so the lent skin is still worn in this round and only
    // the stored choice goes back.
    ReturnLentSkin();
    hole.name = UserStatsPrefs::PlayerName();
    EnterRound(player);
}

void LineUp::CreateEnemies(int count) {
    if (round.enemiesLooks.empty()) round.ChooseLooks();
    // Looks chosen earlier are used up here, and the next call without new ones chooses again.
    // There must be one for each rival made, or at() throws.
    const std::vector<Ref<engine::Object>> looks = std::exchange(round.enemiesLooks, {});
    // Counted once before the loop, as each rival takes a point and the number would shrink: with
    // 10 wanted and 7 free, 7 are made, and the choice below finds a point each time.
    const int free = SpawnPoint::GetEnabledPointsCount(LocalInformation::spawnPoints);
    for (int i = 0; i < std::min(count, free); ++i) {
        CreateEnemy(*SpawnPoint::GetRandomEnablePoint(LocalInformation::spawnPoints), looks.at(i));
    }
    if (!UserStatsPrefs::IsFirstGame()) MoveOneToPlayer();  // a beginner has the first garden for himself
    Ranking::ResortScores(round.scores);
}

void LineUp::CreateEnemy(SpawnPoint& point, const Ref<engine::Object>& skin) {
    const Vec3 place = point.transform.Position() + Vec3(0, 0.1f, 0);
    point.SetEnableState(false);
    engine::Object& hole = *MakeFrom(Settings().prefabsContainer->enemyExample, place, &point.object);
    Enemy& enemy = *hole.Get<Enemy>();
    const std::vector<engine::Color>& hues = Settings().rivalsHues;
    // The number of rivals so far picks the hue, so this has to stand before she is added to the
    // list. With 4 hues the fifth rival gets the first one again.
    if (auto* const pit = hole.Get<engine::Pit>(); pit && !hues.empty()) pit->hue = hues[round.enemies.size() % hues.size()];
    if (engine::Object* look = MakeFrom(skin, &hole)) {
        enemy.SetSkin(*look, skin);
        // Looks of holes that cross don't flicker.
        look->transform.SetLocalPosition({0, Random::Float(0.005f, 0.007f), 0});
    }
    round.enemies.push_back(&enemy);
    EnterRound(enemy);
    if (!enemyName.empty()) {
        const auto name = enemyName.begin() + Random::Int(0, static_cast<int>(enemyName.size()));
        enemy.ApplyName(*name);
        // A name that is given leaves the list, so no entry is used twice. When the list is empty,
        // rivals keep the name they were made with.
        enemyName.erase(name);
    }
    std::vector<float>& speeds = round.enemiesSpeed;
    if (!speeds.empty()) {
        // Speeds are dealt from the front in their order, one for each rival; after the last one a
        // rival keeps her own.
        enemy.SetSpeed(speeds.front());
        speeds.erase(speeds.begin());
    }
}

// Gives each contest task a rival to beat. The round must have its rivals by now, with their
// speeds, as the fastest are looked for.
void LineUp::InitContestTasks(bool isTargetImmortalToEnemies) {
    if (!round.rules->isHaveStoryTasks()) return;
    const std::vector<std::string>& names = ApplicationController::run.settingsContainer->enemiesName;
    for (const progress::ContestTask& task : MapsDataBase::GetContestTasks()) {
        // With 20 names the last index is 19. A task beyond that is logged and left out, and the
        // others go on.
        if (task.enemyNameIndex >= static_cast<int>(names.size())) {
            engine::Log::Error("Task {} is about rival {}, who has no name; nobody can be beaten for it", task.position,
                               task.enemyNameIndex);
            continue;
        }
        const std::string& name = names[task.enemyNameIndex];
        Enemy* const target = ChooseContestTarget(name);
        // No rival has this name and none is free, so the tasks that follow are left without a
        // target, too.
        if (!target) return;
        target->isStartImmortal = isTargetImmortalToEnemies;
        if (target->object.name != name) target->ApplyName(name);
        // Entered before the next task is looked at, so that ChooseContestTarget no longer counts
        // her as free.
        round.taskData.AddContestTarget(task.position, *target);
    }
}

}
