/*
 * Builds the table of mode names and fetches the texts that present a mode. Ordinary modes are
 * written out, while those of the timed events are put together from allEvents, so a new kind or
 * place in that table gets its names without a change here.
 */
#include "game/shell/names/mode_types.h"

#include <deque>

#include "game/shell/names/game_modes.h"

namespace game::shell {

namespace {

engine::EnumNames<GameModeTypes> NameAll() {
    using enum GameModeTypes;
    // The modes that belong to no kind in allEvents, the two EventVIP ones among them.
    engine::EnumNames<GameModeTypes> names = {{"Classic", Classic},
                                              {"DeathMatch", DeathMatch},
                                              {"BattleRoyale", BattleRoyale},
                                              {"Elimination", Elimination},
                                              {"Solo", Solo},
                                              {"Unlimited", Unlimited},
                                              {"MultiplayerDeathmatch", MultiplayerDeathmatch},
                                              {"MultiplayerPvp", MultiplayerPvp},
                                              {"PvP", PvP},
                                              {"PvPUnlimited", PvPUnlimited},
                                              {"EventVIPCastle", EventVIPCastle},
                                              {"EventVIPTown", EventVIPTown},
                                              {"TutorialDeathMatch", TutorialDeathMatch},
                                              {"TutorialBattleRoyale", TutorialBattleRoyale},
                                              {"TutorialSolo", TutorialSolo},
                                              {"TutorialUnlimited", TutorialUnlimited},
                                              {"TutorialPvP", TutorialPvP},
                                              {"Empty", Empty}};
    // A deque doesn't move its elements on push_back. A vector would, and short strings keep their
    // text inside themselves, so earlier views would dangle.
    static std::deque<std::string> events;  // a name is a view: its text stays where it is
    for (const EventTypes* const kind : allEvents) {
        for (int variant = 0; variant < EventTypes::variants; ++variant) {
            const std::string_view place = kind->places[variant];
            // Oddity's variant 2 has the place Paris and becomes EventOddityParis, 22; variant 5
            // has none and becomes EventOddity5, 25.
            events.push_back(std::string(kind->name) + (place.empty() ? std::to_string(variant) : std::string(place)));
            names.emplace_back(events.back(), static_cast<GameModeTypes>(kind->first + variant));
        }
    }
    return names;
}

}

engine::EnumNames<GameModeTypes> NamesOf(GameModeTypes) {
    // Built once: another run of NameAll would add all the event texts to the deque again.
    static const engine::EnumNames<GameModeTypes> names = NameAll();
    return names;
}

GameModeExtension::Terms GameModeExtension::GetModeTerm(GameModeTypes mode) {
    const GameModes::Look& look = GameModes::LookOf(mode);
    // Views into the look, so they last only as long as it does.
    return {look.name, look.description};
}

}
