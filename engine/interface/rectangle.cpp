/*
 * Keeps a rectangle's fields and its transform's local position in step, in both directions.
 * Settle takes in what came from outside, which is authored margins or a moved transform; Place
 * writes the fields out and goes on to the children if the inside changed. Setters settle before
 * they compare and store, since a pending move would otherwise overwrite the new value or get
 * lost. What changed is marked upwards through the rectangles above, for layout, drawing or both.
 */
#include "engine/interface/rectangle.h"

#include "engine/interface/painter.h"

namespace engine {

namespace {

Rectangle* RectangleOf(const Object* object) { return object ? object->Get<Rectangle>() : nullptr; }

// Skips objects without a rectangle, unlike Rectangle::Parent, which asks only the direct parent.
Rectangle* RectangleAbove(const Object& object) {
    for (const Object* above = object.Parent(); above; above = above->Parent()) {
        if (Rectangle* found = above->Get<Rectangle>()) return found;
    }
    return nullptr;
}

}

int Rectangle::canvasChanges = 0;
std::vector<Ref<Rectangle>> Rectangle::belated;

void Rectangle::Describe(Fields<Rectangle>& fields) {
    fields("anchorMin", &Rectangle::anchorMin);
    fields("anchorMax", &Rectangle::anchorMax);
    fields("pivot", &Rectangle::pivot);
    fields("position", &Rectangle::position);
    fields("size", &Rectangle::sizeDelta);
    fields("margins", &Rectangle::margins);
    fields.Copied(&Rectangle::placed);  // tells whether the transform was moved since
}

Rectangle* Rectangle::Parent() const { return RectangleOf(object.Parent()); }

Vec2 Rectangle::AnchoredPosition() const {
    Settle();
    return position;
}

Vec2 Rectangle::SizeDelta() const {
    Settle();
    return sizeDelta;
}

void Rectangle::SetAnchors(Vec2 min, Vec2 max) {
    Settle();
    if (anchorMin == min && anchorMax == max) return;
    anchorMin = min;
    anchorMax = max;
    Place();
}

void Rectangle::SetPivot(Vec2 value) {
    Settle();
    if (pivot == value) return;
    pivot = value;
    Place();
}

void Rectangle::SetAnchoredPosition(Vec2 value) {
    Settle();
    if (position == value) return;
    position = value;
    Place();
}

void Rectangle::SetSizeDelta(Vec2 value) {
    Settle();
    if (sizeDelta == value) return;
    sizeDelta = value;
    Place();
}

void Rectangle::SetOffsets(Vec2 min, Vec2 max) {
    Settle();
    // The pivot's place between the two corners: offsets of 20 and 120 with a pivot of 0.5 give
    // position 70 and size 100.
    position = glm::mix(min, max, pivot);
    sizeDelta = max - min;
    Place();
}

Vec2 Rectangle::Size() const {
    Settle();
    if (anchorMin == anchorMax) return sizeDelta;
    const Rectangle* parent = Parent();
    // Asks upwards for as long as anchors stretch: in a parent 800 wide, anchors 0 and 1 with a
    // delta of -40 give 760.
    return sizeDelta + (parent ? parent->Size() * (anchorMax - anchorMin) : Vec2(0));
}

// The anchors' share cancels out: to get 500 from 760 with a delta of -40, the delta becomes -300.
void Rectangle::SetSize(Vec2 value) { SetSizeDelta(SizeDelta() + value - Size()); }

Area Rectangle::Inside() const {
    const Vec2 size = Size();
    return {-size * pivot, size * (1.0f - pivot)};
}

Vec2 Rectangle::AnchorPoint() const {
    const Rectangle* parent = Parent();
    if (!parent) return Vec2(0);
    const Area inside = parent->Inside();
    return inside.min + inside.Size() * glm::mix(anchorMin, anchorMax, pivot);
}

Area Rectangle::OnScreen() const { return Placement::Of(transform.Matrix()).Around(Inside()); }

void Rectangle::Settle() const {
    // Used up once, with x as the flag. Margins of 20 on the left and right become position 0 and
    // delta -40 at a pivot of 0.5; an axis whose anchors coincide keeps its position and size.
    if (margins.x != unset) {
        const Vec2 min = Vec2(margins.x, margins.y), max = -Vec2(margins.z, margins.w);
        for (int axis = 0; axis < 2; ++axis) {
            if (anchorMin[axis] == anchorMax[axis]) continue;
            position[axis] = glm::mix(min[axis], max[axis], pivot[axis]);
            sizeDelta[axis] = max[axis] - min[axis];
        }
        margins.x = unset;
    }
    const Vec2 local = transform.LocalPosition();
    // Equal means that nobody moved the transform since Place. A fixed canvas isn't read back, as
    // its transform doesn't come from these fields.
    if (local == placed || isFixed) return;
    placed = local;
    position = local - AnchorPoint();
}

void Rectangle::Place() {
    Settle();
    knownParent = object.Parent();
    if (!isFixed) {
        const Vec2 local = AnchorPoint() + position;
        // Noted before the transform is written, so that a Settle from then on doesn't take this
        // for a move from outside.
        placed = local;
        transform.SetLocalPosition({local, transform.LocalPosition().z});
    }
    const Area inside = Inside();
    // A mere move leaves the children alone, as their transforms are relative to this one. A new
    // size or pivot shifts their anchors, and each child passes it on only if its own inside
    // changes.
    if (inside != knownInside) {
        knownInside = inside;
        for (Object* child : object.Children()) {
            if (Rectangle* rectangle = RectangleOf(child)) rectangle->Place();
        }
    }
    MarkForLayout();
}

void Rectangle::OnCreated() {
    toldChange = canvasChanges;
    Place();
}

void Rectangle::OnEnabled() {
    // It missed a change of the canvas while it was off.
    if (toldChange != canvasChanges) belated.push_back(this);
    MarkForLayout();
}

void Rectangle::OnMoved() {
    if (object.Parent() != knownParent.Get()) {
        // The parent it left has a gap to close, and Place tells only the new one.
        if (Rectangle* left = RectangleOf(knownParent.Get())) left->MarkForLayout();
        Place();
        return;
    }
    Settle();
    const Object* parent = object.Parent();
    // The index is checked first, since the parent may have fewer children than when it was noted.
    const bool isReordered = parent && (knownIndex >= parent->ChildCount() || parent->Children()[knownIndex] != &object);
    if (isReordered) MarkForLayout();
    else MarkForDrawing();
}

void Rectangle::MarkForLayout() {
    Mark(&Rectangle::needsLayout);
    Mark(&Rectangle::needsDrawing);
}

void Rectangle::SetPressedScale(float value) {
    if (pressedScale == value) return;
    pressedScale = value;
    MarkForDrawing();
}

void Rectangle::Mark(bool Rectangle::*need) {
    for (Rectangle* each = this; each; each = RectangleAbove(each->object)) {
        // Those above a marked one are marked already, as far as the mark goes. The own mark
        // doesn't end the climb, because the parent may be a new one that knows nothing of it.
        if (each != this && each->*need) return;
        each->*need = true;
        // A canvas with its own list keeps drawing to itself, while layout marks go on upwards.
        if (each->isDrawnApart && need == &Rectangle::needsDrawing) return;
    }
}

}
