#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "apps/playtest/player.h"

namespace playtest {

// What a script says about the next start of the game.
struct Settings {
    int width = 720;
    int height = 1280;
    int samples = 4;  // of each pixel
    unsigned seed = 1;
    std::filesystem::path ownData;  // goes with the script
    std::filesystem::path data;     // what the game keeps
    std::string pageFolder;
    std::string sample;  // what is played in place of the game
    engine::DateTime date = engine::MakeDateTime(std::chrono::year(2026) / 3 / 1, std::chrono::hours(12));
    std::map<std::string, std::string> preferences;  // saved before the game starts
    std::vector<Line> first;  // lines for the game, before its first scene
};

// Takes lines that count for the next start of the game, not for the running one. False for any other.
bool Prepare(const Line& line, Settings& settings);

// "Play" leads to what is open, and a script to any level.
void OpenSelectedLevel();

// For this process alone, and empty: an older one of the same number may have been killed before it could tidy up.
std::filesystem::path OwnFolder(const std::string& purpose);

// On the settings' data. `date` goes with the player's clock.
Player StartGame(const Settings& settings, engine::DateTime& date);

}
