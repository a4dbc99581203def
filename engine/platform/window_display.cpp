#include <algorithm>
#include <array>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <SDL.h>

#include "engine/drawing/gl/draw.h"
#include "engine/drawing/gl/framebuffer.h"
#include "engine/drawing/gl/sheet.h"
#include "engine/input/input.h"
#include "engine/input/screen.h"
#include "engine/log/log.h"
#include "engine/platform/display.h"

namespace engine {

namespace {

constexpr int mouseFinger = 0;
constexpr int firstRealFinger = 1;
constexpr int firstVirtualFinger = 100;
constexpr int virtualFingers = 4;

// As large as the screen has room for, in this shape.
SDL_Point FitToScreen(int screen, float width, float height) {
    SDL_Rect room;
    if (SDL_GetDisplayUsableBounds(screen, &room) != 0) return {static_cast<int>(width), static_cast<int>(height)};
    constexpr float share = 0.9f;  // the window's title and frame need some, too
    const float scale = share * std::min(static_cast<float>(room.w) / width, static_cast<float>(room.h) / height);
    return {static_cast<int>(width * scale), static_cast<int>(height * scale)};
}

// How many pictures ago what the window is going to show next was shown; 0 where nobody knows.
int AgeOfBuffer() {
    const EGLDisplay display = eglGetCurrentDisplay();
    const EGLSurface surface = eglGetCurrentSurface(EGL_DRAW);
    if (display == EGL_NO_DISPLAY || surface == EGL_NO_SURFACE) return 0;
    EGLint value = 0;
    if (std::string_view(eglQueryString(display, EGL_EXTENSIONS)).find("EGL_EXT_buffer_age") != std::string_view::npos) {
        return eglQuerySurface(display, surface, EGL_BUFFER_AGE_EXT, &value) ? value : 0;
    }
    EGLint id = 0, count = 0;
    eglQuerySurface(display, surface, EGL_CONFIG_ID, &id);
    const EGLint wanted[] = {EGL_CONFIG_ID, id, EGL_NONE};
    EGLConfig config = nullptr;
    if (!eglChooseConfig(display, wanted, &config, 1, &count) || count == 0) return 0;
    eglGetConfigAttrib(display, config, EGL_SURFACE_TYPE, &value);
    return (value & EGL_WINDOW_BIT) == 0 ? 1 : 0;  // what is no window is never swapped
}

// What a window holds after a picture was shown is up to the system: that one, an older one, or nothing. So while only parts of
// the picture change, it is drawn here, and copied there. What changes as a whole is drawn in the window itself.
class KeptPicture {
public:
    // Whether the last picture is still there.
    bool Begin(bool isAllNew, int width, int height) {
        const bool isLastThere = std::exchange(isInUse, !isAllNew) && isInUse && target.Width() == width && target.Height() == height;
        unusedPictures = isInUse ? 0 : unusedPictures + 1;
        if (unusedPictures > mostUnused) target = {};
        if (isInUse && (target.Width() != width || target.Height() != height)) target = gl::Framebuffer::OfColor(width, height);
        return isLastThere;
    }
    bool IsInUse() const { return isInUse; }
    void Bind() const { target.Bind(); }

    // Once the picture is drawn: what differs from it in a window that shows the one of so many pictures ago.
    const std::vector<Area>& Finish(const std::vector<Area>& parts, int age) {
        std::ranges::rotate(changes, changes.end() - 1);
        changes[0] = parts;
        differing.Clear();
        if (age == 0 || age > static_cast<int>(changes.size())) differing.Add({Vec2(0), Vec2(target.Width(), target.Height())});
        else for (int i = 0; i < age; ++i) for (const Area& part : changes[i]) differing.Add(part);
        return differing.Areas();
    }
    void Show(const std::vector<Area>& parts) {  // in what is bound
        if (!sheet) sheet.emplace();
        gl::SetState({});
        sheet->Draw(target.Result(), parts);
    }

private:
    static constexpr int mostUnused = 600;  // then its memory is free for others

    gl::Framebuffer target;
    std::optional<gl::Sheet> sheet;
    std::array<std::vector<Area>, 3> changes;  // of the last pictures, the last one first
    Patches differing{Redraw::worthAPass};
    bool isInUse = false;  // for this picture
    int unusedPictures = 0;
};

class WindowDisplay final : public Display {
public:
    WindowDisplay(SDL_Window* window, SDL_GLContext context) : window(window), context(context) {
        MeasureWindow();
        glGetIntegerv(GL_SAMPLES, &samples);
    }
    ~WindowDisplay() override {
        kept.reset();
        SDL_GL_DeleteContext(context);
        SDL_DestroyWindow(window);
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    }

