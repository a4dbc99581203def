#pragma once

#include "game/skins/ability.h"

namespace game::rounds {

// What the player's skin can do in this round; null if it can't do anything yet. It is made when it is first asked for, and
// ends with the round.
skins::ISkinAbility* TryGetAbilityAbstract();

// The same, if it wants to be asked at this moment:
//
//     if (auto* const ability = TryGetAbility<skins::IOnStartSkinAbility>()) ability->Activate();
template<class T>
T* TryGetAbility() { return dynamic_cast<T*>(TryGetAbilityAbstract()); }

}
