#pragma once

#include "framework/controllers/controller.h"
#include "utilities/windows/window_behavior.h"

namespace engine {
class CanvasGroup;
}

namespace game::start {

// One way to hold the device: the chosen one is larger, and has a sign on it.
class OrientationChangeButton : public engine::Component {
public:
    static void Describe(engine::Fields<OrientationChangeButton>& fields);
    void Show(bool isChosen);

private:
    engine::Ref<engine::CanvasGroup> sign;
};

// Asks a new player how he holds the device.
class OrientationChangeWindow : public utilities::windows::WindowBehavior, public framework::IApplyResolving {
public:
    static void Describe(engine::Fields<OrientationChangeWindow>& fields);

    void ApplyResolving() override;
    void SelectVertical() { Select(true); }
    void SelectHorizontal() { Select(false); }
    void Accept();

private:
    void Select(bool isVertical);

    engine::Ref<OrientationChangeButton> stateVertical;
    engine::Ref<OrientationChangeButton> stateHorizontal;
    bool isVerticalChosen = true;
};

// Opens it on the title, once.
class FirstOrientationSelectController final : public virtual framework::IController, public framework::IBeginPlay {
public:
    void BeginPlay() override;
};

}
