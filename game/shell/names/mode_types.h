/*
 * Numbers the modes of a round and sorts them into kinds by those numbers. The event tests and
 * conversions rest on the ranges in event_types.h, where each kind owns ten numbers, so an
 * enumerator's value decides its kind and its variant. Except for GetModeTerm, the questions can
 * be answered at compile time.
 */
#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <string_view>

#include "engine/data/kinds.h"
#include "game/shell/names/event_types.h"

namespace game::shell {

// What a round can be played as. The numbers are stored with levels and preferences: never change one.
enum class GameModeTypes : std::uint8_t {
    Classic = 0,
    DeathMatch = 1,
    BattleRoyale = 2,
    Elimination = 3,
    Solo = 4,
    Unlimited = 5,
    MultiplayerDeathmatch = 6,
    MultiplayerPvp = 7,
    PvP = 8,
    PvPUnlimited = 9,
    // From here on, an event's number is its kind's first number plus the variant. It has to agree
    // with the order of the places and of the variant enum: Town is 1 in ZubosEventType, hence 11.
    EventZubosCastle = 10,
    EventZubosTown = 11,
    EventOddityFarm = 20,
    EventOddityTown = 21,
    EventOddityParis = 22,
    EventOddityCastle = 23,
    EventOddityNecro = 24,
    EventCollectingObjectsHouse = 30,
    EventCollectingObjectsCandy = 31,
    EventCollectingObjectsPark = 32,
    EventCollectingObjectsWestern = 33,
    EventCollectingObjectsFarm2 = 34,
    EventEnemiesHuntMilitary = 40,
    EventEnemiesHuntForest = 41,
    EventEnemiesHuntPark = 42,
    EventEnemiesHuntWinter = 43,
    EventEnemiesHuntGoblins = 44,
    // No kind in allEvents covers 50 to 59, so IsEvent is false for these two, and their names are
    // written out in NameAll.
    EventVIPCastle = 50,
    EventVIPTown = 51,
    EventTimeIncreasingMilitary = 60,
    EventTimeIncreasingTown2 = 61,
    EventTimeIncreasingCandy = 62,
    EventTimeIncreasingWestern = 63,
    // IsTutorialMode tests the range from here to TutorialPvP: a tutorial mode numbered outside it
    // wouldn't be recognised.
    TutorialDeathMatch = 100,
    TutorialBattleRoyale = 101,
    TutorialSolo = 102,
    TutorialUnlimited = 103,
    TutorialPvP = 104,
    Empty = 254,
};

engine::EnumNames<GameModeTypes> NamesOf(GameModeTypes);

// What kind of mode it is, and how it is called.
class GameModeExtension {
public:
    static constexpr bool IsZubosEvent(GameModeTypes mode) { return zubosEvents.Has(static_cast<int>(mode)); }
    static constexpr bool IsOddityEvent(GameModeTypes mode) { return oddityEvents.Has(static_cast<int>(mode)); }
    static constexpr bool IsCollectingObjectsEvent(GameModeTypes mode) { return collectingObjectsEvents.Has(static_cast<int>(mode)); }
    static constexpr bool IsEnemiesHuntEvent(GameModeTypes mode) { return enemiesHuntEvents.Has(static_cast<int>(mode)); }
    static constexpr bool IsTimeIncreasingEvent(GameModeTypes mode) { return timeIncreasingEvents.Has(static_cast<int>(mode)); }
    // True for all ten numbers of a kind, also for those without an enumerator, such as 27.
    static constexpr bool IsEvent(GameModeTypes mode) {
        return std::ranges::any_of(allEvents, [&](const EventTypes* kind) { return kind->Has(static_cast<int>(mode)); });
    }
    // In the others the player is alone.
    static constexpr bool HasRivals(GameModeTypes mode) {
        using enum GameModeTypes;
        // Events are settled first, by kind: of these, only the hunts have rivals, so the list
        // below needs no timed event.
        if (IsEvent(mode)) return IsEnemiesHuntEvent(mode);
        // A mode that isn't listed counts as having rivals, so a new one for a single player must
        // be added here.
        constexpr std::array alone{Solo, TutorialSolo, Unlimited, TutorialUnlimited, EventVIPCastle, EventVIPTown};
        return std::ranges::find(alone, mode) == alone.end();
    }
    static constexpr bool IsTutorialMode(GameModeTypes mode) {
        return mode >= GameModeTypes::TutorialDeathMatch && mode <= GameModeTypes::TutorialPvP;
    }

    // The event's variant. Of a mode that isn't such an event, the first one.
    static constexpr ZubosEventType ConvertToZubosEvent(GameModeTypes mode) { return VariantOf<ZubosEventType>(mode, zubosEvents); }
    static constexpr OddityEventType ConvertToOddityEvent(GameModeTypes mode) { return VariantOf<OddityEventType>(mode, oddityEvents); }
    static constexpr CollectingObjectsEventType ConvertToCollectingObjectsEvent(GameModeTypes mode) {
        return VariantOf<CollectingObjectsEventType>(mode, collectingObjectsEvents);
    }
    // EventEnemiesHuntPark is 42, and 42 - 40 gives 2, Park.
    static constexpr EnemiesHuntEventType ConvertToHuntEvent(GameModeTypes mode) {
        return VariantOf<EnemiesHuntEventType>(mode, enemiesHuntEvents);
    }
    static constexpr TimeIncreasingEventType ConvertToTimeIncreasingEvent(GameModeTypes mode) {
        return VariantOf<TimeIncreasingEventType>(mode, timeIncreasingEvents);
    }

    // Terms of the localisation. Empty for modes that no screen names.
    struct Terms {
        std::string_view name;
        std::string_view description;
    };
    static Terms GetModeTerm(GameModeTypes mode);

private:
    // The result can be a number that the variant enum doesn't name: 47 among the hunts gives 7,
    // so a switch over it needs a default. And 0 is also the answer for a mode of another kind;
    // ask the matching Is function first where that matters.
    template<class Variant>
    static constexpr Variant VariantOf(GameModeTypes mode, const EventTypes& events) {
        const int number = static_cast<int>(mode);
        return static_cast<Variant>(events.Has(number) ? number - events.first : 0);
    }
};

}
