/*
 * Keeps the calendar's progress in the preferences and works out what each day offers. Only the
 * claims have to be remembered: the other states follow from the number of logged days whenever
 * they are loaded. Stored text that can't be read counts as no claims at all, and a save always
 * writes the full list.
 */
#include "game/rewards/calendar/daily_rewards.h"

#include <algorithm>

#include <pugixml.hpp>

#include "engine/storage/preferences.h"
#include "game/progress/islet.h"
#include "utilities/types/date_time_extension.h"

namespace game::rewards {

using engine::Preferences;

namespace {

constexpr const char* claimStatuses = "Daily_ClaimStatuses";  // <RewardsRoot Count="28"><Reward_0>3</Reward_0> ... </RewardsRoot>
constexpr const char* lastLogInDate = "Daily_LastLogInDate";

std::vector<RewardState> Stored() {
    const std::string text = Preferences::GetString(claimStatuses);
    pugi::xml_document document;
    // Empty text fails here as well, which is the normal case before the first save.
    if (!document.load_buffer(text.data(), text.size())) return {};
    const pugi::xml_node root = document.document_element();
    const int count = root.attribute("Count").as_int();
    std::vector<RewardState> states;
    for (const pugi::xml_node each : root.children()) {
        // Text that is missing gives -1 and is refused by the next line. The tags' names aren't
        // read, only their order counts.
        const int state = each.text().as_int(-1);
        if (state < 0 || state > 3) return {};
        states.push_back(static_cast<RewardState>(state));
    }
    // Count guards against a list that lost or gained entries: 27 states under a Count of 28 are
    // dropped as a whole.
    return static_cast<int>(states.size()) == count ? states : std::vector<RewardState>();
}

}

void DailyRewardsBase::Describe(engine::Fields<DailyRewardsBase>& fields) {
    fields("specialRewardRate", &DailyRewardsBase::specialRewardRate).Range(0, 100);
    fields("all", &DailyRewardsBase::all).Required();
}

int DailyRewardsBase::DayWith(shell::Locations place) const {
    const auto isIt = [islet = progress::IsletOf(place)](const auto& reward) { return reward->GetLook().islet == islet; };
    const auto found = std::ranges::find_if(all, isIt);
    // The first match wins, and its index becomes a day: entry 4 is day 5.
    return found == all.end() ? 0 : static_cast<int>(found - all.begin()) + 1;
}

engine::DateTime DailyPrefs::LoadLastLogInDate() {
    engine::DateTime date;
    utilities::types::TryConvertToDateTime(Preferences::GetString(lastLogInDate), date, {});
    return date;
}
void DailyPrefs::SaveLastLogInDate(engine::DateTime date) {
    Preferences::SetString(lastLogInDate, utilities::types::ToXMLString(date));
}

std::vector<RewardState> DailyRewardsPrefs::LoadRewardStates() {
    std::vector<RewardState> states = Stored();
    // Fits old data to the present calendar: new days are added as closed, and surplus ones at the
    // end are cut off.
    states.resize(DailyRewardsBase::LoadFromResources().all.size(), RewardState::Closed);
    const int today = DailyPrefs::DaysLogged.Get() - 1;
    for (int i = 0; i < static_cast<int>(states.size()); ++i) {
        if (states[i] == RewardState::Claimed) continue;
        // With 3 days logged, today is 2: days 1 and 2 are available, day 3 is today's and day 4
        // is closed. Once more days are logged than the calendar has, all that is unclaimed is
        // available.
        states[i] = i < today ? RewardState::Available : i == today ? RewardState::Today : RewardState::Closed;
    }
    return states;
}

void DailyRewardsPrefs::SaveRewardsStates(const std::vector<RewardState>& states) {
    std::string text = fmt::format("<RewardsRoot Count=\"{}\">", states.size());
    for (std::size_t i = 0; i < states.size(); ++i) text += fmt::format("\n  <Reward_{0}>{1}</Reward_{0}>", i, static_cast<int>(states[i]));
    Preferences::SetString(claimStatuses, text + "\n</RewardsRoot>");
}
// Afterwards every state follows from DaysLogged alone, so a new round has to set that back as
// well, or the earlier days could be taken again.
void DailyRewardsPrefs::ForgetRewardsStates() { Preferences::Delete(claimStatuses); }

bool DailyRewardsPrefs::GetIsRewardNotClaimed() {
    return std::ranges::any_of(LoadRewardStates(), [](RewardState state) {
        return state == RewardState::Available || state == RewardState::Today;
    });
}

}
