#include "engine/drawing/world_drawing.h"
#include "engine/interface/on_screen.h"
#include "engine/platform/display.h"
#include "tests/game/rounds/played_round.h"
#include "tests/support/allocations.h"

using namespace engine;

// An evening is a thousand frames of it for each tap, and the phone is in somebody's hand.
TEST_CASE("The main menu at rest takes nothing from the heap, and few calls to draw") {
    PlayedRound game;
    game::rounds::StartGame::UnloadLocation();
    game.Seconds(8);
    for (int windows = 0; windows < 3; ++windows) {  // what comes by itself
        for (const ControlOnScreen& control : ControlsOnScreen()) {
            if (control.object == "Close" && control.isReachable) static_cast<Button*>(control.control)->Fire();
        }
        game.Seconds(2);
    }
    bool isOpen = false;
    for (const ControlOnScreen& control : ControlsOnScreen()) isOpen |= control.object == "Play" && control.isReachable;
    REQUIRE(isOpen);

    const std::unique_ptr<Display> display = Display::OpenPicture(180, 320, 1);
    REQUIRE(display);
    game.Seconds(1);
    const std::int64_t before = Allocations();
    game.Seconds(2);
    CHECK(Allocations() == before);
    CHECK(WorldDrawing::LastFrame().drawCalls <= 60);
}
