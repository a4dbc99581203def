/*
 * Binds the fields of Reward to their names in the data, with a range for each number.
 */
#include "game/progress/reward.h"

#include "game/shell/names/booster_type.h"

namespace game::progress {

void Reward::Describe(engine::Fields<Reward>& fields) {
    fields("coins", &Reward::coins).Range(0, 1000000);
    fields("gems", &Reward::gems).Range(0, 1000);
    fields("energy", &Reward::energy).Range(0, 100);
    fields("boosters", &Reward::boosters).Range(0, 100);
    fields("booster", &Reward::booster);
    // The default of -1 lies outside this range, which keeps it apart from skin 0.
    fields("skinLevelOf", &Reward::skinLevelOf).Range(0, 255);
}

}
