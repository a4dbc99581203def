/*
 * Forwards requests to show or hide the cover to the connected ScenesLoader, or keeps the latest
 * until one connects.
 */
#include "game/shell/load_screen_link.h"

#include "game/shell/scenes_loader.h"

namespace game::shell {

namespace {

enum class Command { None, Show, Hide };

struct State {
    engine::Ref<ScenesLoader> loader;
    // One slot, not a queue: Show and then Hide without a loader leaves only Hide.
    Command kept = Command::None;
};
State state;

}

void LoadScreenLink::ConnectLoader(ScenesLoader& loader) {
    state.loader = &loader;
    if (state.kept != Command::None) loader.StartRoutine(ApplyCommand());
}

// Forgets the kept command along with the loader.
void LoadScreenLink::DisconnectLoader() { state = {}; }

engine::Routine LoadScreenLink::ShowCommand() {
    if (state.loader) co_await state.loader->Show();
    else state.kept = Command::Show;
}

engine::Routine LoadScreenLink::HideCommand() {
    if (state.loader) co_await state.loader->Hide();
    else state.kept = Command::Hide;
}

engine::Routine LoadScreenLink::ApplyCommand() {
    // Emptied before it runs, so that it is applied only once.
    const Command command = std::exchange(state.kept, Command::None);
    if (command == Command::Show) co_await ShowCommand();
    if (command == Command::Hide) co_await HideCommand();
}

}
