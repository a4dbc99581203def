/*
 * Turns events of rounds, boosters, skins, events and money into progress of daily tasks and
 * achievements, and sends results to the leaderboards. ListenForGoals connects the one shared
 * Sources object to all of these events, and its methods pass each on to DailyTasks,
 * AchievementController or GPGSController. The only thing it remembers is hadDoneTasks, set when a
 * round begins and read when it ends. CountWhatIsOpen checks the present state without waiting for
 * an event.
 */
#include "game/goals/goal_sources.h"

#include "game/boosters/booster_parameters.h"
#include "game/boosters/boosters_controller.h"
#include "game/events/rounds/enemies_hunt.h"
#include "game/goals/daily_tasks.h"
#include "game/money/money.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/roulette/roulette_menu.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/event_modes.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/tasks/game_task_controller.h"
#include "game/shell/names/gpgs_controller.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "game/skins/skins_data_base.h"

namespace game::goals {

using boosters::BoostersController;
using progress::AchievementController;
using progress::MapsDataBase;
using rounds::LocalInformation;
using shell::BoosterType;
using shell::GPGSController;
using shell::GPGSIds;
using skins::SkinsDataBase;

namespace {

int DoneTasks() {
    int done = 0;
    // Each finished task adds 1, as true converts to 1.
    for (const progress::TaskData* const task : MapsDataBase::GetTasks()) done += task->IsFinishedTask();
    return done;
}

// Owned skins that can do something by now.
int GetSkinCountsWithAbilities() {
    return static_cast<int>(std::ranges::count_if(SkinsDataBase::LoadFromResources().data, [](const skins::BaseSkin& skin) {
        return skin.skinType == skins::SkinType::Opened && skin.IsHaveAbility();
    }));
}

struct Sources {
    void OnRoundBegin() {
        // Comes before the round counts anything, so its progress goes to the new day's list and
        // not to the one about to be replaced.
        DailyTasks::TryGenerateNewTasks();  // the title or a result may have stood there overnight: neither leads over the map
        hadDoneTasks = DoneTasks() > 0;
    }

    void OnRoundEnd() {
        const rounds::Round& round = LocalInformation::round;
        if (round.end->isWon()) UpdateWinAchievements(round.mode());
        UpdateKillsAchievements(round.enemiesKills.Get(*LocalInformation::player));
        if (!round.isFree) AchievementController::OnFinishCollectingAdditionalZubos(round.localZubos);
        // The cast drops the fraction: 93.7 becomes 93.
        if (round.isLocationCompleted) AchievementController::OnEatAll(static_cast<int>(round.roundTime));
        // All tasks must have been done within this one round. If slots is 3, going from 0 to 3
        // counts, but going from 1 to 3 doesn't.
        if (!hadDoneTasks && DoneTasks() == progress::LevelData::slots) DailyTasks::Count(DailyTaskType::CompleteAllTasksAtOnce);
        // Runs for won and lost rounds alike, and also writes to disk what the bites have counted.
        DailyTasks::OnRoundEnd(SkinsDataBase::LoadFromResources().selectedSkin);
    }

    void UpdateWinAchievements(shell::GameModeTypes mode) {
        AchievementController::OnWin();
        GPGSController::SendResultToLeaderboard(shell::UserStatsPrefs::WinsCount.Get(), GPGSIds::leaderboard_number_of_wins);
        using enum shell::GameModeTypes;
        // A win in any other mode still counts as a win above, but not as a first place for the
        // daily task.
        const bool isAmongRivals = mode == Classic || mode == DeathMatch || mode == BattleRoyale || mode == Elimination || mode == PvP;
        if (isAmongRivals && !shell::TutorialController::IsPlayed()) DailyTasks::Count(DailyTaskType::TakeFirstPlace);
    }

    // The argument is the kills of this round. It goes to the leaderboard for one game, while the
    // total is read from Preferences.
    void UpdateKillsAchievements(int kills) {
        const auto* const rules = LocalInformation::round.rules.get();
        // The cast gives null for other rules and also if there are none, so both count as no
        // hunt. Only the achievement is held back in a hunt; the leaderboards get the kills
        // anyway.
        const bool isHunt = dynamic_cast<const events::EnemiesHuntGameModeHandler*>(rules);  // there it would be no feat
        if (!isHunt) AchievementController::OnEatEnemiesInGame(kills);
        GPGSController::SendResultToLeaderboard(engine::Preferences::GetInt(shell::PlayerPrefsController::TotalKillsCount),
                                                GPGSIds::leaderboard_total_kills_count);
        GPGSController::SendResultToLeaderboard(kills, GPGSIds::leaderboard_kills_count_in_one_game);
    }

