#pragma once

#include <string>

#include "engine/objects/component_type.h"

namespace game::shell {

// Keeps its top-level object when scenes change.
class DontDestroyOnLoadObject : public engine::Component {
public:
    static void Describe(engine::Fields<DontDestroyOnLoadObject>&) {}
    void OnCreated() override;
};

// Its object's canvas is the one that pop-ups open on, or the scene's main one.
class SetCanvasObject : public engine::Component {
public:
    static void Describe(engine::Fields<SetCanvasObject>& fields);
    void OnEnabled() override;
    void OnDisabled() override;

private:
    engine::Ref<engine::Object>& Slot() const;

    bool isUiCanvas = false;
};

// "New", until what it stands on was used once.
class NewLabelController : public engine::Component {
public:
    static void Describe(engine::Fields<NewLabelController>& fields);
    void OnEnabled() override;
    void Hide();

private:
    std::string Key() const { return "HideNewLabel" + elenemtName; }

    std::string elenemtName;  // players' saves know it
};

// Menus bring their music back, which is silent in a round.
class SetTimeScale : public engine::Component {
public:
    static void Describe(engine::Fields<SetTimeScale>&) {}
    void OnStarted() override;
};

// The back key, with nothing open, asks whether the player wants to leave.
class OpenApplicationQuitForm : public engine::Component {
public:
    static void Describe(engine::Fields<OpenApplicationQuitForm>& fields);
    void OnEnabled() override;
    void OnDisabled() override;
    void DoOpenApplicationQuitForm();

private:
    engine::Ref<engine::Object> form;
};
class CloseApplicationQuitForm : public engine::Component {
public:
    static void Describe(engine::Fields<CloseApplicationQuitForm>& fields);
    void DoCloseApplicationQuitForm();

private:
    engine::Ref<engine::Object> form;
};
class ApplicationClose : public engine::Component {
public:
    static void Describe(engine::Fields<ApplicationClose>& fields);
    void DoCloseApplication();
};

// What the menus show now.
class MenuState : public engine::Component {
public:
    enum class StateType { MAIN_MENU, LOCATIONS };

    inline static engine::Ref<MenuState> menuState;  // the last one
    StateType selectedState = StateType::MAIN_MENU;
    bool isLocationsPeview = false;

    static void Describe(engine::Fields<MenuState>& fields);
    void OnCreated() override;
};

// Not there while the tutorial's own place is played.
class DisableOnTutorialLocation : public engine::Component {
public:
    static void Describe(engine::Fields<DisableOnTutorialLocation>&) {}
    void OnStarted() override;
};

// Stands elsewhere while the tutorial's own place is played, where something beside it is missing.
class SetRectParamsOnTutorialLocation : public engine::Component {
public:
    static void Describe(engine::Fields<SetRectParamsOnTutorialLocation>& fields);
    void OnStarted() override;

private:
    int anchoredPositionX = 0;
};

}
