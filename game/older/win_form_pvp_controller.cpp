#include "game/older/win_form_pvp_controller.h"

#include "game/older/round_counters.h"
#include "game/rounds/display/pvp_points_bar_controller.h"
#include "game/rounds/local_information.h"

namespace game::older {

void WinFormPvpController::Describe(engine::Fields<WinFormPvpController>& fields) {
    fields.Include<rounds::WinFormController>();
    fields("pointsBar", &WinFormPvpController::pointsBar).Required();
}

void WinFormPvpController::OnEnabled() {
    WinFormController::OnEnabled();
    pointsBar->SetScores(rounds::LocalInformation::round.scores);
    pointsBar->SetWinner(WinnerOfTwo());
}

}
