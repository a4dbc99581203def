/*
 * Shows a stage's goal and how far the player has come. Init sets the goal, the earlier finds and
 * the words; SetProgress then takes new totals, not steps, and adds a pulse. Both redraw through
 * Show, which derives the bar, number and tick from goal and done.
 */
#include "game/events/rounds/event_task_ui.h"

#include <algorithm>

#include "engine/interface/image.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/text.h"
#include "engine/tweens/tween.h"
#include "game/events/rounds/event_parameters.h"
#include "utilities/animations/do_animation.h"

namespace game::events {

void EventTaskUI::Describe(engine::Fields<EventTaskUI>& fields) {
    fields("picture", &EventTaskUI::picture);
    fields("words", &EventTaskUI::words).Required();
    fields("fill", &EventTaskUI::fill).Required();
    fields("number", &EventTaskUI::number).Required();
    fields("doneTick", &EventTaskUI::doneTick);
    fields("pulse", &EventTaskUI::pulse).Required();
    fields("countsDown", &EventTaskUI::countsDown);
    fields("fillDuration", &EventTaskUI::fillDuration).Range(0, 10);
}

void EventTaskUI::Init(const EventStageData& stage, int doneBefore) {
    goal = stage.goal;
    done = doneBefore;
    if (picture && stage.picture) picture->SetSubject(stage.picture.Get());
    // Without a term, the text keeps the words it had.
    if (!stage.taskTerm.term.empty()) words->SetTerm(stage.taskTerm.term);
    words->SetParameter("$", fmt::format("{}", goal));
    Show();
}

void EventTaskUI::SetProgress(int value) {
    done = value;
    Show();
    pulse->Play();
}

void EventTaskUI::Show() {
    // With goal 10 and done 4, left is 6 and share 0.4; done 12 gives left 0 and share 1. The goal
    // must not be 0, as share divides by it.
    const int left = std::max(goal - done, 0);
    const float share = 1 - static_cast<float>(left) / static_cast<float>(goal);
    // An older tween would go on writing the fill against the new value.
    engine::Tweens::Kill(*fill);
    if (fillDuration > 0) engine::TweenTo(*fill, &engine::Image::Fill, &engine::Image::SetFill, share, fillDuration).Unscaled();
    else fill->SetFill(share);
    if (countsDown) number->SetText(left > 0 ? fmt::format("{}", left) : "");
    else number->SetText(fmt::format("{}/{}", std::min(done, goal), goal));
    if (doneTick) doneTick->SetActive(left == 0);
}

}
