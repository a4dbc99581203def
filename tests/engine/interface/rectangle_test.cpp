/*
 * Checks the arithmetic of rectangles and the canvas they lie on. A rectangle's place follows from
 * its parent's size, its anchors, pivot, anchored position and size delta, and the object's
 * transform shows the same place, so a change to either is read back from the other. The canvas
 * turns screen pixels into units; when that changes, components are told through OnCanvasChanged,
 * and through OnResized if their own rectangle changed its size. A Listener counts these calls,
 * and the tests set its counters to zero or remember them before the step in question.
 */
#include "engine/input/screen.h"
#include "engine/interface/canvas.h"
#include "engine/interface/interface.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

struct Listener : Component {
    int resized = 0;
    int canvasChanged = 0;
    void OnResized() override { ++resized; }
    void OnCanvasChanged() override { ++canvasChanged; }
};

Rectangle& Add(const char* name, Object& parent) { return Object::Create(name, &parent).Add<Rectangle>(); }

}

TEST_CASE("Anchors, pivot, position and size leave one another alone; offsets follow from them") {
    TestWorld world;
    Object& top = Object::Create("canvas");
    top.Add<Canvas>();  // 1080 x 1920 units
    Rectangle& box = Add("box", top);
    box.SetSizeDelta({100, 50});
    box.SetAnchoredPosition({10, 20});
    // Stretched anchors add the parent's size to the size delta: 1080 + 100 = 1180 and 1920 + 50 =
    // 1970.
    box.SetAnchors({0, 0}, {1, 1});
    CHECK(box.SizeDelta() == Vec2(100, 50));
    CHECK(box.AnchoredPosition() == Vec2(10, 20));
    CHECK(box.Size() == Vec2(1180, 1970));
    // The pivot is now the upper left corner, so the position (10, 20) is that corner, and the
    // offsets reach 50 down and 100 to the right of it.
    box.SetPivot({0, 1});
    CHECK(box.AnchoredPosition() == Vec2(10, 20));
    CHECK(box.OffsetMin() == Vec2(10, -30));
    CHECK(box.OffsetMax() == Vec2(110, 20));

    // The size delta is the difference of the offsets, 110 - 30 = 80 and 20 - 40 = -20. It may be
    // negative, as it only says how much the box differs from the span of its anchors.
    box.SetOffsetMin({30, 40});  // the upper right corner stays
    CHECK(box.OffsetMax() == Vec2(110, 20));
    CHECK(box.SizeDelta() == Vec2(80, -20));
    CHECK(box.AnchoredPosition() == Vec2(30, 20));
}

TEST_CASE("A rectangle and its object's transform are one place") {
    TestWorld world;
    Object& top = Object::Create("canvas");
    top.Add<Canvas>();
    Rectangle& panel = Add("panel", top);
    panel.SetSizeDelta({400, 200});
    panel.SetPivot({0, 0});
    panel.SetAnchoredPosition({-200, -100});
    Rectangle& corner = Add("corner", panel.object);
    corner.SetAnchors({1, 1}, {1, 1});
    corner.SetAnchoredPosition({-10, -20});
    // Local positions count from the parent's pivot, here its lower left corner: 400 - 10 = 390
    // and 200 - 20 = 180.
    CHECK(Vec2(corner.transform.LocalPosition()) == Vec2(390, 180));
    CHECK(Vec2(corner.transform.Position()) == Vec2(540 - 200 + 390, 960 - 100 + 180));

    corner.transform.SetLocalPosition({350, 150, 0});
    CHECK(corner.AnchoredPosition() == Vec2(-50, -50));
    panel.SetSize({500, 300});  // what hangs on the corner goes with it
    CHECK(Vec2(corner.transform.LocalPosition()) == Vec2(450, 250));

    Rectangle& other = Add("other", top);
    other.SetSizeDelta({100, 100});
    const Vec2 before = corner.transform.Position();
    // By default a new parent leaves the place on the screen alone and the anchored position
    // adapts.
    corner.object.SetParent(&other.object);
    CHECK(Vec2(corner.transform.Position()) == before);
    corner.SetAnchoredPosition({0, 0});
    corner.object.SetParent(&panel.object, false);  // keeps the anchored place instead
    CHECK(corner.AnchoredPosition() == Vec2(0, 0));
    CHECK(Vec2(corner.transform.LocalPosition()) == Vec2(500, 300));
}

