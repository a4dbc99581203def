#include "game/rounds/holes/swallowed_hole.h"

#include "engine/drawing/pit.h"
#include "engine/maths/ease.h"
#include "engine/objects/object.h"
#include "engine/time/time.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"

namespace game::rounds {

namespace {
const engine::Ref<engine::Object>& Template() { return shell::ApplicationController::run.gameController->prefabsContainer->swallowedHole; }
}

void SwallowedHole::Describe(engine::Fields<SwallowedHole>& fields) { fields("lasts", &SwallowedHole::lasts).Range(0, 3); }

float SwallowedHole::Lasts() {
    const auto* const effect = Template() ? Template()->Get<SwallowedHole>() : nullptr;
    return effect ? effect->lasts : 0;
}

void SwallowedHole::Show(engine::Object& eaten, engine::Object& eater) {
    engine::Object* const made = shell::MakeFrom(Template(), eaten.transform.Position());
    auto* const effect = made ? made->Get<SwallowedHole>() : nullptr;
    if (!effect) return;
    effect->eater = &eater;
    effect->from = eaten.transform.Position();
    effect->scale = eaten.transform.LocalScale().x;
    made->transform.SetLocalScale(effect->scale);
    const auto* const look = eaten.Get<engine::Pit>();
    if (auto* own = made->Get<engine::Pit>(); own && look) static_cast<engine::PitLook&>(*own) = *look;
}

void SwallowedHole::OnFrame() {
    passed += engine::Time::FrameTime();
    const float progress = lasts > 0 ? passed / lasts : 1;
    if (progress >= 1) return engine::Destroy(&object);
    const float slid = engine::Eased(engine::Ease::CubicOut, progress), shrunk = engine::Eased(engine::Ease::CubicIn, progress);
    if (eater) transform.SetPosition(glm::mix(from, eater->transform.Position(), slid));
    transform.SetLocalScale(scale * (1 - shrunk));
}

}
