/*
 * Puts a task's score on a slider and in words, and picks the fill by whether the task is
 * finished.
 */
#include "game/rounds/display/task_progress_bar.h"

#include "engine/interface/image.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/objects/object.h"
#include "game/progress/task_data.h"

namespace game::rounds {

void NextLevelTaskInfoProgressBar::Describe(engine::Fields<NextLevelTaskInfoProgressBar>& fields) {
    fields("slider", &NextLevelTaskInfoProgressBar::_slider).Required();
    fields("text", &NextLevelTaskInfoProgressBar::_text).Required();
    fields("fill", &NextLevelTaskInfoProgressBar::fill).Required();
    fields("open", &NextLevelTaskInfoProgressBar::open).Required();
    fields("done", &NextLevelTaskInfoProgressBar::done).Required();
}

void NextLevelTaskInfoProgressBar::Show(const progress::TaskData& task, bool lacksFirstPlace) {
    const int current = task.ShownScore(), target = task.toFinishScoreTask;
    object.SetActive(true);
    // A target of 0 counts as full, which also avoids dividing by zero. The casts keep the
    // fraction: 3 of 4 gives 0.75, where whole numbers would give 0.
    _slider->SetValue(target == 0 ? 1 : static_cast<float>(current) / static_cast<float>(target));
    // Asks the task and not the slider, so a full bar can still have the open fill.
    fill->SetSprite(task.IsFinishedTask() ? done : open);
    if (!lacksFirstPlace) return _text->SetText(task.GetTaskProgressText());
    _text->SetTerm("Tasks/LacksFirstPlace");
    // The usual progress text is kept and set into the longer sentence.
    _text->SetParameter("$", task.GetTaskProgressText());
}

void NextLevelTaskInfoProgressBar::Hide() { object.SetActive(false); }

}
