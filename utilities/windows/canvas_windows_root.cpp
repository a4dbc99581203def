#include "utilities/windows/canvas_windows_root.h"

#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/log/log.h"
#include "engine/objects/object.h"
#include "utilities/windows/authored_window.h"
#include "utilities/windows/windows_data_base.h"

namespace utilities::windows {

void CanvasWindowsRoot::Describe(engine::Fields<CanvasWindowsRoot>& fields) {
    fields("withWindows", &CanvasWindowsRoot::withWindows);
    fields("windows", &CanvasWindowsRoot::_windows);
    fields("windowsMobile", &CanvasWindowsRoot::_windowsMobile);
}

engine::Canvas* CanvasWindowsRoot::canvas() const { return object.Get<engine::Canvas>(); }

void CanvasWindowsRoot::Init() {
    if (canvas()) WindowsService::AddRoot(*canvas(), withWindows);
}

void CanvasWindowsRoot::BeginPlay() {
    for (const auto* list : {&_windows, &_windowsMobile}) {
        for (const engine::Ref<WindowBehavior>& window : *list) {
            engine::Guarded(object.name, [&] { WindowsService::ShowWindow({.key = window->GetKey(), .parent = &object}); });
        }
    }
}

void CanvasWindowsRoot::Unload() {
    if (canvas()) WindowsService::RemoveRoot(*canvas());
}

void WindowButton::OnCreated() {
    if (auto* const button = object.Get<engine::Button>()) button->clicked.Add(this, &WindowButton::Show);
}

void WindowButton::Validate(std::vector<std::string>& problems) const {
    if (!object.Get<engine::Button>()) problems.push_back("there is no Button beside it, so nobody can click it");
    const WindowsDataBase* const base = WindowsDataBase::LoadFromResources();
    if (!base || !base->Find(key)) problems.push_back(fmt::format("WindowsDataBase has no window \"{}\"", key));
}

void WindowButtonHide::Hide() { WindowsService::Hide(); }

void RegisterWindows() {
    engine::AssetTypes::Add<WindowsDataBase>("WindowsDataBase");
    engine::ComponentTypes::Add<AuthoredWindow>("AuthoredWindow");
    engine::ComponentTypes::Add<CanvasWindowsRoot>("CanvasWindowsRoot");
    engine::ComponentTypes::Add<WindowButton>("WindowButton");
    engine::ComponentTypes::Add<WindowButtonHide>("WindowButtonHide");
}

}
