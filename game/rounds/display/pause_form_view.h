#pragma once

#include <optional>
#include <vector>

#include "engine/objects/component_type.h"
#include "engine/time/time.h"

namespace engine {
class CanvasGroup;
class Text;
}
namespace game::progress {
struct TaskData;
}

namespace game::rounds {

class GameManager;
class NextLevelTaskInfoProgressBar;
class RetryButton;

// One of the level's tasks, and how it stands in this round.
class PauseFormTaskInfoTap : public engine::Component {
public:
    static void Describe(engine::Fields<PauseFormTaskInfoTap>& fields);

    // The current level's, as far as there are lines. Lines without a task are hidden.
    static void ShowLevelTasks(const std::vector<engine::Ref<PauseFormTaskInfoTap>>& lines);
    void SetTaskData(const progress::TaskData& task, bool showProgressBar);

private:
    static constexpr float _COMPLETED_TASK_ALPHA = 0.3f;

    engine::Ref<engine::CanvasGroup> _fadeGroup;  // words and bar: pale when the task is decided
    engine::Ref<engine::Text> _taskText;
    engine::Ref<NextLevelTaskInfoProgressBar> _progressBar;
    engine::Ref<engine::Object> _inProgressIco;  // one of these three is shown
    engine::Ref<engine::Object> _taskCompletedIco;
    engine::Ref<engine::Object> _taskFailedIco;
    engine::Ref<engine::Object> _starActive;
};

// The world stands still while it exists.
class PauseFormView : public engine::Component {
public:
    static void Describe(engine::Fields<PauseFormView>& fields);

    void ConnectManager(GameManager& manager);
    void Close();

    void OnStarted() override;
    void OnDisabled() override;

private:
    void ToStartState();

    std::optional<engine::TimeHold> _standstill;
    std::vector<engine::Ref<RetryButton>> _retryButtons;
    std::vector<engine::Ref<PauseFormTaskInfoTap>> _tasksView;  // the first is for the task that decides the round
};

}
