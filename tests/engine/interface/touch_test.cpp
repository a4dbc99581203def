/*
 * Plays fingers on a canvas and checks which control gets them and what it does with them. A test
 * builds panels in a Table, reports touches through Input and then runs frames, since the controls
 * deal with touches during a frame. Clicks collect in one list by button name, so their order can
 * be checked too. Among siblings the later one lies on top, and y grows upwards.
 */
#include "engine/input/input.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/input_field.h"
#include "engine/interface/interface.h"
#include "engine/interface/joystick.h"
#include "engine/interface/mask.h"
#include "engine/interface/on_screen.h"
#include "engine/interface/scroll_view.h"
#include "engine/interface/slider.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

// A canvas of 1080 x 1920 pixels, where a unit is a pixel.
struct Table : TestWorld {
    // The TestWorld base is constructed before this member, so the world exists when the canvas is
    // created.
    Object& top = Object::Create("canvas");
    Table() { top.Add<Canvas>(); }

    // The centre is a place on the screen, also for a panel inside another one, because the
    // position is set on the transform after the parent is known. The Image is what makes a bare
    // panel stop touches.
    Object& Panel(const char* name, Object& parent, Vec2 center, Vec2 size) {
        Object& object = Object::Create(name, &parent);
        Rectangle& rectangle = object.Add<Rectangle>();
        rectangle.SetSizeDelta(size);
        object.Add<Image>();
        object.transform.SetPosition({center, 0});
        return object;
    }
    Button& AddButton(const char* name, Object& parent, Vec2 center) {
        Button& button = Panel(name, parent, center, {200, 100}).Add<Button>();
        button.clicked.AddFunction(&button, [this, &button] { clicks.push_back(button.object.name); });
        return button;
    }
    // Press and release get frames of their own, so a button is seen as pressed before the finger
    // leaves it.
    void Tap(Vec2 at, int finger = 0) {
        Input::TouchDown(finger, at);
        Frames(2);
        Input::TouchUp(finger);
        Frames(2);
    }

    std::vector<std::string> clicks;
};
using Names = std::vector<std::string>;

}

TEST_CASE("A touch reaches what lies on top, and passes only through what lets it") {
    Table table;
    table.AddButton("below", table.top, {500, 500});
    Object& cover = table.Panel("cover", table.top, {500, 500}, {300, 300});
    table.Tap({500, 500});
    CHECK(table.clicks.empty());
    // The covered button is still listed, only not as reachable. It is the one control here, so
    // index 0 is the button.
    CHECK_FALSE(ControlsOnScreen()[0].isReachable);

    // doctest runs the test from its start for each subcase, so every one begins with a covered
    // button and ends with the tap below.
    SUBCASE("an image can let touches through") { cover.Get<Image>()->SetTakesTouches(false); }
    SUBCASE("a group can") { cover.Add<CanvasGroup>().SetTakesTouches(false); }
    SUBCASE("a switched-off object isn't there") { cover.SetActive(false); }
    SUBCASE("see-through alone changes nothing") {
        cover.Get<Image>()->SetAlpha(0);
        table.Tap({500, 500});
        CHECK(table.clicks.empty());
        // As first child the cover lies beneath the button, which frees the button although the
        // cover still takes touches.
        cover.SetIndex(0);
    }
    table.Tap({500, 500});
    CHECK(table.clicks == Names{"below"});
    CHECK(ControlsOnScreen()[0].isReachable);
}

TEST_CASE("What a screen has just changed to takes no tap that was meant for the one before") {
    Table table;
    table.AddButton("new", table.top, {500, 500});
    Touches::ScreenChanged();
    SUBCASE("in play") {}
    // The wait after a change of screen must run out during a pause as well, so it can't hang on a
    // clock that the pause stops.
    SUBCASE("under an advertisement, where the clocks stand still") { Application::Pause(PauseReason::Covered); }
    table.Tap({500, 500});
    CHECK(table.clicks.empty());
    table.Seconds(0.3);
    table.Tap({500, 500});
    CHECK(table.clicks == Names{"new"});
}

