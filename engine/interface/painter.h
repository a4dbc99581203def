#pragma once

#include "engine/interface/stamp.h"

namespace engine {

// How a space lies on the screen: where its origin is, and how many pixels a unit covers along each axis.
struct Placement {
    Vec2 origin{0};
    Vec2 x{1, 0};
    Vec2 y{0, 1};

    static Placement Of(const Mat4& matrix) { return {Vec2(matrix[3]), Vec2(matrix[0]), Vec2(matrix[1])}; }
    Vec2 ToPixels(Vec2 point) const { return origin + x * point.x + y * point.y; }
    Vec2 ToUnits(Vec2 pixels) const;
    float PixelsPerUnit() const;
    Area Around(const Area& area) const;  // the upright area on the screen that holds it
};

// What an object's graphics draw with. Places are seen from the object's pivot, in canvas units.
class Painter {
public:
    struct Look {
        Color top{1};
        Color bottom{1};
        float radius = 0;
        float ring = 0;
        float edge = 0;
        float softness = 0;  // units over which the edge fades; 0 is sharp
        float turn = 0;  // degrees about its own middle, to the left
    };

    explicit Painter(DrawList& list) : list(list) {}

    // What will be covered anyway needn't be drawn: large boxes lie in layers, and each pixel costs time.
    void Box(const Area& area, const Look& look, const Area& covered = {});
    // `range`: the distance in units that the atlas spans from black to white.
    void Letter(const Area& area, const Vec4& source, float range, const Look& look);
    // `isNew`: the texture shows something else than the last time.
    void Picture(const Area& area, const gl::Texture& texture, const Vec4& source, const Look& look, bool isNew = false);

    // Shows only a part of what is drawn next: what lies before a line through `point`, or what a clock's hand has
    // passed on its way of `degrees`, clockwise, from `start`; 0 points up.
    void CutByLine(Vec2 point, Vec2 direction);
    void CutByClock(Vec2 center, float start, float degrees);
    void Uncut() { cutKind = StampCut::None; }

    float PixelsPerUnit() const { return pixelsPerUnit; }
    float Alpha() const { return alpha; }  // of all that is drawn

private:
    friend class CanvasDrawing;

    void Add(StampKind kind, const Area& area, const Look& look, const Vec4& source, const gl::Texture* texture = nullptr,
             bool isNew = false);
    float Sharpness(const Look& look) const { return 1 / std::max(look.softness, 1 / pixelsPerUnit); }

    DrawList& list;
    Placement placement;
    float pixelsPerUnit = 1;
    float alpha = 1;
    bool isGrey = false;
    std::uint8_t mask = 0;
    Vec4 cut{0};  // see Stamp, but seen from the pivot
    StampCut cutKind = StampCut::None;
};

}
