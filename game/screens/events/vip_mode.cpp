/*
 * Offers a payday round on the map and spends a try on it. At start VIPModeUIHandler makes a
 * button and a pop-up from its templates, and Watch then refreshes both from VIPTriesSource about
 * every quarter second. The pop-up decides nothing itself: a tap on its play button goes back to
 * PlayMode. _isStarting links the two paths, locking the button and PlayMode while a start is on
 * its way.
 */
#include "game/screens/events/vip_mode.h"

#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "engine/maths/random.h"
#include "game/modes/vip.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/event_modes.h"
#include "game/rounds/start_game.h"
#include "game/screens/events/open_event_button.h"
#include "game/screens/menu/main_menu.h"
#include "game/shell/tutorial/tutorial_flow.h"

namespace game::screens {

using engine::Ref;
using modes::VIPTriesSource;

void VIPModePopUp::Describe(engine::Fields<VIPModePopUp>& fields) {
    fields("vipModePlayButton", &VIPModePopUp::_vipModePlayButton).Required();
    fields("vipModeCloseButton", &VIPModePopUp::_vipModeCloseButton).Required();
    fields("triesCountText", &VIPModePopUp::_triesCountText).Required();
    fields("durationTextObject", &VIPModePopUp::_durationTextObject).Required();
    fields.Operation("Hide", &VIPModePopUp::Hide);
}

void VIPModePopUp::Init(std::function<void()> onPlay) {
    _vipModePlayButton->clicked.AddFunction(this, std::move(onPlay));
    _vipModeCloseButton->clicked.Add(this, &VIPModePopUp::Hide);
    // The copy begins closed, whatever state its template was saved in.
    Hide();
}

void VIPModePopUp::Show() { object.SetActive(true); }
void VIPModePopUp::Hide() { object.SetActive(false); }

void VIPModePopUp::ShowTries(int count) {
    _triesCountText->SetText(std::to_string(count));
    // The handler refreshes a closed pop-up too, so the clock is already current when it opens.
    ShowEventTime(*_durationTextObject, VIPTriesSource::TimeToNextTries());
}

void VIPModePopUp::SetInteractivePlayButton(bool value) { _vipModePlayButton->SetInteractable(value); }

void VIPModeUIHandler::Describe(engine::Fields<VIPModeUIHandler>& fields) {
    fields("openButtonsParent", &VIPModeUIHandler::_openButtonsParent).Required();
    fields("popUpParent", &VIPModeUIHandler::_popUpParent).Required();
    fields("openPopUpButton", &VIPModeUIHandler::_openPopUpButton).Required();
    fields("popUp", &VIPModeUIHandler::_popUp).Required();
}

void VIPModeUIHandler::OnStarted() {
    // Asked once, at start. If the tutorial isn't that far, nothing is made and no refresh runs,
    // and the fields go on holding the templates.
    if (!shell::TutorialFlow::IsActiveObject(shell::TutorialObject::OpenEventPopUp)) return;
    // From here the field means the copy. Both fields have to be replaced before Watch starts, as
    // Update works on whatever they hold.
    _openPopUpButton = &engine::Instantiate(*_openPopUpButton, _openButtonsParent.Get());
    _popUp = &engine::Instantiate(*_popUp, _popUpParent.Get());
    _popUp->Get<VIPModePopUp>()->Init([this] { PlayMode(); });
    _openPopUpButton->Get<engine::Button>()->clicked.AddFunction(this, [this] { _popUp->Get<VIPModePopUp>()->Show(); });
    if (UIOverlaysController* const overlays = UIOverlaysController::Current()) overlays->Add(*_popUp);
    StartRoutine(Watch());
}

engine::Routine VIPModeUIHandler::Watch() {
    while (true) {
        // Comes before the wait, so the first count doesn't lag a quarter second behind.
        Update();
        co_await engine::RealSeconds(0.25);
    }
}

void VIPModeUIHandler::Update() {
    const int tries = VIPTriesSource::triesCount();
    _openPopUpButton->SetActive(tries > 0);
    VIPModePopUp& popUp = *_popUp->Get<VIPModePopUp>();
    popUp.ShowTries(tries);
    // At zero tries the map button vanishes, but an open pop-up stays, so its play button has to
    // be locked separately.
    popUp.SetInteractivePlayButton(tries > 0 && !_isStarting);
}

// Either of the two places. The try comes back if the round can't be reached, or if the game dies before its first tap.
void VIPModeUIHandler::PlayMode() {
    // The button's lock is only as fresh as the last refresh, so both conditions are checked again
    // before a try is spent.
    if (_isStarting || VIPTriesSource::triesCount() <= 0) return;
    VIPTriesSource::SpendTry();
    const auto paid = rewards::PaidReward::Keep(std::make_shared<modes::PaydayTry>());
    // The answer may come when this component is gone, hence the Ref. Once the round is there it
    // takes over the paid try; on failure the lock is released, so the player can start again.
    _isStarting = rounds::StartGame::StartVIPMode(GetRandomZubosEvent(), [handler = Ref(this), paid](bool isThere) {
        if (isThere) rounds::LocalInformation::round.paid.push_back(paid);
        else if (handler) handler->_isStarting = false;
    });
    // Shows the spent try and the lock at once, without waiting for the next pass of Watch.
    Update();
}

rounds::BaseEventModeParameters& VIPModeUIHandler::GetRandomZubosEvent() {
    using enum shell::GameModeTypes;
    // A draw of 0 means the castle, anything else the town. Both need an entry in the container,
    // since the result is dereferenced.
    return *rounds::EventModesContainer::GetParameters(engine::Random::Int(0, 2) == 0 ? EventZubosCastle : EventZubosTown);
}

}
