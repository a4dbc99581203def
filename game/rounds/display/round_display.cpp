/*
 * Makes copies of templates under the main canvas and keeps those that were made in displays.
 * Without a canvas Root is null, and without a start timer nobody waits for a tap.
 */
#include "game/rounds/display/round_display.h"

#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/start_timer.h"
#include "game/shell/run/prefabs_container.h"

namespace game::rounds {

engine::Object* RoundDisplay::Show(const engine::Ref<engine::Object>& entry) {
    engine::Object* const shown = shell::MakeFrom(entry, Root());
    if (shown) displays.push_back(shown);
    return shown;
}

engine::Object* RoundDisplay::Root() const { return mainCanvas ? &mainCanvas->object : nullptr; }

bool RoundDisplay::IsWaitingForTap() const { return startTimer && startTimer->isShowed(); }

}
