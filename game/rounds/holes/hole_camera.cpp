#include "game/rounds/holes/hole_camera.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/drawing/camera.h"
#include "engine/flow/wait.h"
#include "engine/maths/smoothing.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "engine/tweens/tween.h"
#include "game/rounds/display/start_timer.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/holes/swallowed_hole.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/rounds/scenery/camera_ray.h"
#include "game/rounds/skin_ability.h"
#include "game/shell/screen/screen_orientation.h"

namespace game::rounds {

using engine::Vec3;

void HoleCamera::Describe(engine::Fields<HoleCamera>& fields) {
    fields("offset", &HoleCamera::offset);
    fields("overview", &HoleCamera::overview);
    fields("overviewLow", &HoleCamera::overviewLow).Range(0, 0.5);
    fields("swoopTime", &HoleCamera::swoopTime).Range(0, 10);
    fields("sweepTime", &HoleCamera::sweepTime).Range(0, 10);
    fields("sweepRise", &HoleCamera::sweepRise).Range(0, 3);
    fields("shakeReach", &HoleCamera::shakeReach).Range(0, 1);
    fields("shakeTime", &HoleCamera::shakeTime).Range(0.01, 2);
    fields("breathDepth", &HoleCamera::breathDepth).Range(0, 0.5);
    fields("breathTime", &HoleCamera::breathTime).Range(0.01, 3);
}

void HoleCamera::SetTarget(engine::Object* hole) {
    target = hole;
    engine::Tweens::Kill(*this);
    nearness = 0;
    farness = -1;
    seenAt = hole->transform.Position();
    lag = Vec3(0);
    rise = 0;
    view = {};
    zoom.Stop();
    zoomVelocity = 0;
}

void HoleCamera::OnCreated() {
    StartTimer::onPlay.Add(this, &HoleCamera::Swoop);
    PlayerControl::ateFood.Add(this, &HoleCamera::FeelBite);
    SwallowedHole::gulped.Add(this, &HoleCamera::FeelGulp);
    PlayerControl::increasedSize.Add(this, &HoleCamera::Breathe);
}

// The first picture of a round is a clear one: over a house that stands before the hole it looks from higher up.
void HoleCamera::ChooseOverview() {
    constexpr float step = 0.1f;
    auto* const ray = object.Get<CameraRay>();
    const Vec3 hole = target->transform.Position();
    farness = 1;
    while (ray && farness > 0 && !ray->IsHoleSeenFrom(hole + offset + overview * farness)) farness = std::max(farness - step, 0.0f);
}

void HoleCamera::Swoop() {
    TweenValue(this, nearness, 1, swoopTime, [this](float value) { nearness = value; }).With(engine::Ease::CubicInOut);
}

// A hole that comes back elsewhere isn't followed by a jump: the view sweeps over the map to it.
Vec3 HoleCamera::LagBehind() {
    constexpr float jump = 5;  // no hole goes so far in a frame
    const Vec3 now = target->transform.Position();
    const Vec3 way = std::exchange(seenAt, now) - now;
    if (glm::length(way) > jump) {
        lag += way;
        TweenValue(this, lag, Vec3(0), sweepTime, [this](Vec3 value) { lag = value; }).With(engine::Ease::CubicInOut);
        TweenValue(this, 0.0f, 1, sweepTime, [this](float passed) { rise = std::sin(passed * glm::pi<float>()); }).With(engine::Ease::CubicInOut);
    }
    return lag;
}

// Flowers shake nobody.
void HoleCamera::FeelBite(ObjScore* food) {
    if (food && food->foodLevel >= std::max(LocalInformation::round.playerLevel(), 1)) jolt = std::max(jolt, 0.7f);
}

void HoleCamera::FeelGulp(engine::Object& eater) {
    if (&eater == target.Get()) jolt = 1;
}

Vec3 HoleCamera::Shake() {
    jolt = std::max(jolt - engine::Time::FrameTime() / shakeTime, 0.0f);
    const float moment = static_cast<float>(std::fmod(engine::Time::Game(), 60));
    return Vec3(std::sin(moment * 71), 0, std::sin(moment * 59 + 1)) * (jolt * jolt * shakeReach * target->transform.LocalScale().x);
}

// In the middle of a breath it goes in again from where it is.
void HoleCamera::Breathe() {
    const float passed = std::sqrt(1 - breath), asClose = std::min(passed, 1 - passed);
    breath = 1 - asClose * asClose;
}

float HoleCamera::Closeness() {
    breath = std::max(breath - engine::Time::FrameTime() / breathTime, 0.0f);
    const float wave = std::sin(glm::pi<float>() * std::sqrt(1 - breath));
    return breathDepth * wave * wave;
}

void HoleCamera::UpscaleCamera() {
    const GameController& settings = *LocalInformation::round.place;
    const float usual = (view.isUpright ? settings.fieldOfViewPortrait : settings.fieldOfViewLandscape).at(view.level);
    auto* const ability = TryGetAbility<skins::ICameraSkinAbility>();
    const float wanted = ability ? ability->GetNewCameraSize(usual) : usual;
    zoom.Stop();
    if (nearness == 0) object.Get<engine::Camera>()->fieldOfView = wanted;  // time stands, and there was no other view before
    else zoom = StartRoutine(LevelUpCamera(wanted));
}

engine::Routine HoleCamera::LevelUpCamera(float target) {
    constexpr float nearEnough = 0.1f;
    float& now = object.Get<engine::Camera>()->fieldOfView;
    do {
        co_await engine::EndOfFrame();
        now = engine::Smoothed(now, target, zoomVelocity, 1, engine::Time::FrameTime());
    } while (std::abs(now - target) >= nearEnough);
}

void HoleCamera::OnLateFrame() {
    // An eaten hole waits far outside; the view stays as it was, and is chosen anew when the hole is back.
    if (!target || !target->IsActive()) {
        view = {};
        zoom.Stop();
        return;
    }
    const View wanted{LocalInformation::round.playerLevel(), shell::ScreenOrientation::IsPortrait()};
    if (std::exchange(view, wanted) != wanted) UpscaleCamera();
    const Vec3 hole = target->transform.Position() + LagBehind() + Shake();
    if (farness < 0) ChooseOverview();
    const Vec3 place = hole + offset * (1 - Closeness() + sweepRise * rise) + overview * (farness * (1 - nearness));
    transform.SetPositionAndRotation(place, engine::LookRotation(hole - place) * LookAhead());
}

// With any view, and on any screen, the hole is as low in the picture.
engine::Quat HoleCamera::LookAhead() const {
    const float half = glm::radians(object.Get<engine::Camera>()->fieldOfView) / 2;
    const float ahead = std::atan(2 * overviewLow * (1 - nearness) * std::tan(half));
    return engine::FromAngles({-glm::degrees(ahead), 0, 0});
}

}
