/*
 * Takes pictures four times as wide and high as the display, one through the screenshot key and
 * others by a direct call, and checks the saved file, the restored screen and the number of
 * textures left.
 */
#include "utilities/diagnostics/take_screenshot.h"

#include "engine/application/large_picture.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/gl/name.h"
#include "engine/input/input.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/jobs/jobs.h"
#include "engine/platform/display.h"
#include "tests/support/saved_world.h"

using namespace engine;

TEST_CASE("A screenshot has four times the pixels, and the screen is as before") {
    SavedWorld world;
    const std::unique_ptr<Display> display = Display::OpenPicture(60, 40, 1);
    REQUIRE(display);
    Object& screen = Object::Create("screen");
    screen.Add<Canvas>();
    screen.Add<utilities::diagnostics::TakeScreenshot>();
    world.Frames(2);
    const float scale = screen.Get<Canvas>()->Scale();

    Input::KeyDown(Key::Screenshot);
    world.Frames(1);
    Input::KeyUp(Key::Screenshot);
    Jobs::Stop();
    world.Frames(2);
    int pictures = 0;
    for (const auto& entry : std::filesystem::directory_iterator(Storage::Absolute("Screenshots"))) {
        ++pictures;
        std::ifstream file(entry.path(), std::ios::binary);
        // A PNG's first 24 bytes end with width and height, four bytes each, highest byte first,
        // so 19 and 23 are the lowest ones: 60 * 4 = 240 and 40 * 4 = 160. The casts matter where
        // char is signed, as 240 reads as negative there.
        char header[24] = {};
        file.read(header, sizeof header);
        CHECK(header[19] == static_cast<char>(240));  // a PNG's width and height
        CHECK(header[23] == static_cast<char>(160));
    }
    CHECK(pictures == 1);
    CHECK(Display::Current() == display.get());
    CHECK(Screen::Width() == 60);
    CHECK(screen.Get<Canvas>()->Scale() == scale);
    Application::Stop();  // before the display closes
}

TEST_CASE("Large pictures leave nothing behind on the graphics card") {
    TestWorld world;
    const std::unique_ptr<Display> display = Display::OpenPicture(200, 150, 1);
    REQUIRE(display);
    Object::Create("camera").Add<Camera>();
    const auto texturesAfterPicture = [&] {
        DrawLargePicture(4);
        world.Frames(2);
        int count = 0;
        for (GLuint name = 1; name < 1000; ++name) count += glIsTexture(name);
        return count;
    };
    // The first picture may create textures that stay for later use, so the second is measured
    // against it; a count above 0 shows that textures are found at all.
    const int first = texturesAfterPicture();
    CHECK(first > 0);
    CHECK(texturesAfterPicture() == first);
    Application::Stop();  // before the display closes
}
