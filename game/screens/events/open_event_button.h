#pragma once

#include "engine/time/date_time.h"
#include "game/shell/windows/base_button_listener.h"

namespace engine {
class Text;
}

namespace game::screens {

struct EventLook;
class EventModeUIHandler;

// An event's door on the map: in its colours, grey with a clock while it pauses, with a check once everything is taken.
class OpenEventModePopUpButton : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<OpenEventModePopUpButton>& fields);

    void Connect(EventModeUIHandler& value) { handler = &value; }
    void ShowState(const EventLook& look);

protected:
    void OnClick() override;

private:
    EventModeUIHandler* handler = nullptr;
    engine::Ref<engine::Object> _activeState;  // one of the two is shown
    engine::Ref<engine::Object> _inactiveState;
    engine::Ref<engine::Object> _completeState;  // on top of it
    engine::Ref<engine::Object> _cooldownRoot;
    engine::Ref<engine::Text> _timerText;
};

// "2 d 4 h", "8 min 20 s": the two largest units that say something.
void ShowEventTime(engine::Text& text, engine::TimeSpan left);

}
