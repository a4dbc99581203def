#include "game/rounds/scene_reset_context.h"

#include "engine/events/event_bus.h"
#include "engine/interface/interface.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/shell/names/game_events.h"
#include "game/shell/scenes/load_screen_link.h"
#include "game/shell/scenes/meal.h"

namespace game::rounds {

using engine::Ref;
using shell::LoadScreenLink;

namespace {

// One that fails, or that an earlier step has destroyed, doesn't keep the others from it.
template<class T> void DoByPriority(std::vector<Ref<T>>& all, int (IResettable::*priority)() const, void (IResettable::*step)()) {
    std::erase(all, nullptr);
    std::ranges::stable_sort(all, std::greater(), [&](const Ref<T>& each) { return (each.Get()->*priority)(); });
    for (const Ref<T>& each : all) {
        if (each) engine::Guarded("Restart", [&] { (each.Get()->*step)(); });
    }
}

}

void SceneResetContext::Describe(engine::Fields<SceneResetContext>& fields) {
    fields("parents", &SceneResetContext::_parents).Required();
}

void SceneResetContext::StartActor() {
    const std::vector<IResettableFood*> food = GetAllComponents<IResettableFood>();
    _food.assign(food.begin(), food.end());
    engine::EventBus::Add(shell::GameEvents::ToNextLevelOnCurrentScene, this, &SceneResetContext::ResetActors);
}

void SceneResetContext::ResetActors() {
    if (_isResetting) return;
    _isResetting = true;
    _standstill.emplace();
    StartRoutine(Reset());
}

// All parts of a step go in one frame, while the mascot on the cover stands still. What they destroy is gone in the next one.
engine::Routine SceneResetContext::Reset() {
    co_await shell::Meal::Swallow();
    const std::vector<IResettableActor*> found = GetAllComponents<IResettableActor>();
    std::vector<Ref<IResettableActor>> actors(found.begin(), found.end());
    DoByPriority(actors, &IResettable::resetPriority, &IResettable::ResetActor);
    co_await engine::NextFrame();
    DoByPriority(_food, &IResettable::resetPriority, &IResettable::ResetActor);
    co_await engine::NextFrame();
    DoByPriority(actors, &IResettable::postResetPriority, &IResettable::PostResetActor);
    co_await engine::NextFrame();
    DoByPriority(_food, &IResettable::postResetPriority, &IResettable::PostResetActor);
    SortByLevel(LocalInformation::round.foodModels);
    shell::Meal::ChewOn();
    engine::Interface::LookAgain();
    co_await engine::NextFrame();

    _isResetting = false;  // the next one may begin while the cover opens
    _standstill.reset();   // the new round's start screen has its own
    co_await LoadScreenLink::HideCommand();
    co_await engine::NextFrame();
    co_await LoadScreenLink::ApplyCommand();
    if (const auto& player = LocalInformation::player) player->transform.SetLocalRotation(engine::Quat(1, 0, 0, 0));
}

}
