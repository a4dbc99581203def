#pragma once

#include <optional>
#include <vector>

#include "engine/data/resources.h"
#include "engine/events/event.h"
#include "engine/storage/preferences.h"
#include "engine/time/date_time.h"
#include "game/rewards/cards/base_bonus.h"
#include "game/shell/names/locations.h"

namespace game::rewards {

// What a day of the calendar has to offer. The numbers are stored.
enum class RewardState { Closed = 0, Available = 1, Today = 2, Claimed = 3 };

// A reward for each day on which the game is started. What isn't taken waits.
class DailyRewardsBase : public engine::Asset {
public:
    static constexpr const char* resource = "DailyRewardsBase";
    static const DailyRewardsBase& LoadFromResources() { return *engine::Resources::Load<DailyRewardsBase>(); }
    static void Describe(engine::Fields<DailyRewardsBase>& fields);

    bool IsSpecial(int day) const { return specialRewardRate > 0 && day % specialRewardRate == 0; }  // days count from 1
    int DayWith(shell::Locations place) const;  // on which this place can be won; 0: never

    Bonuses all;
    int specialRewardRate = 7;
};

struct DailyPrefs {
    static constexpr engine::Preference<int> DaysLogged{"Daily_DaysLogged"};  // in this round of the calendar
    static constexpr engine::Preference<int> DaysLoggedInARow{"Daily_DaysLoggedInARow"};
    static constexpr engine::Preference<bool> IsShownToday{"Daily_IsShownToday", true};  // the calendar, by itself
    static engine::DateTime LoadLastLogInDate();  // the beginning of time, if there was none
    static void SaveLastLogInDate(engine::DateTime date);
};

struct DailyRewardsPrefs {
    static constexpr engine::Preference<int> RewardsLoopPassed{"Daily_RewardsLoop"};

    // One for each day. What was never stored, or is damaged, follows from the logged days.
    static std::vector<RewardState> LoadRewardStates();
    static void SaveRewardsStates(const std::vector<RewardState>& states);
    static void ForgetRewardsStates();
    static bool GetIsRewardNotClaimed();  // something can be taken now

    inline static engine::Event<> changed;  // a reward was taken, or a day has come
};

}
