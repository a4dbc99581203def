#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/events/event.h"
#include "game/progress/achievements/achievement_progress.h"

namespace game::shell {
enum class BoosterType : std::uint8_t;
}

namespace game::progress {

// The medals. Whatever counts towards one says so here, from wherever it happens:
//
//     progress::AchievementController::OnWin();
//
// Most add to a sum; "raises" means that only the best so far counts.
class AchievementController {
public:
    // Rounds
    static void OnWin();
    static void OnEatEnemy(int amount = 1);
    static void OnEatEnemiesInGame(int amount);                 // raises
    static void OnFinishCollectingAdditionalZubos(int amount);  // raises: coins found in one round
    static void OnEatAll(int seconds);                          // the whole map, in this time
    static void OnUseLastChance();
    static void OnUseSoloAdditionalTime();
    static void OnBeenEatenInRoyalBattle();

    // Progress
    static void OnTaskComplete();
    static void OnResetProgress();
    static void OnCompleteLocation(std::string_view sceneLocalizeName);
    static void CheckOpenedLocations(int count);  // raises

    // Skins and boosters
    static void CheckOpenedSkins(int count);                // raises
    static void CheckOpenedAbilities(int count);            // raises: owned skins that can do something by now
    static void CheckSkinsUpgrades(std::string_view name);  // raises: a skin at its last level
    static void OnUseBooster(shell::BoosterType booster, int amount = 1);
    static void OnUpgradeBooster(shell::BoosterType booster, bool isMaximum, bool isAllMaximum);

    // Money, presents, events and the rest
    static void OnSpendZubos(int amount);
    static void OnRouletteSpin();
    static void OnWinVioletRewardInRoulette();
    static void OnDaysLoggedInARow(int days);  // raises
    static void OnClaimDailyReward(int day);
    static void OnCompleteEvent();
    static void OnCompleteOddityStageOneTry();
    static void OnClickInstagram();

    // Of one group, in the data's order.
    static std::vector<AchievementProgress>& GetProgresses(int groupId);
    static int groupsCount();
    static bool GetIsAnyRewardAvailable();
    static bool GetIsGroupRewardAvailable(int groupId);
    // What the next stage pays, taken from now on: give it in the same frame. Nothing, unless it waits.
    static std::optional<Reward> TakeReward(AchievementProgress& progress);

    // What can be taken may have changed: badges look again.
    inline static engine::Event<> changed;
};

}
