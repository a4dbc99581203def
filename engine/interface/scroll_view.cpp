/*
 * Scrolls content by drag, glide, spring or tween. These ways end in MoveTo, which leaves an axis
 * that doesn't scroll alone and reports a new place, while Overshoot tells how far a position lies
 * beyond its ends. Wake starts the routine Move, which calls Advance frame by frame until
 * IsAtRest. A drag, a tween and the glide share the position and velocity, so whatever takes over
 * calls Stop first.
 */
#include "engine/interface/scroll_view.h"

#include "engine/input/screen.h"
#include "engine/interface/canvas.h"
#include "engine/maths/smoothing.h"

namespace engine {

void ScrollView::Describe(Fields<ScrollView>& fields) {
    fields("content", &ScrollView::content).Required();
    fields("isHorizontal", &ScrollView::isHorizontal);
    fields("isVertical", &ScrollView::isVertical);
    fields("turnsWithScreen", &ScrollView::turnsWithScreen);
    fields("centres", &ScrollView::centres);
    fields("glide", &ScrollView::glide).Range(0, 1);
    fields("springTime", &ScrollView::springTime).Range(0, 5);
}

bool ScrollView::Scrolls(int axis) const {
    const bool isTurned = turnsWithScreen && !Screen::IsUpright();
    // With only isVertical set and the screen turned, axis 0 compares true with true and so takes
    // isVertical: the content now scrolls across.
    return (axis == 0) != isTurned ? isHorizontal : isVertical;
}

void ScrollView::SetContent(Rectangle* value) {
    Stop();
    content = value;
}

void ScrollView::Stop() {
    approach.Kill();
    velocity = springVelocity = Vec2(0);
}

void ScrollView::OnDisabled() {
    Stop();
    isDragged = false;
    moving.Stop();
}

void ScrollView::SetVelocity(Vec2 value) {
    velocity = value;
    Wake();
}

Area ScrollView::ContentArea() const {
    const Area inside = content->Inside();
    const Vec2 at = content->transform.LocalPosition(), scale = content->transform.LocalScale();
    return {at + inside.min * scale, at + inside.max * scale};
}

// How far the content, shifted by so much, has left its bounds. Content that fits belongs to the upper left, or to the middle.
Vec2 ScrollView::Overshoot(Vec2 shift) const {
    // The result is what has to be subtracted to bring the content back. In a view from 0 to 100,
    // content 300 wide whose left side is at 20 gives 20, and with its right side at 50 it gives
    // -50. Content 60 wide at 0, with centres set, gives -20 and so ends up at 20.
    const Area view = Rect().Inside();
    Area area = ContentArea();
    area.min += shift;
    area.max += shift;
    const bool fitsWidth = area.Size().x <= view.Size().x, fitsHeight = area.Size().y <= view.Size().y;
    const Vec2 room = centres ? (view.Size() - area.Size()) / 2.0f : Vec2(0);
    Vec2 beyond(0);
    if (area.min.x > view.min.x || fitsWidth) beyond.x = area.min.x - view.min.x - (fitsWidth ? room.x : 0);
    else if (area.max.x < view.max.x) beyond.x = area.max.x - view.max.x;
    if (area.max.y < view.max.y || fitsHeight) beyond.y = area.max.y - view.max.y + (fitsHeight ? room.y : 0);
    else if (area.min.y > view.min.y) beyond.y = area.min.y - view.min.y;
    return {Scrolls(0) ? beyond.x : 0, Scrolls(1) ? beyond.y : 0};
}

void ScrollView::MoveTo(Vec2 position) {
    const Vec2 before = content->AnchoredPosition();
    const Vec2 next(Scrolls(0) ? position.x : before.x, Scrolls(1) ? position.y : before.y);
    if (next == before) return;
    content->SetAnchoredPosition(next);
    moved(Place());
}

Vec2 ScrollView::Place() const {
    if (!content) return Vec2(0);
    const Area view = Rect().Inside(), area = ContentArea();
    const Vec2 hidden = area.Size() - view.Size();
    // A view of 100 over content of 300 that starts at -50 gives 50 / 200, so 0.25. The lower
    // bound only prevents a division by zero, as content that fits reports 0 anyway.
    const Vec2 share = (view.min - area.min) / glm::max(hidden, 0.001f);
    return {hidden.x > 0 ? share.x : 0, hidden.y > 0 ? share.y : 0};
}

void ScrollView::SetPlace(Vec2 value) {
    if (!content) return;
    Stop();
    const Area view = Rect().Inside(), area = ContentArea();
    const Vec2 hidden = glm::max(area.Size() - view.Size(), 0.0f);
    // The reverse of Place: 0.25 of 200 hidden units puts the content's lower side 50 units before
    // the view's. Subtracting Overshoot then holds values outside 0 to 1 at the ends.
    const Vec2 shift = view.min - value * hidden - area.min;
    MoveTo(content->AnchoredPosition() + shift - Overshoot(shift));
}

Area ScrollView::AreaOf(const Rectangle& entry) const {
    const Area inside = entry.Inside();
    // Goes through world space, so the entry may lie at any depth below the content.
    return {transform.ToLocal(entry.transform.ToWorld({inside.min, 0})), transform.ToLocal(entry.transform.ToWorld({inside.max, 0}))};
}

void ScrollView::ShowInMiddle(const Rectangle& entry, float seconds) { MoveBy(Rect().Inside().Center() - AreaOf(entry).Center(), seconds); }

Vec2 ScrollView::WayToFirst(const Rectangle& entry) const {
    const Area view = Rect().Inside(), area = AreaOf(entry);
    const Vec2 way(Scrolls(0) ? view.min.x - area.min.x : 0, Scrolls(1) ? view.max.y - area.max.y : 0);
    return way - Overshoot(way);
}

Tween ScrollView::MoveBy(Vec2 way, float seconds) {
    if (!content) return {};
    Stop();
    // The target is limited once, before the tween starts, so the way there needs no spring.
    const Vec2 from = content->AnchoredPosition(), to = from + way - Overshoot(way);
    const auto move = [this](Vec2 at) {
        // The content may be gone while the tween still runs.
        if (content) MoveTo(at);
    };
    if (seconds > 0) return approach = TweenValue(this, from, to, seconds, move).Unscaled();
    MoveTo(to);
    return {};
}

bool ScrollView::WantsDrag(Vec2 way) const {
    if (isHorizontal && isVertical) return true;
    // A drag that is exactly diagonal counts as upright.
    return Scrolls(std::abs(way.x) > std::abs(way.y) ? 0 : 1);
}

void ScrollView::OnDragBegan(const Touch& touch) {
    const Canvas* canvas = Canvas::Above(object);
    if (!content || !canvas) return;
    Stop();
    // Has to be set before Wake, which starts nothing for a view at rest, and before OnDragged,
    // which ignores touches without a drag.
    isDragged = true;
    // Where the finger was before this movement, so that OnDragged below also applies the first
    // step.
    dragStart = canvas->PointIn(Rect(), touch.position - touch.moved);
    contentStart = positionBefore = content->AnchoredPosition();
    Wake();
    dragBegan();
    OnDragged(touch);
}

void ScrollView::OnDragged(const Touch& touch) {
    const Canvas* canvas = Canvas::Above(object);
    if (!isDragged || !content || !canvas) return;
    const Vec2 target = contentStart + canvas->PointIn(Rect(), touch.position) - dragStart;
    const Vec2 beyond = Overshoot(target - content->AnchoredPosition());
    // Beyond its ends the content follows less and less, and never further than its view is long.
    const Vec2 view = glm::max(Rect().Size(), 1.0f);
    // In a view 200 units long, 100 units beyond the end become 100 / 1.275 * 0.55, about 43. Only
    // the divisor uses absolute values, so the direction is kept.
    const Vec2 held = springTime > 0 ? beyond / (1.0f + glm::abs(beyond) * 0.55f / view) * 0.55f : Vec2(0);
    MoveTo(target - beyond + held);
}

void ScrollView::OnDragEnded(const Touch& touch) {
    if (!isDragged) return;
    if (touch.moved != Vec2(0)) OnDragged(touch);
    const float seconds = Time::UnscaledFrameTime();
    // Needs isDragged still set, or Advance would glide instead of measuring the speed. If the
    // routine has already measured this position, a second sample would only slow the glide down.
    if (content && seconds > 0 && content->AnchoredPosition() != positionBefore) Advance(seconds);  // what it did last counts, too
    isDragged = false;
    dragEnded();
}

void ScrollView::Wake() {
    if (content && IsActive() && !moving.IsRunning() && !IsAtRest()) moving = StartRoutine(Move());
}

bool ScrollView::IsAtRest() const {
    constexpr float tolerance = 0.01f;  // units, for what rounding leaves
    return !isDragged && approach.IsDone() && velocity == Vec2(0) && glm::length(Overshoot(Vec2(0))) < tolerance;
}

Routine ScrollView::Move() {
    while (content && IsEnabled() && !IsAtRest()) {
        co_await NextFrame();
        const float seconds = Time::UnscaledFrameTime();
        // The content can vanish during the wait. While a tween runs, it alone moves the content.
        if (content && seconds > 0 && approach.IsDone()) Advance(seconds);
    }
}

void ScrollView::Advance(float seconds) {
    const Vec2 position = content->AnchoredPosition();
    if (isDragged) {
        // A running average of the finger's speed: at 60 frames a second each frame contributes a
        // quarter, and from 1/15 of a second on the new speed replaces the old one.
        velocity = glm::mix(velocity, (position - positionBefore) / seconds, std::min(seconds * 15, 1.0f));
        positionBefore = position;
        return;
    }
    const Vec2 beyond = Overshoot(Vec2(0));
    Vec2 next = position;
    for (int axis = 0; axis < 2; ++axis) {
        if (!Scrolls(axis)) continue;
        // Smaller remainders are removed at once in the other branch, so the spring comes to an
        // end and IsAtRest can hold.
        if (std::abs(beyond[axis]) > 0.1f && springTime > 0) {
            next[axis] = Smoothed(position[axis], position[axis] - beyond[axis], springVelocity[axis], springTime, seconds);
            velocity[axis] = 0;
        } else {
            // The power makes the loss independent of the frame rate: with a glide of 0.135, 1000
            // units a second become 135 after one second.
            velocity[axis] *= std::pow(glide, seconds);
            // Decay alone wouldn't reach the exact zero that IsAtRest asks for.
            if (std::abs(velocity[axis]) < 8) velocity[axis] = 0;
            next[axis] += velocity[axis] * seconds - beyond[axis];
            springVelocity[axis] = 0;
        }
    }
    MoveTo(next);
}

}
