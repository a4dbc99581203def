/*
 * Shows a countdown driven by events. Init hides the object and subscribes; the start of play
 * shows it, each second of the action timer rewrites the number, and DoEatEnemies ends it.
 */
#include "game/rounds/display/shield_timer_view.h"

#include "engine/events/event_bus.h"
#include "engine/interface/text.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/start_timer.h"
#include "game/rounds/local_information.h"
#include "game/shell/names/game_events.h"
#include "utilities/animations/do_animation.h"

namespace game::rounds {

void ShieldTimerView::Describe(engine::Fields<ShieldTimerView>& fields) {
    fields("timeText", &ShieldTimerView::_timeText).Required();
    fields("showAnimation", &ShieldTimerView::_showAnimation).Required();
    fields("hideAnimation", &ShieldTimerView::_hideAnimation).Required();
}

void ShieldTimerView::Init() {
    object.SetActive(false);
    StartTimer::onPlay.Add(this, &ShieldTimerView::Show);
    ActionTimerUI::onSecondPassed.Add(this, &ShieldTimerView::ShowTime);
    engine::EventBus::Add(shell::GameEvents::DoEatEnemies, this, &ShieldTimerView::StopTimerAndHide);
}

void ShieldTimerView::Show() {
    // Gives up the subscription, so a later start of play doesn't show the view again.
    StartTimer::onPlay.Remove(this, &ShieldTimerView::Show);
    ShowTime();
    object.SetActive(true);
    _showAnimation->Play();
}

void ShieldTimerView::ShowTime() {
    const ActionTimerUI& clock = *LocalInformation::display.actionTimer;
    // The clock must exist by now. If it has 100 seconds in total and a half time of 60, this
    // shows 40.
    _timeText->SetText(std::to_string(clock.totalSeconds() - clock.halfTime()));
}

void ShieldTimerView::StopTimerAndHide() {
    // Comes first, or the next second would write over the zero while the view is still being
    // hidden.
    ActionTimerUI::onSecondPassed.Remove(this, &ShieldTimerView::ShowTime);
    _timeText->SetText("0");
    _hideAnimation->Play([this] { object.SetActive(false); });
}

}
