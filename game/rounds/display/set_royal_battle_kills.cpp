/*
 * Writes a translated label and a number on a text, in one of two ways chosen by eventName. Both
 * subscribe to that event and show the number it brings. The count of holes left is also read from
 * the round every two seconds, while the kill count is read just once, at the start.
 */
#include "game/rounds/display/set_royal_battle_kills.h"

#include <fmt/format.h>

#include "engine/events/event_bus.h"
#include "engine/interface/text.h"
#include "engine/localisation/localisation.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/shell/names/game_events.h"

namespace game::rounds {

void SetRoyalBattleKills::OnCreated() { engine::EventBus::Add(eventName, this, &SetRoyalBattleKills::ShowNumber); }

void SetRoyalBattleKills::OnStarted() {
    if (eventName == shell::GameEvents::ChangeRoyalBattleEnemiesText.name) StartRoutine(CountEnemies());
    else ShowNumber(LocalInformation::round.enemiesKills.Get(*LocalInformation::player));
}

void SetRoyalBattleKills::ShowNumber(int number) {
    // The object's name is the key for the translation, so renaming the object changes the label.
    object.Get<engine::Text>()->SetText(fmt::format("{}: {}", engine::Localisation::Translate(object.name), number));
}

engine::Routine SetRoyalBattleKills::CountEnemies() {
    while (true) {
        // The player has an entry in the table too: five entries are four enemies.
        ShowNumber(static_cast<int>(LocalInformation::round.enemiesKills.Count()) - 1);
        co_await engine::Seconds(2);
    }
}

}
