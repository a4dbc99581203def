#pragma once

#include <functional>
#include <vector>

#include "engine/data/bound_operations.h"
#include "engine/objects/component_type.h"

namespace game::shell {

// Who gets the device's back key: what was opened last. With nothing open, one fallback runs instead.
class BackButtonController {
public:
    using Action = std::function<void()>;

    // Returns a number by which exactly this entry can be taken back.
    int AddOnPress(Action action);
    void RemoveOnPress(int entry);
    void RemoveLastOnPress();

    void SetOnPressOnEmptyStack(Action action) { _onEmptyStack = std::move(action); }
    void ClearOnPressOnEmptyStack() { _onEmptyStack = nullptr; }

    // One flag, not a count: the first Unmute ends every Mute.
    void Mute() { _isMuted = true; }
    void Unmute() { _isMuted = false; }

    void OnPress();
    // Something is open that a press would close.
    bool IsAwaited() const { return !_onBackPress.empty(); }
    // Another one whenever something opens or the key is pressed.
    int Moment() const { return _moment; }

private:
    struct Entry {
        int number;  // the moment in which it opened
        Action action;
    };

    bool _isMuted = false;
    int _moment = 0;
    Action _onEmptyStack;
    std::vector<Entry> _onBackPress;
};

// Reads the back key where a scene places it.
class BackButtonListener : public engine::Component {
public:
    void OnFrame() override;
};

// On what lies around a window: a tap there is a back press. interface/beside has it.
class BackButtonBeside : public engine::Component {
public:
    static void Describe(engine::Fields<BackButtonBeside>&) {}
    void OnStarted() override;
};

// On whatever closes, or does something else, at a back press while it is seen:
//
//     <BackButtonExecutor> <pressed> <call target="Panel" operation="SetActive" value="false"/> </pressed> </BackButtonExecutor>
//
// With an empty list the key does nothing as long as it is open.
class BackButtonExecutor : public engine::Component {
public:
    static void Describe(engine::Fields<BackButtonExecutor>& fields);
    void OnEnabled() override;
    void OnDisabled() override;

private:
    engine::BoundOperations _onPress;
    int _entry = 0;
};

}
