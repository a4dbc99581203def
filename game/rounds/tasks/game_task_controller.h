#pragma once

#include <array>
#include <optional>

#include "engine/objects/component_type.h"
#include "game/progress/level_data.h"
#include "game/rounds/resettable.h"

namespace game::shell {
enum class BoosterType : std::uint8_t;
}

namespace game::rounds {

// Follows the level's tasks during a round, and tells when one is finished. Nothing is saved here: what is finished gets its
// star when the round has ended.
class GameTaskController : public engine::Component, public IResettableActor {
public:
    // `swallowed` is null for a check without a bite.
    void RefreshProgressTasks(const progress::ObjectType* swallowed, bool hasGameEnded);
    // Tasks of earlier rounds count as finished from here on, so that a won level can be won again.
    void RefreshCompleteTasks(bool hasGameEnded);

    void OnBoosterUsed(shell::BoosterType type);  // at each activation
    inline static engine::Event<shell::BoosterType> boosterUsed;
    void CompleteAllTasks();                      // for trying things out
    void HideMessage();                           // the result says it all

    // A level that was won before is won whatever happens. Whether this round would have won it, too.
    bool IsFirstTaskReached() const { return !_firstAnew || _firstAnew->isFinished; }

    void OnDestroyed() override;
    int resetPriority() const override { return 20; }
    int postResetPriority() const override { return 20; }
    void ResetActor() override { HideMessage(); }
    void PostResetActor() override { _isStarted = false; }

private:
    void StartLevel();  // once a round, with the first check
    void ShowFinalMessageMapTask(int slot);
    void SendQuestsAnalytics() const;

    bool _isStarted = false;
    std::array<bool, progress::LevelData::slots> _taskCheck{};  // done before, or its message was shown
    std::optional<progress::TaskData> _firstAnew;               // the first task once more, where it was done before
    engine::Ref<engine::Object> _finalMessage;                  // one at a time
};

}
