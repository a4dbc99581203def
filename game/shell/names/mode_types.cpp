#include "game/shell/names/mode_types.h"

#include "game/shell/names/game_modes.h"

namespace game::shell {

engine::EnumNames<GameModeTypes> NamesOf(GameModeTypes) {
    using enum GameModeTypes;
    return {{"Classic", Classic},
            {"DeathMatch", DeathMatch},
            {"BattleRoyale", BattleRoyale},
            {"Elimination", Elimination},
            {"Solo", Solo},
            {"Unlimited", Unlimited},
            {"MultiplayerDeathmatch", MultiplayerDeathmatch},
            {"MultiplayerPvp", MultiplayerPvp},
            {"PvP", PvP},
            {"PvPUnlimited", PvPUnlimited},
            {"EventZubosCastle", EventZubosCastle},
            {"EventZubosTown", EventZubosTown},
            {"EventOddityFarm", EventOddityFarm},
            {"EventOddityTown", EventOddityTown},
            {"EventOddityParis", EventOddityParis},
            {"EventOddityCastle", EventOddityCastle},
            {"EventOddityNecro", EventOddityNecro},
            {"EventCollectingObjectsHouse", EventCollectingObjectsHouse},
            {"EventCollectingObjectsCandy", EventCollectingObjectsCandy},
            {"EventCollectingObjectsPark", EventCollectingObjectsPark},
            {"EventCollectingObjectsWestern", EventCollectingObjectsWestern},
            {"EventCollectingObjectsFarm2", EventCollectingObjectsFarm2},
            {"EventEnemiesHuntMilitary", EventEnemiesHuntMilitary},
            {"EventEnemiesHuntForest", EventEnemiesHuntForest},
            {"EventEnemiesHuntPark", EventEnemiesHuntPark},
            {"EventEnemiesHuntWinter", EventEnemiesHuntWinter},
            {"EventEnemiesHuntGoblins", EventEnemiesHuntGoblins},
            {"EventVIPCastle", EventVIPCastle},
            {"EventVIPTown", EventVIPTown},
            {"EventTimeIncreasingMilitary", EventTimeIncreasingMilitary},
            {"EventTimeIncreasingTown2", EventTimeIncreasingTown2},
            {"EventTimeIncreasingCandy", EventTimeIncreasingCandy},
            {"EventTimeIncreasingWestern", EventTimeIncreasingWestern},
            {"TutorialDeathMatch", TutorialDeathMatch},
            {"TutorialBattleRoyale", TutorialBattleRoyale},
            {"TutorialSolo", TutorialSolo},
            {"TutorialUnlimited", TutorialUnlimited},
            {"TutorialPvP", TutorialPvP},
            {"Empty", Empty}};
}

GameModeExtension::Terms GameModeExtension::GetModeTerm(GameModeTypes mode) {
    const GameModes::Look& look = GameModes::LookOf(mode);
    return {look.name, look.description};
}

}
