#pragma once

#include <functional>

#include "engine/flow/routine.h"
#include "engine/maths/vectors.h"
#include "game/rounds/holes/hole_table.h"

namespace engine {
class Camera;
class Image;
class Text;
}

namespace game::rounds {

class Enemy;
class SpawnPoint;

// The recurring work of a round: places and the leaderboard, the balance of speeds, holes that leave and come back,
// growth, the round's music.
class GameControllerInstance {
public:
    using Scores = HoleTable<int>;

    // Around LocalInformation::Reset, at the start of every round.
    static void Reset();
    static void Init(engine::Camera& mainCamera);

    static void PlayBackMusic();  // from the beginning, if the player wants music
    // To half, for the last seconds; or to nothing, while a form is open. The first outlasts the second.
    static void FadeBackMusic(bool lowVolume);
    static void UnFadeBackMusic();  // the form has closed
    static void RaiseBackMusic();   // there is time again

    // After every change of a score.
    static void ResortScores(const Scores& localScores);
    static IEatable* GetFirstPlace(const Scores& localScores);  // the mode hears of it
    static IEatable* GetSecondPlace(const Scores& localScores);
    static int GetPlayerPlace(const Scores& localScores);  // 0 is first
    static int GetLocalPlayerPlace();                      // 1 is first, as the mode counts

    // For the player it is the end of the round.
    static void KickLastPlace();
    static void TakeOut(Enemy& rival);  // of the round, for good
    static void TakeOutPlayer();        // off the map, and nobody steers

    // Off the map, and back at a free spawn point with level and score: at once, unless the mode lets it wait.
    static void WaitRespawnEnemy(Enemy& enemy);
    static void WaitRespawnPlayer();
    static void DoRespawnPlayer();
    static SpawnPoint* GetSpawnPosition(engine::Vec3& position);  // any, whether free or not
    static void EnableJoystick();
    static void DoPlayerImmortal();

    // The hole glides from `scale` to its new size in about a second. One of them for each hole: stop the last one.
    static engine::Routine LevelUpPlayer(engine::Ref<IEatable> hole, float scale, float targetSize);
    // A hole's size at a level, without the player's own factors.
    static float SizeOfLevel(int level);

    // A booster's button, while the booster works and while it is prepared again. Seconds.
    static engine::Routine SetBoosterActiveState(engine::Ref<engine::Text> timeText, engine::Ref<engine::Image> loader, float workTime,
                                                 std::function<void()> onEnd);
    static engine::Routine SetBoosterCooldownState(float reloadTime, engine::Ref<engine::Image> loader, int boostersCount,
                                                   std::function<void()> onEnd);
};

}
