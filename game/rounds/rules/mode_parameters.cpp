/*
 * Ties the settings that modes share to field names; the three numbers also get a range, while
 * backSound takes a clip without one.
 */
#include "game/rounds/rules/mode_parameters.h"

namespace game::rounds {

void BaseGameModeParameters::Describe(engine::Fields<BaseGameModeParameters>& fields) {
    fields("maxPlayerLevel", &BaseGameModeParameters::maxPlayerLevel).Range(0, 100);
    fields("maxEnemyLevel", &BaseGameModeParameters::maxEnemyLevel).Range(0, 100);
    fields("zubosMultiplayer", &BaseGameModeParameters::zubosMultiplayer).Range(0, 1000);
    fields("backSound", &BaseGameModeParameters::backSound);
}

}
