/*
 * Turns an event's current look into the visible parts of its map button, opens the event's pop-up
 * on a click, and formats the time left for event clocks.
 */
#include "game/screens/events/open_event_button.h"

#include "engine/interface/text.h"
#include "game/screens/events/event_mode_handler.h"
#include "game/screens/events/event_mode_pop_up.h"
#include "game/services/analytics_tutorial.h"

namespace game::screens {

void ShowEventTime(engine::Text& text, engine::TimeSpan left) {
    using namespace std::chrono;
    const auto show = [&](const char* term, std::int64_t first, std::int64_t second) {
        text.SetTerm(term);
        text.SetParameter("$", fmt::format("{}", first));
        text.SetParameter("%", fmt::format("{}", second));
    };
    // Rounds down to whole seconds and stops at zero, so a time that has run out reads 0. The type
    // needs its full name because the variable being declared hides the short one.
    const std::int64_t seconds = std::max<std::int64_t>(floor<std::chrono::seconds>(left).count(), 0);
    // What is left over is cut, not rounded: 100,000 s give 1 day and 27 % 24 = 3 hours, 5,400 s
    // give 1 hour and 90 % 60 = 30 minutes.
    if (seconds >= 86'400) show("UI/EventTimeDayHour", seconds / 86'400, seconds / 3600 % 24);
    else if (seconds >= 3600) show("UI/EventTimeHourMinute", seconds / 3600, seconds / 60 % 60);
    else if (seconds >= 60) show("UI/EventTimeMinuteSecond", seconds / 60, seconds % 60);
    else show("UI/EventTimeSecond", seconds, 0);
}

void OpenEventModePopUpButton::Describe(engine::Fields<OpenEventModePopUpButton>& fields) {
    fields("activeState", &OpenEventModePopUpButton::_activeState).Required();
    fields("inactiveState", &OpenEventModePopUpButton::_inactiveState).Required();
    fields("completeState", &OpenEventModePopUpButton::_completeState).Required();
    fields("cooldownRoot", &OpenEventModePopUpButton::_cooldownRoot).Required();
    fields("timerText", &OpenEventModePopUpButton::_timerText).Required();
}

void OpenEventModePopUpButton::ShowState(const EventLook& look) {
    object.SetActive(!look.isOver);
    // An event that is done doesn't count as paused here, so it keeps its colours and shows no
    // clock.
    const bool isPaused = look.isPaused && !look.isDone;
    _activeState->SetActive(!isPaused);
    _inactiveState->SetActive(isPaused);
    _completeState->SetActive(look.isComplete);
    _cooldownRoot->SetActive(isPaused);
    if (isPaused) ShowEventTime(*_timerText, look.cooldownLeft);
}

void OpenEventModePopUpButton::OnClick() {
    // Nothing opens before Connect, or once the handler has ended.
    if (!handler || handler->HasEnded()) return;
    handler->popUp()->Show();
    services::AnalyticsTutorial::Send(fmt::format("Event_{}_open_tutorial", handler->kind.name));
}

}
