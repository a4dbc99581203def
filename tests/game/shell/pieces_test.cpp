#include "engine/drawing/camera.h"
#include "engine/interface/canvas.h"
#include "engine/tweens/tween.h"
#include "game/game.h"
#include "game/shell/screen/camera_link.h"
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
    PlaceAuthored(R"(<object name="Level"> <Camera/> <CameraLink scene="Farm"/> </object>)");
    PlaceAuthored(R"(<object name="Side"> <Camera/> <CameraLink scene="Map" isMain="false"/> </object>)");
    Object& map = PlaceAuthored(R"(<object name="Map"> <Camera/> <CameraLink scene="Map"/> </object>)");
    Object& later = PlaceAuthored(R"(<object name="Later"> <Camera/> <CameraLink scene="Map"/> </object>)");
    REQUIRE(CameraUtility::TryGetMainCamera(ScenesUtility::allScenes(), found));
    CHECK(&found->object == &map);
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
    const auto prepare = [&](Object&) {
        ++prepared;
        throw std::runtime_error("on purpose");
    };
    Object& made = link.GetInstance(prepare);
    CHECK(&link.GetInstance(prepare) == &made);
    CHECK(prepared == 1);
}
