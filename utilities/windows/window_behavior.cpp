/*
 * Wraps a window's Show, Hide and Unload in a guard that names the operation and class, and ties
 * its destruction to WindowsService.
 */
#include "utilities/windows/window_behavior.h"

#include "engine/log/log.h"
#include "engine/objects/object.h"
#include "utilities/windows/windows_service.h"

namespace utilities::windows {

void WindowBehavior::Show() { object.SetActive(true); }
void WindowBehavior::Hide() { object.SetActive(false); }

void WindowBehavior::ShowInternal() {
    // Set before the hook, so a Show that throws still leaves the window counted as visible.
    isVisible = true;
    Guard("Show", [this] { Show(); });
}

void WindowBehavior::HideInternal() {
    isVisible = false;
    Guard("Hide", [this] { Hide(); });
}

void WindowBehavior::Guard(const char* operation, const std::function<void()>& call) const {
    engine::Guarded(fmt::format("Invalid {} operation - {}", operation, Type().name), call);
}

void WindowBehavior::OnDestroyed() {
    // Unload comes first, while the window's parts are still connected.
    if (auto* const unload = dynamic_cast<framework::IUnload*>(this)) Guard("Unload", [&] { unload->Unload(); });
    DisconnectAll();
    WindowsService::DestroyWindow(*this);
}

}
