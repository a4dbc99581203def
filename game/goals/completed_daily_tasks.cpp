#include "game/goals/completed_daily_tasks.h"

#include "engine/interface/rectangle_tweens.h"
#include "engine/interface/text.h"
#include "engine/tweens/tween.h"
#include "game/goals/daily_tasks.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/tutorial/tutorial_flow.h"

namespace game::goals {

using engine::Rectangle;
using engine::Vec2;

void CompletedDailyTaskMessageController::Describe(engine::Fields<CompletedDailyTaskMessageController>& fields) {
    fields("message", &CompletedDailyTaskMessageController::message).Required();
    fields("startDelay", &CompletedDailyTaskMessageController::startDelay).Range(0, 60);
}

void CompletedDailyTaskMessageController::OnStarted() {
    if (!shell::TutorialFlow::IsActiveObject(shell::TutorialObject::MainMenuAchievementsButton)) return;  // where they are listed
    DailyTasks::onTaskAddedToStack.Add(this, &CompletedDailyTaskMessageController::ShowNextMessage);
    StartRoutine(ShowFirst());
}

engine::Routine CompletedDailyTaskMessageController::ShowFirst() {
    co_await engine::RealSeconds(startDelay);
    ShowNextMessage();
}

void CompletedDailyTaskMessageController::ShowNextMessage() {
    const DailyTask* const task = DailyTasks::TryGetNextCompleted();
    if (!task) return;
    // Above windows that have opened by themselves.
    const engine::Ref<engine::Object>& above = shell::ApplicationController::run.uiCanvas;
    engine::Object& shown = engine::Instantiate(*message, above ? above.Get() : &object);
    engine::Text& words = *shown.GetBelow<engine::Text>();
    words.SetParameter("$", std::to_string(task->targetProgress()));
    words.SetParameter("$$", task->GetSecondParamValue());
    words.SetTerm(task->nameTerm());
    StartRoutine(ShowMessage(&shown));
}

engine::Routine CompletedDailyTaskMessageController::ShowMessage(engine::Ref<engine::Object> shown) {
    constexpr Vec2 above(0, 100), below(0, -350);
    Rectangle& strip = *shown->Child(0).Get<Rectangle>();
    const auto move = [&strip](Vec2 to, engine::Ease ease) {
        return SlideTo(strip, to, 0.5f).With(ease).Unscaled();
    };
    strip.SetAnchoredPosition(above);
    co_await move(below, engine::Ease::BackOut);
    co_await engine::RealSeconds(1.5);
    co_await move(above, engine::Ease::CubicIn);
    if (shown) engine::Destroy(shown.Get());
    ShowNextMessage();
}

}
