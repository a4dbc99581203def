/*
 * Checks how interface pieces follow the screen's borders and its way up: moving away from a
 * cut-off edge, shrinking between edges, switching branches and telling listeners of a turn. The
 * layout cases place authored objects, resize the screen through TurnTo and read the rectangles
 * some frames later. Turning back and forth matters, since a component has to work from the place
 * it was given and not from its last result, or offsets would pile up.
 */
#include "engine/interface/canvas.h"
#include "tests/support/authored.h"
#include "tests/support/world.h"
#include "utilities/device/orientation_components.h"

using namespace engine;
using namespace utilities::device;

namespace {

// `insets`: left, bottom, right, top.
void TurnTo(TestWorld& world, int width, int height, Vec4 insets) {
    // The insets are in pixels; the frames after it let the components take in the new screen.
    Screen::Resize(width, height, insets);
    world.Frames(3);
}

Object& PlaceBar(const char* anchors, const char* place) {
    return PlaceAuthored(fmt::format(R"(
        <object name="canvas"> <Canvas/>
            <object name="bar"> <Rectangle pivot="0.5 1" size="400 100" {}/> <device.SafeAreaAnchors onEnable="true" {}/> </object>
        </object>)", place, anchors)).Child(0);
}

}

TEST_CASE("What lies at an edge leaves the screen's border, as far as needed, and comes back") {
    struct Case {
        std::string_view what;
        const char* settings;
        const char* place;
        Vec2 upright;  // with 100 pixels cut off at the top
        Vec2 wide;     // with 100 at the left
    };
    constexpr const char* top = R"(anchorMin="0.5 1" anchorMax="0.5 1")";
    // A soft offset goes only as far as needed: with a border of 100, y 0 becomes -100 but -120
    // stays. Otherwise the whole border is added: -120 - 100 = -220. With `separate`,
    // anchorsPortrait counts when upright and anchors when wide.
    const Case cases[] = {
        {"softly, at the very top", R"(anchors="Top" isSoftOffset="true")", top, {0, -100}, {0, 0}},
        {"softly, far enough already", R"(anchors="Top" isSoftOffset="true")", R"(anchorMin="0.5 1" anchorMax="0.5 1" position="0 -120")", {0, -120}, {0, -120}},
        {"by the whole border", R"(anchors="Top Left")", R"(anchorMin="0.5 1" anchorMax="0.5 1" position="0 -120")", {0, -220}, {100, -120}},
        {"top goes before bottom", R"(anchors="Top Bottom")", top, {0, -100}, {0, 0}},
        {"other edges upright", R"(anchors="Left" separate="true" anchorsPortrait="Top")", top, {0, -100}, {100, 0}},
    };
    for (const Case& c : cases) {
        INFO(c.what);
        TestWorld world;
        RegisterDevice();
        TurnTo(world, 1080, 1920, {0, 0, 0, 100});
        Object& bar = PlaceBar(c.settings, c.place);
        const Rectangle& rectangle = *bar.Get<Rectangle>();
        CHECK(rectangle.AnchoredPosition() == c.upright);
        // Showing the bar applies the border anew. It has to start from the authored place, or
        // -220 would become -320.
        bar.SetActive(false);
        bar.SetActive(true);
        CHECK(rectangle.AnchoredPosition() == c.upright);
        TurnTo(world, 1920, 1080, {100, 0, 0, 0});
        CHECK(rectangle.AnchoredPosition() == c.wide);
        TurnTo(world, 1080, 1920, {0, 0, 0, 100});
        CHECK(rectangle.AnchoredPosition() == c.upright);
        // The wide border moves nothing but x in these cases, so c.wide.y is still the authored y.
        TurnTo(world, 1920, 1080, Vec4(0));  // nothing is cut off this way round
        CHECK(rectangle.AnchoredPosition() == Vec2(0, c.wide.y));
    }
}

TEST_CASE("On a screen without borders, what others have moved stays where it is") {
    TestWorld world;
    RegisterDevice();
    Object& bar = PlaceBar(R"(anchors="Top")", "");
    bar.Add<SafeAreaResize>();
    Rectangle& rectangle = *bar.Get<Rectangle>();
    rectangle.SetAnchoredPosition({30, -20});
    rectangle.SetSizeDelta({600, 100});
    // Without a border there is nothing to take back, so neither the turn nor the hiding may write
    // the authored position and size over these.
    TurnTo(world, 1920, 1080, Vec4(0));
    bar.SetActive(false);
    CHECK(rectangle.AnchoredPosition() == Vec2(30, -20));
    CHECK(rectangle.SizeDelta() == Vec2(600, 100));
}

TEST_CASE("A turn is told once, in its own frame, first as a change") {
    TestWorld world;
    std::string told;
    const Object& owner = Object::Create("owner");
    ScreenOrientationUtility::onChange().AddFunction(&owner, [&] { told += "change "; });
    ScreenOrientationUtility::onPortrait().AddFunction(&owner, [&] { told += "upright "; });
    ScreenOrientationUtility::onLandscape().AddFunction(&owner, [&] { told += "wide "; });
    // The orientation at the start is not a turn, so nothing is told yet.
    world.Frames(3);
    CHECK(told == "");
    Screen::Resize(1920, 1080);
    world.Frames(1);
    CHECK(told == "change wide ");
    world.Frames(3);
    CHECK(told == "change wide ");
}

TEST_CASE("A branch for each way of holding the phone; a size that leaves out both borders") {
    TestWorld world;
    RegisterDevice();
    Object& canvas = PlaceAuthored(R"(
        <object name="canvas">
            <Canvas/> <device.OrientationBranch portrait="tall" landscape="wide"/>
            <object name="tall"/> <object name="wide"/>
            <object name="list"> <Rectangle size="500 1000"/> <device.SafeAreaResize anchorsLandscape="Top Bottom"/> </object>
        </object>)");
    world.Frames(1);
    CHECK(canvas.Find("tall")->IsActive());
    CHECK(!canvas.Find("wide")->IsActive());
    // The borders at the bottom and top leave 1000 - 30 - 50 = 920 of the height.
    TurnTo(world, 1920, 1080, {0, 30, 0, 50});
    CHECK(!canvas.Find("tall")->IsActive());
    CHECK(canvas.Find("wide")->IsActive());
    CHECK(canvas.Find("list")->Get<Rectangle>()->SizeDelta() == Vec2(500, 920));
    TurnTo(world, 1080, 1920, Vec4(0));
    CHECK(canvas.Find("list")->Get<Rectangle>()->SizeDelta() == Vec2(500, 1000));
}

TEST_CASE("A rectangle is fastened where both of its anchors are") {
    struct Case {
        Vec2 min, max;
        Anchors anchors;
    };
    // An edge counts when both anchors lie on it: {0, 0} and {1, 0} share y 0 but not x, so only
    // Bottom is set.
    const Case cases[] = {{{0, 1}, {0, 1}, Anchors::Top | Anchors::Left},
                          {{0, 0}, {1, 0}, Anchors::Bottom},
                          {{1, 0}, {1, 1}, Anchors::Right},
                          {{0.5f, 0.5f}, {0.5f, 0.5f}, Anchors::None}};
    TestWorld world;
    Rectangle& rectangle = Object::Create("bar").Add<Rectangle>();
    for (const Case& each : cases) {
        rectangle.SetAnchors(each.min, each.max);
        CHECK(SafeAreaUtility::CalculateAnchors(rectangle) == each.anchors);
    }
}
