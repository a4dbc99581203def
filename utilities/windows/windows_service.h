#pragma once

#include <optional>
#include <string>
#include <vector>

#include "framework/dependencies/dependency.h"
#include "framework/reactive/input_listener.h"
#include "utilities/windows/window_behavior.h"

namespace engine {
class Canvas;
}

namespace utilities::windows {

// Opens, orders and closes the pop-up windows. A window is made when it is first shown, and the same one comes back
// every time, until its scene ends.
//
//     WindowsService::Show<SkinsWindow>();
//     WindowsService::Show<BattlePassWindow>({.key = "BattlePassWindow_Portrait"});
//     WindowsService::Hide<SkinsWindow>();
//
// To add one: a class that derives from WindowBehavior, a template with it that is active, and a line in
// data/resources/WindowsDataBase.xml. Each scene that opens windows has a CanvasWindowsRoot among its context's placed
// views, on a canvas that holds nothing else: windows are numbered from the first child on.
class WindowsService {
public:
    struct Request {
        std::string key;                   // empty: that of the class
        engine::Object* parent = nullptr;  // null: the current root
        // Found by a new window ahead of everything else. A window that fails with them is destroyed again, and the
        // caller gets the error; without them a failure is logged and the window shows as far as it came.
        std::optional<std::vector<framework::Dependency>> dependencies = std::nullopt;
    };

    // After a window is shown; after it is hidden; whenever the visible ones have changed. The state behind them ends
    // with the application, and so do their listeners. One that fails is logged; the windows stay in order.
    static framework::reactive::InputListener<WindowBehavior*>& onShow();
    static framework::reactive::InputListener<WindowBehavior*>& onHide();
    static framework::reactive::InputListener<>& onUpdateVisible();

    // Null if no template has the key, or if its window is of another class, which is shown all the same.
    template<class T>
    static T* Show(Request request) {
        if (request.key.empty()) request.key = DefaultKey<T>();
        return dynamic_cast<T*>(ShowWindow(request));
    }
    template<class T>
    static T* Show() { return Show<T>(Request{}); }
    static WindowBehavior* ShowWindow(const Request& request);

    // The top one of this class and key; without a class, the top one that doesn't ignore it. Null if none was hidden.
    template<class T>
    static T* Hide(const std::string& key = DefaultKey<T>()) {
        return static_cast<T*>(HideWhere([&](WindowBehavior& window) { return dynamic_cast<T*>(&window) && window.GetKey() == key; }));
    }
    static WindowBehavior* Hide() {
        return HideWhere([](WindowBehavior& window) { return !window.ignoreAutoHide(); });
    }
    static void HideAll();

    // The top window that doesn't ignore input; null if that is of another class.
    template<class T = WindowBehavior>
    static T* TryGetTop() { return dynamic_cast<T*>(Top()); }
    // The lowest visible one of this class.
    template<class T>
    static T* TryGetVisible() { return First<T>(ForeachVisible()); }
    // Any one that was made, visible or not.
    template<class T>
    static T* TryGetInstance() { return First<T>(Instances()); }
    // Forgets it. Its object stays; the next show makes a new one.
    template<class T>
    static bool Destroy() {
        T* const window = TryGetInstance<T>();
        if (window) DestroyWindow(*window);
        return window != nullptr;
    }

    static bool IsVisibleAnyRuntime();  // behind which play goes on
    static bool IsVisibleAnyPaused();
    static std::vector<engine::Ref<WindowBehavior>> ForeachVisible();  // the lowest first
    static int visibleCount() { return static_cast<int>(ForeachVisible().size()); }

    // Where new windows go. The last root comes back when this one leaves.
    static engine::Canvas* root();
    static void AddRoot(engine::Canvas& canvas, bool withWindows = false);
    static void RemoveRoot(engine::Canvas& canvas);

    template<class T>
    static std::string DefaultKey() { return engine::TypeOf<T>().name; }

private:
    friend class WindowBehavior;

    static void DestroyWindow(WindowBehavior& window);
    static WindowBehavior& HideOne(WindowBehavior& window);
    static WindowBehavior* HideWhere(const std::function<bool(WindowBehavior&)>& condition);
    static WindowBehavior* Make(WindowBehavior& original, const Request& request, engine::Object* parent);
    static std::vector<engine::Ref<WindowBehavior>> Instances();
    static WindowBehavior* Top();

    template<class T>
    static T* First(const std::vector<engine::Ref<WindowBehavior>>& windows) {
        for (const engine::Ref<WindowBehavior>& window : windows) {
            if (T* const wanted = dynamic_cast<T*>(window.Get())) return wanted;
        }
        return nullptr;
    }
};

}