    int Width() const override { return width; }
    int Height() const override { return height; }
    void Resize(int newWidth, int newHeight) override {
        const SDL_Point size = FitToScreen(SDL_GetWindowDisplayIndex(window), static_cast<float>(newWidth), static_cast<float>(newHeight));
        SDL_SetWindowSize(window, size.x, size.y);
        SDL_SetWindowPosition(window, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED);
        MeasureWindow();
    }

    void ReadEvents() override {
        TurnAsAsked();
        if (Input::WantsText() != (SDL_IsTextInputActive() == SDL_TRUE)) {
            if (Input::WantsText()) SDL_StartTextInput();
            else SDL_StopTextInput();
        }
        SDL_Event event;
        while (SDL_PollEvent(&event)) Handle(event);
    }

    bool BeginPicture(bool isAllNew) override { return kept->Begin(isAllNew, width, height); }
    void Bind() override {
        if (kept->IsInUse()) kept->Bind();
        else BindWindow();
    }
    int Samples() const override { return samples; }
    double KeepPace(int wanted) override {
        SDL_DisplayMode mode{};  // a phone may change it at any time
        SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &mode);
        const int refreshes = RefreshesPerPicture(mode.refresh_rate, wanted);
        if (std::exchange(shownFor, refreshes) != refreshes) SDL_GL_SetSwapInterval(refreshes);
        return std::max<double>(wanted, static_cast<double>(mode.refresh_rate) / refreshes);
    }
    void Present() override {
        const std::vector<Area>& differing = kept->Finish(redraw.Parts(), samples > 0 || !isShown ? 0 : AgeOfBuffer());
        if (kept->IsInUse()) {
            BindWindow();
            kept->Show(differing);
        }
        if (!std::exchange(isShown, true)) SDL_ShowWindow(window);  // it would have been black until there is a picture
        SDL_GL_SwapWindow(window);
    }
    gl::Pixels TakePicture() override {
        Bind();
        return gl::ReadPixels(width, height);
    }

private:
    void BindWindow() const {
        glBindFramebuffer(GL_FRAMEBUFFER, 0);
        glViewport(0, 0, width, height);
    }

