/*
 * Adds up what the player owns at the moment of the call into a few ints, so that a purchase, a
 * gift or a claim shows as a difference between two results. OfPlayer reads the game's static
 * state and its preferences, and lets AddBoosters and AddProgress fill in weighted sums. Marks
 * strings the claim states together as one text, of which only a hash is kept.
 */
#include "apps/playtest/belongings.h"

#include <functional>

#include <fmt/format.h>

#include "engine/storage/preferences.h"
#include "game/boosters/boosters_controller.h"
#include "game/events/cycle/event_kinds.h"
#include "game/events/cycle/event_starter.h"
#include "game/modes/vip.h"
#include "game/money/game_energy.h"
#include "game/money/money.h"
#include "game/money/stars.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/progress/location_tasks_refresh.h"
#include "game/progress/maps_data_base.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/saving/save_service.h"
#include "game/shell/names/preference_keys.h"
#include "game/shell/run/saved_moment.h"
#include "game/skins/skins_data_base.h"
#include "utilities/types/enum_name.h"

namespace playtest {

using engine::Preferences;
using game::progress::MapsDataBase;

namespace {

void AddBoosters(Belongings& sum) {
    for (int i = 0; i < 15; ++i) {
        const auto type = static_cast<game::shell::BoosterType>(i);
        // The weight tells the types apart: one of index 2 adds 3 and one of index 0 adds 1, so
        // swapping them changes the sum although the number of boosters stays the same.
        sum.boosters += game::boosters::BoostersController::GetBoostersCount(type) * (i + 1);
        sum.boosterLevels += Preferences::GetInt("_BOOSTER_LEVEL_INDEX_" + utilities::types::EnumName(type).ToString());
    }
}

int RewardsTakenOf(game::progress::LevelData& level) {
    int taken = 0;
    for (int slot = 0; slot < game::progress::LevelData::slots; ++slot) {
        const auto* const task = level.GetActiveTask(slot);
        taken += task && task->isRewardGot;
    }
    return taken;
}

void AddProgress(Belongings& sum) {
    // An open map sets a bit of its own: with maps 0 and 2 open, the sum is 1 + 4 = 5. An int has
    // room for 31 maps this way.
    for (int map = 0; map < MapsDataBase::mapsCount(); ++map) sum.places += MapsDataBase::GetMap(map).isOpen ? 1 << map : 0;
    game::progress::MapData& first = MapsDataBase::GetMap(0);
    sum.tasks = first.completeTasksCount;
    // A reward weighs 100, so taking one differs from completing a task: 7 completed tasks and 2
    // rewards give 207. Only the first map counts here.
    for (int level = 0; level < first.levelsCount(); ++level) sum.tasks += 100 * RewardsTakenOf(first.GetLevel(level));
    for (int group = 0; group < game::progress::AchievementController::groupsCount(); ++group) {
        for (auto& medal : game::progress::AchievementController::GetProgresses(group)) sum.medals += medal.GetClosestUnclaimedStage();
    }
}

// What can be taken once leaves one of these, and so does a round that was played to its end.
std::string Marks() {
    using game::saving::SaveService;
    std::string marks = Preferences::GetString("Daily_ClaimStatuses");
    // The space keeps neighbours apart, as 1 and 12 would otherwise read like 11 and 2.
    const auto add = [&](const auto& mark) { marks += fmt::format(" {}", mark); };
    for (const char* const key : {"BonusSpinCount", "IapBonusClaimed", "_TASKS_REFRESH_COUNT_0", "tutorialTaskState_0",
                                  game::shell::PlayerPrefsController::SuperBestScores}) {
        add(Preferences::GetInt(key));
    }
    add(Preferences::GetBool("IsGotInsta"));
    // Only whether the saved moment has reached this fixed one goes into the text, not the moment
    // itself.
    add(game::shell::SavedMoment{"GiftTime"}.Get() >= engine::MakeDateTime(std::chrono::year(2026) / 3 / 1, std::chrono::hours(12)));
    for (const auto event : {game::shell::GameModeTypes::EventOddityFarm, game::shell::GameModeTypes::EventZubosCastle}) {
        if (const auto* const progress = game::events::EventKind::Of(event).progress) {
            add(progress->IsClaimed(0));
            add(progress->IsGiftClaimed());
        }
        add(static_cast<int>(game::events::EventModesPrefs::LoadEventState(event)));
    }
    add(game::modes::VIPTriesSource::triesCount());
    for (const char* const key : {"Stage_0_IsClaimedFree", "Stage_0_IsClaimedVip"}) add(SaveService::Load(false, key, "BattlePass"));
    return marks;
}

}

Belongings Belongings::OfPlayer() {
    Belongings now;
    now.coins = game::money::Money::softMoney->count();
    // Is offered until it is taken.
    if (const auto waiting = game::progress::LocationTasksRefresh::GetWaitingBonus()) now.coins += waiting->coins;
    now.gems = game::money::Money::hardMoney->count() + game::rewards::PaidReward::OwedGems();
    now.energy = game::money::GameEnergy::Count();
    now.stars = game::money::Stars::global->count();
    AddBoosters(now);
    for (const game::skins::BaseSkin& skin : game::skins::SkinsDataBase::LoadFromResources().data) {
        // A skin opened at level 0 still adds 100: two opened skins of levels 0 and 3 give 203.
        now.skins += skin.skinType == game::skins::SkinType::Opened ? 100 + skin.level : 0;
    }
    AddProgress(now);
    // The remainder fits an int. It tells that two texts differ, not how, and different texts can
    // on rare occasions share a number.
    now.marks = static_cast<int>(std::hash<std::string>()(Marks()) % 1'000'000);
    return now;
}

std::string Belongings::ToText() const {
    return fmt::format(
        "{} coins, {} gems, {} energy, {} stars, boosters {}, their levels {}, skins {}, places {}, tasks {}, medals {}, marks {}", coins,
        gems, energy, stars, boosters, boosterLevels, skins, places, tasks, medals, marks);
}

}