TEST_CASE("A canvas of higher order lies on top of all others") {
    Table table;
    Object& window = table.Panel("window", table.top, {500, 500}, {300, 300});
    table.AddButton("in window", window, {500, 500});
    // Created after the window, this button would lie over it by order of siblings. Only the
    // window's own canvas, with order 5, lifts the inner button above it, and order -5 puts it
    // back below.
    table.AddButton("behind", table.top, {500, 500});
    Canvas& own = window.Add<Canvas>();
    own.SetSortsApart(true);
    own.SetOrder(5);
    table.Tap({500, 500});
    CHECK(table.clicks == Names{"in window"});
    own.SetOrder(-5);
    table.Tap({500, 500});
    CHECK(table.clicks == Names{"in window", "behind"});
}

TEST_CASE("A button that is off tells that it was clicked; one in a group that is off has nothing to tell") {
    Table table;
    Button& button = table.AddButton("button", table.top, {500, 500});
    int refusals = 0;
    button.refused.AddFunction(&button, [&] { ++refusals; });
    table.Tap({500, 500});
    CHECK(refusals == 0);
    button.SetInteractable(false);
    table.Tap({500, 500});
    CHECK(refusals == 1);
    // The button is still off itself, yet the group's state goes first, so the count of refusals
    // stays at 1.
    table.top.Add<CanvasGroup>().SetInteractable(false);
    table.Tap({500, 500});
    CHECK(refusals == 1);
    CHECK(table.clicks == Names{"button"});
}

TEST_CASE("Two fingers press two buttons; one that leaves releases without a click") {
    Table table;
    Button& left = table.AddButton("left", table.top, {200, 500});
    Button& right = table.AddButton("right", table.top, {800, 500});
    Input::TouchDown(0, {200, 500});
    Input::TouchDown(1, {800, 500});
    table.Frames(1);
    CHECK(left.IsPressed());
    CHECK(right.IsPressed());
    // The button reaches from 450 to 550 in height, so 900 is well outside and ends the press.
    Input::TouchMove(0, {200, 900});
    table.Frames(1);
    CHECK_FALSE(left.IsPressed());
    Input::TouchMove(0, {200, 500});  // coming back doesn't count
    table.Frames(1);
    Input::TouchUp(1);
    // Finger 0 is over its button again when it lifts, but its press ended when it left, so only
    // the right button clicks.
    Input::TouchUp(0);
    table.Frames(1);
    CHECK(table.clicks == Names{"right"});
}

TEST_CASE("Two taps within one slow frame press two buttons") {
    Table table;
    Button& left = table.AddButton("left", table.top, {200, 500});
    table.AddButton("right", table.top, {800, 500});
    // The same finger goes down and up twice before any frame runs. Input that kept only a
    // finger's latest state would lose both taps, so the events have to be worked off in order.
    for (const Vec2 place : {Vec2(200, 500), Vec2(800, 500)}) {
        Input::TouchDown(0, place);
        Input::TouchUp(0);
    }
    table.Frames(5);
    CHECK(table.clicks == Names{"left", "right"});
    CHECK_FALSE(left.IsPressed());
}

TEST_CASE("Code fires a button that players can't press") {
    Table table;
    Button& button = table.AddButton("button", table.top, {500, 500});
    SUBCASE("switched off itself") { button.SetInteractable(false); }
    SUBCASE("by a group above") { table.top.Add<CanvasGroup>().SetInteractable(false); }
    table.Tap({500, 500});
    CHECK(table.clicks.empty());
    // isEnabled takes the groups above into account, not just the button's own switch.
    CHECK_FALSE(ControlsOnScreen()[0].isEnabled);
    // Fire runs the same listeners as a click but asks neither the button nor its groups for
    // permission.
    button.Fire();
    CHECK(table.clicks == Names{"button"});
}

TEST_CASE("Masks hide from fingers what they hide from eyes") {
    Table table;
    Object& window = table.Panel("window", table.top, {500, 500}, {200, 200});
    // The window ends at 600 and the button reaches from 550 to 650. So 580 is on the visible half
    // and 620 on the hidden one, and inverting the mask swaps the two.
    table.AddButton("half out", window, {500, 600});
    Mask& mask = window.Add<Mask>();
    table.Tap({500, 580});
    table.Tap({500, 620});
    CHECK(table.clicks.size() == 1);
    mask.SetInverted(true);
    table.Tap({500, 580});
    CHECK(table.clicks.size() == 1);
    table.Tap({500, 620});
    CHECK(table.clicks.size() == 2);
}

