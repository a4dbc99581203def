#pragma once

#include <functional>

#include "engine/objects/object.h"
#include "utilities/components/i_change_visibility.h"

namespace engine {
class Button;
}

namespace game::shell {

// What the game's buttons have in common: it stands beside a Button and hears its clicks. What a click does is either
// written in a subclass, or given by the button's owner.
class BaseButtonListener : public engine::Component, public utilities::components::IChangeVisibility {
public:
    void Show() final { object.SetActive(true); }
    void Hide() override { object.SetActive(false); }
    void SetOnClick(std::function<void()> action) { _onClick = std::move(action); }
    void SetInteractable(bool isInteractable);

    // Overrides begin with the call of these.
    void OnCreated() override;
    void OnStarted() override;

protected:
    virtual void OnClick();

    engine::Ref<engine::Button> _button;

private:
    std::function<void()> _onClick;
};

}
