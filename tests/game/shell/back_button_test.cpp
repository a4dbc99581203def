#include "game/shell/back_button.h"

#include "game/game.h"
#include "game/shell/application_controller.h"
#include "tests/support/authored.h"
#include "tests/support/world.h"

using namespace engine;

TEST_CASE("The back key goes to what was opened last, and closing a window takes only its own turn") {
    TestWorld world;
    game::Register();
    game::shell::BackButtonController& back = game::shell::ApplicationController::backButton;
    int fallbacks = 0;
    back.SetOnPressOnEmptyStack([&] { ++fallbacks; });
    const auto makeWindow = [](const char* name) -> Object& {
        return PlaceAuthored(fmt::format(R"(<object name="{}"> <BackButtonExecutor>
            <pressed> <call operation="SetActive" value="false"/> </pressed> </BackButtonExecutor> </object>)", name));
    };
    Object& lower = makeWindow("Lower");
    Object& upper = makeWindow("Upper");
    Object& top = makeWindow("Top");

    lower.SetActive(false);  // not the one on top
    back.Mute();
    back.Mute();
    back.OnPress();
    CHECK(top.IsActive());
    back.Unmute();
    back.OnPress();
    CHECK_FALSE(top.IsActive());
    CHECK(upper.IsActive());
    back.OnPress();
    CHECK_FALSE(upper.IsActive());
    CHECK(fallbacks == 0);
    back.OnPress();
    CHECK(fallbacks == 1);
    back.ClearOnPressOnEmptyStack();
}
