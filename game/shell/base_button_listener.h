#pragma once

#include <functional>

#include "engine/objects/object.h"

namespace engine {
class Button;
}

namespace game::shell {

// What the game's buttons have in common: it stands beside a Button and hears its clicks. What a click does is either
// written in a subclass, or given by the button's owner.
class BaseButtonListener : public engine::Component {
public:
    void Show() { object.SetActive(true); }
    virtual void Hide() { object.SetActive(false); }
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
