#pragma once

#include "game/progress/achievements/achievements_parameters.h"

namespace game::progress {

// How far the player is with one medal. Stages are reached by playing, and their rewards taken one after the other.
class AchievementProgress {
public:
    AchievementProgress(const Achievement& data, int groupId);  // with what is saved of it

    const Achievement& data() const { return *_data; }
    int groupId() const { return _groupId; }
    int currentProgress() const { return _currentProgress; }
    int rewardsClaimed() const { return _rewardsClaimed; }

    // Both answer how many stages this has reached.
    int AddProgress(int amount);
    int RaiseTo(int value);

    int GetLastCompletedStageId() const;  // -1 before the first
    bool IsRewardAvailable() const { return GetLastCompletedStageId() >= _rewardsClaimed; }
    bool GetIsAllRewardsClaimed() const { return _rewardsClaimed >= stagesCount(); }
    int GetClosestUnclaimedStage() const;  // the last one when all are
    int GetAvailableBonusStage() const;    // whose star shows
    void OnRewardClaimed();

    // First what can be taken, then what is nearest to its goal, at the end what is done.
    bool operator<(const AchievementProgress& other) const { return GetWeight() < other.GetWeight(); }

private:
    int stagesCount() const { return static_cast<int>(_data->goals.size()); }
    int GetWeight() const;
    std::string key() const;
    void Load();
    void Save() const;

    const Achievement* _data;
    int _groupId;
    int _currentProgress = 0;
    int _rewardsClaimed = 0;
};

}
