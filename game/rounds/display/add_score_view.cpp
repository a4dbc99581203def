#include "game/rounds/display/add_score_view.h"

#include <algorithm>
#include <cmath>

#include "engine/drawing/camera.h"
#include "engine/interface/text.h"
#include "game/rounds/display/world_text.h"
#include "game/rounds/game_controller_instance.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/application_controller.h"
#include "game/shell/extentions.h"

namespace game::rounds {

namespace {

// Texts rise as fast on the screen however far the camera has backed off.
float Zoom() {
    const engine::Camera* const camera = engine::Camera::Main();
    const GameController* const settings = shell::ApplicationController::gameController;
    if (!camera || !settings) return 1;
    const auto& views = shell::Extentions::IsPortrait() ? settings->fieldOfViewPortrait : settings->fieldOfViewLandscape;
    return views.empty() ? 1 : camera->fieldOfView / views.front();
}

}

void AddScoreView::Describe(engine::Fields<AddScoreView>& fields) {
    fields("startVelocity", &AddScoreView::_startVelocity).Range(0, 10);
    fields("endVelocity", &AddScoreView::_endVelocity).Range(0, 10);
    fields("lifetime", &AddScoreView::_lifetime).Range(0.01, 60);
    fields("velocityCurve", &AddScoreView::_velocityCurve);
}

void AddScoreView::SetText(std::string_view text) {
    if (auto* words = object.Get<WorldText>()) words->SetText(text);
}

// On the screen a hole grows less than in the world, and its points less than the hole.
void AddScoreView::SetScale(float scale) {
    transform.SetLocalScale(scale);
    auto* const label = object.Get<WorldText>();
    engine::Text* const words = label ? label->Shown() : nullptr;
    if (words) words->SetSize(words->Size() * std::sqrt(scale / GameControllerInstance::SizeOfLevel(0) / Zoom()));
}

void AddScoreView::OnCreated() { StartRoutine(Rise()); }

engine::Routine AddScoreView::Rise() {
    float progress = 0;
    while (progress < 1) {
        co_await engine::NextFrame();
        const float time = engine::Time::FrameTime();
        const float blend = _velocityCurve.IsEmpty() ? progress : std::clamp(_velocityCurve.At(progress), 0.0f, 1.0f);
        const float velocity = glm::mix(_startVelocity, _endVelocity, blend) * Zoom();
        transform.Translate(transform.Up() * (velocity * 60 * time));
        progress += time / _lifetime;
    }
    engine::Destroy(&object);
}

}
