/*
 * Keeps a medal's progress and its number of claimed rewards, and writes both to the preferences
 * when either changes. AddProgress goes through RaiseTo, so progress never falls during play. The
 * stage reached isn't stored but worked out from the goals whenever it is asked for.
 */
#include "game/progress/achievements/achievement_progress.h"

#include <algorithm>
#include <limits>

#include <pugixml.hpp>

#include "engine/storage/preferences.h"

namespace game::progress {

AchievementProgress::AchievementProgress(const Achievement& data, int groupId) : _data(&data), _groupId(groupId) { Load(); }

int AchievementProgress::AddProgress(int amount) {
    // Caps the sum at the largest int instead of letting it overflow; a negative amount counts as
    // 0.
    const int room = std::numeric_limits<int>::max() - _currentProgress;
    return RaiseTo(_currentProgress + std::clamp(amount, 0, room));
}

int AchievementProgress::RaiseTo(int value) {
    if (value <= _currentProgress) return 0;
    const int before = GetLastCompletedStageId();
    _currentProgress = value;
    Save();
    return GetLastCompletedStageId() - before;
}

int AchievementProgress::GetLastCompletedStageId() const {
    const auto& goals = _data->goals;
    // Finds the first goal above the progress, which needs rising goals. With 5, 25, 100, a
    // progress of 25 gives index 2 and so stage 1; a progress of 4 gives -1.
    return static_cast<int>(std::ranges::upper_bound(goals, _currentProgress) - goals.begin()) - 1;
}

int AchievementProgress::GetClosestUnclaimedStage() const { return std::min(_rewardsClaimed, stagesCount() - 1); }

int AchievementProgress::GetAvailableBonusStage() const {
    const int stage = IsRewardAvailable() ? _rewardsClaimed : _rewardsClaimed - 1;
    return std::clamp(stage, 0, stagesCount() - 1);
}

void AchievementProgress::OnRewardClaimed() {
    ++_rewardsClaimed;
    Save();
}

// Lower weights sort first. With goals 5, 25, 100 and a progress of 50, the weight is -50, or
// -1050 while a reward waits.
int AchievementProgress::GetWeight() const {
    if (GetIsAllRewardsClaimed()) return 1000;
    const int goal = _data->goals[std::min(GetLastCompletedStageId() + 1, stagesCount() - 1)];
    const int percent = static_cast<int>(static_cast<float>(_currentProgress) / static_cast<float>(goal) * 100);
    return (IsRewardAvailable() ? -1000 : 0) - percent;
}

std::string AchievementProgress::key() const { return fmt::format("Achievement_{}_{}", _groupId, _data->id); }

void AchievementProgress::Load() {
    const std::string text = engine::Preferences::GetString(key());
    pugi::xml_document document;
    // Text that doesn't parse leaves both numbers at 0.
    if (!document.load_buffer(text.data(), text.size())) return;
    const pugi::xml_node saved = document.document_element();
    _currentProgress = std::max(saved.attribute("progress").as_int(), 0);
    // The medal may have fewer goals than when this was saved.
    _rewardsClaimed = std::clamp(saved.attribute("rewards_claimed").as_int(), 0, stagesCount());
}

void AchievementProgress::Save() const {
    engine::Preferences::SetString(
        key(), fmt::format("<Achievement progress=\"{}\" rewards_claimed=\"{}\" />", _currentProgress, _rewardsClaimed));
}

}
