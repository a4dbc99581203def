#pragma once

#include <functional>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Button;
class Text;
}
namespace game::rounds {
class BaseEventModeParameters;
}

namespace game::screens {

// What a payday is, how many are left today, and the way into one.
class VIPModePopUp : public engine::Component {
public:
    static void Describe(engine::Fields<VIPModePopUp>& fields);

    void Init(std::function<void()> onPlay);
    void Show();
    void Hide();
    void ShowTries(int count);
    void SetInteractivePlayButton(bool value);

private:
    engine::Ref<engine::Button> _vipModePlayButton;
    engine::Ref<engine::Button> _vipModeCloseButton;
    engine::Ref<engine::Text> _triesCountText;
    engine::Ref<engine::Text> _durationTextObject;  // until there are new ones
};

// Payday on the map: its button is there while the day has tries left, and comes back at midnight.
class VIPModeUIHandler : public engine::Component {
public:
    static void Describe(engine::Fields<VIPModeUIHandler>& fields);
    void OnStarted() override;

private:
    void Update();
    void PlayMode();
    static rounds::BaseEventModeParameters& GetRandomZubosEvent();
    engine::Routine Watch();

    engine::Ref<engine::Object> _openButtonsParent;
    engine::Ref<engine::Object> _popUpParent;
    engine::Ref<engine::Object> _openPopUpButton;  // templates, then what was made of them
    engine::Ref<engine::Object> _popUp;
    bool _isStarting = false;
};

}
