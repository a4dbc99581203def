#pragma once

namespace game::progress {

// Keeps what the player has done on the maps.
class MapsDataLoader {
public:
    // Nothing writes progress yet, so every round stands for itself.
    static bool HasSave();
};

}