TEST_CASE("A copy that is placed before it is shown stays there") {
    TestWorld world;
    Object& top = Object::Create("canvas");
    top.Add<Canvas>();
    Rectangle& coin = Add("coin", top);
    coin.SetAnchors({0, 0}, {0, 0});
    coin.SetAnchoredPosition({30, 30});
    // The given place must win over the copied anchored position of (30, 30). With anchors in the
    // lower left corner and a scale of 1, both checks expect the same numbers, and no frame has
    // run yet.
    Object& copy = Instantiate(coin.object, Vec3(100, 200, 0), Quat(1, 0, 0, 0), &top);
    CHECK(Vec2(copy.transform.Position()) == Vec2(100, 200));
    CHECK(copy.Get<Rectangle>()->AnchoredPosition() == Vec2(100, 200));
}

TEST_CASE("A canvas fits the screen between its width and its height, and tells what lies on it") {
    TestWorld world;
    Object& top = Object::Create("canvas");
    Canvas& canvas = top.Add<Canvas>();
    Rectangle& fixed = Add("fixed", top);
    Rectangle& stretched = Add("stretched", top);
    stretched.SetAnchors({0, 0}, {1, 1});
    stretched.SetSizeDelta({0, 0});
    Listener& ofFixed = fixed.object.Add<Listener>();
    Listener& ofStretched = stretched.object.Add<Listener>();
    world.Frames(1);
    // Forgets the calls that came from setting up.
    ofFixed.resized = ofStretched.resized = 0;

    struct Case { std::string_view what; int width, height; float match, scale; };
    // The canvas is meant for 1080 x 1920 units, or 1920 x 1080 when wide. A match of 0 takes the
    // ratio of the widths, 1 that of the heights, and 0.5 the root of their product. On a longer
    // screen the short side alone decides: 540 / 1080 = 0.5, although 1260 / 1920 is more.
    const Case cases[] = {{"half the size", 540, 960, 0.5f, 0.5f},
                          {"the width decides", 2160, 1920, 0, 1.125f},  // wide: 1920 units across
                          {"the height decides", 2160, 2160, 1, 1.125f}, // a square counts as upright
                          {"between both", 1536, 2048, 0.5f, 1.2317f},  // sqrt(1536 / 1080 * 2048 / 1920)
                          {"a long phone is as wide as a short one", 540, 1260, 0.5f, 0.5f},
                          {"also when it lies", 1170, 540, 0.5f, 0.5f}};
    int changes = ofFixed.canvasChanged;
    for (const Case& c : cases) {
        INFO(c.what);
        canvas.SetMatch(c.match);
        Screen::Resize(c.width, c.height);
        world.Frames(1);
        CHECK(canvas.Scale() == doctest::Approx(c.scale).epsilon(0.0005));
        CHECK(stretched.Size().x * canvas.Scale() == doctest::Approx(c.width));
        // The halves are whole numbers because all sizes in the table are even.
        CHECK(canvas.transform.Position() == Vec3(c.width / 2, c.height / 2, 0));
        CHECK(ofFixed.canvasChanged > changes);
        changes = ofFixed.canvasChanged;
    }
    CHECK(ofFixed.resized == 0);
    // Match and screen change before the same frame and count as one resize.
    CHECK(ofStretched.resized == 5);  // half the size has as many units
}

TEST_CASE("What is off while the screen turns hears of it when it is back") {
    TestWorld world;
    Object& top = Object::Create("canvas");
    top.Add<Canvas>();
    Rectangle& window = Add("window", top);
    Rectangle& inside = Add("inside", window.object);
    Listener& listener = inside.object.Add<Listener>();
    world.Frames(1);
    listener.canvasChanged = 0;
    window.object.SetActive(false);
    window.object.SetActive(true);
    world.Frames(1);
    CHECK(listener.canvasChanged == 0);

    Object* off = &window.object;
    // The test runs once for each subcase; this one keeps the window chosen above.
    SUBCASE("a window") {}
    SUBCASE("a whole canvas") { off = &top; }
    off->SetActive(false);
    Screen::Resize(1920, 1080);
    world.Frames(1);
    CHECK(listener.canvasChanged == 0);
    off->SetActive(true);
    world.Frames(2);
    // Exactly one call, even though two frames have passed.
    CHECK(listener.canvasChanged == 1);
}
