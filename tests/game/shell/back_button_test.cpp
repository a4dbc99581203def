/*
 * Drives the run's back button controller as a player would, and checks who answers a press.
 * Windows that open take a turn on a stack, a press goes to the top one, and an empty stack runs a
 * fallback. The controller belongs to the run and not to a test, so what a test hangs on it must
 * be taken off again. Notices and pop-ups from the window service are checked against the same
 * button.
 */
#include "game/shell/windows/back_button.h"

#include "engine/interface/canvas.h"
#include "game/game.h"
#include "game/shell/run/application_controller.h"
#include "tests/support/authored.h"
#include "tests/support/world.h"
#include "utilities/windows/windows_data_base.h"
#include "utilities/windows/windows_service.h"

using namespace engine;

TEST_CASE("The back key goes to what was opened last, and closing a window takes only its own turn") {
    TestWorld world;
    game::Register();
    game::shell::BackButtonController& back = game::shell::ApplicationController::run.backButton;
    int fallbacks = 0;
    back.SetOnPressOnEmptyStack([&] { ++fallbacks; });
    // A press makes the window hide itself, so the tests can tell from IsActive which one was
    // reached.
    const auto makeWindow = [](const char* name) -> Object& {
        return PlaceAuthored(fmt::format(R"(<object name="{}"> <BackButtonExecutor>
            <pressed> <call operation="SetActive" value="false"/> </pressed> </BackButtonExecutor> </object>)", name));
    };
    Object& lower = makeWindow("Lower");
    Object& upper = makeWindow("Upper");
    Object& top = makeWindow("Top");

    lower.SetActive(false);  // not the one on top
    back.Mute();
    // Muting twice needs one Unmute, as the next press shows: it is a switch and not a count.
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
    // Lower gave up its turn from the bottom of the stack when it was hidden, so after Top and
    // Upper nothing is left and the fallback runs.
    back.OnPress();
    CHECK(fallbacks == 1);
    // The fallback refers to a local counter, so it must go before the test returns.
    back.ClearOnPressOnEmptyStack();
}

TEST_CASE("A notice goes with a back press and when a window opens, and covers neither") {
    TestWorld world;
    game::Register();
    game::shell::BackButtonController& back = game::shell::ApplicationController::run.backButton;
    Object& window = PlaceAuthored("<object active='false'> <BackButtonExecutor> <pressed/> </BackButtonExecutor> </object>");
    const std::function<void()> passing[] = {[&] { back.OnPress(); }, [&] { window.SetActive(true); }};
    for (const auto& happens : passing) {
        // A Ref turns false when its object is destroyed, which lets the test see the notice go
        // without touching it.
        const Ref<Object> notice = &Instantiate(*Resources::Load<Object>("interface/notice"));
        world.Frames(2);
        REQUIRE(notice);
        happens();
        world.Frames(1);
        CHECK(!notice);
    }
}

TEST_CASE("A pop-up closes at a back press, and can come back") {
    using namespace utilities::windows;
    TestWorld world;
    game::Register();
    const auto file = DataFile::FromText("gift.xml", "<copy template='interface/popup'> <AuthoredWindow key='Gift'/> </copy>");
    ObjectReader reader;
    Object* const gift = reader.Build(file, file->Root());
    reader.ReadFields();
    Lifecycle::MakeTemplate(*gift);
    auto windows = std::make_unique<WindowsDataBase>();
    windows->all = {gift->Get<WindowBehavior>()};
    // The data base moves into the resources under the name given here, and must be there before a
    // window is asked for by key.
    Resources::Add("WindowsDataBase", std::move(windows));
    WindowsService::AddRoot(Object::Create("windows").Add<Canvas>());

    // The second turn shows that closing leaves the window fit to be shown again under the same
    // key.
    for (int turn = 0; turn < 2; ++turn) {
        const WindowBehavior* const window = WindowsService::ShowWindow({.key = "Gift"});
        REQUIRE(window);
        CHECK(window->IsVisible());
        game::shell::ApplicationController::run.backButton.OnPress();
        CHECK_FALSE(window->IsVisible());
    }
    CHECK(world.Logged(LogLevel::Error) == 0);
}
