#include "game/rounds/display/pause_form_view.h"

#include "engine/events/event_bus.h"
#include "game/money/game_energy.h"
#include "game/rounds/display/confirm_panel.h"
#include "game/rounds/display/retry_button.h"
#include "game/rounds/game_manager.h"
#include "game/shell/names/game_events.h"
#include "tests/game/rounds/played_round.h"

using namespace engine;
using game::money::GameEnergy;

TEST_CASE("Whoever leaves a new level is asked, and pays once") {
    PlayedRound game;
    const auto pause = [&]() -> Object& {
        EventBus::Broadcast(game::shell::GameEvents::OpenExitForm);
        game.Frame();
        game.Frame();
        return PlayedRound::round().pauseForm->object;
    };

    GameEnergy::SetEnergy(1);
    CHECK_FALSE(pause().GetBelow<game::rounds::RetryButton>());  // the last unit is for the next level
    EventBus::Broadcast(game::shell::GameEvents::CloseExitForm);
    game.Frame();

    GameEnergy::SetEnergy(3);
    Object& form = pause();
    form.GetBelow<game::rounds::RetryButton>()->object.Get<Button>()->Fire();
    CHECK(GameEnergy::Count() == 3);
    Button& yes = *form.GetBelow<game::rounds::ConfirmPanel>()->object.Find("Yes")->Get<Button>();
    for (int i = 0; i < 5; ++i) yes.Fire();
    CHECK(GameEnergy::Count() == 2);
}

TEST_CASE("An offer holds the round by itself: hiding the game meanwhile puts no pause above it") {
    PlayedRound game;
    const auto hide = [&] {
        EventBus::Broadcast(game::shell::GameEvents::OpenExitForm);
        game.Frame();
        return bool(PlayedRound::round().pauseForm);
    };
    PlayedRound::round().gameManagerComp->CreateAdditionalTimer();
    game.Frame();
    CHECK_FALSE(hide());
    PlayedRound::round().additionalTime->SetActive(false);
    CHECK(hide());
}
