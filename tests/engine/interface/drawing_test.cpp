/*
 * Tests what a canvas puts into its draw list and what reaches the pixels. Drawn builds the list
 * without a display, and tests that need real pictures open a small one of 100 by 200 pixels
 * before it. The list tests count stamps, which are the pieces to draw in order, and read their
 * opacity and masks. The others compare pixels, count triangles or ask whether the display kept
 * its last picture. Further tests cover touch, cards that show models, world labels and tweens.
 */
#include "engine/drawing/camera.h"
#include "engine/drawing/gl/draw.h"
#include "engine/drawing/model.h"
#include "engine/interface/canvas_drawing.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/fades_away.h"
#include "engine/interface/font.h"
#include "engine/interface/image.h"
#include "engine/interface/interface.h"
#include "engine/interface/mask.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/outline_path.h"
#include "engine/interface/text.h"
#include "engine/interface/world_label.h"
#include "engine/jobs/jobs.h"
#include "engine/objects/lifecycle.h"
#include "engine/platform/display.h"
#include "engine/tweens/transform_tweens.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

// What the canvas shows, without a display.
struct Drawn : TestWorld {
    Object& top = Object::Create("canvas");
    Canvas& canvas = top.Add<Canvas>();
    DrawList list;

    // New images take the default place in their parent, so siblings lie on top of one another
    // unless a test moves them.
    Image& AddImage(const char* name, Object& parent, float size = 100) {
        Object& object = Object::Create(name, &parent);
        object.Add<Rectangle>().SetSizeDelta(Vec2(size));
        Image& image = object.Add<Image>();
        image.SetSprite(Resources::Load<Sprite>("panels/dim"));  // one plain box
        return image;
    }
    // Runs a frame so that changes take effect, then builds the list. The result refers to the
    // list itself, so the next call replaces what an earlier one returned.
    const std::vector<Stamp>& Draw() {
        Frames(1);
        // Takes the outstanding model pictures now; otherwise cards could get theirs some frames
        // later and the count would depend on it.
        ModelPicture::TakeAll();
        CanvasDrawing::Build(canvas, list);
        return list.stamps;
    }
};

// Opacity is kept from bit 24 up: 0x80ffffff gives 128.
int Opacity(const Stamp& stamp) { return static_cast<int>(stamp.topColor >> 24); }

}

TEST_CASE("What is hidden, faded away or outside its mask costs nothing") {
    Drawn drawn;
    Image& panel = drawn.AddImage("panel", drawn.top, 400);
    Image& inside = drawn.AddImage("inside", panel.object);
    Image& outside = drawn.AddImage("outside", panel.object);
    // The panel reaches 200 from its middle and this image begins at 550, so the two don't touch.
    outside.object.Get<Rectangle>()->SetAnchoredPosition({600, 0});
    CHECK(drawn.Draw().size() == 3);
    // Stamps come with parents first: 0 is the panel, 1 the image inside it.
    const int full = Opacity(drawn.list.stamps[1]);

    panel.object.Add<Mask>();
    // Only the image outside is dropped; the mask adds no stamp of its own.
    CHECK(drawn.Draw().size() == 2);
    CanvasGroup& group = panel.object.Add<CanvasGroup>();
    group.SetAlpha(0.5f);
    inside.SetAlpha(0.5f);
    // The group's half and the image's own half multiply to a quarter. The tolerance allows for
    // rounding to whole steps.
    CHECK(Opacity(drawn.Draw()[1]) == doctest::Approx(full / 4.0).epsilon(0.05));
    group.SetAlpha(0);
    // An invisible group takes the panel and its children out of the list, instead of leaving
    // stamps with opacity 0.
    CHECK(drawn.Draw().empty());
    group.SetAlpha(1);
    inside.object.SetActive(false);
    CHECK(drawn.Draw().size() == 1);
}