TEST_CASE("A list scrolls under the finger, glides on, and springs back at its end") {
    Table table;
    Object& view = table.Panel("view", table.top, {500, 1000}, {400, 600});
    // The view reaches from 700 to 1300 and the content from -700 to 1300. The content can
    // therefore move up by 1400 before its lower end shows, which leaves room for the glide.
    Object& content = table.Panel("content", view, {500, 300}, {400, 2000});
    table.AddButton("entry", content, {500, 1000});
    ScrollView& scroll = view.Add<ScrollView>();
    scroll.SetContent(content.Get<Rectangle>());
    table.Frames(1);
    // A place is a share of the way, where y = 1 is the upper end.
    scroll.SetPlace({0, 1});
    CHECK(content.Get<Rectangle>()->OnScreen().max.y == 1300);  // its upper end at the view's
    CHECK(scroll.Place() == Vec2(0, 1));

    const float before = content.transform.Position().y;
    Input::TouchDown(0, {500, 1000});
    table.Frames(1);
    for (int i = 1; i <= 10; ++i) {
        Input::TouchMove(0, {500, 1000 + i * 30});
        table.Frames(1);
    }
    // Ten steps of 30 make 300. The content has to keep up with the finger in full, without losing
    // the first steps to telling a drag from a tap.
    CHECK(content.transform.Position().y == doctest::Approx(before + 300));
    Input::TouchUp(0);
    table.Frames(2);
    CHECK(scroll.Velocity().y > 500);
    table.Seconds(5);
    // The glide must come to a full stop, not just fade towards zero.
    CHECK(scroll.Velocity() == Vec2(0));
    CHECK(content.transform.Position().y > before + 400);
    // The finger went down on the entry, but a drag takes the touch away from the button.
    CHECK(table.clicks.empty());

    // Far beyond the upper end, to see the content pulled back without any finger.
    content.Get<Rectangle>()->SetAnchoredPosition({0, -3000});
    table.Seconds(2);
    CHECK(scroll.Place().y == doctest::Approx(1).epsilon(0.001));

    // A flick may be over within a frame, also together with the touch.
    for (const int framesBefore : {1, 0}) {
        CAPTURE(framesBefore);
        // Measured anew each round, as the flick before has moved the content.
        const float rest = content.transform.Position().y;
        Input::TouchDown(0, {500, 1000});
        // With 0 no frame runs here, so touch, move and release all reach the view in the same
        // frame. The 120 units of the move must count all the same, and the glide has to add at
        // least 80.
        table.Frames(framesBefore);
        Input::TouchMove(0, {500, 1120});
        Input::TouchUp(0);
        table.Frames(3);
        CHECK(content.transform.Position().y >= rest + 120);
        table.Seconds(5);
        CHECK(content.transform.Position().y > rest + 200);
        CHECK(table.clicks.empty());
    }

    content.Get<Rectangle>()->SetSize({400, 200});  // it fits: at the upper end, or in the middle
    table.Seconds(2);
    CHECK(content.Get<Rectangle>()->OnScreen().max.y == doctest::Approx(1300));
    scroll.centres = true;
    content.Get<Rectangle>()->SetAnchoredPosition({0, -3000});
    table.Seconds(2);
    // The view's middle is at 1000 and the content is 200 high, so its upper end comes to 1000 +
    // 100.
    CHECK(content.Get<Rectangle>()->OnScreen().max.y == doctest::Approx(1100));
    view.SetActive(false);
    content.Get<Rectangle>()->SetAnchoredPosition({0, -3000});  // nobody holds it now
    table.Seconds(1);
    CHECK(content.Get<Rectangle>()->AnchoredPosition() == Vec2(0, -3000));
}

TEST_CASE("A slider stays within its range, also one without width") {
    Table table;
    Slider& slider = table.Panel("slider", table.top, {500, 500}, {400, 60}).Add<Slider>();
    slider.SetRange(0, 10);
    // The slider reaches from 300 to 700, so 600 is (600 - 300) / 400 = 0.75 of the way, or 7.5 of
    // 10.
    table.Tap({600, 500});  // three quarters
    CHECK(slider.Value() == doctest::Approx(7.5));
    slider.SetValue(30);
    CHECK(slider.Value() == 10);
    slider.SetRange(4, 4);
    CHECK(slider.Value() == 4);
    // A share of an empty range would be a division by zero, so it is 0 by definition.
    CHECK(slider.Share() == 0);
}

