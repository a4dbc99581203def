#include "engine/drawing/gl/draw.h"
#include "engine/drawing/gl/shader.h"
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
    gl::ResetDrawCallCount();
    gl::DrawStrip(array, 4);
    CHECK(gl::DrawCallCount() == 1);

    const gl::Pixels picture = display->TakePicture();
    REQUIRE(picture.width == 4);
    REQUIRE(picture.height == 8);
    CHECK(picture.At(1, 1)[0] == 255);
    CHECK(picture.At(1, 1)[2] == 0);
    CHECK(picture.At(1, 6)[0] == 0);
    CHECK(picture.At(1, 6)[2] == 255);
}

TEST_CASE("A mistake in a shader is logged by name, and play goes on") {
    TestWorld world;
    const std::unique_ptr<Display> display = Display::OpenPicture(4, 4);
    REQUIRE(display);
    const gl::Shader shader("broken", "void main() { gl_Position = vec4(0); }", "out vec4 color; void main() { color = oops; }");
    CHECK(!shader);
    REQUIRE(world.log.size() == 1);
    CHECK(world.log.front().text.find("broken") != std::string::npos);
}
