#include "game/shell/windows/pop_up_controller.h"

#include <algorithm>

#include "engine/input/input.h"
#include "engine/storage/preferences.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/context_hub.h"
#include "game/shell/scenes/load_screen_link.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "utilities/windows/windows_service.h"

namespace game::shell {

namespace {

// True if the menu has never shown it before: such a place is to be seen, and not covered. Where the player begins doesn't count.
bool RememberPlace() {
    constexpr engine::Preference<int> seenPlaces{"SeenPlaces"};  // a bit for each
    const int place = 1 << static_cast<int>(ApplicationController::run.currentLocation), seen = seenPlaces.Get();
    seenPlaces.Set(seen | place);
    return seen != 0 && (seen & place) == 0;
}

}

void PopUpController::AddPopUpToTempStack(PopUpData popUpData) {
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
    return !run.uiCanvas || std::ranges::none_of(run.uiCanvas->Children(), [](engine::Object* popUp) { return popUp->IsActive(); });
}

engine::Task<bool> PopUpController::IsPlayerAtRest() {
    constexpr double moment = 1.4;
    for (engine::RealSeconds end(moment); !end.IsDone(); co_await engine::NextFrame()) {
        if (!engine::Input::Touches().empty()) co_return false;
    }
    co_return IsScreenFree();
}

void PopUpViewActivator::OnStarted() { StartRoutine(Open()); }

engine::Routine PopUpViewActivator::Open() {
    TutorialController* const tutorial = ContextHUB<TutorialController>::TryGet();
    if (tutorial && tutorial->isTutorialActive && !tutorial->isPopUpsEnabled) co_return;
    co_await engine::NextFrame();
    // Its entrance is to be seen, and the menu first. Who is busy there is asked again at the next visit.
    co_await LoadScreenLink::WaitHiding();
    const bool isPlaceNew = RememberPlace(), isAtRest = co_await PopUpController::IsPlayerAtRest();
    if (isPlaceNew || !isAtRest) co_return;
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
