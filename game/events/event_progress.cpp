/*
 * Stores how far the player has come in an event, in one of two ways behind the same interface.
 * StageTrackPrefs keeps a count of won stages and a claimed flag for each, so the next stage opens
 * with the win. OddityEventPrefs keeps a status per stage in a small XML text and moves its
 * current stage only when the reward is claimed. The base class derives waiting rewards and
 * completion from those answers. Nothing is cached: each call reads or writes the preferences, so
 * objects may be const and shared.
 */
#include "game/events/event_progress.h"

#include <algorithm>

#include <pugixml.hpp>

#include "engine/storage/preferences.h"
#include "game/rewards/calendar/daily_rewards.h"

namespace game::events {

using engine::Preferences;
using rewards::RewardState;

namespace {

constexpr engine::Preference<int> oddityProgress{"OddityEventProgress", 0, 0, 1'000'000};
constexpr engine::Preference<int> oddityRewardsClaimed{"OddityEventRewardsClaimed"};
constexpr engine::Preference<int> oddityGiftState{"OddityEventGiftState"};
constexpr engine::Preference<int> oddityCurrentStage{"OddityEventCurrentStage", 0, 0, EventProgress::stages - 1};
constexpr const char* oddityStagesStatus = "OddityEventStagesStatus";

// Joins a prefix and a stage, so "OddityEventPaid" and 1 give "OddityEventPaid_1". The elements of
// the stored XML are named by it too.
std::string KeyOf(const char* prefix, int stage) { return fmt::format("{}_{}", prefix, stage); }

}

bool EventProgress::IsRewardWaiting() const {
    // Stages that aren't won are left out, as an unclaimed flag alone doesn't mean that a reward
    // is due. With nothing won the answer is false.
    for (int stage = 0; stage < StagesDone(); ++stage) {
        if (!IsClaimed(stage)) return true;
    }
    return IsCompleted() && !IsGiftClaimed();
}

int EventProgress::Paid(int stage) const { return Preferences::GetInt(KeyOf(PaidKey(), stage)); }
void EventProgress::SavePaid(int stage, int amount) const { Preferences::SetInt(KeyOf(PaidKey(), stage), amount); }

// Both parts are needed: before the first win no reward is waiting either.
bool EventProgress::IsClaimedAllRewards() const { return IsCompleted() && !IsRewardWaiting(); }

void StageTrackPrefs::Reset() const {
    // The one number that grows with a reset, since it counts how often the event was begun.
    if (keys.eventNumber) Preferences::SetInt(keys.eventNumber, Preferences::GetInt(keys.eventNumber) + 1);
    Preferences::SetInt(keys.stagesDone, 0);
    for (int stage = 0; stage < stages; ++stage) Preferences::SetBool(KeyOf(keys.isClaimedStageReward, stage), false);
    Preferences::SetInt(keys.claimedRewardsCount, 0);
    Preferences::SetBool(keys.isClaimedGift, false);
    if (keys.isNeedUnlockingAnimation) Preferences::SetBool(keys.isNeedUnlockingAnimation, true);
}

// A stored 7 is read as 3 and a -1 as 0, so callers can loop up to it without a check.
int StageTrackPrefs::StagesDone() const { return std::clamp(Preferences::GetInt(keys.stagesDone), 0, stages); }
// After the third win the count is 3, which is no stage, so the last one, 2, stays current.
int StageTrackPrefs::CurrentStage() const { return std::min(StagesDone(), stages - 1); }

void StageTrackPrefs::OnStageWon(int stage) const {
    // The count never falls: winning stage 0 again with two stages done gives max(2, 1), which is
    // 2.
    Preferences::SetInt(keys.stagesDone, std::max(StagesDone(), stage + 1));
    if (keys.isNeedUnlockingAnimation) Preferences::SetBool(keys.isNeedUnlockingAnimation, true);
}

bool StageTrackPrefs::IsClaimed(int stage) const { return Preferences::GetBool(KeyOf(keys.isClaimedStageReward, stage)); }

void StageTrackPrefs::Claim(int stage) const {
    // A second claim must not raise the count of claimed rewards again.
    if (IsClaimed(stage)) return;
    Preferences::SetBool(KeyOf(keys.isClaimedStageReward, stage), true);
    Preferences::SetInt(keys.claimedRewardsCount, std::clamp(Preferences::GetInt(keys.claimedRewardsCount) + 1, 0, stages));
}

bool StageTrackPrefs::IsGiftClaimed() const { return Preferences::GetBool(keys.isClaimedGift); }
void StageTrackPrefs::ClaimGift() const { Preferences::SetBool(keys.isClaimedGift, true); }

bool StageTrackPrefs::TakeIsNeedUnlockingAnimation() const {
    // Kinds without the key can't remember that the animation was shown, so they ask for it each
    // time.
    if (!keys.isNeedUnlockingAnimation) return true;
    const bool isNeeded = Preferences::GetBool(keys.isNeedUnlockingAnimation);
    // Cleared with the reading, so the next call answers false until a stage is won or the event
    // is reset.
    if (isNeeded) Preferences::SetBool(keys.isNeedUnlockingAnimation, false);
    return isNeeded;
}

void OddityEventPrefs::Reset() const {
    oddityProgress.Set(0);
    oddityCurrentStage.Set(0);
    oddityRewardsClaimed.Set(0);
    oddityGiftState.Set(static_cast<int>(RewardState::Closed));
    // An empty value fills the array with zeros, and 0 is Closed.
    SaveStagesStatus({});
}

int OddityEventPrefs::StagesDone() const {
    const Statuses statuses = LoadStagesStatus();
    // A stage counts as done once it is won, claimed or not: Claimed, Available, Closed gives 3 -
    // 1 = 2.
    return stages - static_cast<int>(std::ranges::count(statuses, StageStatus::Closed));
}

int OddityEventPrefs::CurrentStage() const { return oddityCurrentStage.Get(); }

void OddityEventPrefs::OnStageWon(int stage) const {
    // What was found belongs to the stage just won, so the next one starts from nothing.
    oddityProgress.Set(0);
    Statuses statuses = LoadStagesStatus();
    // Setting a claimed stage back to Available would let its reward be taken twice. The stage is
    // used as an index unchecked and must be 0 to 2.
    if (statuses[stage] == StageStatus::Claimed) return;
    // MayPlay wants a closed current stage, so this bars further rounds until Claim moves on to
    // the next stage.
    statuses[stage] = StageStatus::Available;
    SaveStagesStatus(statuses);
}

void OddityEventPrefs::Claim(int stage) const {
    Statuses statuses = LoadStagesStatus();
    // The old status isn't looked at, so the caller has to make sure that the stage was won.
    statuses[stage] = StageStatus::Claimed;
    SaveStagesStatus(statuses);
    oddityRewardsClaimed.Set(stage + 1);
    // Claiming stage 0 makes 1 current. Claiming stage 2 leaves 2 current, and as it is claimed,
    // MayPlay stays false.
    oddityCurrentStage.Set(std::min(stage + 1, stages - 1));
}

bool OddityEventPrefs::IsGiftClaimed() const { return oddityGiftState.Get() == static_cast<int>(RewardState::Claimed); }
void OddityEventPrefs::ClaimGift() const { oddityGiftState.Set(static_cast<int>(RewardState::Claimed)); }

int OddityEventPrefs::Found() const { return oddityProgress.Get(); }
void OddityEventPrefs::SaveProgress(int found) const { oddityProgress.Set(found); }

// <STAGES LENGHT="3"> <STATUS_0>2</STATUS_0> ... </STAGES>; earlier saves spell it so.
OddityEventPrefs::Statuses OddityEventPrefs::LoadStagesStatus() const {
    const std::string text = Preferences::GetString(oddityStagesStatus);
    pugi::xml_document document;
    // Text that can't be parsed, as before the first save, means that all stages are closed.
    if (!document.load_buffer(text.data(), text.size())) return {};
    const pugi::xml_node root = document.child("STAGES");
    // A missing root or attribute reads as 0 in pugixml, so it is turned down here together with a
    // wrong count.
    if (root.attribute("LENGHT").as_int() != stages) return {};
    Statuses statuses{};
    for (int stage = 0; stage < stages; ++stage) {
        // The default of -1 makes a missing element fail the range check below; 0 would pass as
        // Closed.
        const int status = root.child(KeyOf("STATUS", stage).c_str()).text().as_int(-1);
        // One bad number discards the whole list, so a half-read state is never returned.
        if (status < 0 || status > static_cast<int>(StageStatus::Claimed)) return {};
        statuses[stage] = static_cast<StageStatus>(status);
    }
    return statuses;
}

void OddityEventPrefs::SaveStagesStatus(const Statuses& statuses) const {
    // The spelling of the attribute must match the one that LoadStagesStatus asks for, or each
    // load would come back all closed.
    std::string text = fmt::format("<STAGES LENGHT=\"{}\">\n", stages);
    for (int stage = 0; stage < stages; ++stage) {
        // Statuses are written as numbers, so a claimed stage 1 becomes an element STATUS_1 that
        // holds 2.
        text += fmt::format("  <STATUS_{0}>{1}</STATUS_{0}>\n", stage, static_cast<int>(statuses[stage]));
    }
    Preferences::SetString(oddityStagesStatus, text + "</STAGES>");
}

}
