#pragma once

#include <functional>

#include "engine/objects/component_type.h"
#include "game/shell/windows/soft_link.h"

namespace engine {
class Button;
}
namespace utilities::animations {
class DoAnimation;
}

namespace game::rounds {

// Asks before something is done that can't be undone.
class ConfirmPanel : public engine::Component {
public:
    static void Describe(engine::Fields<ConfirmPanel>& fields);

    void Initialize();
    void Show(std::function<void()> onConfirmedAction);
    void Hide();
    void ConfirmAction();  // the panel stays: who confirms leaves anyway, unless it is refused

private:
    engine::Ref<engine::Button> _confirmButton;
    engine::Ref<engine::Button> _closeButton;
    engine::Ref<utilities::animations::DoAnimation> _openAnimation;
    std::function<void()> _onConfirmedAction;
};

// Where a form finds its panel, made at the first question.
class ConfirmPanelContext : public engine::Component {
public:
    static void Describe(engine::Fields<ConfirmPanelContext>& fields);

    ConfirmPanel& GetConfirmPanel() { return _confirmPanelLink.GetInstance(&ConfirmPanel::Initialize); }

private:
    shell::SoftLink<ConfirmPanel> _confirmPanelLink;
};

}
