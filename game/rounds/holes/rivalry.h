#pragma once

#include "engine/data/kinds.h"

namespace engine {
class Transform;
}

namespace game::rounds {

class IEatable;

// What a rival is to the player's hole at this very moment: he can swallow her, or she can swallow him.
enum class Rivalry { None, Prey, Danger };
inline engine::EnumNames<Rivalry> NamesOf(Rivalry) { return {{"Prey", Rivalry::Prey}, {"Danger", Rivalry::Danger}}; }

Rivalry RivalryWith(const IEatable& rival);
bool IsNearPlayer(const engine::Transform& thing);  // within a few of his hole's widths: he will have it next
}
