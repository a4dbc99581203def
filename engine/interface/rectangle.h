#pragma once

#include <limits>
#include <vector>

#include "engine/maths/area.h"
#include "engine/objects/object.h"

namespace engine {

// Where an interface object lies in its parent's rectangle, in canvas units. It keeps its object's transform in step:
// the local position is that of the pivot, seen from the parent's pivot. Moving the transform moves the rectangle.
//
//     <Rectangle anchorMin="0.5 1" anchorMax="0.5 1" pivot="0.5 1" position="0 -40" size="600 120"/>   below the top
//     <Rectangle anchorMin="0 0" anchorMax="1 1" margins="20 20 20 140"/>   left, bottom, right, top
//
// Anchors, pivot, position and size never change one another.
class Rectangle final : public Component {
public:
    static constexpr bool isPlacement = true;  // a tween of it is one of the object's place

    // Two points of the parent's rectangle; 0 is its left or lower edge, 1 the other one.
    Vec2 AnchorMin() const { return anchorMin; }
    Vec2 AnchorMax() const { return anchorMax; }
    // The point that the rectangle is placed, turned and scaled by; 0 to 1 as well.
    Vec2 Pivot() const { return pivot; }
    // Where the pivot is, seen from the same point between the anchors.
    Vec2 AnchoredPosition() const;
    // The size beyond the anchors' extent: the whole size if both anchors are one point.
    Vec2 SizeDelta() const;

    void SetAnchors(Vec2 min, Vec2 max);
    void SetPivot(Vec2 value);
    void SetAnchoredPosition(Vec2 value);
    void SetSizeDelta(Vec2 value);

    // The corners, seen from their anchors. Setting one changes position and size.
    Vec2 OffsetMin() const { return AnchoredPosition() - SizeDelta() * pivot; }
    Vec2 OffsetMax() const { return AnchoredPosition() + SizeDelta() * (1.0f - pivot); }
    void SetOffsetMin(Vec2 value) { SetOffsets(value, OffsetMax()); }
    void SetOffsetMax(Vec2 value) { SetOffsets(OffsetMin(), value); }
    void SetOffsets(Vec2 min, Vec2 max);

    // The true width and height.
    Vec2 Size() const;
    void SetSize(Vec2 value);  // by the size beyond the anchors
    void SetHeight(float value) { SetSize({Size().x, value}); }

    // Seen from the own pivot, as children see it.
    Area Inside() const;
    // The upright rectangle on the screen that holds all corners, in pixels from the lower left.
    Area OnScreen() const;

    Rectangle* Parent() const;

    // Something changed here that has to be laid out, or only drawn, anew.
    void MarkForLayout();
    void MarkForDrawing() { Mark(&Rectangle::needsDrawing); }

    // A button under a finger shrinks without touching its transform, which may have a tween of its own.
    float PressedScale() const { return pressedScale; }
    void SetPressedScale(float value);

    static void Describe(Fields<Rectangle>& fields);
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { MarkForLayout(); }
    void OnMoved() override;

private:
    friend class Canvas;
    friend class CanvasLayout;
    friend class CanvasDrawing;
    friend class Interface;

    static constexpr float unset = std::numeric_limits<float>::max();
    static int canvasChanges;  // how often the screen, or how a canvas fits it, has changed
    static std::vector<Ref<Rectangle>> belated;  // were off then, and are back

    void Settle() const;  // takes up the margins, and what was done to the transform
    void Place();         // brings the transform, and the children if need be, in step with the fields
    Vec2 AnchorPoint() const;
    void Mark(bool Rectangle::*need);

    Vec2 anchorMin{0.5f};
    Vec2 anchorMax{0.5f};
    Vec2 pivot{0.5f};
    mutable Vec2 position{0};
    mutable Vec2 sizeDelta{100};
    mutable Vec4 margins{unset};  // authored, in place of position and size where the rectangle stretches

    mutable Vec2 placed{0};  // what was last written to the transform
    Area knownInside{Vec2(0), Vec2(-1)};  // that the children were placed by
    float pressedScale = 1;
    Vec2 toldSize{-1};                    // that components were last told of
    int toldChange = 0;                   // of the canvas, the same
    Ref<Object> knownParent;
    int knownIndex = 0;

    // Whether this or something below waits to be laid out or drawn anew. A mark goes up until it meets another.
    bool needsLayout = false;
    bool needsDrawing = false;
    bool isDrawnApart = false;  // a canvas of its own, with a list of its own
    bool isFixed = false;       // a canvas that the screen places
};

}
