#pragma once

namespace game::powers {

// The abilities that skins can have.
void RegisterAbilities();

}
