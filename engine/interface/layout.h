#pragma once

#include "engine/interface/rectangle.h"

namespace engine {

// What an object asks for along one axis, in canvas units. Groups share what is left over by `flexible`.
struct LayoutSize {
    float min = 0;
    float preferred = 0;
    float flexible = 0;
};

enum class Extent { Width, Height };

// Components that know how large they should be: texts, images, groups. Heights are asked after widths are set.
class LayoutSource {
public:
    virtual LayoutSize SizeAlong(Extent extent) const = 0;
    // Among several on one object, the highest decides.
    virtual int LayoutPriority() const { return 0; }

protected:
    ~LayoutSource() = default;
};

// Components that place their children or, before that, size their own object.
class LayoutDriver {
public:
    virtual void SizeSelf(Extent) {}  // children come first
    virtual void ArrangeChildren(Extent) {}  // parents come first

protected:
    ~LayoutDriver() = default;
};

// Brings the rectangles below an object in order: all widths, then all heights.
class CanvasLayout {
public:
    // `except` is left out: it wants to know what the others ask for.
    static LayoutSize SizeOf(const Object& object, Extent extent, const LayoutSource* except = nullptr);

    // What is marked, until nothing is.
    static void RunMarked(Rectangle& top);
    // Everything.
    static void RunAll(Object& top);

    // Those on one object.
    static void TellCanvasChanged(Object& object);

private:
    static void TellBelated();
    static void Run(Object& top, bool onlyMarked);
    static bool IsLeftOut(const Object& object, bool onlyMarked);
    static void SizeSelves(Object& object, Extent extent, bool onlyMarked);
    static void ArrangeChildren(Object& object, Extent extent, bool onlyMarked);
    static void TellResized(Object& object, bool onlyMarked);
};

}
