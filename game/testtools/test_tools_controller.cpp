/*
 * Brings up the tools for testing, as far as the debug settings allow. The controller makes the
 * log and the frame counter at its start, then stays only if the tools are enabled, and watches
 * for four fingers to open the window. The window fills itself once, when it is created, with what
 * the tool models build.
 */
#include "game/testtools/test_tools_controller.h"

#include <algorithm>

#include "engine/input/input.h"
#include "game/shell/run/additional_settings.h"
#include "game/testtools/tool_models.h"
#include "game/testtools/tool_views.h"

namespace game::testtools {

void TestToolsWindow::Describe(engine::Fields<TestToolsWindow>& fields) {
    fields("contentTransform", &TestToolsWindow::_contentTransform).Required();
    fields.Operation("Hide", &TestToolsWindow::Hide);
}

void TestToolsWindow::OnCreated() {
    for (const ToolModel model : ToolModels()) {
        // Each model gets a builder of its own, but all of them build into the same content, in
        // the order of ToolModels.
        ToolViewsBuilder row(*_contentTransform);
        model(row);
    }
}

void TestToolsController::Describe(engine::Fields<TestToolsController>& fields) {
    fields("debugLogManager", &TestToolsController::_debugLogManager).Required();
    fields("fpsLabel", &TestToolsController::_fpsLabel).Required();
    fields("testToolsWindow", &TestToolsController::_testToolsWindow).Required();
}

void TestToolsController::OnStarted() {
    const shell::DebugSettings& debug = engine::Resources::Load<shell::AdditionalSettingsContainer>()->debug;
    if (debug.isDebugLogManagerEnabled) engine::Instantiate(*_debugLogManager).KeepAcrossLoads();
    if (debug.isFpsCounterEnabled) engine::Instantiate(*_fpsLabel).KeepAcrossLoads();
    // Comes last because the log and the counter have switches of their own. They are separate
    // objects kept across loads, so they stay when this one goes.
    if (!debug.isTestToolsEnabled) engine::Destroy(&object);
}

void TestToolsController::OnFrame() {
    constexpr int fingers = 4;
    // Relies on the order of the phases: those of a finger still on the screen come before Ended.
    // Three such fingers do nothing, four open the window.
    const auto isDown = [](const engine::Touch& touch) { return touch.phase < engine::TouchPhase::Ended; };
    if (std::ranges::count_if(engine::Input::Touches(), isDown) < fingers) return;
    engine::Input::CancelTouches();  // what lies below the fingers isn't meant
    _testToolsWindow.GetInstance().Show();
}

void RegisterTestTools() {
    engine::AssetTypes::Add<UiPrefabsBase>("UiPrefabsBase");
    engine::ComponentTypes::Add<TestToolsController>("TestToolsController");
    engine::ComponentTypes::Add<TestToolsWindow>("TestToolsWindow");
    engine::ComponentTypes::Add<ToolView>("ToolView");
}

}
