/*
 * Runs the sample screen as a whole, first for its layout and then for its cost at rest. The first
 * test loads it at several screen sizes with a notch, and asks what texts and controls are on the
 * screen, in pixels. The second draws to a picture and counts allocations and rebuilt canvases
 * from frame to frame.
 */
#include "engine/data/resources.h"
#include "engine/interface/canvas.h"
#include "engine/interface/interface.h"
#include "engine/interface/model_picture.h"
#include "engine/interface/on_screen.h"
#include "engine/platform/display.h"
#include "tests/support/allocations.h"
#include "tests/support/world.h"

using namespace engine;

namespace {

// Rectangles that merely touch don't overlap: one that ends at 100 and one that starts there pass.
bool Overlap(const PixelRect& a, const PixelRect& b) {
    return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

}

TEST_CASE("The sample screen fits phones and tablets, upright and wide, beside a notch") {
    struct Case { std::string_view what; int width, height; };
    const Case cases[] = {{"phone, upright", 1080, 1920}, {"phone, wide", 1920, 1080}, {"tablet, upright", 1536, 2048},
                          {"long phone, upright", 1080, 2400}, {"long phone, wide", 2400, 1080}, {"small phone", 360, 640}};
    for (const Case& c : cases) {
        INFO(c.what);
        TestWorld world;
        const float notch = 100;
        const bool isUpright = c.height > c.width;
        // The notch is at the top of an upright screen and on the left of a wide one; the checks
        // on x and y below follow this.
        Screen::Resize(c.width, c.height, isUpright ? Vec4(0, 0, 0, notch) : Vec4(notch, 0, 0, 0));
        Screen::BeginFrame();
        const Object* sample = Resources::Load<Object>("samples/interface");
        REQUIRE(sample);
        Instantiate(*sample);
        world.Frames(3);

        const std::vector<TextOnScreen> texts = TextsOnScreen();
        // Keeps the loop from passing because there was nothing to look at; the count of controls
        // below does the same.
        CHECK(texts.size() > 10);
        for (const TextOnScreen& text : texts) {
            INFO(text.text);
            CHECK_FALSE(text.isCutOff);
        }
        std::vector<ControlOnScreen> main;
        for (const ControlOnScreen& control : ControlsOnScreen()) {
            for (const char* name : {"Settings", "Close", "Later", "Go", "Slider"}) {
                // The lower window's close button may lie below the upper window.
                if (control.object == name && control.isReachable) main.push_back(control);
            }
        }
        CHECK(main.size() >= 5);
        for (const ControlOnScreen& each : main) {
            INFO(each.object);
            CHECK(each.place.x >= (isUpright ? 0 : notch));
            CHECK(each.place.y >= (isUpright ? notch : 0));
            CHECK(each.place.x + each.place.width <= c.width);
            CHECK(each.place.y + each.place.height <= c.height);
            for (const ControlOnScreen& other : main) {
                // Compares addresses, not names, so two controls of the same name are still held
                // against each other.
                if (&other != &each) CHECK_FALSE(Overlap(each.place, other.place));
            }
        }
    }
}

TEST_CASE("A screen at rest is drawn from what the graphics card already has") {
    TestWorld world;
    // Declared after the world and therefore destroyed before it, which is why the application is
    // stopped by hand at the end.
    const std::unique_ptr<Display> display = Display::OpenPicture(180, 320, 1);
    REQUIRE(display);
    Object& sample = Instantiate(*Resources::Load<Object>("samples/interface"));
    // Another twelve frames follow whenever TakeAll answers true, so counting starts only after a
    // round with nothing left to take.
    do world.Frames(12);  // by then all is tidied up, too
    while (ModelPicture::TakeAll());  // workers may be late with their shapes
    const std::int64_t before = Allocations();
    world.Frames(3);
    CHECK(Allocations() == before);
    CHECK(Interface::RebuiltCanvases() == 0);
    sample.Find("Coins")->transform.SetLocalAngles({0, 0, 3});
    world.Frames(1);
    // The count is that of the latest frame, not a sum: it is back to zero one frame later.
    CHECK(Interface::RebuiltCanvases() == 1);
    world.Frames(1);
    CHECK(Interface::RebuiltCanvases() == 0);
    Application::Stop();  // before the display closes
}
