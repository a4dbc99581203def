/*
 * Animates a hole's look by writing to its pit and scaling the outline around it. On creation the
 * view hands its authored look to the pit among its parents; bites, growth, shutting and opening
 * then run as tweens that end in Fit, where growth, celebration and huddling are multiplied
 * together. Tweens of bites and celebrations belong to the component, so a new one kills the old.
 * Growth belongs to the transform and runs beside them.
 */
#include "game/skins/skin_view.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <utility>

#include "engine/drawing/model.h"
#include "engine/drawing/particles.h"
#include "engine/drawing/ribbon.h"
#include "engine/maths/color.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::skins {

namespace {

constexpr float bodyReach = 1.27f;  // of models/skins/body, in scales of the hole. It makes a hole look a level larger

// All that reaches beyond the body, such as wings and legs, is drawn in.
engine::Vec3 DrawnIn(engine::Vec3 place) {
    // Of what reaches beyond the body, 15% is kept: a point 2.27 from the middle ends at 1.27 +
    // 0.15 = 1.42. Height and direction stay.
    constexpr float left = 0.15f;
    const float reach = std::hypot(place.x, place.z);
    const float part = reach > bodyReach ? glm::mix(bodyReach, reach, left) / reach : 1;
    return place * engine::Vec3(part, 1, part);
}

void DrawIn(engine::Mesh& shape) {
    for (engine::Vertex& vertex : shape.vertices) vertex.position = DrawnIn(vertex.position);
    shape.ComputeBounds();
    std::ranges::for_each(shape.simpler, DrawIn);
}

}

void SkinView::Describe(engine::Fields<SkinView>& fields) {
    fields("outline", &SkinView::outline).Required();
    fields("turnRate", &SkinView::turnRate).Range(0, 1000);
    fields("rim", &SkinView::rim);
    fields("lip", &SkinView::lip);
    fields("wall", &SkinView::wall);
    fields("bottom", &SkinView::bottom);
    fields("rimWidth", &SkinView::rimWidth).Range(0, 1);
    fields("gulpRim", &SkinView::gulpRim).Range(0, 4);
    fields("gulpJump", &SkinView::gulpJump).Range(0, 1);
    fields("gulpTime", &SkinView::gulpTime).Range(0, 2);
    fields("shuts", &SkinView::shuts).Range(0, 1);
    fields("opens", &SkinView::opens).Range(0, 4);
    fields("shutTime", &SkinView::shutTime).Range(0, 3);
    fields("openTime", &SkinView::openTime).Range(0, 3);
    fields("growthSwell", &SkinView::growthSwell).Range(0, 10);
    fields("growthTime", &SkinView::growthTime).Range(0, 3);
    fields("springs", &SkinView::springs).Range(0, 2);
    fields("springTime", &SkinView::springTime).Range(0.01, 3);
    fields("springRest", &SkinView::springRest).Range(0.01, 3);
    fields("catchUpTime", &SkinView::catchUpTime).Range(0, 5);
    fields("mostAhead", &SkinView::mostAhead).Range(1, 3);
}

void SkinView::OnCreated() {
    pit = object.GetInParents<engine::Pit>();
    if (!pit) return;
    // Copies only the PitLook part. Swell changes the pit's copy, while the members here keep the
    // authored values to start from.
    static_cast<PitLook&>(*pit) = *this;
    if (pit->paleness == 0) return;
    TurnPale(pit->paleness);
    Huddle();
}

void SkinView::Huddle() {
    // At 1 / 1.27, about 0.79, a body that reaches 1.27 ends exactly at the edge of the hole.
    huddled = 1 / bodyReach;
    Fit();
    for (engine::Object* const each : outline->Children()) each->transform.SetLocalPosition(DrawnIn(each->transform.LocalPosition()));
    for (engine::Model* const each : object.GetAllBelow<engine::Model>(true)) {
        const engine::Mesh& full = each->GetMesh();
        const engine::Vec3 reach = glm::max(glm::abs(full.lowest), glm::abs(full.highest));
        // The corner of the bounds is at least as far out as any vertex, so a mesh whose corner is
        // within reach has nothing to draw in and keeps its shape.
        if (std::hypot(reach.x, reach.z) <= bodyReach) continue;
        const auto drawnIn = std::make_shared<engine::Mesh>(full);
        DrawIn(*drawnIn);
        each->SetMesh(drawnIn);
    }
}

void SkinView::TurnPale(float paleness) {
    const auto turn = [paleness](std::vector<engine::Color>& colors) {
        for (engine::Color& each : colors) each = engine::Pale(each, paleness);
    };
    for (engine::Model* const each : object.GetAllBelow<engine::Model>(true)) each->paleness = paleness;
    for (engine::Particles* const each : object.GetAllBelow<engine::Particles>(true)) turn(each->colors);
    for (engine::Ribbon* const each : object.GetAllBelow<engine::Ribbon>(true)) turn(each->stripes);
}