    void MeasureWindow() {
        int points = 0;
        SDL_GetWindowSize(window, &points, nullptr);
        SDL_GL_GetDrawableSize(window, &width, &height);
        pixelsPerPoint = points > 0 ? static_cast<float>(width) / points : 1;
        float dotsPerInch = 0;
        if (SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window), &dotsPerInch, nullptr, nullptr) != 0) dotsPerInch = 160;
        Screen::Resize(width, height, Vec4(0), dotsPerInch);
    }

    Vec2 FromMouse(int x, int y) const { return {x * pixelsPerPoint, height - 1 - y * pixelsPerPoint}; }
    Vec2 FromTouch(const SDL_TouchFingerEvent& touch) const { return {touch.x * width, (1 - touch.y) * height}; }

    // The system's ids of fingers can be any number; ours are small and are used again.
    int FingerOf(const SDL_TouchFingerEvent& touch) {
        auto place = std::find(fingers.begin(), fingers.end(), touch.fingerId);
        if (place == fingers.end()) place = std::find(fingers.begin(), fingers.end(), noFinger);
        if (place == fingers.end()) place = fingers.insert(fingers.end(), noFinger);
        *place = touch.type == SDL_FINGERUP ? noFinger : touch.fingerId;
        return firstRealFinger + static_cast<int>(place - fingers.begin());
    }

    void Handle(const SDL_Event& event) {
        switch (event.type) {
            case SDL_QUIT: wantsToQuit = true; break;
            case SDL_WINDOWEVENT: HandleWindow(event.window.event); break;
            case SDL_APP_WILLENTERBACKGROUND: Hide(); break;
            case SDL_APP_DIDENTERFOREGROUND: Show(); break;
            case SDL_RENDER_DEVICE_RESET: BeginAnew(); break;

            case SDL_MOUSEBUTTONDOWN:
                if (event.button.button != SDL_BUTTON_LEFT) break;
                Input::TouchDown(mouseFinger, FromMouse(event.button.x, event.button.y));
                break;
            case SDL_MOUSEMOTION: Input::TouchMove(mouseFinger, FromMouse(event.motion.x, event.motion.y)); break;
            case SDL_MOUSEBUTTONUP:
                if (event.button.button == SDL_BUTTON_LEFT) Input::TouchUp(mouseFinger);
                break;

            case SDL_FINGERDOWN: Input::TouchDown(FingerOf(event.tfinger), FromTouch(event.tfinger)); break;
            case SDL_FINGERMOTION: Input::TouchMove(FingerOf(event.tfinger), FromTouch(event.tfinger)); break;
            case SDL_FINGERUP: Input::TouchUp(FingerOf(event.tfinger)); break;

            case SDL_TEXTINPUT: Input::TypeText(event.text.text); break;
            case SDL_KEYDOWN:
                if (event.key.keysym.sym == SDLK_BACKSPACE) Input::TypeText("\b");
                if (!event.key.repeat) HandleKey(event.key.keysym.sym, true);
                break;
            case SDL_KEYUP: HandleKey(event.key.keysym.sym, false); break;
            default: break;
        }
    }

    void HandleWindow(Uint8 what) {
        switch (what) {
            case SDL_WINDOWEVENT_SIZE_CHANGED:
                MeasureWindow();
                isLost = true;
                break;
            case SDL_WINDOWEVENT_EXPOSED: isLost = true; break;
            case SDL_WINDOWEVENT_MINIMIZED:
            case SDL_WINDOWEVENT_HIDDEN: Hide(); break;
            case SDL_WINDOWEVENT_RESTORED:
            case SDL_WINDOWEVENT_MAXIMIZED:
            case SDL_WINDOWEVENT_SHOWN: Show(); break;
            default: break;
        }
    }

    void Show() {
        isLost = true;
        if (onHidden) onHidden(false);
    }

    void Hide() {
        if (onHidden) onHidden(true);
        Input::CancelTouches();  // nobody tells us when these fingers leave
        std::fill(fingers.begin(), fingers.end(), noFinger);
    }

    // A phone has taken the context away, and SDL has made another one.
    void BeginAnew() {
        context = SDL_GL_GetCurrentContext();
        TellOfNewContext();
        kept.emplace();
    }

    void HandleKey(SDL_Keycode code, bool isDown) {
        if (code == SDLK_F4) return HoldFourFingers(isDown);
        if (code == SDLK_s && isDown && (SDL_GetModState() & KMOD_LSHIFT) == 0) return;  // S alone is a letter
        struct Binding {
            SDL_Keycode code;
            Key key;
        };
        static constexpr Binding bindings[] = {
            {SDLK_ESCAPE, Key::Back},   {SDLK_AC_BACK, Key::Back}, {SDLK_RETURN, Key::Confirm},
            {SDLK_SPACE, Key::Confirm}, {SDLK_F3, Key::DebugView}, {SDLK_s, Key::Screenshot},
        };
        for (const Binding& each : bindings) {
            if (each.code != code) continue;
            if (isDown) Input::KeyDown(each.key);
            else Input::KeyUp(each.key);
        }
    }

    // A touch screen's four-finger gestures on a desktop. The fingers lie beside the window, where they press nothing.
    void HoldFourFingers(bool isDown) {
        for (int i = 0; i < virtualFingers; ++i) {
            if (isDown) Input::TouchDown(firstVirtualFinger + i, Vec2(-1000));
            else Input::TouchUp(firstVirtualFinger + i);
        }
    }

    static constexpr SDL_FingerID noFinger = -1;

    SDL_Window* window;
    SDL_GLContext context;
    int width = 0;
    int height = 0;
    float pixelsPerPoint = 1;
    bool isShown = false;
    int shownFor = 1;  // refreshes of the screen: each picture
    GLint samples = 0;
    std::optional<KeptPicture> kept{std::in_place};
    std::vector<SDL_FingerID> fingers;
};

bool IsDrawnByProcessor() {
    const std::string_view renderer(reinterpret_cast<const char*>(glGetString(GL_RENDERER)));
    return renderer.find("llvmpipe") != renderer.npos || renderer.find("softpipe") != renderer.npos ||
           renderer.find("SwiftShader") != renderer.npos;
}

}

std::unique_ptr<Display> Display::OpenWindow(const std::string& title, int width, int height) {
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is told once, as a finger
    SDL_SetHint(SDL_HINT_ORIENTATIONS, "Portrait PortraitUpsideDown LandscapeLeft LandscapeRight");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");  // until the game wants the screen kept on (Device)
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) {
        Log::Error("no display to open a window on: {}", SDL_GetError());
        return nullptr;
    }
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);

    const SDL_Point size = FitToScreen(0, static_cast<float>(width), static_cast<float>(height));
    for (const int samples : {4, 0}) {  // smooth edges where the graphics card has them
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLEBUFFERS, samples > 0);
        SDL_GL_SetAttribute(SDL_GL_MULTISAMPLESAMPLES, samples);
        SDL_Window* window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                                              SDL_WINDOW_OPENGL | SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
        if (!window) continue;
        SDL_GLContext context = SDL_GL_CreateContext(window);
        if (context && samples > 0 && IsDrawnByProcessor()) {  // there they cost as much as all the rest
            SDL_GL_DeleteContext(context);
            context = nullptr;
        }
        if (context) {
            SDL_GL_SetSwapInterval(1);
            return std::make_unique<WindowDisplay>(window, context);
        }
        SDL_DestroyWindow(window);
    }
    Log::Error("no window with OpenGL ES 3: {}", SDL_GetError());
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return nullptr;
}

}
