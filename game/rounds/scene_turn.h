#pragma once

#include <memory>
#include <string>

namespace game::rounds {

// The right to rebuild what lies behind the cover: to change the scene, or to restart the round on it. There is one,
// and it ends with whoever holds it, by whatever way.
//
//     const SceneTurn turn = TakeSceneTurn("to the map");
//     if (!turn) return;
using SceneTurn = std::shared_ptr<const std::string>;

// Null while somebody else has it; the log then says who wanted it for what.
SceneTurn TakeSceneTurn(std::string what);

}
