#pragma once

#include <array>

namespace game::events {

// What the player has reached in an event: three stages, won one after the other, and a gift at their end. All variants of
// a kind share it, as only one of them runs at a time. It is saved at once; what is stored may be anything, what is read
// is a number that there can be.
class EventProgress {
public:
    static constexpr int stages = 3;

    virtual ~EventProgress() = default;

    virtual void Reset() const = 0;
    virtual int StagesDone() const = 0;          // 0 to 3
    virtual bool MayPlay() const = 0;            // a stage is open
    virtual int CurrentStage() const = 0;        // 0 to 2
    virtual void OnStageWon(int stage) const = 0;
    virtual bool IsClaimed(int stage) const = 0;
    virtual void Claim(int stage) const = 0;
    virtual bool IsGiftClaimed() const = 0;
    virtual void ClaimGift() const = 0;

    // What a stage has paid, 0 if that isn't known. Prizes grow with each new skin; what was given doesn't.
    int Paid(int stage) const;
    void SavePaid(int stage, int amount) const;

    // Found in earlier rounds of the stage that is on, by kinds that keep it.
    virtual int Found() const { return 0; }
    // Whether the map owes the player a look at what he has opened. Asking settles it.
    virtual bool TakeIsNeedUnlockingAnimation() const { return true; }

    bool IsCompleted() const { return StagesDone() == stages; }
    bool IsRewardWaiting() const;  // of a stage, or the gift
    bool IsClaimedAllRewards() const;
    // From now on its clock counts to the next event.
    virtual bool IsNextAwaited() const { return IsCompleted(); }

private:
    virtual const char* PaidKey() const = 0;
};

// The three kinds with a track of stages: time race, enemies hunt, collecting.
class StageTrackPrefs final : public EventProgress {
public:
    struct Keys {
        const char* stagesDone;
        const char* isClaimedStageReward;
        const char* claimedRewardsCount;
        const char* isClaimedGift;
        const char* paid;
        const char* eventNumber = nullptr;  // how often it was begun, where somebody wants to know
        const char* isNeedUnlockingAnimation = nullptr;
    };
    explicit StageTrackPrefs(const Keys& keys) : keys(keys) {}

    void Reset() const override;
    int StagesDone() const override;
    bool MayPlay() const override { return !IsCompleted(); }
    int CurrentStage() const override;
    void OnStageWon(int stage) const override;
    bool IsClaimed(int stage) const override;
    void Claim(int stage) const override;
    bool IsGiftClaimed() const override;
    void ClaimGift() const override;
    bool TakeIsNeedUnlockingAnimation() const override;

private:
    const char* PaidKey() const override { return keys.paid; }

    Keys keys;
};

enum class StageStatus { Closed = 0, Available = 1, Claimed = 2 };  // the numbers are stored

// The oddity hunt. What was found stays for the next round, and the next stage opens when the reward is taken.
class OddityEventPrefs final : public EventProgress {
public:
    using Statuses = std::array<StageStatus, stages>;

    void Reset() const override;
    int StagesDone() const override;
    bool MayPlay() const override { return LoadStagesStatus()[CurrentStage()] == StageStatus::Closed; }
    int CurrentStage() const override;
    void OnStageWon(int stage) const override;
    bool IsClaimed(int stage) const override { return LoadStagesStatus()[stage] == StageStatus::Claimed; }
    void Claim(int stage) const override;
    bool IsGiftClaimed() const override;
    void ClaimGift() const override;
    bool IsNextAwaited() const override { return IsClaimedAllRewards(); }
    int Found() const override;
    void SaveProgress(int found) const;

    Statuses LoadStagesStatus() const;  // all closed, if what is stored can't be read
    void SaveStagesStatus(const Statuses& statuses) const;

private:
    const char* PaidKey() const override { return "OddityEventPaid"; }
};

}
