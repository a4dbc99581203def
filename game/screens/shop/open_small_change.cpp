/*
 * Opens the SmallChange window on a click, but only while some window or overlay is current and
 * SmallChange isn't already on top.
 */
#include "game/screens/shop/open_small_change.h"

#include "game/screens/menu/main_menu.h"
#include "utilities/windows/windows_service.h"

namespace game::screens {

void OpenSmallChange::OnClick() {
    using utilities::windows::WindowsService;
    constexpr const char* key = "SmallChange";
    const utilities::windows::WindowBehavior* const top = WindowsService::TryGetTop();
    const bool isThere = top && top->GetKey() == key;
    if ((top || UIOverlaysController::Current()) && !isThere) WindowsService::ShowWindow({.key = key});
}

}
