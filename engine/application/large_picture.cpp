/*
 * Draws the current frame a second time into an off-screen framebuffer of a larger size and reads
 * its pixels back. For that time the screen and the interface take on the larger size, then get
 * their old values again, so the next ordinary frame finds them as they were.
 */
#include "engine/application/large_picture.h"

#include "engine/drawing/gl/framebuffer.h"
#include "engine/drawing/world_drawing.h"
#include "engine/input/screen.h"
#include "engine/interface/interface.h"
#include "engine/platform/display.h"

namespace engine {

namespace {

// What is drawn while it lives lands here.
class LargeDisplay final : public Display {
public:
    LargeDisplay(int width, int height) : Display(gl::ContextNumber()), target(width, height) {}

    int Width() const override { return target.Width(); }
    int Height() const override { return target.Height(); }
    // The framebuffer keeps the size it was made with.
    void Resize(int, int) override {}
    void ReadEvents() override {}
    void Bind() override { target.Bind(); }
    int Samples() const override { return 1; }
    void Present() override {}
    gl::Pixels TakePicture() override { return target.Read(); }

private:
    gl::Framebuffer target;
};

// The interface is laid out anew after each change of size, or it would be drawn with places meant
// for the other one.
void ResizeScreen(int width, int height, Vec4 insets, float dotsPerInch) {
    Screen::Resize(width, height, insets, dotsPerInch);
    Screen::BeginFrame();
    Interface::BeginFrame();
    Interface::Layout();
}

}

gl::Pixels DrawLargePicture(int times) {
    if (!Display::Current()) return {};
    const int width = Screen::Width(), height = Screen::Height();
    const float dotsPerInch = Screen::DotsPerInch(), factor = static_cast<float>(times);
    const Vec4 insets = Screen::Insets();

    LargeDisplay display(width * times, height * times);
    // Insets and density grow with the size, so that proportions stay: 1000 x 500 at 100 dots per
    // inch, taken 3 times, becomes 3000 x 1500 at 300.
    ResizeScreen(width * times, height * times, insets * factor, dotsPerInch * factor);
    WorldDrawing::DrawFrame();
    Interface::Draw();
    gl::Pixels picture = display.TakePicture();
    ResizeScreen(width, height, insets, dotsPerInch);
    return picture;
}

}
