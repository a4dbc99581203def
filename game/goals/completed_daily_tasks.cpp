/*
 * Shows a short message for each daily task that was completed but not yet told of. OnStarted and
 * every later completion lead to TellOfEach, which takes tasks from the DailyTasks stack until it
 * is empty and waits for Tell to end before taking the next. One routine at a time does this, so
 * messages don't overlap.
 */
#include "game/goals/completed_daily_tasks.h"

#include "engine/interface/rectangle_tweens.h"
#include "engine/interface/text.h"
#include "engine/tweens/tween.h"
#include "game/goals/daily_tasks.h"
#include "game/shell/scenes/load_screen_link.h"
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
    DailyTasks::onTaskAddedToStack.Add(this, &CompletedDailyTaskMessageController::TellOfAll);
    telling = StartRoutine(TellOfEach(startDelay));
}

void CompletedDailyTaskMessageController::TellOfAll() {
    // A running routine asks for the next task after each message, so it also finds one added
    // meanwhile.
    if (!telling.IsRunning()) telling = StartRoutine(TellOfEach(0));
}

engine::Routine CompletedDailyTaskMessageController::TellOfEach(float delay) {
    co_await engine::Until([] { return shell::LoadScreenLink::Opacity() == 0; });
    co_await engine::RealSeconds(delay);
    // The task leaves the stack before its message shows, so a routine that is cut short doesn't
    // tell of it again.
    while (const std::optional<DailyTask> task = DailyTasks::TryGetNextDailyTask()) {
        engine::Object& shown = engine::Instantiate(*message);
        engine::Text& words = *shown.GetBelow<engine::Text>();
        words.SetParameter("$", std::to_string(task->targetProgress()));
        words.SetParameter("$$", task->GetSecondParamValue());
        words.SetTerm(task->nameTerm());
        co_await Tell(&shown);
    }
}

engine::Routine CompletedDailyTaskMessageController::Tell(engine::Ref<engine::Object> shown) {
    constexpr Vec2 above(0, 100), below(0, -350);
    Rectangle& strip = *shown->Find("Strip")->Get<Rectangle>();
    const auto move = [&strip](Vec2 to, engine::Ease ease) {
        return SlideTo(strip, to, 0.5f).With(ease).Unscaled();
    };
    strip.SetAnchoredPosition(above);
    co_await move(below, engine::Ease::BackOut);
    // With both slides of 0.5 a message takes about 2.5 real seconds.
    co_await engine::RealSeconds(1.5);
    co_await move(above, engine::Ease::CubicIn);
    engine::Destroy(shown.Get());
}

}
