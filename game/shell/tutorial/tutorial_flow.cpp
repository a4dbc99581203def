#include "game/shell/tutorial/tutorial_flow.h"

#include "engine/storage/preferences.h"
#include "engine/tweens/transform_tweens.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/shell/sound/audio_system.h"
#include "utilities/windows/window_behavior.h"
#include "utilities/windows/windows_service.h"

namespace game::shell {

namespace {

std::string SeenKey(TutorialObject type) { return fmt::format("TutorialObjectSeen_{}", static_cast<int>(type)); }

}

void TutorialFlow::Describe(engine::Fields<TutorialFlow>& fields) {
    fields("sparkle", &TutorialFlow::sparkle).Required();
    fields("wins", &TutorialFlow::wins).Required();
    fields("overlay", &TutorialFlow::overlay).Required();
    fields("stages", &TutorialFlow::stages);
}

bool TutorialFlow::IsActiveObject(TutorialObject type) {
    const auto& wins = engine::Resources::Load<TutorialFlow>()->wins;
    const auto needed = wins.find(type);
    return needed == wins.end() || UserStatsPrefs::WinsCount.Get() >= needed->second;
}

void TutorialObjectDisabler::Describe(engine::Fields<TutorialObjectDisabler>& fields) {
    fields("object", &TutorialObjectDisabler::_object).Required();
    fields("defaultState", &TutorialObjectDisabler::_defaultState).Required();
    fields("tutorialDisabledState", &TutorialObjectDisabler::_tutorialDisabledState);
}

void TutorialObjectDisabler::OnCreated() {
    const bool isOpen = TutorialFlow::IsActiveObject(_object);
    _defaultState->SetActive(isOpen);
    if (_tutorialDisabledState) _tutorialDisabledState->SetActive(!isOpen);
}

void TutorialObjectDisabler::OnStarted() {
    const bool isInWindow = object.GetInParents<utilities::windows::WindowBehavior>();  // that one comes with a motion of its own
    if (!isInWindow && _defaultState->IsActive() && !engine::Preferences::GetBool(SeenKey(_object))) StartRoutine(Celebrate());
}

engine::Routine TutorialObjectDisabler::Celebrate() {
    constexpr float almostNothing = 0.01f;
    engine::Transform& door = _defaultState->transform;
    door.SetLocalScale(almostNothing);
    // The menu slides in, and what opens by itself lies above it.
    co_await engine::RealSeconds(0.6);
    while (utilities::windows::WindowsService::visibleCount() > 0) co_await engine::NextFrame();
    engine::Preferences::SetBool(SeenKey(_object), true);
    AudioSystemExtension::TryPlayLimited(ApplicationController::run.soundsController->uiSounds.getReward, 1);
    engine::Object& sparkle = engine::Instantiate(*engine::Resources::Load<TutorialFlow>()->sparkle, _defaultState.Get());
    co_await engine::ScaleTo(door, 1, 0.5f).With(engine::Ease::BackOut).Unscaled();
    co_await engine::RealSeconds(1);
    engine::Destroy(&sparkle);
}

}
