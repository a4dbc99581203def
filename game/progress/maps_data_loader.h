#pragma once

namespace game::progress {

// Keeps what the player has done on the maps.
class MapsDataLoader {
public:
    static bool HasSave();
};

}
