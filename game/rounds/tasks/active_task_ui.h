#pragma once

#include <array>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/progress/level_data.h"
#include "game/rounds/tasks/task_checkers.h"

namespace engine {
class Image;
class Rectangle;
class Text;
}

namespace game::rounds {

class TaskPicture;

// One task in the panel: its words, how far it has got, and its star, or a cross once it can't be done any more.
class TaskView : public engine::Component {
public:
    static void Describe(engine::Fields<TaskView>& fields);

    void Init(const progress::TaskData& task);
    void SetTask(const progress::TaskData& task);  // cheap as long as nothing has changed
    void SetStatus(TaskStatus status);
    engine::Routine ShowSettled(TaskStatus status);
    engine::Routine MakeRoom();  // for the check mark, when all are done

private:
    engine::Ref<engine::Text> _text;
    engine::Ref<TaskPicture> _picture;
    engine::Ref<engine::Text> _progressText;
    engine::Ref<engine::Image> _progressSlider;
    engine::Ref<engine::Object> _progressObject;
    engine::Ref<engine::Object> _star;
    engine::Ref<engine::Object> _notActiveStar;
    engine::Ref<engine::Object> _lost;
    bool _hasProgress = false;
    int _shownScore = -1;
    int _shownGoal = -1;
};

// The level's tasks in a round, one at a time. An open one follows the other; one that has just been finished or lost comes
// at once and gets its star or its cross. With all done, a check mark stays. A tap goes on to the next open one.
class ActiveTaskUI : public engine::Component {
public:
    static void Describe(engine::Fields<ActiveTaskUI>& fields);
    void OnEnabled() override;
    void OnFrame() override;

    void ShowNext() { _isSkipped = true; }

private:
    engine::Routine Run();
    engine::Routine Slide(int slot);
    static TaskStatus StatusOf(int slot);
    int FindSettled() const;  // since it was shown last; -1 if none is
    int FindNext() const;     // the one after the shown one that has no star; -1 if there is none
    void ShowAllDone();

    std::vector<engine::Ref<TaskView>> _taskViews;
    std::vector<engine::Ref<engine::Image>> _dots;
    engine::Ref<engine::Object> _allDoneView;

    // Seconds.
    float _waitDuration = 2;
    float _waitDoneDuration = 1;
    float _slideDuration = 0.5f;

    int _showedTaskId = -1;
    std::array<TaskStatus, progress::LevelData::slots> _shownStatus{};
    bool _isSkipped = false;
};

}
