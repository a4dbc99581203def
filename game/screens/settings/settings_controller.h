#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/shell/windows/base_button_listener.h"
#include "game/shell/windows/soft_link.h"

namespace engine {
class Button;
}

namespace game::screens {

// The settings: a page of switches, and one of languages. Opened from the title and from the map.
class SettingsController : public engine::Component {
public:
    static void Describe(engine::Fields<SettingsController>& fields);

    void Initialize(bool isStartScene);
    void OpenMenu();
    void CloseMenu();  // the screen turns if another orientation was chosen

private:
    engine::Ref<engine::Object> settings;
    engine::Ref<engine::Object> main;       // one of these two pages shows
    engine::Ref<engine::Object> languages;
    engine::Ref<engine::Button> _writeToSupportButton;
    bool _isStartScene = false;
    bool _isPortraitOrientation = true;  // when it was opened
};

// Opens them, on the title and on the map.
class OpenSettingButton : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<OpenSettingButton>& fields);

protected:
    void OnClick() override;

private:
    shell::SoftLink<SettingsController> _settingsLink;
    bool _isStartScene = false;
};

// Opens the form with the stars, or leads straight to the game's page in the store.
class SettingsRateUs : public engine::Component {
public:
    static void Describe(engine::Fields<SettingsRateUs>& fields);
    void DoRateUs();

private:
    bool showForm = true;
};

// Turns to the page of languages, or back.
class OpenLanguages : public engine::Component {
public:
    static void Describe(engine::Fields<OpenLanguages>& fields);
    void DoOpenLanguages();

private:
    bool open = true;
    engine::Ref<engine::Object> main;
    engine::Ref<engine::Object> languages;
};

// The button of one language. Its object has the language's code as its name, and a child "ON" that marks the chosen one.
class SetLanguage : public engine::Component {
public:
    static void Describe(engine::Fields<SetLanguage>& fields);
    void DoSetLanguage();

    void OnCreated() override;
    void OnEnabled() override { ShowChosen(); }

private:
    engine::Routine Choose();
    void ShowChosen();

    engine::Ref<engine::Object> main;
    engine::Ref<engine::Object> languages;
};

}
