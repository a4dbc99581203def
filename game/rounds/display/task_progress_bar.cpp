#include "game/rounds/display/task_progress_bar.h"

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
    const int current = task.ShownScore(), target = task.toFinishScoreTask;
    object.SetActive(true);
    _slider->SetValue(target == 0 ? 1 : static_cast<float>(current) / static_cast<float>(target));
    _text->SetText(task.ProgressText());
}

void NextLevelTaskInfoProgressBar::Hide() { object.SetActive(false); }

}