TEST_CASE("A window that is closed is seen for a moment more, but fingers reach what lies below") {
    Drawn drawn;
    const Image& below = drawn.AddImage("below", drawn.top);
    Object& window = drawn.AddImage("window", drawn.top).object;
    // The fading part is a child, yet it keeps the whole closed window in the picture.
    drawn.AddImage("dimmer", window).object.Add<FadesAway>();
    const int full = Opacity(drawn.Draw()[1]);

    window.SetActive(false);
    // Still all three: below, the window and the dimmer. The next line reads by index, so a
    // shorter list has to stop the test here.
    REQUIRE(drawn.Draw().size() == 3);
    CHECK(Opacity(drawn.list.stamps[1]) < full);
    // The closed window is still drawn over this point but no longer takes the touch.
    CHECK(Interface::TopmostAt(Vec2(drawn.top.transform.Position())) == &below);

    SUBCASE("until it has gone") {
        drawn.Seconds(0.2);
        CHECK(drawn.Draw().size() == 1);
    }
    SUBCASE("or is opened again") {
        window.SetActive(true);
        // Opening it again shows it in full in the next frame, without fading in.
        CHECK(Opacity(drawn.Draw()[1]) == full);
    }
}

TEST_CASE("What is still to pop up leaves fingers to what lies below") {
    Drawn drawn;
    const Image& below = drawn.AddImage("below", drawn.top);
    Image& button = drawn.AddImage("button", drawn.top);
    drawn.Frames(1);
    const Vec2 middle(drawn.top.transform.Position());
    CHECK(Interface::TopmostAt(middle) == &button);
    // A scale of 0 leaves no area to touch, although the button is still active and on top.
    button.transform.SetLocalScale({0, 0, 1});
    CHECK(Interface::TopmostAt(middle) == &below);
}

TEST_CASE("A canvas fades as one picture: what lies below another thing doesn't show through") {
    const std::unique_ptr<Display> display = Display::OpenPicture(100, 200, 1);
    REQUIRE(display);
    Drawn drawn;
    CanvasGroup& group = drawn.top.Add<CanvasGroup>();
    const auto green = [&] {
        drawn.Frames(1);
        // Reads the green channel in the middle of the picture, where the hill lies.
        return int{display->TakePicture().At(50, 100)[1]};
    };
    const auto add = [&] { drawn.AddImage("hill", drawn.top, 800).SetSprite(Resources::Load<Sprite>("shell/hill")); };
    add();
    const int full = green();
    CHECK(full > 200);
    group.SetAlpha(0.5f);
    CHECK(std::abs(green() - full / 2) <= 1);
    add();
    // The second hill lies exactly on the first. Faded one by one they would cover 1 - 0.5 * 0.5 =
    // 0.75 of what is behind; faded together they stay at half. With a full value of 240 that is
    // 120, not 180.
    CHECK(std::abs(green() - full / 2) <= 1);
    group.SetAlpha(1);
    CHECK(green() == full);
}

TEST_CASE("What lies still is painted once, between things that move and until it changes") {
    const std::unique_ptr<Display> display = Display::OpenPicture(100, 200, 1);
    REQUIRE(display);
    Drawn drawn;
    const auto addSheet = [&](const char* name) -> Image& {
        Image& image = drawn.AddImage(name, drawn.top, 4000);
        image.SetSprite(Resources::Load<Sprite>("panels/dim"));  // what is below shows through
        return image;
    };
    Image& cloud = drawn.AddImage("cloud", drawn.top, 4000);
    cloud.SetSprite(Resources::Load<Sprite>("panels/flash"));
    for (const char* name : {"first", "second", "third"}) addSheet(name);
    Image& last = addSheet("last");
    const auto frame = [&](float brightness) {
        // A new tint in each frame of the loop below keeps the cloud changing while the sheets
        // above it lie still.
        cloud.SetTint({brightness, brightness, brightness, 1});
        const int before = gl::Drawn().triangles;
        drawn.Frames(1);
        // The counter runs on from frame to frame, so the difference is what this one frame drew.
        return static_cast<int>(gl::Drawn().triangles - before);
    };
    const auto seen = [&] { return int{display->TakePicture().At(50, 100)[0]}; };
    const int painted = frame(1);
    const int white = seen();
    // Gives the sheets many still frames in a row, so that they can be painted together once and
    // reused.
    for (int i = 0; i < 60; ++i) frame(1 - static_cast<float>(i) / 60);
    // The cloud has the same tint as in the first frame, so the saving can only come from the
    // still sheets.
    CHECK(frame(1) < painted);
    // The reused picture has to look like the separate sheets, up to one step of rounding.
    CHECK(std::abs(seen() - white) <= 1);

    // One of the sheets painted together turns invisible. The shared picture has to be given up,
    // and the middle gets brighter with one dark sheet less.
    last.SetTint({1, 1, 1, 0});
    frame(1);
    CHECK(seen() > white);
}

