#include "game/screens/shop/open_small_change.h"

#include "game/screens/menu/main_menu.h"
#include "utilities/windows/windows_service.h"

namespace game::screens {

void OpenSmallChange::OnClick() {
    using utilities::windows::WindowsService;
    constexpr const char* key = "SmallChange";
    const utilities::windows::WindowBehavior* const top = WindowsService::TryGetTop();
    if (UIOverlaysController::Current() && !(top && top->GetKey() == key)) WindowsService::ShowWindow({.key = key});
}

}
