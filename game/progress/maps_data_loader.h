#pragma once

namespace game::progress {

// Keeps what the player has done on the maps, each value by itself.
class MapsDataLoader {
public:
    // Nothing writes progress this way yet, so every round stands for itself.
    static bool HasSave();

    // Of the design data that the progress was last brought up to.
    static void SaveCurrentVersion(int version);
};

}
