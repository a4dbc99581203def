#pragma once

#include <vector>

#include "framework/views/view.h"
#include "utilities/windows/windows_service.h"

namespace utilities::windows {

// On a canvas that holds nothing but windows: while its scene lives, they open there.
class CanvasWindowsRoot final : public framework::View,
                                public framework::IInit,
                                public framework::IBeginPlay,
                                public virtual framework::IUnload {
public:
    bool withWindows = false;  // those that are visible move here

    engine::Canvas* canvas() const;

    static void Describe(engine::Fields<CanvasWindowsRoot>& fields);

    void Init() override;
    void BeginPlay() override;
    void Unload() override;

private:
    std::vector<engine::Ref<WindowBehavior>> _windows;        // opened with the scene, by their keys
    std::vector<engine::Ref<WindowBehavior>> _windowsMobile;  // then these
};

// On a button: a click opens the window with this key.
//
//     <WindowButton shows="SkinsWindow"/>
class WindowButton final : public engine::Component {
public:
    static void Describe(engine::Fields<WindowButton>& fields) { fields("shows", &WindowButton::key).Required(); }
    void OnCreated() override;
    void Validate(std::vector<std::string>& problems) const override;

private:
    void Show() { WindowsService::ShowWindow({.key = key}); }

    std::string key;
};

// What data can bind to any event: opens the window of a class, or closes the top one.
template<class T>
class WindowButtonShow : public engine::Component {
public:
    virtual void Show() { WindowsService::Show<T>(); }
};

class WindowButtonHide final : public engine::Component {
public:
    static void Describe(engine::Fields<WindowButtonHide>& fields) { fields.Operation("Hide", &WindowButtonHide::Hide); }
    void Hide();
};

void RegisterWindows();

}
