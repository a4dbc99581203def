#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "game/shell/names/mode_types.h"

namespace game::screens {

class EventModeUIHandler;

// Timed events on the map. When the map opens it ends those that are over, begins the next one of the loop, and shows a
// button and a pop-up for each that runs. All of it comes anew with the next visit, from what is saved.
class EventModesUI : public engine::Component {
public:
    EventModesUI();
    static void Describe(engine::Fields<EventModesUI>& fields);
    ~EventModesUI() override;

    void OnStarted() override;

private:
    void ShowRunningEvents(bool isAfterRound);
    EventModeUIHandler* Add(shell::GameModeTypes event, bool isAfterRound);
    EventModeUIHandler* Find(shell::GameModeTypes event) const;
    void OnEventStarted(shell::GameModeTypes event);
    void OnEventPresented(shell::GameModeTypes event);
    void QueuePopUps(std::optional<shell::GameModeTypes> played);
    engine::Routine Watch();

    engine::Object& RoomForButton() const;

    engine::Ref<engine::Object> _openButtonsParent;
    engine::Ref<engine::Object> _moreButtonsParent;  // beside it, once it is full
    int _mostButtons = 5;                            // in the first, with those of others
    engine::Ref<engine::Object> _popUpParent;
    std::vector<std::unique_ptr<EventModeUIHandler>> _handlers;
};

}
