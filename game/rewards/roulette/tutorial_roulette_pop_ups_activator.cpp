/*
 * Puts the roulette menu into the pop-up queue when the component starts, provided the tutorial
 * asks for it. The queue gets two callbacks: one shows the menu, the other takes it off the
 * tutorial's own list of pop-ups.
 */
#include "game/rewards/roulette/tutorial_roulette_pop_ups_activator.h"

#include "game/rewards/roulette/roulette_cycle.h"
#include "game/rewards/roulette/roulette_menu.h"
#include "game/shell/run/context_hub.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "game/shell/windows/pop_up_controller.h"
#include "utilities/windows/windows_service.h"

namespace game::rewards {

void TutorialRoulettePopUpsActivator::OnStarted() {
    using shell::TutorialController, shell::TutorialFlow, shell::TutorialObject;
    const bool isFree = TutorialFlow::IsActiveObject(TutorialObject::RouletteMenu) && RouletteCycle::SpinCount() == 0;
    shell::PopUpController* const queue = shell::ContextHUB<shell::PopUpController>::TryGet();
    if (!isFree && !TutorialController::Wanting(TutorialObject::RouletteMenu)) return;
    if (!queue) return;
    const auto open = [] { utilities::windows::WindowsService::Show<RouletteMenu>(); };
    const auto forget = [] {
        // Asked for again when the callback runs, because the tutorial found at the start may no
        // longer be the one that wants the menu.
        TutorialController* const tutorial = TutorialController::Wanting(TutorialObject::RouletteMenu);
        if (tutorial) tutorial->data.popups.erase(TutorialObject::RouletteMenu);
    };
    queue->AddPopUpToTempStack({shell::PopUpPriority::Tutorial, open, forget});
}

}
