#pragma once

#include "engine/objects/component_type.h"
#include "game/shell/windows/base_button_listener.h"
#include "game/shell/windows/soft_link.h"

namespace game::testtools {

// Brings the game into any state within seconds. It keeps its rows as they were left.
class TestToolsWindow : public engine::Component {
public:
    void Show() { object.SetActive(true); }
    void Hide() { object.SetActive(false); }

    static void Describe(engine::Fields<TestToolsWindow>& fields);
    void OnCreated() override;

private:
    engine::Ref<engine::Object> _contentTransform;  // of the rows
};

// Opens it when four fingers touch the screen, wherever the game is. There for testers alone, as the settings say; the log
// and the figures over the game are switches of their own.
class TestToolsController : public engine::Component {
public:
    static void Describe(engine::Fields<TestToolsController>& fields);
    void OnStarted() override;
    void OnFrame() override;

private:
    engine::Ref<engine::Object> _debugLogManager;  // templates
    engine::Ref<engine::Object> _fpsLabel;
    shell::SoftLink<TestToolsWindow> _testToolsWindow;
};

void RegisterTestTools();

}
