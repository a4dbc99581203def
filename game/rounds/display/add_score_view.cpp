/*
 * Shows points as a text that rises, slows down or speeds up along a curve, and removes itself.
 * SetText comes before SetScale, because scaling ends with a search for room that measures the
 * words. From its creation on, Rise moves the text frame by frame.
 */
#include "game/rounds/display/add_score_view.h"

#include <algorithm>

#include "engine/drawing/camera.h"
#include "engine/interface/text.h"
#include "engine/interface/world_label.h"
#include "engine/objects/object.h"
#include "game/rounds/display/free_screen.h"
#include "game/rounds/display/world_text.h"
#include "game/rounds/holes/hole_growth.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/screen/screen_orientation.h"

namespace game::rounds {

namespace {

// Texts rise as fast on the screen however far the camera has backed off.
float Zoom() {
    // The first field of view in the settings is the measure: if that is 60 and the camera now has
    // 90, the zoom is 1.5. Without a camera, settings or views it is 1, which changes nothing.
    const engine::Camera* const camera = engine::Camera::Main();
    const GameController* const settings = LocalInformation::round.place;
    if (!camera || !settings) return 1;
    const auto& views = shell::ScreenOrientation::IsPortrait() ? settings->fieldOfViewPortrait : settings->fieldOfViewLandscape;
    return views.empty() ? 1 : camera->fieldOfView / views.front();
}

}

void AddScoreView::Describe(engine::Fields<AddScoreView>& fields) {
    fields("startVelocity", &AddScoreView::_startVelocity).Range(0, 10);
    fields("endVelocity", &AddScoreView::_endVelocity).Range(0, 10);
    fields("lifetime", &AddScoreView::_lifetime).Range(0.01, 60);
    fields("velocityCurve", &AddScoreView::_velocityCurve);
    fields("farthest", &AddScoreView::_farthest).Range(0, 10);
}

void AddScoreView::SetText(std::string_view text) {
    if (auto* const label = object.Get<WorldText>()) label->SetText(text);
}

void AddScoreView::SetScale(float scale) {
    transform.SetLocalScale(scale);
    auto* const label = object.Get<WorldText>();
    if (engine::Text* const words = label ? label->Shown() : nullptr) {
        // The new size is worked out from the present one, so a second call would scale it once
        // more.
        words->SetSize(words->Size() * scale / HoleGrowth::SizeOfLevel(0) / Zoom());
        FindRoom();
    }
}

// All rise alike, so what has found room beside the others keeps it. Where there is none nearby, it lies on them.
void AddScoreView::FindRoom() {
    const engine::Object* const texts = object.Parent();
    if (!texts) return;
    FreeScreen screen = FreeScreen::Now();
    for (const engine::Object* const each : texts->Children()) {
        const auto* const other = each->Get<AddScoreView>();
        // Its own words are left out, or it would have to give way to itself.
        if (other && other != this) screen.TakeWords(other->OnScreen());
    }
    const engine::Area place = OnScreen();
    const engine::Vec2 way = screen.WayOut(place);
    // The limit grows with the words: at 40 high and a farthest of 3, a way of 120 or more is
    // refused and the shift stays as it was.
    if (glm::length(way) < _farthest * place.Size().y) object.Get<WorldText>()->Label()->Get<engine::WorldLabel>()->shift = way;
}

// Its words, as large as they get: they may still pop up.
engine::Area AddScoreView::OnScreen() const {
    const engine::Camera* const camera = engine::Camera::Main();
    auto* const text = object.Get<WorldText>();
    const engine::Text* const words = text ? text->Shown() : nullptr;
    if (!camera || !words) return {};
    // Dividing by the local scale gives the size at full scale: words 40 wide at scale 0.5 count
    // as 80.
    const engine::Vec2 half = words->WordsOnScreen().Size() / engine::Vec2(words->transform.LocalScale()) / 2.0f;
    const engine::Vec2 middle = engine::Vec2(camera->ToScreen(transform.Position())) + text->Label()->Get<engine::WorldLabel>()->shift;
    return {middle - half, middle + half};
}

void AddScoreView::OnCreated() { StartRoutine(Rise()); }

engine::Routine AddScoreView::Rise() {
    // Counts the share of the lifetime, not seconds: with 0.8 seconds, a frame of 0.016 adds 0.02.
    for (float passed = 0; passed < 1; passed += engine::Time::FrameTime() / _lifetime) {
        co_await engine::NextFrame();
        const float blend = _velocityCurve.IsEmpty() ? passed : std::clamp(_velocityCurve.At(passed), 0.0f, 1.0f);
        const float velocity = glm::mix(_startVelocity, _endVelocity, blend) * Zoom();
        // Velocities are per sixtieth of a second, so a frame of a thirtieth moves the text two of
        // them.
        transform.Translate(transform.Up() * (velocity * 60 * engine::Time::FrameTime()));
    }
    engine::Destroy(&object);
}

}
