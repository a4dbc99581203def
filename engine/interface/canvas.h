#pragma once

#include <memory>

#include "engine/interface/rectangle.h"

namespace engine {

class CanvasBuffers;
class CanvasRenderer;
struct DrawList;

enum class CanvasMode {
    Overlay,  // over everything, one world unit is one pixel
    Camera,   // below all overlays, over what the cameras show
};
inline EnumNames<CanvasMode> NamesOf(CanvasMode) {
    return {{"Overlay", CanvasMode::Overlay}, {"Camera", CanvasMode::Camera}};
}

// Shows the interface objects below it. At the top it fills the screen and sets the size of a canvas unit. Further
// down, one that `sortsApart` has a drawing of its own: what changes often there leaves the rest as it is.
class Canvas final : public Component {
public:
    static constexpr bool isCreatedFirst = true;

    // The one that shows `object`, or null.
    static Canvas* Above(const Object& object);

    // Higher ones lie on top; among equals, what became active later. Below another canvas it only counts
    // if it `sortsApart`.
    int Order() const { return order; }
    void SetOrder(int value);
    bool SortsApart() const { return sortsApart; }
    void SetSortsApart(bool value);
    CanvasMode Mode() const { return mode; }

    // Pixels for one canvas unit. Between the screen's width and height, `match` 0 looks at the width alone, 1 at the
    // height alone.
    float Scale() const { return scale; }
    float Match() const { return match; }
    void SetMatch(float value);
    Vec2 ReferenceSize() const;

    Rectangle& Rect() const { return *rectangle; }
    Vec2 ToUnits(Vec2 pixels) const { return pixels / scale; }
    // What it shows, as of its last drawing.
    const DrawList& List() const { return *drawList; }
    void Draw(const CanvasRenderer& renderer, int firstStamp, int endStamp) const;

    // A point of the screen in the space of a rectangle below this canvas.
    Vec2 PointIn(const Rectangle& space, Vec2 pixels) const;

    static void Describe(Fields<Canvas>& fields);
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    Canvas();
    ~Canvas() override;

private:
    friend class Interface;

    bool IsTop() const { return !object.Parent() || !Above(*object.Parent()); }
    void FitToScreen();

    CanvasMode mode = CanvasMode::Overlay;
    int order = 0;
    bool sortsApart = false;
    bool isCurtain = false;  // opens soon: what lies behind it is kept ready to be seen
    float match = 0.5f;
    Vec2 referenceUpright{1080, 1920};
    Vec2 referenceWide{1920, 1080};

    float scale = 1;
    Rectangle* rectangle = nullptr;
    std::unique_ptr<DrawList> drawList;
    std::unique_ptr<CanvasBuffers> buffers;
};

}
