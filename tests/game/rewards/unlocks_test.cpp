/*
 * Ends one round after the star count has risen from 17 to 30 and closes the pop-ups that follow
 * one by one, each of which must be gone before the result with its Again button appears.
 */
#include "engine/events/event_bus.h"
#include "engine/interface/text.h"
#include "engine/time/time.h"
#include "game/boosters/boosters_controller.h"
#include "game/money/stars.h"
#include "game/progress/maps_data_base.h"
#include "game/shell/names/game_events.h"
#include "game/skins/skins_data_base.h"
#include "tests/game/rounds/played_round.h"

using namespace engine;

TEST_CASE("What a round's stars have opened is shown one after the other, then the result") {
    PlayedRound game;
    // The three checks below run at 17 stars first, so that only what the step to 30 opens is left
    // for the loop.
    game::money::Stars::global->Set(17);
    game::progress::MapsDataBase::CheckStarsForNextMaps();
    game::skins::SkinsDataBase::LoadFromResources().CheckStarsToUnlockSkins();
    game::boosters::BoostersController::UnlockBoosters();

    game::money::Stars::global->Set(30);
    game.End(game::rounds::RoundEnd::Goal::Missed);
    game.Seconds(4);
    CHECK(Time::Scale() == 0);
    struct Case { const char* popup; const char* name; };
    const Case cases[] = {{"NewBooster(Clone)", "Freeze"}, {"NewPlace(Clone)", "Tin Camp"}, {"NewLook(Clone)", "Nature"}};
    for (const Case& c : cases) {
        INFO(c.popup);
        // The result may not show while a pop-up still waits to be closed.
        CHECK_FALSE(FindObject("Again"));
        const Object* const popup = FindObject(c.popup);
        REQUIRE(popup);
        CHECK(popup->Find("Name")->Get<Text>()->Content() == c.name);
        popup->Find("Close")->Get<Button>()->Fire();
        game.Seconds(1.5);
    }
    CHECK(FindObject("Again"));
}
