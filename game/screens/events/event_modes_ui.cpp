/*
 * Gives the timed events that run a handler, with its map button and pop-up, and keeps those
 * handlers up to date. OnStarted takes the result of the last round, builds handlers from the
 * saved state, listens to EventStarter, and then lets the loop begin its next event, so that a
 * start announced there arrives through OnEventStarted. Watch updates the handlers about four
 * times a second. Handlers that end are not erased from _handlers here, so a lookup by event goes
 * through Find, which passes over them.
 */
#include "game/screens/events/event_modes_ui.h"

#include <algorithm>

#include "engine/application/shared_state.h"
#include "engine/interface/canvas.h"
#include "game/events/cycle/event_kinds.h"
#include "game/events/cycle/event_starter.h"
#include "game/screens/events/event_mode_handler.h"
#include "game/screens/events/event_mode_pop_up.h"
#include "game/screens/menu/main_menu.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/context_hub.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/audio_system.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "game/shell/windows/pop_up_controller.h"

namespace game::screens {

using events::EventKind;
using events::EventModesLoop;
using events::EventStarter;
using shell::ApplicationController;
using shell::GameModeTypes;

namespace {

// Kept outside the component: once it is set, a later visit to the map in the same session queues
// pop-ups only if a round has just been played.
engine::SharedState<bool> isShowedPopUpInThisSession;

// Events begin for those who know how to play.
bool IsLoopOpen() { return shell::TutorialFlow::IsActiveObject(shell::TutorialObject::EventPopUp); }

}

EventModesUI::EventModesUI() = default;
EventModesUI::~EventModesUI() = default;

void EventModesUI::Describe(engine::Fields<EventModesUI>& fields) {
    fields("openButtonsParent", &EventModesUI::_openButtonsParent).Required();
    fields("moreButtonsParent", &EventModesUI::_moreButtonsParent).Required();
    fields("mostButtons", &EventModesUI::_mostButtons).Range(1, 100);
    fields("popUpParent", &EventModesUI::_popUpParent).Required();
}

void EventModesUI::OnStarted() {
    // Read before the next line clears it. The result counts for one visit; a later one must not
    // be taken for a return from a round.
    const std::optional<GameModeTypes> played = EventStarter::CompleteEventMatch();
    EventStarter::SetCompleteEventMatch(std::nullopt);
    ShowRunningEvents(played.has_value());
    EventStarter::started.Add(this, &EventModesUI::OnEventStarted);
    EventStarter::presented.Add(this, &EventModesUI::OnEventPresented);
    if (IsLoopOpen() && !EventModesLoop::IsAnyRunning()) EventModesLoop::StartNextEvent();
    // The flag has to be read here, before the line below sets it. While the loop is closed it
    // stays unset, so a player for whom the loop opens later in the session is still asked.
    if (played || !*isShowedPopUpInThisSession) QueuePopUps(played);
    if (IsLoopOpen()) *isShowedPopUpInThisSession = true;  // asked once, even if another window goes first
    StartRoutine(Watch());
}

void EventModesUI::ShowRunningEvents(bool isAfterRound) {
    for (const EventKind& kind : EventKind::All()) {
        for (const GameModeTypes event : kind.Events()) {
            // While the loop is closed its events are left as they are, neither stopped nor shown.
            if (!EventStarter::IsRunning(event) || (kind.IsInLoop() && !IsLoopOpen())) continue;
            const bool mayStay = isAfterRound && kind.IsInLoop();  // what the last round has won can still be taken
            // Exactly zero time left still counts as running. After a round a loop event is added
            // even with a negative rest.
            if (EventStarter::DurationLeft(event) < engine::TimeSpan(0) && !mayStay) EventStarter::StopEvent(event);
            else Add(event, isAfterRound);
        }
    }
}

EventModeUIHandler* EventModesUI::Find(GameModeTypes event) const {
    for (const auto& handler : _handlers) {
        if (handler->event == event && !handler->HasEnded()) return handler.get();
    }
    return nullptr;
}

engine::Object& EventModesUI::RoomForButton() const {
    // Hidden buttons take no room. With _mostButtons at 5, four shown ones leave room for a fifth
    // here, and the next goes to _moreButtonsParent.
    const auto shown = std::ranges::count_if(_openButtonsParent->Children(), [](const engine::Object* button) { return button->IsActiveSelf(); });
    return shown < _mostButtons ? *_openButtonsParent : *_moreButtonsParent;
}

EventModeUIHandler* EventModesUI::Add(GameModeTypes event, bool isAfterRound) {
    // The vector owns the handler. The raw pointer returned below stays valid when the vector
    // grows, since only the unique_ptr is moved.
    _handlers.push_back(std::make_unique<EventModeUIHandler>(event, RoomForButton(), *_popUpParent, isAfterRound));
    if (UIOverlaysController* const overlays = UIOverlaysController::Current()) overlays->Add(_handlers.back()->popUp()->object);
    return _handlers.back().get();
}

void EventModesUI::OnEventStarted(GameModeTypes event) {
    // Find skips ended handlers, so an event that starts again after its end gets a new one.
    if (EventModeUIHandler* const running = Find(event)) running->Update();
    else Add(event, false);
}

void EventModesUI::OnEventPresented(GameModeTypes event) {
    EventModeUIHandler* const handler = Find(event);
    if (!handler) return;
    handler->popUp()->Show(false);
    const auto& confetti = ApplicationController::run.prefabs->winConfetti;
    if (auto* const canvas = shell::MakeFrom<engine::Canvas>(confetti, &handler->popUp()->object)) {
        canvas->SetSortsApart(false);
        canvas->object.SetIndex(1);  // between the dimmer and the board, whose words can be read at once
    }
    shell::AudioSystemExtension::Play(ApplicationController::run.soundsController->uiSounds.showBigReward);
}

// After a round only its own event asks: the player would take another one's window for that.
void EventModesUI::QueuePopUps(std::optional<GameModeTypes> played) {
    shell::PopUpController* const queue = shell::ContextHUB<shell::PopUpController>::TryGet();
    if (!queue) return;
    const bool isWanted = shell::TutorialController::Wanting(shell::TutorialObject::EventPopUp) != nullptr;
    const auto priority = isWanted ? shell::PopUpPriority::Tutorial : shell::PopUpPriority::Event;
    for (const auto& handler : _handlers) {
        if (!handler->kind.IsInLoop() || handler->kind.progress->IsClaimedAllRewards()) continue;
        if (played && handler->event != *played) continue;
        // The queue may run this later, so it holds a Ref and checks that the pop-up is still
        // there. After a round Show gets false, and a tap beside doesn't close the window.
        const auto open = [popUp = engine::Ref(handler->popUp()), played] { if (popUp) popUp->Show(!played); };
        queue->AddPopUpToTempStack({priority, open});
    }
}

// A handler that ends may begin the next one.
engine::Routine EventModesUI::Watch() {
    for (;;) {
        co_await engine::RealSeconds(0.25);
        // An update may lead to Add, which can reallocate the vector; an index survives that, an
        // iterator would not. A handler added on the way is updated in the same pass.
        for (std::size_t i = 0; i < _handlers.size(); ++i) _handlers[i]->Update();
    }
}

}
