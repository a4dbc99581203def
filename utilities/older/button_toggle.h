#pragma once

#include "engine/interface/button.h"

namespace utilities::older {

// A button with two faces: a click turns to the other one.
class ButtonToggle final : public engine::Component {
public:
    engine::AuthoredEvent<bool> onClick;  // also when code toggles it

    bool IsActiveState() const { return isActive; }
    void Toggle(bool isActive);

    static void Describe(engine::Fields<ButtonToggle>& fields);
    void OnCreated() override;

private:
    void OnButtonClicked() { Toggle(!isActive); }

    engine::Ref<engine::Object> activeState;
    engine::Ref<engine::Object> inactiveState;
    engine::Ref<engine::Button> thisButton;
    bool isActive = false;
};

}
