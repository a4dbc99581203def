/*
 * Listens to PlayerControl::ateFood for as long as the object lives. The handler holds its
 * address, so the destructor has to remove it, and a copy would not be registered.
 */
#include "apps/playtest/swallowed.h"

#include <algorithm>

#include "game/rounds/food/obj_score.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"

namespace playtest {

using game::rounds::PlayerControl;

Swallowed::Swallowed(const game::progress::ObjectType& kind) {
    PlayerControl::ateFood.AddFunction(this, [this, kind](game::rounds::ObjScore* food) {
        ++things;
        wanted += food->thisType.IsOfKind(kind);
        // Looked at only when something is swallowed, which keeps the highest value met so far.
        perSecond = std::max(perSecond, game::rounds::LocalInformation::round.collectedObjectsPerLastSecondAmount);
    });
}

Swallowed::~Swallowed() { PlayerControl::ateFood.RemoveAllOf(this); }

}
