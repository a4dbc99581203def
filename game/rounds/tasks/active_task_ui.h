#pragma once

#include <array>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/progress/level_data.h"

namespace engine {
class Image;
class Rectangle;
class Text;
}

namespace game::rounds {

class LandmarkPicture;

// One task in the panel: its words, how far it has got, and its star.
class TaskView : public engine::Component {
public:
    static void Describe(engine::Fields<TaskView>& fields);

    void Init(const progress::TaskData& task);
    void SetTask(const progress::TaskData& task);  // cheap as long as nothing has changed
    void SetStar(bool isEarned);
    engine::Routine ShowStar();

private:
    engine::Ref<engine::Text> _text;
    engine::Ref<LandmarkPicture> _landmark;
    engine::Ref<engine::Text> _progressText;
    engine::Ref<engine::Image> _progressSlider;
    engine::Ref<engine::Object> _progressObject;
    engine::Ref<engine::Object> _star;
    engine::Ref<engine::Object> _notActiveStar;
    int _shownScore = -1;
    int _shownGoal = -1;
};

// The level's tasks in a round, one at a time. An open one follows the other; one that has just been finished comes at
// once and gets its star. With all done, a check mark stays. A tap goes on to the next open one.
class ActiveTaskUI : public engine::Component {
public:
    static void Describe(engine::Fields<ActiveTaskUI>& fields);
    void OnEnabled() override;
    void OnFrame() override;

    void ShowNext() { _isSkipped = true; }

private:
    engine::Routine Run();
    engine::Routine Slide(int slot);
    bool IsDone(int slot) const;
    int FindDone() const;  // its star wasn't shown yet
    int FindNext() const;  // the open one after the shown one; -1 if there is none
    void ShowAllDone();

    std::vector<engine::Ref<TaskView>> _taskViews;
    std::vector<engine::Ref<engine::Image>> _dots;
    engine::Ref<engine::Object> _allDoneView;

    // Seconds.
    float _waitDuration = 2;
    float _waitDoneDuration = 1;
    float _slideDuration = 0.5f;

    int _showedTaskId = -1;
    std::array<bool, progress::LevelData::slots> _isTaskFinished{};  // its star stands
    bool _isSkipped = false;
};

}
