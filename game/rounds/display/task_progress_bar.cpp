#include "game/rounds/display/task_progress_bar.h"

#include <fmt/format.h>

#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/objects/object.h"
#include "game/progress/task_data.h"

namespace game::rounds {

void NextLevelTaskInfoProgressBar::Describe(engine::Fields<NextLevelTaskInfoProgressBar>& fields) {
    fields("slider", &NextLevelTaskInfoProgressBar::_slider).Required();
    fields("text", &NextLevelTaskInfoProgressBar::_text).Required();
}

void NextLevelTaskInfoProgressBar::Show(const progress::TaskData& task) {
    using enum progress::TaskType;
    const int current = task.currentScoreTask, target = task.toFinishScoreTask;
    const bool isAboutLevel = task.taskType == MaximumHoleLevel || task.taskType == MaximumHoleLevel_WithoutAbsorbingEnemies ||
                              task.taskType == MaximumHoleLevel_WithoutBoosters;
    const int first = isAboutLevel ? 1 : 0;  // players count a hole's levels from 1
    object.SetActive(true);
    _slider->SetValue(target == 0 ? 1 : static_cast<float>(current) / static_cast<float>(target));
    _text->SetText(fmt::format("{}/{}", current + first, target + first));
}

void NextLevelTaskInfoProgressBar::Hide() { object.SetActive(false); }

}
