#pragma once

#include "utilities/windows/window_behavior.h"

namespace engine {
class Button;
class Graphic;
class Slider;
class Text;
}

namespace game::screens {

// The whole world once more: other tasks everywhere, and every skin at its first level. For those who have done nearly
// all that there is.
class TaskRefresh final : public utilities::windows::WindowBehavior {
public:
    void RefreshTasksAndSkins();

    static void Describe(engine::Fields<TaskRefresh>& fields);

protected:
    void Show() override;

private:
    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Graphic> _ico;
    engine::Ref<engine::Graphic> _label;
    engine::Ref<engine::Slider> _bar;
    engine::Ref<engine::Text> _countText;
};

// A mark on the door to it, when it can be done.
class ResetShowWarningIco final : public engine::Component {
public:
    void OnEnabled() override;

    static void Describe(engine::Fields<ResetShowWarningIco>& fields);

private:
    engine::Ref<engine::Object> mark;
};

}
