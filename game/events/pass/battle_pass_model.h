#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "framework/dependencies/dependency.h"
#include "framework/reactive/input_listener.h"
#include "game/events/pass/battle_pass_parameters.h"
#include "game/saving/observed_save.h"

namespace game::events {

enum class StageState : std::uint8_t { Locked = 0, Opened = 1, Completed = 2 };
inline engine::EnumNames<StageState> NamesOf(StageState) {
    return {{"Locked", StageState::Locked}, {"Opened", StageState::Opened}, {"Completed", StageState::Completed}};
}

// One stage of the day that is on. Its values lie under its number, whatever the day.
struct BattlePassStage {
    explicit BattlePassStage(int orderId);

    int orderId;
    const StageConfig* config = nullptr;
    saving::ObservedSave<int> progress;
    saving::ObservedSave<StageState> state;
    saving::ObservedSave<bool> isClaimedFree;
    saving::ObservedSave<bool> isClaimedVip;
    saving::ObservedSave<bool> isSkipped;  // its rewards are paid for

    bool IsHaveAnyReward() const;
};

// Lost and found: a track of stages that lasts two days and is followed by the next one. What wasn't taken by then is gone,
// unless its stage was skipped for gems.
// It lives as long as the game; screens and rounds follow its values and call what they want to happen.
class BattlePassModel : public virtual framework::IDependency {
public:
    static BattlePassModel& Current();
    BattlePassModel();

    const BattlePassParameters& parameters;
    saving::ObservedSave<int> dayId;
    saving::ObservedSave<int> stageId;                  // the one that is open; the last one, once all are done
    saving::ObservedSave<engine::DateTime> updateTime;  // the end of the day
    framework::reactive::Observed<bool> isWarning;      // a reward waits
    std::vector<std::unique_ptr<BattlePassStage>> stages;

    BattlePassStage& CurrentStage() const { return *stages.at(stageId); }
    bool IsHaveAnyReward() const;
    bool IsFullComplete() const;

    // Something of this name has fallen in. Whether it counts.
    bool OnEat(std::string_view name);
    // For gems. Whether the player had them.
    bool SkipCurrentStage();
    void ClaimFree(BattlePassStage& stage);
    void ClaimVip(BattlePassStage& stage);
    bool TryNextDay();  // if it is time
    void NextDay();

    framework::reactive::InputListener<BattlePassStage*> completeStage;
    framework::reactive::InputListener<BattlePassStage*> skipStage;
    framework::reactive::InputListener<BattlePassStage*> claimFree;
    framework::reactive::InputListener<BattlePassStage*> claimVip;

private:
    void Complete(BattlePassStage& stage);
    void HandOutPaid();
    void ResetStage(BattlePassStage& stage, StageState state);
    engine::DateTime CalculateUpdateTime() const;
    const DayConfig& Day() const { return parameters.days.at(dayId); }
};

}
