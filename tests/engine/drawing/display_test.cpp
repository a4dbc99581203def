/*
 * Opens displays in memory and checks the pixels drawn on them, their size after a turn, the pace
 * of pictures and the report of a broken shader. The drawing case goes the whole way from shader
 * and buffer to the picture read back, so it would also notice rows in the wrong order.
 */
#include "engine/drawing/gl/draw.h"
#include "engine/drawing/gl/shader.h"
#include "engine/input/screen.h"
#include "engine/platform/display.h"
#include "tests/support/world.h"

using namespace engine;

TEST_CASE("A display in memory shows what is drawn, right way up and after a resize") {
    const TestWorld world;
    const std::unique_ptr<Display> display = Display::OpenPicture(8, 4);
    REQUIRE(display);
    display->Resize(4, 8);

    // A triangle strip over the lower half, in red.
    const gl::Shader shader("half", "layout(location = 0) in vec2 place; void main() { gl_Position = vec4(place, 0, 1); }",
                            "uniform vec4 tint; out vec4 color; void main() { color = tint; }");
    REQUIRE(shader);
    // Corners in clip space, from -1 to 1, in the zigzag order of a strip: four of them make two
    // triangles.
    const std::vector<Vec2> corners = {{-1, -1}, {1, -1}, {-1, 0}, {1, 0}};
    gl::Buffer buffer;
    buffer.Write(corners);
    gl::VertexArray array;
    array.Attach(buffer, sizeof(Vec2), {{0, 2, GL_FLOAT, 0}});

    display->Bind();
    glClearColor(0, 0, 1, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    shader.Use();
    shader.Set("tint", Vec4(1, 0, 0, 1));
    gl::SetState({});
    const gl::DrawCounts before = gl::Drawn();
    gl::DrawStrip(array, 4);
    CHECK(gl::Drawn().calls == before.calls + 1);
    CHECK(gl::Drawn().triangles == before.triangles + 2);

    const gl::Pixels picture = display->TakePicture();
    REQUIRE(picture.width == 4);
    REQUIRE(picture.height == 8);
    // Rows count from the bottom. The strip covers rows 0 to 3 of 8, so row 1 is red and row 6 has
    // the blue of the clearing; a picture upside down would swap them.
    CHECK(picture.At(1, 1)[0] == 255);
    CHECK(picture.At(1, 1)[2] == 0);
    CHECK(picture.At(1, 6)[0] == 0);
    CHECK(picture.At(1, 6)[2] == 255);
}

TEST_CASE("The screen turns when the game asks for it, and its notch with it") {
    TestWorld world;
    const std::unique_ptr<Display> display = Display::OpenPicture(720, 1280);
    REQUIRE(display);
    struct Case { const char* what; Orientation asked; int width; Vec4 insets; };
    // The inset of 80 moves from the last component to the first when the screen lies on its side.
    const Vec4 notchAbove(0, 0, 0, 80), notchLeft(80, 0, 0, 0);
    Screen::Resize(720, 1280, notchAbove);
    world.Frames(1);
    for (const Case& c : {Case{"as it is", Orientation::Upright, 720, notchAbove}, {"wide", Orientation::WideLeft, 1280, notchLeft},
                          {"wide already", Orientation::WideRight, 1280, notchLeft}, {"back", Orientation::Upright, 720, notchAbove}}) {
        INFO(c.what);
        Screen::AskFor(c.asked);
        // The events are read and a frame is run before the checks, so that display and Screen
        // have both taken over the new size.
        display->ReadEvents();
        world.Frames(1);
        CHECK(display->Width() == c.width);
        CHECK(Screen::Width() == c.width);
        CHECK(Screen::Insets() == c.insets);
    }
}

TEST_CASE("A picture is shown for whole refreshes of the screen, and 60 a second are the least") {
    struct Case {
        double refreshRate;
        int refreshes;
    };
    // At 90 two refreshes a picture would leave 45 a second, so it stays at one; 144 allows two,
    // which makes 72, but not three. A rate of 119.9 counts as 120, and an unknown rate of 0 gives
    // one refresh.
    for (const Case& c : {Case{0, 1}, {50, 1}, {59.9, 1}, {75, 1}, {90, 1}, {119.9, 2}, {144, 2}, {240, 4}}) {
        INFO(c.refreshRate);
        CHECK(Display::RefreshesPerPicture(c.refreshRate, 60) == c.refreshes);
    }
}

TEST_CASE("A mistake in a shader is logged by name, and play goes on") {
    TestWorld world;
    const std::unique_ptr<Display> display = Display::OpenPicture(4, 4);
    REQUIRE(display);
    // The name oops is declared nowhere, so the second shader can't compile. The result then tests
    // as false, and exactly one line is logged.
    const gl::Shader shader("broken", "void main() { gl_Position = vec4(0); }", "out vec4 color; void main() { color = oops; }");
    CHECK(!shader);
    REQUIRE(world.log.size() == 1);
    CHECK(world.log.front().text.find("broken") != std::string::npos);
}
