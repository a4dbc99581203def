/*
 * Tests three small parts of the shell that share nothing but the test world: the choice of the
 * main camera, a link that makes its object late, and panels that replace each other. Each test
 * places what it needs from text or a template, then watches which object is found, made or
 * destroyed.
 */
#include "engine/drawing/camera.h"
#include "engine/interface/canvas.h"
#include "engine/tweens/tween.h"
#include "game/game.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/screen/camera_link.h"
#include "game/shell/sound/sounds_container.h"
#include "game/shell/windows/info_popup.h"
#include "game/shell/windows/soft_link.h"
#include "tests/support/authored.h"
#include "tests/support/world.h"

using namespace engine;
using namespace game::shell;

TEST_CASE("The main camera is that of the lowest scene that has one, and of two the first") {
    TestWorld world;
    game::Register();
    CameraLink* found = nullptr;
    CHECK_FALSE(CameraUtility::TryGetMainCamera(ScenesUtility::allScenes(), found));
    // Farm's camera is placed first and still loses to one in Map, so the scene's rank counts
    // before the order of placing.
    PlaceAuthored(R"(<object name="Level"> <Camera/> <CameraLink scene="Farm"/> </object>)");
    // It stands first in Map, but is passed over because it isn't main.
    PlaceAuthored(R"(<object name="Side"> <Camera/> <CameraLink scene="Map" isMain="false"/> </object>)");
    Object& map = PlaceAuthored(R"(<object name="Map"> <Camera/> <CameraLink scene="Map"/> </object>)");
    Object& later = PlaceAuthored(R"(<object name="Later"> <Camera/> <CameraLink scene="Map"/> </object>)");
    REQUIRE(CameraUtility::TryGetMainCamera(ScenesUtility::allScenes(), found));
    CHECK(&found->object == &map);
    // With the first one gone the next in the same scene takes over at once, with no frame in
    // between.
    Destroy(&map);
    REQUIRE(CameraUtility::TryGetMainCamera(ScenesUtility::allScenes(), found));
    CHECK(&found->object == &later);
}

TEST_CASE("A soft link makes its object when it is first asked for, and once") {
    TestWorld world;
    Object& original = Lifecycle::Build("Window", nullptr);
    Lifecycle::MakeTemplate(original);
    SoftLink<Object> link(&original);
    CHECK_FALSE(link.TryGetInstance());
    int prepared = 0;
    // The preparation fails on purpose: GetInstance must swallow the exception, keep the object
    // and not prepare it again at the second call.
    const auto prepare = [&](Object&) {
        ++prepared;
        throw std::runtime_error("on purpose");
    };
    Object& made = link.GetInstance(prepare);
    CHECK(&link.GetInstance(prepare) == &made);
    CHECK(prepared == 1);
}

TEST_CASE("One panel of information shows at a time, and closes by itself") {
    TestWorld world;
    game::Register();
    ApplicationController::run.soundsController = Resources::Load<SoundsContainer>();
    Object& screen = PlaceAuthored(R"(<object name="Screen"> <Canvas/>
        <object name="One"> <OpenInfoPopup popupTemplate="rewards/day_to_come" popupParent="Screen"/> </object>
        <object name="Other"> <OpenInfoPopup popupTemplate="rewards/day_to_come" popupParent="Screen"/> </object> </object>)");
    const auto open = [&](const char* opener) {
        Object& panel = screen.Find(opener)->Get<OpenInfoPopup>()->Show();
        world.Seconds(0.5);
        // Half a second has passed by now, so a panel that was to be replaced has had time to go.
        return Ref(&panel);
    };
    const Ref<Object> first = open("One");
    // Its own opener gets the panel that is already showing, not a second one.
    CHECK(open("One") == first);
    const Ref<Object> second = open("Other");
    CHECK(!first);
    // The panel is 0.5 + 2.2 = 2.7 seconds old at the first check and 3.3 at the second, so it
    // closes by itself between the two.
    world.Seconds(2.2);
    CHECK(second);
    world.Seconds(0.6);
    CHECK(!second);
}
