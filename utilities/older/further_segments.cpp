/*
 * Builds the tweens for four kinds of animation segment: running operations, fading a group, and
 * moving to another rectangle or object. ToInit puts a target into its first state where the
 * segment has one, and GetTween reads the goal and returns the tween. The fade alone carries state
 * from one playing to the next: a shared record of the alpha to end at, used by both methods and
 * marked by the tween when it completes.
 */
#include "utilities/older/further_segments.h"

#include <algorithm>

#include "engine/tweens/transform_tweens.h"

namespace utilities::older {

using engine::CanvasGroup;
using engine::Object;
using engine::Rectangle;
using engine::Tween;
using engine::Vec2;

void DoEventSegment::Describe(engine::Fields<DoEventSegment>& fields) {
    fields.Include<DoAnimationSegment>();
    fields("onPlay", &DoEventSegment::_onPlay);
}

Tween DoEventSegment::GetTween(Object& target, float seconds) const {
    // The callback holds its own copy of the operations and doesn't reach back into the segment.
    const auto play = [bound = _onPlay] { bound.Run(); };
    return engine::TweenNothing(target, seconds).OnStart(play).OnResume(play);
}

void DoCanvasGroupFadeToCurrentAnimationSegment::Describe(engine::Fields<DoCanvasGroupFadeToCurrentAnimationSegment>& fields) {
    using Segment = DoCanvasGroupFadeToCurrentAnimationSegment;
    fields.Include<DoAnimationSegment>();
    fields("isEnableInit", &Segment::_isEnableInit);
    fields("init", &Segment::_initAlpha).Range(0, 1);
    fields("isEnableStart", &Segment::_isEnableStart);
    fields("start", &Segment::_startAlpha).Range(0, 1);
}

// Finds the group's record or makes one with its present alpha. If a group at 0.8 is fading in
// from 0 and is played again at 0.3, the old record is found and the goal remains 0.8. Records
// that have arrived, or whose group is gone, are dropped first, so a later playing reads the alpha
// anew.
auto DoCanvasGroupFadeToCurrentAnimationSegment::FadeOf(CanvasGroup& group) const -> std::shared_ptr<Fade> {
    std::erase_if(_fades, [](const auto& fade) { return fade->hasArrived || !fade->group; });
    const auto found = std::find_if(_fades.begin(), _fades.end(), [&](const auto& fade) { return fade->group == &group; });
    if (found != _fades.end()) return *found;
    return _fades.emplace_back(std::make_shared<Fade>(Fade{&group, group.Alpha()}));
}

void DoCanvasGroupFadeToCurrentAnimationSegment::ToInit(Object& target) const {
    CanvasGroup& group = *target.Get<CanvasGroup>();
    // Has to come before SetAlpha: the record must hold the group's real alpha, not the initial
    // one. The result isn't needed, as GetTween finds the same record.
    FadeOf(group);
    if (_isEnableInit) group.SetAlpha(_initAlpha);
}

Tween DoCanvasGroupFadeToCurrentAnimationSegment::GetTween(Object& target, float seconds) const {
    CanvasGroup& group = *target.Get<CanvasGroup>();
    const std::shared_ptr<Fade> fade = FadeOf(group);
    auto tween = engine::TweenTo(group, &CanvasGroup::Alpha, &CanvasGroup::SetAlpha, fade->endAlpha, seconds);
    if (_isEnableStart) tween.From(_startAlpha.value_or(_initAlpha));
    // The tween shares ownership of the record, so marking it is valid even after it has left the
    // list. A tween that is stopped early never marks it, which keeps the goal for the next
    // playing.
    tween.OnComplete([fade] { fade->hasArrived = true; });
    return tween;
}

namespace {

// A copy of the anchors and the anchored position, so later changes to the source rectangle have
// no effect. Size isn't part of it.
struct Place {
    explicit Place(const Rectangle& of) : anchorMin(of.AnchorMin()), anchorMax(of.AnchorMax()), position(of.AnchoredPosition()) {}

    static void Apply(Rectangle& to, const Place& from, const Place& end, float progress) {
        const auto between = [&](Vec2 Place::*part) { return engine::Between(from.*part, end.*part, progress); };
        to.SetAnchors(between(&Place::anchorMin), between(&Place::anchorMax));
        to.SetAnchoredPosition(between(&Place::position));
    }

    Vec2 anchorMin;
    Vec2 anchorMax;
    Vec2 position;
};

}

void DoMoveToRectTransformAnimationSegment::Describe(engine::Fields<DoMoveToRectTransformAnimationSegment>& fields) {
    using Segment = DoMoveToRectTransformAnimationSegment;
    fields.Include<DoAnimationSegment>();
    fields("isEnableInit", &Segment::_isEnableInit);
    fields("init", &Segment::_initParameters);
    fields("isEnableStart", &Segment::_isEnableStart);
    fields("start", &Segment::_startPosition);
    fields("end", &Segment::_endPosition).Required();
}

void DoMoveToRectTransformAnimationSegment::ToInit(Object& target) const {
    if (!_isEnableInit || !_initParameters) return;
    const Place place(*_initParameters);
    // With the same place at both ends and progress 1, this simply puts the rectangle there.
    Place::Apply(*target.Get<Rectangle>(), place, place, 1);
}

Tween DoMoveToRectTransformAnimationSegment::GetTween(Object& target, float seconds) const {
    Rectangle& rectangle = *target.Get<Rectangle>();
    std::optional<Place> from;  // else where it is after the delay
    if (_isEnableStart && _startPosition) from.emplace(*_startPosition);
    return engine::TweenValue(rectangle, 0.0f, 1.0f, seconds,
                              [&rectangle, from, end = Place(*_endPosition)](float progress) mutable {
                                  // Taken once, at the first step, and kept by the mutable
                                  // callback. Reading it at every step would start each time from
                                  // a rectangle that has already moved.
                                  if (!from) from.emplace(rectangle);
                                  Place::Apply(rectangle, *from, end, progress);
                              });
}

void DoMoveToTransformAnimationSegment::Describe(engine::Fields<DoMoveToTransformAnimationSegment>& fields) {
    using Segment = DoMoveToTransformAnimationSegment;
    fields.Include<DoAnimationSegment>();
    fields("isEnableInit", &Segment::_isEnableInit);
    fields("init", &Segment::_initPosition);
    fields("isEnableStart", &Segment::_isEnableStart);
    fields("start", &Segment::_startPosition);
    fields("end", &Segment::_endPosition).Required();
}

void DoMoveToTransformAnimationSegment::ToInit(Object& target) const {
    if (_isEnableInit) target.transform.SetPosition(_initPosition);
}

Tween DoMoveToTransformAnimationSegment::GetTween(Object& target, float seconds) const {
    // The goal is read once, here; the tween doesn't follow the other object if it moves later.
    auto tween = engine::MoveTo(target.transform, _endPosition->transform.Position(), seconds);
    if (_isEnableStart && _startPosition) tween.From(_startPosition->transform.Position());
    return tween;
}

}
