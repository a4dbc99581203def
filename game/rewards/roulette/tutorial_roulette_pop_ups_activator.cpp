#include "game/rewards/roulette/tutorial_roulette_pop_ups_activator.h"

#include "game/rewards/roulette/roulette_cycle.h"
#include "game/rewards/roulette/roulette_menu.h"
#include "game/shell/run/context_hub.h"
#include "game/shell/tutorial/tutorial_flow.h"
#include "game/shell/windows/pop_up_controller.h"
#include "utilities/windows/windows_service.h"

namespace game::rewards {

void TutorialRoulettePopUpsActivator::OnStarted() {
    using shell::TutorialFlow, shell::TutorialObject;
    shell::PopUpController* queue = nullptr;
    if (!TutorialFlow::IsActiveObject(TutorialObject::RouletteMenu) || RouletteCycle::SpinCount() > 0) return;
    if (!shell::ContextHUB<shell::PopUpController>::TryGet(queue)) return;
    queue->AddPopUpToTempStack({shell::PopUpPriority::Tutorial, [] { utilities::windows::WindowsService::Show<RouletteMenu>(); }});
}

}