TEST_CASE("The joystick appears where the finger lands and gives a direction at full speed") {
    Table table;
    Object& hole = Object::Create("hole");
    // The area fills the whole canvas. The pause button comes later and so lies above it, and a
    // tap there must not call up the joystick.
    Object& area = table.Panel("area", table.top, {540, 960}, {1080, 1920});
    table.AddButton("pause", table.top, {900, 1800});
    Joystick& joystick = area.Add<Joystick>();
    joystick.SetTarget(&hole);
    joystick.tmSpeed = 6;
    table.Frames(1);

    table.Tap({900, 1800}, 1);
    CHECK(table.clicks == Names{"pause"});
    Input::TouchDown(0, {300, 400});
    table.Frames(1);
    CHECK(joystick.visible);
    Input::TouchMove(0, {310, 400});  // 10 units: nothing yet
    table.Frames(1);
    CHECK(hole.transform.Position() == Vec3(0));
    Input::TouchMove(0, {300, 420});
    table.Seconds(0.5);
    // A finger 20 units from the base already gives full speed: 6 a second for half a second is 3.
    // Up on the screen is z in the world.
    CHECK(hole.transform.Position().z == doctest::Approx(3));
    Input::TouchMove(0, {300, 1000});  // the base follows, 140 below the finger
    table.Frames(1);
    // The base was drawn along to 1000 - 140 = 860, so 840 lies below it and the direction turns
    // round at once. A base left at 400 would still point up.
    Input::TouchMove(0, {300, 840});
    table.Frames(1);
    CHECK(joystick.Direction() == Vec2(0, -1));
    // The height is that of the base, which makes the direction exactly right. The drag goes on
    // although 1500 is outside the canvas.
    Input::TouchMove(0, {1500, 860});  // a mouse has left the window
    table.Frames(2);
    CHECK(joystick.Direction() == Vec2(1, 0));
    // Finger 0 goes down a second time without having been lifted. The new touch ends the old one,
    // and as it lands on the pause button, the joystick lets go.
    Input::TouchDown(0, {900, 1800});  // some screens lose the end of a touch
    table.Frames(1);
    Input::TouchUp(0);
    table.Frames(2);
    CHECK_FALSE(joystick.visible);
    Input::TouchDown(0, {300, 400});
    table.Frames(1);
    CHECK(joystick.visible);
    Input::TouchMove(0, {400, 400});
    table.Frames(1);
    joystick.SetActivated(false);
    // Hidden at once, without waiting for a frame.
    CHECK_FALSE(joystick.visible);
    table.Frames(1);
    CHECK(joystick.Direction() == Vec2(0));
    joystick.SetActivated(true);  // the thumb has stayed down
    table.Frames(1);
    CHECK(joystick.visible);
    // The finger is 100 right of where it first landed. A base set anew under the thumb would give
    // no direction.
    CHECK(joystick.Direction() == Vec2(1, 0));
    joystick.SetActivated(false);
    Input::TouchUp(0);
    table.Frames(2);
    joystick.SetActivated(true);
    // The finger was lifted while the joystick was off, so there is nothing left to take up again.
    CHECK_FALSE(joystick.visible);

    Input::TouchDown(0, {300, 400});  // the thumbs take turns
    table.Frames(1);
    Input::TouchDown(1, {700, 400});
    table.Frames(1);
    Input::TouchUp(0);
    table.Frames(1);
    CHECK(joystick.visible);
    Input::TouchMove(1, {700, 500});
    table.Frames(1);
    // The second thumb gets a base where it landed, at 700, 400. Measured from the first thumb's
    // base, the direction would be slanted.
    CHECK(joystick.Direction() == Vec2(0, 1));
    Input::TouchUp(1);
    table.Frames(1);
    CHECK_FALSE(joystick.visible);
}

TEST_CASE("Players write into a field until they touch something else") {
    Table table;
    InputField& field = table.Panel("name", table.top, {500, 500}, {400, 100}).Add<InputField>();
    std::string ended;
    field.ended.AddFunction(&field, [&](const std::string& value) { ended = value; });
    // Nothing is being edited yet, so this text must not turn up in the field later.
    Input::TypeText("before");
    table.Tap({500, 500});
    REQUIRE(field.IsEdited());
    CHECK(Input::WantsText());
    // The backspace has to remove the whole ë, which is two bytes in UTF-8.
    Input::TypeText("Zoë\bé");
    table.Frames(1);
    CHECK(field.Value() == "Zoé");
    table.Tap({500, 1500});
    CHECK_FALSE(field.IsEdited());
    // Leaving the field is what reports the value, here by a tap on the empty canvas.
    CHECK(ended == "Zoé");
}
