/*
 * Plays a round and opens windows over it, to check what leaving costs and when the world moves
 * again. Windows are opened and closed by events or by their own methods, and a frame has to pass
 * before the effect can be read. The first test watches the energy, the second the time scale and
 * the gain of the sound group that a pause silences.
 */
#include "game/rounds/display/pause_form_view.h"

#include "engine/events/event_bus.h"
#include "engine/sound/mixer.h"
#include "game/boosters/booster_parameters.h"
#include "game/money/game_energy.h"
#include "game/money/money.h"
#include "game/powers/super_offer_panel.h"
#include "game/rounds/display/confirm_panel.h"
#include "game/rounds/display/continue_offer.h"
#include "game/rounds/display/retry_button.h"
#include "game/rounds/game_manager.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "tests/game/rounds/played_round.h"

using namespace engine;
using game::money::GameEnergy;

TEST_CASE("Whoever leaves a new level is asked, and pays once") {
    PlayedRound game;
    // Gives back the form only after two frames, when it has been shown and filled; each call
    // opens it afresh.
    const auto pause = [&]() -> Object& {
        EventBus::Broadcast(game::shell::GameEvents::OpenExitForm);
        game.Frame();
        game.Frame();
        return PlayedRound::display().pauseForm->object;
    };

    GameEnergy::SetEnergy(1);
    // With a single unit the button isn't there at all, rather than being there without effect.
    CHECK_FALSE(pause().GetBelow<game::rounds::RetryButton>());  // the last unit is for the next level
    EventBus::Broadcast(game::shell::GameEvents::CloseExitForm);
    game.Frame();

    GameEnergy::SetEnergy(3);
    Object& form = pause();
    form.GetBelow<game::rounds::RetryButton>()->object.Get<Button>()->Fire();
    // Retry by itself costs nothing. It only brings up the question, and the answer below is what
    // is paid for.
    CHECK(GameEnergy::Count() == 3);
    Button& yes = *form.GetBelow<game::rounds::ConfirmPanel>()->object.Find("Yes")->Get<Button>();
    // Five quick presses stand for an impatient player; only the first may take a unit, from 3 to
    // 2.
    for (int i = 0; i < 5; ++i) yes.Fire();
    CHECK(GameEnergy::Count() == 2);
}

TEST_CASE("The world stands still until the last window that stops it is closed, whichever that is") {
    using game::powers::SuperOfferPanel;
    PlayedRound game;
    // Four of the six passes accept an offer for hard money, so there has to be enough for all of
    // them.
    game::money::Money::hardMoney->Add(1000);
    const game::shell::PrefabsContainer& prefabs = *game::shell::ApplicationController::run.prefabs;
    const auto& super = Resources::Load<game::boosters::BoostersParameters>()->super.order.front();
    const auto accept = [](Object& form) { form.Get<game::rounds::ContinueOffer>()->ContinueForHard(); };
    struct Case {
        const char* what;
        const Ref<Object>& form;
        std::function<void(Object&)> close;
    };
    const Case cases[] = {
        {"more time", prefabs.additionalTime, accept},
        {"a last chance", prefabs.lastChance, accept},
        {"a super booster", super.panel, [](Object& form) { form.Get<SuperOfferPanel>()->Hide(); }},
    };
    for (const Case& c : cases) {
        // Either window may be the first to go, and the world must not start when only one has
        // been closed.
        for (const bool isPauseClosedFirst : {true, false}) {
            INFO(c.what, ", the pause first: ", isPauseClosedFirst);
            Object& offer = *PlayedRound::display().Show(c.form);
            // Only the super booster's panel needs its offer handed over; the other two forms work
            // as they are shown.
            if (auto* const panel = offer.Get<SuperOfferPanel>()) panel->Init(super, 5, [] {});
            game.Frame();
            EventBus::Broadcast(game::shell::GameEvents::OpenExitForm);
            game.Seconds(8);  // longer than an offer counts down
            const auto resume = [] { EventBus::Broadcast(game::shell::GameEvents::CloseExitForm); };
            isPauseClosedFirst ? resume() : c.close(offer);
            game.Frame();
            // The other window is still open and has to hold the world by itself.
            CHECK(Time::Scale() == 0);
            // Silence is expected while the pause is still open, or while an offer to continue is.
            // The super booster's panel, left alone after the pause, isn't held to it.
            const bool isSilent = !isPauseClosedFirst || offer.Get<game::rounds::ContinueOffer>();
            if (isSilent) CHECK(Mixer::Gain(MixerGroup::PauseAction) == 0);  // the last seconds don't tick on
            // Closes whichever window the line above the first check left open.
            isPauseClosedFirst ? c.close(offer) : resume();
            game.Frame();
            CHECK(Time::Scale() == 1);
            CHECK(Mixer::Gain(MixerGroup::PauseAction) == 1);
        }
    }
}
