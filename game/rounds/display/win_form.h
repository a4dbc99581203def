#pragma once

#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/shell/windows/base_button_listener.h"

namespace engine {
class Camera;
class Image;
class Sprite;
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
    void ConnectMainCamera(engine::Camera& camera);

    void OnEnabled() override;
    void OnDisabled() override;

private:
    static engine::Routine ShowAdvertisement();

    std::vector<engine::Ref<RetryButton>> _retryButtons;
    engine::Ref<engine::Camera> _mainCamera;
    engine::Ref<utilities::animations::DoAnimation> _openAnimation;
};

// On the title of that form. Free rounds are about nothing but coins, but in some one is out.
class FreeRoundTitle : public engine::Component {
public:
    static void Describe(engine::Fields<FreeRoundTitle>& fields);
    void OnEnabled() override;

private:
    engine::Ref<engine::Image> ribbon;  // behind it
    const engine::Sprite* lostRibbon = nullptr;
};

// The coins of the free round.
class ShowLocalZubos : public engine::Component {
public:
    void OnEnabled() override;
};

// The coins once more, for a film.
class DoubleReward : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<DoubleReward>& fields);
    void DoDoubleReward();
    void OnEnabled() override;

private:
    void ShowDoubled();

    engine::Ref<engine::Object> offer;  // this button, or why it can't be had
    engine::Ref<engine::Object> panel;  // "Doubled"
    engine::Ref<ShowLocalZubos> shownCoins;
};

}
