#pragma once

#include "engine/objects/object.h"
#include "game/events/cycle/event_kinds.h"
#include "game/events/cycle/event_starter.h"
#include "game/rewards/cards/base_bonus.h"
#include "game/rounds/rules/event_modes.h"

namespace game::screens {

class EventModePopUp;
class OpenEventModePopUpButton;

// What the map shows of an event at this moment.
struct EventLook {
    engine::TimeSpan durationLeft{};
    engine::TimeSpan cooldownLeft{};
    bool isOver = false;       // what was won can still be taken, as long as the pop-up is open
    bool isPaused = false;     // since the last round
    bool mayPlay = true;       // a stage is open
    bool isDone = false;       // all stages are won
    bool isComplete = false;   // everything is taken
    bool isNextAwaited = false;  // the clock counts to the next event
};

// One event for as long as the map is open: its button, its pop-up, and what both may do. It ends once; nothing that is
// pressed or runs out afterwards changes anything.
class EventModeUIHandler {
public:
    // One whose time runs out during a round of its own, or while its pop-up is open, stays until that is closed.
    EventModeUIHandler(shell::GameModeTypes event, engine::Object& openButtonsParent, engine::Object& popUpParent, bool isAfterRound);

    const shell::GameModeTypes event;
    const events::EventKind& kind;
    const rounds::BaseEventModeParameters& parameters;

    EventLook Look() const;
    void Update();  // a few times a second
    EventModePopUp* popUp() const { return _popUp.Get(); }
    bool HasEnded() const { return hasEnded; }

    // They say whether a round begins. A free one is followed by a pause, in which gems begin one.
    bool Play();
    bool SkipCooldownForHard();
    void OnClaimReward();
    void OnPopUpClosed();

    static int SkipCooldownPrice();

private:
    void End();
    bool MayStart(bool isHard) const;
    bool Start(bool isHard, std::shared_ptr<rewards::BaseBonus> price);
    void SendPlayAnalytics(bool isHard) const;

    engine::Ref<OpenEventModePopUpButton> openButton;
    engine::Ref<EventModePopUp> _popUp;
    bool endsWithPopUp = false;
    bool hasEnded = false;
};

}
