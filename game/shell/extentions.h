#pragma once

#include <string>

namespace game::shell {

// Small questions and commands of the whole game, most of them over preferences.
class Extentions {
public:
    static bool IsPortrait();
    static std::string PlayerName();
    static int WinsCount();
    static void SetWinsCount(int value);
    static float ShadowsAngle();  // degrees; -1 leaves the light as it is

    // The first round has its own times, in seconds.
    static float FirstGameFoodRandRespawnTime();  // another one at each call
    static int FirstGameLevelTime();

    static void DoVibration(int milliseconds);  // unless the player has switched it off

    // The player's choice, for the menus' music.
    static void OnMusic();
    static void OffMusic();
    // It is silent in a round.
    static void FadeMusic();
    static void UnFadeMusic();
};

// How far the player has come.
class UserStatsPrefs {
public:
    static bool IsFirstGame();  // no round was finished yet
    static void SetIsFirstGame(bool value);
    static bool LoadIsFirstLoad();  // the game has never been started
    static void SaveIsFirstLoad();
};

}
