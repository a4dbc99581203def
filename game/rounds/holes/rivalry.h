#pragma once

namespace engine {
class Transform;
}

namespace game::rounds {

class IEatable;

// What a rival is to the player's hole now. Equals leave each other alone. None: she is larger and can't swallow him now, or the mode
// has all of them race.
enum class Rivalry { None, Equal, Prey, Danger };

Rivalry RivalryWith(const IEatable& rival);
bool IsNearPrey(IEatable& rival);
bool IsNearPlayer(const engine::Transform& thing);  // within a few of his hole's widths: he will have it next
}
