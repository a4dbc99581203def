#include "game/rounds/scene_reset_context.h"

#include "engine/events/event_bus.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/shell/names/game_events.h"
#include "game/shell/scenes/load_screen_link.h"

namespace game::rounds {

using engine::Ref;
using shell::LoadScreenLink;

namespace {

// Lets the screen move on between two steps.
engine::RealSeconds Pause() { return engine::RealSeconds(0.016); }

template<class T>
void SortByPriority(std::vector<Ref<T>>& all, int (IResettable::*priority)() const) {
    std::erase(all, nullptr);
    std::ranges::stable_sort(all, std::greater(), [&](const Ref<T>& each) { return (each.Get()->*priority)(); });
}

// One that fails, or that an earlier step has destroyed, doesn't keep the others from it.
template<class T>
void Do(const Ref<T>& each, void (IResettable::*step)()) {
    if (each) engine::Guarded("Restart", [&] { (each.Get()->*step)(); });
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

engine::Routine SceneResetContext::DoWithFood(void (IResettable::*step)()) {
    constexpr std::size_t atOnce = 400;  // more would make a frame long, and the mascot on the cover still chews
    for (std::size_t i = 0; i < _food.size(); ++i) {
        if (i % atOnce == atOnce - 1) co_await Pause();
        Do(_food[i], step);
    }
}

engine::Routine SceneResetContext::Reset() {
    const std::vector<IResettableActor*> found = GetAllComponents<IResettableActor>();
    std::vector<Ref<IResettableActor>> actors(found.begin(), found.end());
    co_await Pause();

    SortByPriority(actors, &IResettable::resetPriority);
    for (const Ref<IResettableActor>& actor : actors) {
        Do(actor, &IResettable::ResetActor);
        co_await Pause();
    }
    SortByPriority(_food, &IResettable::resetPriority);
    co_await DoWithFood(&IResettable::ResetActor);
    co_await Pause();

    SortByPriority(actors, &IResettable::postResetPriority);
    for (const Ref<IResettableActor>& actor : actors) {
        Do(actor, &IResettable::PostResetActor);
        co_await Pause();
    }
    SortByPriority(_food, &IResettable::postResetPriority);
    co_await DoWithFood(&IResettable::PostResetActor);
    SortByLevel(LocalInformation::round.foodModels);
    co_await Pause();

    _isResetting = false;  // the next one may begin while the cover opens
    _standstill.reset();   // the new round's start screen has its own
    co_await LoadScreenLink::HideCommand();
    co_await Pause();
    co_await LoadScreenLink::ApplyCommand();
    if (const auto& player = LocalInformation::player) player->transform.SetLocalRotation(engine::Quat(1, 0, 0, 0));
}

}
