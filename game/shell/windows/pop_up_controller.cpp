/*
 * Queues pop-ups and opens one when a screen starts. Others add theirs to the `PopUpController`;
 * the `PopUpViewActivator` takes the first, runs its `openAction` and then `onOpened`, if there is
 * one. The rest are dropped when the activator is destroyed.
 */
#include "game/shell/windows/pop_up_controller.h"

#include <algorithm>

#include "game/shell/run/application_controller.h"
#include "game/shell/run/context_hub.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "utilities/windows/windows_service.h"

namespace game::shell {

void PopUpController::AddPopUpToTempStack(PopUpData popUpData) {
    // Finds the place behind equal priorities, which keeps the order of asking: a second 6 added
    // to 1, 6, 7 goes right before the 7.
    const auto later = std::ranges::upper_bound(_tempPopUps, popUpData.priority, {}, &PopUpData::priority);
    _tempPopUps.insert(later, std::move(popUpData));
}

std::optional<PopUpData> PopUpController::TryNextPopUp() {
    if (_tempPopUps.empty()) return std::nullopt;
    PopUpData next = std::move(_tempPopUps.front());
    _tempPopUps.erase(_tempPopUps.begin());
    return next;
}

bool PopUpController::IsScreenFree() {
    const RunInformation& run = ApplicationController::run;
    if (run.backButton.IsAwaited() || utilities::windows::WindowsService::visibleCount() > 0) return false;
    // Closed pop-ups may stay on the canvas as inactive children, so only active ones count.
    return !run.uiCanvas || std::ranges::none_of(run.uiCanvas->Children(), [](engine::Object* popUp) { return popUp->IsActive(); });
}

void PopUpViewActivator::OnStarted() { StartRoutine(Open()); }

engine::Routine PopUpViewActivator::Open() {
    TutorialController* const tutorial = ContextHUB<TutorialController>::TryGet();
    if (tutorial && tutorial->isTutorialActive && !tutorial->isPopUpsEnabled) co_return;
    // Whoever starts in the same frame can still add a pop-up before one is chosen.
    co_await engine::NextFrame();
    PopUpController* const controller = ContextHUB<PopUpController>::TryGet();
    if (!controller) co_return;
    const std::optional<PopUpData> next = controller->TryNextPopUp();
    if (!next) co_return;
    next->openAction();
    if (next->onOpened) next->onOpened();
}

void PopUpViewActivator::OnDestroyed() {
    if (auto* const controller = ContextHUB<PopUpController>::TryGet()) controller->ClearTempPopUps();
}

}
