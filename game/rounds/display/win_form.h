#pragma once

#include <vector>

#include "engine/objects/component_type.h"
#include "game/shell/base_button_listener.h"

namespace engine {
class Text;
}
namespace utilities::animations {
class DoAnimation;
}

namespace game::rounds {

class GameManager;
class RetryButton;

// The end of a free round: what was reached, and the coins for it. Made with the round, switched on after it.
class WinFormController : public engine::Component {
public:
    static void Describe(engine::Fields<WinFormController>& fields);

    void ConnectManager(GameManager& manager);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::vector<engine::Ref<RetryButton>> _retryButtons;
    engine::Ref<utilities::animations::DoAnimation> _openAnimation;
};

// The coins of the free round.
class ShowLocalZubos : public engine::Component {
public:
    void OnEnabled() override;
};

// The coins once more, for an advertisement.
class DoubleReward : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<DoubleReward>& fields);
    void DoDoubleReward();

private:
    void Reward();
    void Refuse();

    engine::Ref<engine::Object> panel;  // "Doubled"
    engine::Ref<ShowLocalZubos> _coins;
};

}
