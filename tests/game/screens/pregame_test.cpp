/*
 * Checks which chosen boosters survive the deselection before a round: of three chosen, one is
 * owned and stays. Owning another later doesn't choose it again, so the choice is dropped and not
 * just hidden.
 */
#include <doctest/doctest.h>

#include "game/boosters/boosters_controller.h"
#include "game/game.h"
#include "game/screens/pregame/booster_view.h"
#include "tests/support/world.h"

using game::boosters::BoostersController;

TEST_CASE("What is used up stays at home from the next window on, also once there is one again") {
    using enum game::boosters::BoosterType;
    TestWorld world;
    game::Register();
    for (const auto type : {Speed, Magneto, Freeze}) BoostersController::ChooseBooster(type);
    BoostersController::AddBooster(Magneto);
    game::screens::NextLevelInfoChosenBoostersPreview::TryDeselectBoosters();
    CHECK(BoostersController::chosenBoostersList() == std::vector{Magneto});
    BoostersController::AddBooster(Speed);
    CHECK(BoostersController::chosenBoostersList() == std::vector{Magneto});
}
