#pragma once

#include "engine/objects/component_type.h"
#include "engine/objects/object.h"

namespace utilities::diagnostics {

// Puts the frame's figures and the newest log lines over the game while the debug view is on (F3), but for builds with NDEBUG.
// There is one pair for the run, however many scenes ask for it.
class DebugViews final : public engine::Component {
public:
    engine::Ref<engine::Object> applicationStatsCanvas;  // templates
    engine::Ref<engine::Object> inGameDebugConsole;

    static void Describe(engine::Fields<DebugViews>& fields) {
        fields("applicationStatsCanvas", &DebugViews::applicationStatsCanvas);
        fields("inGameDebugConsole", &DebugViews::inGameDebugConsole);
    }
    void OnStarted() override;
};

// Writes the figures into its object's text, twice a second.
class FrameFigures final : public engine::Component {
public:
    void OnFrame() override;

private:
    float untilNext = 0;
    bool isWatching = false;
};

// Writes the newest lines of the log into its object's text.
class NewestLogLines final : public engine::Component {
public:
    static void Describe(engine::Fields<NewestLogLines>& fields) { fields("isAlwaysShown", &NewestLogLines::isAlwaysShown); }
    void OnFrame() override;

private:
    bool isAlwaysShown = false;  // else while the debug view is on
    int shown = 0;  // the number of the last line
};

void RegisterDiagnostics();

}
