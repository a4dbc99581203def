#include "game/rounds/display/add_score_view.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/drawing/camera.h"
#include "engine/interface/text.h"
#include "engine/interface/world_label.h"
#include "engine/objects/object.h"
#include "engine/tweens/transform_tweens.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/free_screen.h"
#include "game/rounds/display/world_text.h"
#include "game/rounds/holes/hole_growth.h"
#include "game/rounds/holes/hole_labels.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/screen/screen_orientation.h"

namespace game::rounds {

namespace {

// Texts rise as fast on the screen however far the camera has backed off.
float Zoom() {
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
    fields("way", &AddScoreView::_way);
    fields("gathersFor", &AddScoreView::_gathersFor).Range(0, 5);
    fields("velocityCurve", &AddScoreView::_velocityCurve);
}

engine::Text* AddScoreView::Words() const {
    auto* const label = object.Get<WorldText>();
    return label ? label->Shown() : nullptr;
}

// On the screen a hole grows less than in the world, and its points less than the hole.
void AddScoreView::SetHole(engine::Object& value) {
    hole = &value;
    const float scale = value.transform.LocalScale().x;
    transform.SetLocalScale(scale);
    if (const engine::Text* const words = Words()) {
        plainSize = words->Size() * std::sqrt(scale / HoleGrowth::SizeOfLevel(0) / Zoom());
    }
}

void AddScoreView::Add(int more) {
    const bool isFirst = points == 0;
    points += more;
    gathering = _gathersFor;
    risen = 0;
    engine::Text* const words = Words();
    if (!words) return;
    constexpr float largest = 1.7f, largestFrom = 200;  // points
    const float worth = std::min(std::log2(static_cast<float>(std::max(points, 1))) / std::log2(largestFrom), 1.0f);
    words->SetText(fmt::format("+{}", points));
    words->SetSize(plainSize * glm::mix(1.0f, largest, worth));
    if (isFirst) return;
    engine::Tweens::Complete(words->transform);
    PunchScale(words->transform, engine::Vec3(0.2f), 0.2f, {.back = 0.3f});
}

void AddScoreView::OnCreated() { StartRoutine(Rise()); }

// No board covers the best moments, nor does the level of a hole, unless there is too little room around it.
void AddScoreView::StayInView() {
    engine::Text* const words = Words();
    auto* const place = words ? words->object.GetInParents<engine::WorldLabel>() : nullptr;
    if (!place) return;  // no round's display
    const auto* const signs = LocalInformation::display.mainCanvas->labels->Get<HoleLabels>();
    if (!signs) return;
    const engine::Area shown = words->WordsOnScreen();
    const engine::Area now{shown.min - place->shift, shown.max - place->shift};
    constexpr float far = 3;  // in heights of the words
    engine::Vec2 way = signs->Left().WayOut(now, far * now.Size().y);
    if (way == engine::Vec2(0)) way = FreeScreen::Now().WayOut(now);
    constexpr float glidesFor = 0.03f;  // seconds, for most of the way: what is in the way moves, too
    const float part = std::exchange(isPlaced, true) ? 1 - std::exp(-engine::Time::UnscaledFrameTime() / glidesFor) : 1;
    place->shift = glm::round(glm::mix(place->shift, way, part));
}

engine::Routine AddScoreView::Rise() {
    while (risen < 1) {
        co_await engine::NextFrame();
        StayInView();
        const float time = engine::Time::FrameTime();
        if (gathering > 0) {
            gathering -= time;
            if (hole && hole->IsActive()) transform.SetPosition(hole->transform.Position() * engine::Vec3(1, 0, 1));
            continue;
        }
        const float blend = _velocityCurve.IsEmpty() ? risen : std::clamp(_velocityCurve.At(risen), 0.0f, 1.0f);
        const float velocity = glm::mix(_startVelocity, _endVelocity, blend) * Zoom();
        transform.Translate((transform.Right() * _way.x + transform.Up() * _way.y) * (velocity * 60 * time));
        risen += time / _lifetime;
        constexpr float leavesAt = 0.75f;
        if (engine::Text* const words = risen > leavesAt ? Words() : nullptr) {
            words->transform.SetLocalScale(std::max((1 - risen) / (1 - leavesAt), 0.0f));
        }
    }
    engine::Destroy(&object);
}

}
