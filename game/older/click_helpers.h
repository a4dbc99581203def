#pragma once

#include <string>

#include "engine/interface/touches.h"
#include "engine/objects/component_type.h"
#include "game/rounds/food/obj_score_sound_player.h"

namespace engine {
class Button;
}

// Small parts that stand on buttons, or beside them: samples/older/clicks.
namespace game::older {

class DisableSceneObject final : public engine::Component {
public:
    static void Describe(engine::Fields<DisableSceneObject>& fields);
    void OnClick();

private:
    engine::Ref<engine::Object> go;
};

// Presses another button, as a player would.
class ButtonClick final : public engine::Component {
public:
    static void Describe(engine::Fields<ButtonClick>& fields);
    void Click();

private:
    engine::Ref<engine::Button> _button;
};
class SendToOtherButton final : public engine::Component {
public:
    static void Describe(engine::Fields<SendToOtherButton>& fields);
    void OnPress();

private:
    engine::Ref<engine::Button> _activeButton;
};

// The layer behind a window: who taps beside the window presses its button.
class FadeButton final : public engine::Component, public engine::Pressable {
public:
    bool interactable = true;

    static void Describe(engine::Fields<FadeButton>& fields);
    void Validate(std::vector<std::string>& problems) const override;
    void OnClicked(const engine::Touch&) override;

private:
    engine::Ref<engine::Button> _button;
};

// "New", until 1 is stored under its key.
class NewIcoDeleter final : public engine::Component {
public:
    static void Describe(engine::Fields<NewIcoDeleter>& fields);
    void OnStarted() override;

private:
    std::string parameter;
};

// Asks what the form with the stars asks.
class SetRateUsText final : public engine::Component {
public:
    void OnCreated() override;
};

// On the buttons of the settings: whoever must not be disturbed locks them, or takes them away, on the event bus.
class SettingsButtonsActivator final : public engine::Component {
public:
    void OnCreated() override;

private:
    void Enable();
    void Disable();
    void Leave();
};

// On a screen that makes sounds of its own.
class SoundController final : public rounds::ObjScoreSoundPlayer {
public:
    void OnEnabled() override;
};

}
