#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace engine {
class Button;
class Text;
}

namespace game::rewards {

// The gift's window: how many wait, how long the next one takes, and the button that fits.
class IAPGiftView : public engine::Component {
public:
    static void Describe(engine::Fields<IAPGiftView>& fields);
    void OnStarted() override;
    void OnEnabled() override;

private:
    engine::Routine Watch();
    void UpdateVisual();

    std::vector<engine::Ref<engine::Button>> _claimButtons;
    engine::Ref<engine::Text> _countText;
    engine::Ref<engine::Text> words;
    engine::Ref<engine::Text> _timerText;
    std::vector<engine::Ref<engine::Object>> _waiting;  // shown while there is something to take
    std::vector<engine::Ref<engine::Object>> _asleep;   // and while there is nothing
    engine::Ref<engine::Object> _activeState;
    engine::Ref<engine::Object> _rewardActiveState;
    engine::Ref<engine::Object> _rewardInactiveState;
};

// The badge on the way there: something is free.
class IAPGiftWarning : public engine::Component {
public:
    static void Describe(engine::Fields<IAPGiftWarning>& fields);
    void OnEnabled() override;

private:
    engine::Routine Watch();

    engine::Ref<engine::Object> badge;
};

}
