#include "engine/drawing/camera.h"
#include "engine/interface/canvas.h"
#include "engine/tweens/tween.h"
#include "game/game.h"
#include "game/shell/screen/base_animation.h"
#include "game/shell/screen/camera_link.h"
#include "game/shell/screen/content_scroll.h"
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

TEST_CASE("An element with a second place takes it in the frame in which the screen turns") {
    TestWorld world;
    game::Register();
    Screen::Resize(1080, 1920);
    world.Frames(1);
    Object& canvas = PlaceAuthored(R"(<object name="Screen"> <Canvas/>
        <object name="Badge"> <Rectangle position="10 20" size="30 40"/>
            <SetRectTransformParams anchoredPosition="100 200" size="300 400" rotation="0 0 90"/> </object> </object>)");
    const Object& badge = *canvas.Find("Badge");
    const auto& rect = *badge.Get<Rectangle>();
    CHECK(rect.AnchoredPosition() == Vec2(100, 200));
    CHECK(rect.SizeDelta() == Vec2(300, 400));
    CHECK(badge.transform.LocalAngles().z == doctest::Approx(90));

    Screen::Resize(1920, 1080);
    world.Frames(1);
    CHECK(rect.AnchoredPosition() == Vec2(10, 20));
    CHECK(rect.SizeDelta() == Vec2(30, 40));
    CHECK(badge.transform.LocalAngles().z == doctest::Approx(0));
    Screen::Resize(1080, 1920);
}

TEST_CASE("Dragged content stops at its nearer end; what fits doesn't move") {
    TestWorld world;
    game::Register();
    Screen::Resize(1080, 1920);
    world.Frames(1);
    Object& canvas = PlaceAuthored(R"(<object name="Screen"> <Canvas/>
        <object name="View"> <Rectangle size="300 500"/>
            <ContentScroll content="Cards" viewport="." isVertical="true"/>
            <object name="Cards"> <Rectangle size="1000 200" position="0 0"/> </object> </object> </object>)");
    auto& scroll = *canvas.Find("View")->Get<ContentScroll>();
    Touch touch;
    touch.position = {500, 500};
    scroll.OnPressed(touch);
    for (const auto& [finger, place] : {std::pair(Vec2(100, 900), Vec2(-400, 0)), {Vec2(-2000, 0), Vec2(-700, 0)}, {Vec2(3000, 0), Vec2(0, 0)}}) {
        touch.position = finger;
        scroll.OnDragged(touch);
        CHECK(scroll.content().AnchoredPosition() == place);
    }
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

TEST_CASE("An animation over a curve that overshoots ends at its end, also when it is switched off") {
    TestWorld world;
    game::Register();
    Object& thing = PlaceAuthored(R"(<object name="Thing">
        <ScaleAnimation isPlayOnEnable="true" ignoreTimeScale="true" curve="Overshoot" duration="1" startScale="0 0 0" endScale="2 2 2"/> </object>)");
    Time::SetScale(0);
    float most = 0;
    for (int frame = 0; frame < 70; ++frame) {
        world.Frames(1);
        most = std::max(most, thing.transform.LocalScale().x);
    }
    CHECK(most > 2.05f);
    CHECK(thing.transform.LocalScale().x == 2);
    thing.SetActive(false);
    thing.SetActive(true);
    world.Frames(3);
    CHECK(thing.transform.LocalScale().x < 1);
    thing.SetActive(false);
    CHECK(thing.transform.LocalScale().x == 2);
    Time::SetScale(1);
}
