/*
 * Turns touches into a value within a range, and the value into the places of bar and knob. Follow
 * converts the finger's position to a share of the track and hands it to SetValue, which reports
 * only real changes. SetSilently limits and shows the value for both paths.
 */
#include "engine/interface/slider.h"

#include "engine/interface/canvas.h"
#include "engine/maths/rounding.h"

namespace engine {

void Slider::Describe(Fields<Slider>& fields) {
    fields.Include<Control>();
    fields("lowest", &Slider::lowest);
    fields("highest", &Slider::highest);
    fields("value", &Slider::value);
    fields("isWhole", &Slider::isWhole);
    fields("isUpright", &Slider::isUpright);
    fields("bar", &Slider::bar);
    fields("knob", &Slider::knob);
    fields("smallestBar", &Slider::smallestBar).Range(0, 1000);
    fields("changed", &Slider::changed);
}

void Slider::SetValue(float newValue) {
    const float before = value;
    SetSilently(newValue);
    if (value != before) changed(value);
}

void Slider::SetSilently(float newValue) {
    // Rounding comes before the limits, so an end that isn't whole can still be reached: 2.6 in a
    // range up to 2.5 rounds to 3 and becomes 2.5.
    value = std::max(lowest, std::min(highest, isWhole ? Rounded(newValue) : newValue));
    Show();
}

void Slider::SetRange(float from, float to) {
    lowest = from;
    highest = to;
    // Limits the value to the new range and shows its new share, even if the value itself stays
    // the same.
    SetValue(value);
}

void Slider::Follow(const Touch& touch) {
    const Rectangle* track = knob ? knob->Parent() : &Rect();
    const Canvas* canvas = Canvas::Above(object);
    if (!LetsPlayerAct() || !track || !canvas) return;
    const Area inside = track->Inside();
    const int axis = isUpright ? 1 : 0;
    const float length = inside.Size()[axis];
    if (length <= 0) return;
    const float share = (canvas->PointIn(*track, touch.position)[axis] - inside.min[axis]) / length;
    SetValue(lowest + std::clamp(share, 0.0f, 1.0f) * (highest - lowest));
}

void Slider::Show() {
    const int axis = isUpright ? 1 : 0;
    const float share = Share();
    if (knob) {
        Vec2 min = knob->AnchorMin(), max = knob->AnchorMax();
        min[axis] = max[axis] = share;
        knob->SetAnchors(min, max);
    }
    if (bar) {
        Vec2 min = bar->AnchorMin(), max = bar->AnchorMax();
        min[axis] = 0;
        max[axis] = share;
        bar->SetAnchors(min, max);
        const Rectangle* track = bar->Parent();
        // On a track of 200 units, a share of 0.05 is 10 units; a smallestBar of 24 then adds 14
        // through the offset. At a share of 0 the bar vanishes entirely.
        const float missing = track ? smallestBar - share * track->Size()[axis] : 0;
        Vec2 low = bar->OffsetMin(), high = bar->OffsetMax();
        low[axis] = 0;
        high[axis] = share > 0 ? std::max(missing, 0.0f) : 0;
        bar->SetOffsets(low, high);
    }
}

}
