#pragma once

#include <optional>

#include "engine/objects/ref.h"

namespace game::rounds {
class ObjScore;
}

namespace playtest {

// Where somebody who knows the game steers: to what fits into the hole, is near and worth much.
class PractisedPlayer {
public:
    std::optional<double> Direction();  // in degrees, as Player::Steer takes it; none without a round or food

private:
    void Choose();

    engine::Ref<game::rounds::ObjScore> target;
    double chosenAt = 0;
};

}
