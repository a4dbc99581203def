/*
 * Draws without a window or screen, in a framebuffer in memory, through an EGL context that has no
 * surface. Opening a picture first tries to get such a context, and only then makes the display
 * that owns it. A resize just notes the new size; the framebuffer follows when it is next bound.
 */
#include <EGL/egl.h>
#include <EGL/eglext.h>

#include "engine/drawing/gl/framebuffer.h"
#include "engine/input/screen.h"
#include "engine/log/log.h"
#include "engine/platform/display.h"

namespace engine {

namespace {

class Context {
public:
    // On failure it leaves things as they are, and the destructor clears up whatever had been
    // reached.
    bool Open() {
        display = eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
        if (display == EGL_NO_DISPLAY || !eglInitialize(display, nullptr, nullptr)) return false;
        eglBindAPI(EGL_OPENGL_ES_API);
        return Begin();
    }
    ~Context() {
        // Without a display nothing was begun. End copes with a context that was never made.
        if (display == EGL_NO_DISPLAY) return;
        End();
        eglTerminate(display);
    }

    bool Begin() {
        const EGLint wanted[] = {EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_NONE};
        EGLConfig config = nullptr;
        EGLint count = 0;
        // The call also succeeds when no configuration fits, and then the count is 0.
        if (!eglChooseConfig(display, wanted, &config, 1, &count) || count == 0) return false;
        const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
        context = eglCreateContext(display, config, EGL_NO_CONTEXT, version);
        // There is no surface to draw on, so everything has to go to a framebuffer of our own.
        return context != EGL_NO_CONTEXT && eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context);
    }
    void End() {
        // Let go first: EGL puts off destroying a context for as long as it is current.
        eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        if (context != EGL_NO_CONTEXT) eglDestroyContext(display, context);
    }

private:
    EGLDisplay display = EGL_NO_DISPLAY;
    EGLContext context = EGL_NO_CONTEXT;
};

class PictureDisplay final : public Display {
public:
    PictureDisplay(std::unique_ptr<Context> context, int width, int height, int samples)
        : context(std::move(context)), samples(samples) {
        // Tells Screen the size from the start, before any frame reads events.
        Resize(width, height);
    }

    int Width() const override { return width; }
    int Height() const override { return height; }

    void Resize(int newWidth, int newHeight) override {
        width = newWidth;
        height = newHeight;
        Screen::Resize(width, height);
    }

    void ReadEvents() override { TurnAsAsked(); }
    void Bind() override {  // a shape that nobody looks at needs no memory
        // Made anew only when the size has changed, so several resizes in a row cost one
        // framebuffer at most.
        if (!HasTarget()) target = gl::Framebuffer(width, height, samples);
        target.Bind();
    }
    // With smooth edges, Mesa also draws on the pixels to the left of a cut and below it: what is see-through would do so twice.
    bool BeginPicture(bool) override { return HasTarget() && samples <= 1; }
    int Samples() const override { return samples; }
    void Present() override { target.Finish(); }
    gl::Pixels TakePicture() override { return target.Read(); }
    // Ends the context for real and makes another. The number changes before the old target is
    // dropped, so whoever asks for it by then gets that of the new context.
    void LoseContext() override {
        context->End();
        context->Begin();
        TellOfNewContext();
        target = {};
    }

private:
    // False from a resize until the next Bind, so BeginPicture, which comes before that, reports
    // the last picture as gone.
    bool HasTarget() const { return target.Width() == width && target.Height() == height; }

    std::unique_ptr<Context> context;  // outlives the target
    int samples;
    int width = 0, height = 0;
    gl::Framebuffer target;
};

}

std::unique_ptr<Display> Display::OpenPicture(int width, int height, int samples) {
    auto context = std::make_unique<Context>();
    // The display takes over the context. If opening fails, it is cleared up on return and the
    // caller gets null.
    if (context->Open()) return std::make_unique<PictureDisplay>(std::move(context), width, height, samples);
    Log::Warning("no OpenGL ES 3 without a display, so no pictures are drawn");
    return nullptr;
}

}