void SkinView::Gulp() {
    // A bite never interrupts a celebration. Otherwise it starts again from the full swell, so
    // quick bites don't add up.
    if (!celebration.IsDone()) return;
    engine::Tweens::Kill(*this);
    TweenValue(this, 1.0f, 0, gulpTime, [this](float amount) { Swell(amount); });
}

void SkinView::GrowUp(float scale, float joy) {
    if (!pit) return;
    engine::Tweens::Kill(*this);
    celebration = TweenValue(this, growthSwell * joy, 0, growthTime, [this](float amount) { Swell(amount); });
    growth.Kill();
    // Starts from the size that is seen, not from the hole's own, so a level gained while the last
    // one is still being caught up with goes on without a jump.
    const float before = pit->transform.LocalScale().x * ahead;
    const auto spring = [this, before, scale, joy](float passed) {
        constexpr float leap = 0.08f;  // seconds from the old size to the new one
        const float time = passed * catchUpTime;
        // With the default values, a quarter swing is 0.125 seconds and exp(-0.78) is about 0.46,
        // so at a joy of 1 it stands 0.55 * 0.46, about 25%, beyond the new size.
        const float swing = std::sin(time / springTime * glm::two_pi<float>()) * std::exp(-time / springRest);
        // Divides by the hole's scale of this moment, so the lead shrinks as the hole grows. From
        // 1 to 1.2, leaving the spring aside, it is 1.2 after the leap and 1 once the hole is
        // there.
        const float larger = glm::mix(before, scale, std::min(time / leap, 1.0f)) / pit->transform.LocalScale().x;
        // The cap applies before the spring, which may go beyond it. The cube takes away an eighth
        // of the lead halfway and all of it at the end, even if the hole isn't at its new scale by
        // then.
        ahead = glm::mix(std::min(larger, mostAhead) * (1 + springs * joy * swing), 1.0f, passed * passed * passed);
        Fit();
    };
    // Must stay linear: the lambda turns the passed part back into seconds.
    growth = TweenValue(transform, 0.0f, 1, catchUpTime, spring).With(engine::Ease::Linear);
}

// Also while time stands, as it does for an offer to whoever was swallowed.
void SkinView::GulpHole() { celebration = Bounce(shuts, opens, shutTime).Unscaled(); }

void SkinView::OpenUp(float after) {
    engine::Tweens::Kill(*this);
    // Shut by hand at once, as the tween waits for its delay first. BackOut then runs a little
    // past 1 before it settles.
    Open(0, 0);
    celebration = TweenValue(this, 0.0f, 1, openTime, [this](float width) { Open(width, width); }).With(engine::Ease::BackOut).After(after);
}

engine::Tween SkinView::Bounce(float shut, float open, float seconds) {
    engine::Tweens::Kill(*this);
    const auto move = [this, shut, open](float passed) {
        constexpr float swings = 1.5f;
        const float rest = 1 - passed, swing = std::sin(passed * swings * glm::two_pi<float>());
        // Three half swings, each weaker. With the values of GulpHole the pit is at 1 - 0.3 *
        // 0.69, about 0.79, after a sixth of the time, at 1 + 1.1 * 0.25, about 1.28, halfway, and
        // at 1 in the end.
        const float width = 1 - (swing > 0 ? shut : open) * swing * rest * rest;
        // Before Open, since Swell itself calls Open with a full pit and would undo the width.
        Swell(rest);
        Open(width, width);
    };
    return TweenValue(this, 0.0f, 1, seconds, move).With(engine::Ease::Linear);
}

void SkinView::Open(float ofPit, float ofOutline) {
    pitWidth = ofPit;
    outlineScale = ofOutline;
    Fit();
}

void SkinView::Fit() {
    if (pit) pit->openness = ahead * pitWidth;
    if (outline) outline->transform.SetLocalScale(ahead * outlineScale * huddled);
}

void SkinView::Swell(float amount) {
    if (pit) {
        pit->rimWidth = rimWidth * (1 + gulpRim * amount);
        pit->rim = glm::mix(rim, engine::Color(1), 0.25f * amount);
    }
    Open(1, 1 + gulpJump * amount);
}

void SkinView::ShowAbilityMark() {
    engine::Object* const mark = shell::MakeFrom(shell::ApplicationController::run.prefabs->skinAbilityActionEffect, &object);
    auto* const light = mark ? mark->Get<engine::Particles>() : nullptr;
    if (!light) return;
    const engine::Color dark(engine::Vec3(wall), 0);
    light->colors = {dark, wall, dark};
}

void SkinView::RotateTo(engine::Vec3 direction, float rate) {
    if (!outline || direction == engine::Vec3(0)) return;
    // At a rate of 10, a frame of 0.016 seconds turns it 16% of what is left; one of 0.1 seconds
    // or more turns it all the way, and the clamp keeps it from going beyond.
    const float part = std::clamp(engine::Time::FrameTime() * rate, 0.0f, 1.0f);
    engine::Transform& place = outline->transform;  // it may lean with the whole
    place.SetLocalRotation(glm::slerp(place.LocalRotation(), engine::LookRotation(direction), part));
}

}