TEST_CASE("What is painted once stays below what moves over it, and above what moves under it") {
    const std::unique_ptr<Display> display = Display::OpenPicture(100, 200, 1);
    REQUIRE(display);
    Drawn drawn;
    const auto add = [&](const char* name, float height, const Color& color) -> Image& {
        Image& image = drawn.AddImage(name, drawn.top, 1000);
        image.SetSprite(Resources::Load<Sprite>("panels/flash"));
        image.object.Get<Rectangle>()->SetAnchoredPosition({0, height});
        image.SetTint(color);
        return image;
    };
    // From bottom to top: three blue sheets around the middle, the red bird 300 higher and three
    // green sheets 600 higher. All are 1000 high, so they overlap in part.
    for (const char* name : {"first", "second", "third"}) add(name, 0, {0, 0, 1, 0.9f});
    Image& bird = add("bird", 300, {1, 0, 0, 1});
    for (const char* name : {"fourth", "fifth", "sixth"}) add(name, 600, {0, 1, 0, 0.9f});
    for (int i = 0; i < 60; ++i) {
        // The red switches between 1 and 0.9, so the bird changes with each frame and can't be
        // painted together with its still neighbours.
        bird.SetTint({1 - static_cast<float>(i % 2) * 0.1f, 0, 0, 1});
        drawn.Frames(1);
    }
    const gl::Pixels picture = display->TakePicture();
    const auto strongest = [&](int y) {
        const std::uint8_t* const pixel = picture.At(50, y);
        // The index of the brightest channel: 0 is red, 1 green, 2 blue.
        return std::max_element(pixel, pixel + 3) - pixel;
    };
    // Row 100 is the middle, and rows count upwards. Row 70 lies below the bird's lower edge and
    // shows blue, the middle shows the bird over blue, and row 140 is high enough for green to
    // cover the bird.
    CHECK(strongest(70) == 2);
    CHECK(strongest(100) == 0);
    CHECK(strongest(140) == 1);
}

TEST_CASE("Behind a window that covers the screen nothing is drawn") {
    const std::unique_ptr<Display> display = Display::OpenPicture(100, 200, 1);
    REQUIRE(display);
    Drawn drawn;
    Camera& camera = Object::Create("camera").Add<Camera>();
    drawn.AddImage("button", drawn.top);
    Image& window = drawn.AddImage("window", drawn.top, 4000);
    window.SetSprite(Resources::Load<Sprite>("panels/flash"));  // opaque
    Camera& portrait = Object::Create("portrait").Add<Camera>();
    // This camera draws into a texture of its own, so a window over the screen is no reason to
    // skip it.
    portrait.DrawIntoTexture(16, 16);
    drawn.Frames(2);
    CHECK(camera.isHidden);
    CHECK(portrait.Texture());  // somebody may want it
    // At 0.9 the world shows through the window again, so the camera has to draw in the very next
    // frame.
    window.SetAlpha(0.9f);
    drawn.Frames(1);
    CHECK(!camera.isHidden);
}

