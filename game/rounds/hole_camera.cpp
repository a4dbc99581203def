/*
 * Holds the view at a fixed offset from a target hole and, late in each frame, adds a share of the
 * overview that shrinks as nearness goes from 0 to 1. A new target puts it back to the far view;
 * the start timer's play event begins the swoop.
 */
#include "game/rounds/hole_camera.h"

#include "engine/objects/object.h"
#include "engine/tweens/tween.h"
#include "game/screens/start_timer.h"

namespace game::rounds {

using engine::Vec3;

void HoleCamera::Describe(engine::Fields<HoleCamera>& fields) {
    fields("offset", &HoleCamera::offset);
    fields("overview", &HoleCamera::overview);
    fields("overviewLook", &HoleCamera::overviewLook);
    fields("swoopTime", &HoleCamera::swoopTime).Range(0, 10);
}

void HoleCamera::SetTarget(engine::Object* hole) {
    target = hole;
    // A swoop still running would go on writing nearness and undo the reset below.
    engine::Tweens::Kill(*this);
    nearness = 0;
}

void HoleCamera::OnCreated() { screens::StartTimer::onPlay.Add(this, &HoleCamera::Swoop); }

void HoleCamera::Swoop() {
    TweenValue(this, nearness, 1, swoopTime, [this](float value) { nearness = value; }).With(engine::Ease::CubicInOut);
}

void HoleCamera::OnLateFrame() {
    // An eaten hole waits far outside; the view stays where it was.
    if (!target || !target->IsActive()) return;
    const Vec3 hole = target->transform.Position();
    const Vec3 place = hole + offset + overview * (1 - nearness);
    const Vec3 look = hole + overviewLook * (1 - nearness);
    transform.SetPositionAndRotation(place, engine::LookRotation(look - place));
}

}
