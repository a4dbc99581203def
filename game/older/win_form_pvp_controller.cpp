/*
 * Extends the usual win form with a points bar, which is first handed to the round's rules and
 * then told the winner.
 */
#include "game/older/win_form_pvp_controller.h"

#include "game/older/round_counters.h"
#include "game/rounds/display/pvp_points_bar_controller.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/mode_handler.h"

namespace game::older {

void WinFormPvpController::Describe(engine::Fields<WinFormPvpController>& fields) {
    fields.Include<rounds::WinFormController>();
    fields("pointsBar", &WinFormPvpController::pointsBar).Required();
}

void WinFormPvpController::OnEnabled() {
    WinFormController::OnEnabled();
    // A round can be without rules; the winner is still set then.
    if (const auto& rules = rounds::LocalInformation::round.rules) rules->OnEnableWinForm(*pointsBar);
    pointsBar->SetWinner(WinnerOfTwo());
}

}