TEST_CASE("Masks lie up to eight deep in one another, and what they show whole doesn't ask them") {
    Drawn drawn;
    Object* parent = &drawn.top;
    for (int i = 0; i < 10; ++i) {
        // Each mask is larger than the one around it, from 500 to 680, so none lies whole inside
        // its parent and each has to be cut by those outside it.
        parent = &drawn.AddImage("mask", *parent, 500 + 20 * i).object;
        parent->Add<Mask>();
    }
    int depth = 0;
    // Follows the chain from the innermost mask outwards; 0 stands for no mask and ends it.
    for (int mask = drawn.Draw().back().mask; mask != 0; mask = static_cast<int>(drawn.list.masks[mask].outer)) ++depth;
    // Ten masks are nested, but the chain stops at eight.
    CHECK(depth == 8);

    drawn.AddImage("small", *parent, 300);
    // At 300 it fits whole into the smallest mask of 500, so it is drawn without asking any of
    // them.
    CHECK(drawn.Draw().back().mask == 0);
}

TEST_CASE("A bar shows a share between nothing and all") {
    Drawn drawn;
    Image& bar = drawn.AddImage("bar", drawn.top);
    bar.SetFilling(Filling::ToRight);
    struct Case { float fill, shown; int stamps; };
    // Values outside 0 to 1 are clamped: -1 becomes 0 and 7 becomes 1. An empty bar gives no stamp
    // at all.
    const Case cases[] = {{-1, 0, 0}, {0, 0, 0}, {0.25f, 0.25f, 1}, {7, 1, 1}};
    for (const Case& c : cases) {
        bar.SetFill(c.fill);
        CHECK(bar.Fill() == c.shown);
        CHECK(drawn.Draw().size() == c.stamps);
    }
}

TEST_CASE("A card shows its thing until it has none") {
    const std::unique_ptr<Display> display = Display::OpenPicture(100, 200, 1);
    REQUIRE(display);
    Drawn drawn;
    Object& card = Object::Create("card", &drawn.top);
    card.Add<Rectangle>();
    ModelPicture& picture = card.Add<ModelPicture>();
    CHECK(drawn.Draw().empty());
    picture.SetModel("farm/hen");
    CHECK(drawn.Draw().size() == 1);
    // An empty name takes the model away, and with it the stamp.
    picture.SetModel("");
    CHECK(drawn.Draw().empty());
}

TEST_CASE("A display keeps its picture as long as nothing on it changes") {
    const std::unique_ptr<Display> display = Display::OpenPicture(100, 200, 1);
    REQUIRE(display);
    Drawn drawn;
    Image& image = drawn.AddImage("image", drawn.top);
    Object& window = Object::Create("window");
    window.Add<Canvas>();
    const auto isKept = [&] {
        drawn.Frames(1);
        return display->isKept;
    };
    // The first frame has no earlier picture to keep.
    CHECK_FALSE(isKept());
    CHECK(isKept());
    image.SetAlpha(0.5f);
    CHECK_FALSE(isKept());
    CHECK(isKept());
    // Closing any canvas counts as a change, not only one in the image's own.
    window.SetActive(false);
    CHECK_FALSE(isKept());
    CHECK(isKept());
    // Nothing on the canvas has changed, but a lost picture has to be painted again. One frame is
    // enough to make up for it.
    display->isLost = true;
    CHECK_FALSE(isKept());
    CHECK(isKept());
    Object::Create("camera").Add<Camera>();  // the world behind it goes on
    CHECK_FALSE(isKept());
    // With a camera on the display, a second frame without changes is painted too.
    CHECK_FALSE(isKept());
}

