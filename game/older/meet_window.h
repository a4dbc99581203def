#pragma once

#include <functional>
#include <string>

#include "engine/objects/component_type.h"

namespace engine {
class Button;
}

namespace game::older {

// The player accepts how the game treats what it knows of him. Start-up does so for him, so nothing opens this now;
// samples/older/screens shows it.
class MeetWindow : public engine::Component {
public:
    void Init(std::function<void()> onComplete, bool isAccepted);
    void Show(bool isSetting);
    void Hide();

    static void Describe(engine::Fields<MeetWindow>& fields);
    void OnCreated() override;

private:
    void OpenPrivacy();
    void ChangeAccepted(bool isAccepted);
    void Ok();

    static constexpr int _TARGET_AGE = 16;

    engine::Ref<engine::Button> _privacyButton;
    engine::Ref<engine::Button> _acceptButton;    // an empty box; a press ticks it
    engine::Ref<engine::Button> _withdrawButton;  // the ticked one
    engine::Ref<engine::Button> _okButton;
    std::function<void()> _onComplete;
};

// On an input field for an age: what can't be one is mended or cleared.
class MeetAgeController : public engine::Component {
public:
    void OnCreated() override;

private:
    void CheckAge(const std::string& text);
    void OnSelect();
};

}
