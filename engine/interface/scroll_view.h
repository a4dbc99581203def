#pragma once

#include "engine/data/bound_operations.h"
#include "engine/flow/routine.h"
#include "engine/interface/layout.h"
#include "engine/interface/touches.h"
#include "engine/tweens/tween.h"

namespace engine {

// Moves its content under the finger, within its rectangle. The content glides on, and springs back at its ends.
// A Mask on the same object hides what lies outside; an image there takes the touches between the entries.
class ScrollView final : public Component, public Draggable, public LayoutDriver {
public:
    bool isHorizontal = false;
    bool isVertical = true;
    bool turnsWithScreen = false;  // while it is wide, the two change places
    bool centres = false;          // what fits lies in the middle, not at the upper left

    Event<Vec2> moved;  // the new place
    Event<> dragBegan;
    Event<> dragEnded;

    Rectangle* Content() const { return content.Get(); }
    void SetContent(Rectangle* value);

    // 0 to 1 along each axis: 0 shows the content's left or lower end. Content that fits is at 0.
    Vec2 Place() const;
    void SetPlace(Vec2 value);
    // As near to the middle as the ends allow.
    void ShowInMiddle(const Rectangle& entry, float seconds = 0);
    // What brings it to the upper left, as far as the ends allow.
    Vec2 WayToFirst(const Rectangle& entry) const;
    Tween MoveBy(Vec2 way, float seconds = 0);

    // Canvas units a second.
    Vec2 Velocity() const { return velocity; }
    void SetVelocity(Vec2 value);
    void Stop();
    bool Scrolls(int axis) const;  // 0 is across
    bool IsDragged() const { return isDragged; }

    static void Describe(Fields<ScrollView>& fields);
    void ArrangeChildren(Extent) override { Wake(); }
    void OnEnabled() override { Wake(); }
    void OnDisabled() override;
    void OnDragBegan(const Touch& touch) override;
    void OnDragged(const Touch& touch) override;
    void OnDragEnded(const Touch& touch) override;
    bool WantsDrag(Vec2 way) const override;

private:
    Rectangle& Rect() const { return object.GetOrAdd<Rectangle>(); }
    Area ContentArea() const;  // in the view's space
    Vec2 Overshoot(Vec2 shift) const;
    Area AreaOf(const Rectangle& entry) const;
    void MoveTo(Vec2 position);
    // Only as long as something moves: most lists stand still most of the time. What could move it again is a finger, or
    // content that has another size or place.
    void Wake();
    Routine Move();
    bool IsAtRest() const;
    void Advance(float seconds);

    Ref<Rectangle> content;
    float glide = 0.135f;    // share of the speed that is left after a second
    float springTime = 0.1f;  // seconds; 0 stops hard at the ends

    Vec2 velocity{0};
    Vec2 springVelocity{0};
    bool isDragged = false;
    Vec2 dragStart{0};     // finger and content when the drag began
    Vec2 contentStart{0};
    Vec2 positionBefore{0};
    Tween approach;
    RoutineHandle moving;
};

}