TEST_CASE("A phone may take away all that was made for drawing: the next picture looks like the last one") {
    const std::unique_ptr<Display> display = Display::OpenPicture(100, 200, 1);
    REQUIRE(display);
    Drawn drawn;
    Object& eye = Object::Create("camera");
    eye.transform.SetPosition({0, 20, 0});
    // Looks straight down from a height of 20 at the hen, which stands at the origin.
    eye.transform.SetAngles({90, 0, 0});
    eye.Add<Camera>();
    Object::Create("hen").Add<Model>().SetModel("farm/hen");
    Object& card = Object::Create("card", &drawn.top);
    // The card lies above the middle and the word below it, so the model in the world, the model
    // on the card and the text are all seen in one picture.
    card.Add<Rectangle>().SetAnchoredPosition({0, 500});
    card.Add<ModelPicture>().SetModel("farm/hen");
    Object& word = Object::Create("word", &drawn.top);
    word.Add<Rectangle>().SetAnchoredPosition({0, -500});
    word.Add<Text>().SetText("Hen");
    const auto picture = [&] {
        drawn.Frames(1);
        ModelPicture::TakeAll();
        // The pictures taken above only get onto the display with another frame.
        drawn.Frames(1);
        return display->TakePicture().bytes;
    };
    const std::vector<std::uint8_t> before = picture();
    display->LoseContext();
    // Compares byte for byte, so the world, the card's picture and the letters all have to be made
    // again exactly.
    CHECK(picture() == before);
    card.SetActive(false);
    // Shows that the card was visible in the pictures compared above, so they weren't equal merely
    // by lacking it.
    CHECK(picture() != before);
}

TEST_CASE("Cards that appear together get their things within a few frames, not all in one") {
    const std::unique_ptr<Display> display = Display::OpenPicture(100, 200, 1);
    REQUIRE(display);
    Jobs::SetThreadCount(0);  // shapes are there at once
    Drawn drawn;
    for (int i = 0; i < 6; ++i) {
        Object& card = Object::Create("card", &drawn.top);
        card.Add<Rectangle>();
        ModelPicture& picture = card.Add<ModelPicture>();
        // A different turn for each card, so that they can't share one picture.
        picture.SetTurn(static_cast<float>(i));
        picture.SetModel("farm/hen");
    }
    std::size_t shown = 0, mostAtOnce = 0;
    for (int frame = 0; frame < 8; ++frame) {  // one in each, where they take long
        drawn.Frames(1);
        // Reads the list the canvas built in its frame. Draw() would take all the pictures at once
        // and hide the spreading.
        const std::size_t before = std::exchange(shown, drawn.canvas.List().stamps.size());
        mostAtOnce = std::max(mostAtOnce, shown - before);
    }
    CHECK(shown == 6);
    CHECK(mostAtOnce < 4);
    // The thread count holds beyond this test, so it has to be set back for the others.
    Jobs::SetThreadCount(-1);
}

TEST_CASE("What another card shows, or what lies just outside a list's view, is there in the frame that shows it") {
    const std::unique_ptr<Display> display = Display::OpenPicture(100, 200, 1);
    REQUIRE(display);
    Jobs::SetThreadCount(0);
    Drawn drawn;
    const auto addCard = [&](const char* model, float y) -> Object& {
        Object& card = Object::Create("card", &drawn.top);
        card.Add<Rectangle>().SetAnchoredPosition({0, y});
        card.Add<ModelPicture>().SetModel(model);
        return card;
    };
    const auto shown = [&] {
        drawn.Frames(1);
        return drawn.canvas.List().stamps.size();
    };
    Object& first = addCard("farm/hen", 0);
    // Far below the canvas's edge, so it has no stamp yet, but its picture can be made during the
    // next frames.
    Object& below = addCard("farm/barn", -2000);
    drawn.Frames(5);
    CHECK(shown() == 1);
    // Shows the same as the first card, so it can use the picture that is already there, even
    // though that card goes away before the next frame.
    addCard("farm/hen", 300);
    Destroy(&first);
    // This is the new card alone: the first is gone and the barn is still out of view.
    CHECK(shown() == 1);
    below.Get<Rectangle>()->SetAnchoredPosition({0, -300});
    // The barn has its stamp in the same frame in which it comes into view.
    CHECK(shown() == 2);
    Jobs::SetThreadCount(-1);
}

