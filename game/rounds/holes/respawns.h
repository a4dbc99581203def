#pragma once

#include "engine/maths/vectors.h"

namespace game::rounds {

class Enemy;
class SpawnPoint;

// Holes that leave the map, for good or for a while.
class Respawns {
public:
    static void Forget();  // who was still to come back in the round before

    // False: it was the player, and the round ends.
    static bool KickLastPlace();
    static void TakeOut(Enemy& rival);  // of the round, for good
    static void TakeOutPlayer();        // off the map, and nobody steers

    // Off the map, and back at a free spawn point with level and score: at once, unless the mode lets it wait.
    static void WaitRespawnEnemy(Enemy& enemy);
    static void WaitRespawnPlayer();
    static void DoRespawnPlayer();
    static SpawnPoint* GetSpawnPosition(engine::Vec3& position);  // a free point, if there is one
    static void EnableJoystick();
    static void DoPlayerImmortal();
};

}
