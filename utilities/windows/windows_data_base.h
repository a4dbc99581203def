#pragma once

#include <vector>

#include "engine/data/resources.h"
#include "utilities/windows/window_behavior.h"

namespace utilities::windows {

// The templates of all windows. Of two with one key the first counts.
class WindowsDataBase : public engine::Asset {
public:
    std::vector<engine::Ref<WindowBehavior>> all;
    std::vector<engine::Ref<WindowBehavior>> mobile;  // on phones and tablets; these follow

    const WindowBehavior* Find(const std::string& key) const {
        for (const auto* const list : {&all, &mobile}) {
            for (const engine::Ref<WindowBehavior>& window : *list) {
                if (window && window->GetKey() == key) return window.Get();
            }
        }
        return nullptr;
    }

    static void Describe(engine::Fields<WindowsDataBase>& fields) {
        fields("all", &WindowsDataBase::all);
        fields("mobile", &WindowsDataBase::mobile);
    }
    // "WindowsDataBase", or "WindowsDataBase_Default" without it. Null if there is neither.
    static WindowsDataBase* LoadFromResources();
};

}
