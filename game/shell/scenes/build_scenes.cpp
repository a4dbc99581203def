/*
 * Pairs the scenes' values with their names, in one list that other code can walk over, as
 * ScenesUtility::allScenes does for the values.
 */
#include "game/shell/scenes/build_scenes.h"

namespace game::shell {

engine::EnumNames<BuildScenes> NamesOf(BuildScenes) {
    using enum BuildScenes;
    // A scene added to the enum has to be added here too, or allScenes leaves it out.
    return {{"Loading", Loading}, {"Start", Start}, {"Map", Map}, {"StartUp", StartUp}, {"Roulette", Roulette},
            {"Farm", Farm}, {"Town", Town}, {"Military", Military}, {"House", House}, {"City", City},
            {"Forest", Forest}, {"Candy", Candy}, {"Comics", Comics}, {"Park", Park}, {"Paris", Paris},
            {"Western", Western}, {"Winter", Winter}, {"Castle", Castle}, {"Goblins", Goblins}, {"Necro", Necro},
            {"Farm_1", Farm_1}, {"Town_1", Town_1}, {"City_1", City_1}, {"CastleZubos", CastleZubos},
            {"TownZubos", TownZubos}, {"CandyZubos", CandyZubos}};
}

}
