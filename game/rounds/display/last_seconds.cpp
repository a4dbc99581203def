/*
 * Follows the round's timer second by second and switches a glow, a number and a beat by the time
 * left. Listening starts at creation.
 */
#include "game/rounds/display/last_seconds.h"

#include "engine/interface/text.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/local_information.h"
#include "utilities/animations/do_animation.h"

namespace game::rounds {

void LastSeconds::Describe(engine::Fields<LastSeconds>& fields) {
    fields("number", &LastSeconds::_number).Required();
    fields("beat", &LastSeconds::_beat).Required();
    fields("glow", &LastSeconds::_glow).Required();
    fields("glowFrom", &LastSeconds::_glowFrom).Range(0, 60);
    fields("numberFrom", &LastSeconds::_numberFrom).Range(0, 60);
}

void LastSeconds::OnCreated() { ActionTimerUI::onSecondPassed.Add(this, &LastSeconds::OnSecondPassed); }

void LastSeconds::OnSecondPassed() {
    const int left = LocalInformation::display.actionTimer->totalSeconds();
    // With the defaults, the glow is on from 9 to 1 and the number from 5 to 1. At 0 both go off,
    // as they do if the time left rises above the limits again.
    const bool isLate = left <= _glowFrom && left > 0;
    _glow->SetActive(isLate);
    _number->object.SetActive(isLate && left <= _numberFrom);
    if (!isLate) return;
    _number->SetText(std::to_string(left));
    _beat->Play();
}

}
