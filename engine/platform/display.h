#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>

#include "engine/drawing/gl/name.h"
#include "engine/drawing/gl/pixels.h"
#include "engine/platform/redraw.h"

namespace engine {

// What the game draws on and hears its player through: a window, or a picture in memory on machines without a display.
// There is one at a time, or none: then the game runs unseen. It has to outlive everything that was drawn with, so
// Application::Stop comes first.
class Display {
public:
    // None, with a line in the log, if the machine can't. A window has this shape, and is as large as the screen has room for.
    static std::unique_ptr<Display> OpenWindow(const std::string& title, int width, int height);
    static std::unique_ptr<Display> OpenPicture(int width, int height, int samples = 4);
    static Display* Current() { return current; }

    // False: frames run unseen, which is much faster. For scripts that look only now and then.
    bool isWatched = true;
    static bool IsWatched() { return current && current->isWatched; }

    // Nothing has changed since the last frame was drawn: this one leaves it as it is, and needn't be presented.
    bool isKept = false;
    Redraw redraw;  // else only this of it
    bool isLost = false;  // the system has lost what it showed: the next frame is drawn in any case

    // The system has taken away all that was made for drawing, as phones may while nobody sees the game: whoever keeps such
    // things makes them anew.
    bool isContextNew = false;
    virtual void LoseContext() {}  // does it, for tests

    virtual ~Display() { current = before; }
    Display(const Display&) = delete;
    Display& operator=(const Display&) = delete;

    virtual int Width() const = 0;
    virtual int Height() const = 0;
    virtual void Resize(int width, int height) = 0;

    // Hands touches, keys and the size on to Input and Screen. Comes before each frame.
    virtual void ReadEvents() = 0;
    // Before a picture is drawn. `isAllNew`: it has nothing in common with the last one. Whether that is still there, where
    // this one is to be drawn.
    virtual bool BeginPicture([[maybe_unused]] bool isAllNew) { return false; }
    virtual void Bind() = 0;  // what is drawn from now on lands here
    virtual int Samples() const = 0;  // of each pixel, where the world is drawn
    virtual void Present() = 0;
    // Before the next one: as many a second as this, or some more, so that the screen shows each for as many of its refreshes as
    // the one before. At 120 Hz 60 get two each, at 90 Hz there are 90. Returns how many.
    virtual double KeepPace(int wanted) { return wanted; }
    static int RefreshesPerPicture(double refreshRate, int wanted);
    // What has been drawn since the last Present.
    virtual gl::Pixels TakePicture() = 0;

    bool WantsToQuit() const { return wantsToQuit; }
    // The window is minimised or hidden, or back; lost focus alone doesn't count. It is told while events are read, as a
    // phone may end the process right after.
    std::function<void(bool isHidden)> onHidden;

protected:
    // One that draws in the context of another has its number, see gl::ContextNumber.
    explicit Display(int context = ++contexts) : before(std::exchange(current, this)), context(context) {}
    // Upright or wide, if the game has asked for the other one.
    void TurnAsAsked();

    void TellOfNewContext();

    bool wantsToQuit = false;

private:
    friend int gl::ContextNumber();

    static Display* current;
    static int contexts;    // so far
    Display* const before;  // usually none
    int context;
};

}