TEST_CASE("A card that stays across a scene load keeps its picture") {
    const std::unique_ptr<Display> display = Display::OpenPicture(100, 200, 1);
    REQUIRE(display);
    Drawn drawn;
    drawn.top.KeepAcrossLoads();
    Object& card = Object::Create("card", &drawn.top);
    card.Add<Rectangle>();
    card.Add<ModelPicture>().SetModel("farm/hen");
    CHECK(drawn.Draw().size() == 1);
    Scenes::Replace("Next", 1);
    CHECK(drawn.Draw().size() == 1);
    Destroy(&drawn.top);
    // Nothing that was made for the card's picture may outlive the canvas.
    CHECK(Lifecycle::LivingObjects() == 0);
}

TEST_CASE("A card may show a thing with a canvas of its own") {
    const std::unique_ptr<Display> display = Display::OpenPicture(100, 200, 1);
    REQUIRE(display);
    Drawn drawn;
    Object& hole = Object::Create("hole");
    hole.Add<Model>().SetModel("farm/hen");
    Object::Create("name", &hole).Add<Canvas>();
    for (int i = 0; i < 4; ++i) {
        Object& card = Object::Create("card", &drawn.top);
        card.Add<Rectangle>();
        card.Add<ModelPicture>().SetSubject(&hole);
    }
    drawn.Frames(2);
    // These are the top canvas and the one on the hole; showing the hole on four cards adds no
    // others.
    CHECK(Interface::Canvases().size() == 2);
    CHECK(drawn.Draw().size() == 4);
}

TEST_CASE("An outline that runs far out of its sprite stays invisible and harms no other") {
    Drawn drawn;
    std::string problem;
    const OutlinePath path = OutlinePath::Parse("M 0 0 L 9000 0 L 9000 10 Z", problem);
    // The path parses, but at scale 1 it is far too wide for its sprite, so the result is empty
    // and an error is logged.
    CHECK(path.AddTo(Fonts::Atlas(), 1, 0).IsEmpty());
    CHECK(drawn.Logged(LogLevel::Error) == 1);
}

TEST_CASE("A label stays over its thing as the camera sees it") {
    Drawn drawn;
    Object& thing = Object::Create("thing");
    Camera& camera = Object::Create("camera").Add<Camera>();
    camera.transform.SetPosition({0, 0, -50});
    Object& label = Object::Create("label", &drawn.top);
    label.Add<Rectangle>();
    label.Add<WorldLabel>().SetTarget(&thing);
    drawn.Frames(1);
    // The thing is straight ahead of the camera, so the label sits in the middle of the canvas.
    CHECK(Vec2(label.transform.Position()) == Vec2(540, 960));
    thing.transform.SetPosition({1, 2, 0});
    drawn.Frames(1);
    CHECK(label.transform.Position().x > 550);
    CHECK(label.transform.Position().y > 980);
    thing.transform.SetPosition({0, 0, -80});  // behind the camera
    drawn.Frames(1);
    // From z = -50 the camera looks towards the origin, so -80 is behind it. Projected as usual,
    // such a point could land on the screen, so the label has to be moved out to the left.
    CHECK(label.transform.Position().x < 0);
}

TEST_CASE("A tween of a rectangle and one of its object's transform are stopped together") {
    Drawn drawn;
    Rectangle& card = *drawn.AddImage("card", drawn.top).object.Get<Rectangle>();
    MoveLocalTo(card.transform, Vec3(0, 100, 0), 1);
    TweenTo(card, &Rectangle::SizeDelta, &Rectangle::SetSizeDelta, Vec2(300), 1);
    drawn.Seconds(0.5);
    // The bounds only show that both tweens are under way from 0 and from 100, whatever their
    // easing.
    CHECK(card.AnchoredPosition().y > 10);
    CHECK(card.Size().x > 110);
    // Only the rectangle is named, but the tween started on its transform has to stop as well.
    Tweens::Kill(card);
    const Vec2 size = card.Size(), place = card.AnchoredPosition();
    // Both tweens would have reached their ends by now.
    drawn.Seconds(0.5);
    CHECK(card.Size() == size);
    CHECK(card.AnchoredPosition() == place);
}
