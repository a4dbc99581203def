#pragma once

#include <functional>

#include "engine/flow/routine.h"
#include "game/rounds/hole_table.h"

namespace engine {
class AudioSource;
class Camera;
}

namespace game::rounds {

class Enemy;
class PlayerControl;
class SpawnPoint;

// The recurring work of a round: places and the leaderboard, the balance of speeds, holes that leave and come back,
// growth, the round's music. Routines run on whoever starts them.
class GameControllerInstance {
public:
    using Scores = HoleTable<int>;

    static void Reset();
    static void Init(engine::Camera& mainCamera);
    static void ResetPlayerCollectionSpeed();

    static void PlayBackMusic(engine::Camera& mainCamera);
    static void FadeBackMusic(bool lowVolume);
    static void UnFadeBackMusic();

    // After every change of a score.
    static void ResortScores(const Scores& localScores);
    static IEatable* GetFirstPlace(const Scores& localScores);
    static IEatable* GetSecondPlace(const Scores& localScores);
    static int GetPlayerPlace(const Scores& localScores);  // 0 is first
    static int GetLocalPlayerPlace();                      // 1 is first, as the mode counts
    static void SetPlayerColor(engine::Color color);
    static void SetDisactiveRatingPlace(int index);

    static void KickLastPlace();
    static engine::Routine WaitKick(float time);

    // Off the map and back at a free spawn point, with level and score.
    static void RespawnEnemy(Enemy& enemy);
    static void WaitRespawnPlayer();
    static void DoRespawnPlayer();
    static engine::Vec3 GetSpawnPosition(SpawnPoint*& point);
    static void CreateSpawnEffect(engine::Vec3 position);
    static void EnableJoystick();
    static void DoPlayerImmortal();

    // The hole glides to its new size in about a second. One at a time for each hole.
    static engine::Routine LevelUpPlayer(engine::Ref<IEatable> hole, float scale, float targetSize);
};

}