    void OnAteHole(rounds::Enemy*) {
        AchievementController::OnEatEnemy();
        DailyTasks::Count(DailyTaskType::KillCount);
    }
    // Called for each thing eaten, so it should stay cheap.
    void OnAteFood(rounds::ObjScore* food) { DailyTasks::OnPlayerAte(food->thisType); }
    void OnFullSize() { DailyTasks::Count(DailyTaskType::ReachMaxSizeCount); }
    void OnNextLevel() { DailyTasks::Count(DailyTaskType::CompleteLevelsCount); }
    void OnSpin() { DailyTasks::Count(DailyTaskType::SpinRouletteCount); }

    void OnBoosterUsed(BoosterType type) {
        // A super booster counts as its twin. A fine look has none.
        if (type != BoosterType::MaxSkin) AchievementController::OnUseBooster(boosters::IsSuper(type) ? boosters::ToBaseType(type) : type);
        // Here the two are kept apart: a super booster advances only UseSuperBoostersCount,
        // although the achievement above counts it as its base type. MaxSkin is left out there but
        // does count for the day.
        DailyTasks::Count(boosters::IsSuper(type) ? DailyTaskType::UseSuperBoostersCount : DailyTaskType::UseBoostersCount);
    }
    void OnBoosterUpgraded(BoosterType type) {
        AchievementController::OnUpgradeBooster(type, BoostersController::IsBoosterLevelMax(type), BoostersController::IsAllBoostersLevelMax());
    }

    void OnEventStage(shell::GameModeTypes) { DailyTasks::Count(DailyTaskType::CompleteEventLevelsCount); }
    void OnEventRound(shell::GameModeTypes) { DailyTasks::Count(DailyTaskType::PlayEvent); }

    void OnSpend(int coins) { AchievementController::OnSpendZubos(coins); }
    void OnSkinsOpened() { CheckSkinsUnlockAchievements(); }
    void OnSkinUpgraded(skins::BaseSkin&) { CheckSkinsUnlockAchievements(); }
    // Looks at the whole base instead of at what has just changed, so it can also run without an
    // event and catches up on skins opened earlier. CheckSkinsUpgrades is therefore called again
    // for the same skin at each check and must bear repeats.
    void CheckSkinsUnlockAchievements() {
        const SkinsDataBase& base = SkinsDataBase::LoadFromResources();
        AchievementController::CheckOpenedSkins(base.GetOpenedCount());
        AchievementController::CheckOpenedAbilities(GetSkinCountsWithAbilities());
        for (const skins::BaseSkin& skin : base.data) {
            if (skin.skinType == skins::SkinType::Opened && skin.IsMaxLevel()) AchievementController::CheckSkinsUpgrades(skin.name);
        }
    }

    // Belongs to the round under way, and is set anew by each OnRoundBegin.
    bool hadDoneTasks = false;
};
engine::SharedState<Sources> sources;

}

// For what was opened before anyone listened, and so raises no event now.
void CountWhatIsOpen() {
    progress::MapsDataBase::CheckOpenedCount();
    sources->CheckSkinsUnlockAchievements();
}

void ListenForGoals() {
    // The events get this address, so the object has to stay in place for as long as they can be
    // raised.
    Sources* const listener = &*sources;
    rounds::GameManager::gameInited.Add(listener, &Sources::OnRoundBegin);
    rounds::GameManager::gameEnd.Add(listener, &Sources::OnRoundEnd);
    rounds::GameManager::nextLevelOpened.Add(listener, &Sources::OnNextLevel);
    rounds::PlayerControl::ateHole.Add(listener, &Sources::OnAteHole);
    rounds::PlayerControl::ateFood.Add(listener, &Sources::OnAteFood);
    rounds::PlayerControl::reachedMaxSize.Add(listener, &Sources::OnFullSize);
    rounds::GameTaskController::boosterUsed.Add(listener, &Sources::OnBoosterUsed);
    rewards::RouletteMenu::rouletteSpun.Add(listener, &Sources::OnSpin);
    BoostersController::boosterUpgraded.Add(listener, &Sources::OnBoosterUpgraded);
    rounds::EventModes::stageCompleted.Add(listener, &Sources::OnEventStage);
    rounds::EventModes::playerStartedPlaying.Add(listener, &Sources::OnEventRound);
    SkinsDataBase::skinUpgraded.Add(listener, &Sources::OnSkinUpgraded);
    SkinsDataBase::skinsOpened.Add(listener, &Sources::OnSkinsOpened);
    // Reached through a pointer, so softMoney must exist before ListenForGoals is called.
    money::Money::softMoney->onSpend.Add(listener, &Sources::OnSpend);
}

}
