/*
 * Checks three rewards that depend on the clock: the roulette, the menu's gift and the calendar.
 * The tests move the clock with Pass or RestartAfter, forwards or backwards, and then ask the
 * static controllers what is open. Some also overwrite the stored values in between, to see what
 * is made of them.
 */
#include "engine/application/application.h"
#include "engine/interface/canvas.h"
#include "game/rewards/calendar/daily_log_in_checker.h"
#include "game/rewards/calendar/daily_reward_cell.h"
#include "game/rewards/calendar/daily_rewards.h"
#include "game/rewards/calendar/daily_rewards_popup.h"
#include "game/rewards/gifts/iap_gift.h"
#include "game/rewards/roulette/roulette_cycle.h"
#include "tests/game/rewards/reward_world.h"
#include "utilities/windows/windows_service.h"

using namespace engine;
using namespace std::chrono_literals;
using namespace game::rewards;
using utilities::windows::WindowsService;

namespace {

// Rounds to the nearest minute, so the second or so that passes between two steps doesn't matter:
// 24 min 59 s still gives 25.
int Minutes(TimeSpan left) { return static_cast<int>(std::chrono::round<std::chrono::minutes>(left).count()); }

// One sign per day, picked by the state's enum value, so the order of "-+!x" has to follow
// RewardState. In the tests x is a day that was taken, ! the current one, + an earlier one still
// open and - one to come.
std::string States(int count) {
    std::string text;
    for (const RewardState state : DailyRewardsPrefs::LoadRewardStates()) text += "-+!x"[static_cast<int>(state)];
    return text.substr(0, count);
}

// Days count from 1 and the list from 0; at() throws for a day outside it.
void Take(int day) {
    std::vector<RewardState> states = DailyRewardsPrefs::LoadRewardStates();
    states.at(day - 1) = RewardState::Claimed;
    DailyRewardsPrefs::SaveRewardsStates(states);
}

}

TEST_CASE_FIXTURE(RewardWorld, "Three spins, then a free one an hour after the first") {
    CHECK(RouletteCycle::NextSpin() == SpinType::Free);
    RouletteCycle::OnSpin();
    Pass(10min);
    RouletteCycle::OnSpin();
    CHECK(RouletteCycle::NextSpin() == SpinType::Hard);
    RouletteCycle::OnSpin();
    CHECK(RouletteCycle::NextSpin() == SpinType::Closed);
    // 10 + 49 = 59 minutes since the first spin, so one is left.
    RestartAfter(49min);
    CHECK(RouletteCycle::NextSpin() == SpinType::Closed);
    CHECK(Minutes(RouletteCycle::TimeLeft()) == 1);
    SUBCASE("the hour is over") {
        Pass(1min + 1s);  // the calendar goes on meanwhile
        CHECK(RouletteCycle::NextSpin() == SpinType::Free);
    }
    SUBCASE("the clock was a year ahead") {
        Pass(-24h * 365);
        // Against the stored time the wait would be a year and a minute; it is cut to the full
        // hour.
        CHECK(Minutes(RouletteCycle::TimeLeft()) == 60);
        Pass(60min + 1s);
        CHECK(RouletteCycle::NextSpin() == SpinType::Free);
    }
}

TEST_CASE_FIXTURE(RewardWorld, "The menu's gift comes back while the game is closed") {
    CHECK(IAPGiftController::Count() == 3);
    IAPGiftController::Claim();
    IAPGiftController::Claim();  // its pop-up is still open
    Frames(2);
    Press("Take");
    Seconds(1);
    CHECK(Coins() == 150);
    CHECK(IAPGiftController::Count() == 2);
    CHECK(Minutes(IAPGiftController::TimeToNext()) == 25);
    Preferences::SetInt("IapBonusClaimed", 0);
    // From a stored count of 0, 60 minutes bring 60 / 25 = 2 gifts, and the 10 left over leave 15
    // to the next.
    RestartAfter(60min);
    CHECK(IAPGiftController::Count() == 2);
    CHECK(Minutes(IAPGiftController::TimeToNext()) == 15);
    Pass(24h);
    CHECK(IAPGiftController::Count() == 3);
    Preferences::SetInt("IapBonusClaimed", 0);
    // Without a stored time nothing is credited for the past, and the first gift takes a full 25
    // minutes again.
    Preferences::Delete("IapBonusLastOpenTime");
    CHECK(IAPGiftController::Count() == 0);
    Pass(25min);
    CHECK(IAPGiftController::Count() == 1);
}

TEST_CASE_FIXTURE(RewardWorld, "The calendar counts days on which the game was started, and waits for what isn't taken") {
    const auto visit = [] {
        Object& menu = Object::Create("Menu");
        menu.Add<DailyLogInChecker>();
        return &menu;
    };
    const auto nextVisit = [&](TimeSpan time) {
        Pass(time);
        Object* const menu = visit();
        Frames(2);
        // With the menu gone, its checker can't count days that pass before the next visit.
        Destroy(menu);
    };
    nextVisit(0min);
    nextVisit(1h);
    CHECK(States(8) == "!-------");
    nextVisit(23h);
    // Three days away move the calendar by one, as there was one visit.
    nextVisit(72h);
    CHECK(States(8) == "++!-----");
    Object& windows = Object::Create("windows");
    WindowsService::AddRoot(windows.Add<Canvas>());
    WindowsService::Show<DailyRewardsPopup>()->object.GetAllBelow<DailyRewardCell>().at(1)->object.Get<Button>()->Fire();
    CHECK(States(8) == "+x!-----");
    Destroy(&windows);

    SUBCASE("who has left the game open on the map is there again") {
        // This menu stays, so its checker meets the next day without a new visit.
        visit();
        Frames(2);
        Pass(24h);
        Frames(1);
        CHECK(States(8) == "+x+!----");
    }
    SUBCASE("damaged states follow from the days") {
        Preferences::SetString("Daily_ClaimStatuses", "<RewardsRoot Count=\"28\"><Reward_0>7</Reward_0></RewardsRoot>");
        // Two days are behind the current one, so both are open; that the second had been taken is
        // lost with the stored states.
        CHECK(States(8) == "++!-----");
    }
    SUBCASE("a day that hasn't come can't be taken, whatever is stored") {
        std::vector<RewardState> states(28, RewardState::Available);
        DailyRewardsPrefs::SaveRewardsStates(states);
        CHECK(States(8) == "++!-----");
    }
    SUBCASE("after the last day it waits until all is taken, then it begins anew") {
        // 25 visits reach day 28 and the 26th goes past it, which leaves day 28 open as an earlier
        // day.
        for (int day = 4; day <= 29; ++day) nextVisit(24h);
        CHECK(States(28) == "+x++++++++++++++++++++++++++");
        for (int day = 1; day <= 28; ++day) Take(day);
        CHECK_FALSE(DailyRewardsPrefs::GetIsRewardNotClaimed());
        nextVisit(24h);
        CHECK(States(8) == "!-------");
    }
    SUBCASE("it tells on which day a place comes that no stars open") {
        const DailyRewardsBase& base = DailyRewardsBase::LoadFromResources();
        CHECK(base.DayWith(game::shell::Locations::Candy) == 14);
        // 0 stands for a place that no day brings.
        CHECK(base.DayWith(game::shell::Locations::Farm) == 0);
    }
    SUBCASE("a clock that was set back costs no day") {
        nextVisit(-24h * 365);
        nextVisit(24h);
        // The two visits together have added one day.
        CHECK(States(8) == "+x+!----");
    }
}
