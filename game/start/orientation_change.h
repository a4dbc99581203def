#pragma once

#include "framework/controllers/controller.h"
#include "utilities/windows/window_behavior.h"

namespace game::start {

// Looks chosen or not.
class OrientationChangeButton : public engine::Component {
public:
    static void Describe(engine::Fields<OrientationChangeButton>& fields);
    void ToActive() { Show(true); }
    void ToInactive() { Show(false); }

private:
    void Show(bool isActive);

    engine::Ref<engine::Object> stateActive;
    engine::Ref<engine::Object> stateInactive;
};

// Asks a new player how he holds the device.
class OrientationChangeWindow : public utilities::windows::WindowBehavior, public framework::IApplyResolving {
public:
    static void Describe(engine::Fields<OrientationChangeWindow>& fields);

    void ApplyResolving() override;
    void SelectVertical() { Select(CurrentOrientation::Vertical); }
    void SelectHorizontal() { Select(CurrentOrientation::Horizontal); }
    void Accept();

private:
    enum class CurrentOrientation { None, Vertical, Horizontal };
    void Select(CurrentOrientation chosen);

    engine::Ref<OrientationChangeButton> buttonAccept;
    engine::Ref<OrientationChangeButton> stateVertical;
    engine::Ref<OrientationChangeButton> stateHorizontal;
    CurrentOrientation _current = CurrentOrientation::None;
};

// Opens it on the title, once.
class FirstOrientationSelectController final : public virtual framework::IController, public framework::IBeginPlay {
public:
    void BeginPlay() override;
};

}
