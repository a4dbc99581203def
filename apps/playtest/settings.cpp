/*
 * Collects what a script says before the game runs, and then starts the game with it. Prepare puts
 * one line after the other into the Settings and refuses those that aren't about the start.
 * StartGame opens the storage first, saves the preferences there and builds the Player last, from
 * what is then saved. Preferences stay texts until that moment, and get their kind only when they
 * are saved.
 */
#include "apps/playtest/settings.h"

#include <unistd.h>

#include <algorithm>

#include <fmt/format.h>

#include "engine/data/kinds.h"
#include "engine/storage/preferences.h"
#include "engine/storage/storage.h"
#include "game/saving/player_data_files.h"
#include "game/shell/run/settings_prefs.h"

namespace playtest {

namespace {

// As what it reads like: a whole number, another number, true or false, or a text.
void SavePreference(const std::string& key, const std::string& value) {
    using engine::Preferences;
    int whole = 0;
    float number = 0;
    // The order decides: "1" is kept as a whole number, and a text is what remains when nothing
    // else fits.
    if (engine::ReadNumber(value, whole)) Preferences::SetInt(key, whole);
    else if (engine::ReadNumber(value, number)) Preferences::SetFloat(key, number);
    else if (value == "true" || value == "false") Preferences::SetBool(key, value == "true");
    else Preferences::SetString(key, value);
}

}

void OpenSelectedLevel() {
    using engine::Preferences;
    constexpr game::saving::PlayerDataFiles files;
    // Map 2 and level 3 give "Data/00_2" and "Data/00_2/01_3". Both get the key, the map as well
    // as the level below it.
    const std::string map = fmt::format("Data/00_{}", Preferences::GetInt("SelectedPlayerMap"));
    const std::string level = fmt::format("{}/01_{}", map, Preferences::GetInt("SelectedPlayerLevel"));
    for (const std::string& path : {map, level}) files.SetKey(path, "03", true);
}

std::filesystem::path OwnFolder(const std::string& purpose) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / fmt::format("gulpix-{}-{}", purpose, getpid());
    // Only clears the place and doesn't create the folder. A second call for the same purpose in
    // one process gives the same path, and so wipes what the first one has been used for.
    std::filesystem::remove_all(folder);
    return folder;
}

bool Prepare(const Line& line, Settings& settings) {
    const std::string& command = line.words[0];
    if (command == "seed") settings.seed = static_cast<unsigned>(Number(line, 1));
    else if (command == "samples") settings.samples = static_cast<int>(Number(line, 1));
    else if (command == "data") settings.data = settings.ownData / Word(line, 1);  // several phones, or a folder that stays
    else if (command == "start") settings.sample = line.words.size() > 1 ? line.words[1] : "";
    else if (command == "date") settings.date = Date(line, settings.date);
    else if (command == "asset" || command == "remote" || command == "notch") settings.first.push_back(line);
    else if (command == "preference") settings.preferences[Word(line, 1)] = Word(line, 2);
    else if (command == "size") {
        settings.width = static_cast<int>(Number(line, 1));
        settings.height = static_cast<int>(Number(line, 2));
        // As if the player had chosen it: the game turns the screen that way, and nobody is asked.
        settings.preferences["IsPortraitOrientation"] = settings.height >= settings.width ? "1" : "0";
        settings.preferences["IsOrientationDone"] = "true";
    } else return false;
    return true;
}

Player StartGame(const Settings& settings, engine::DateTime& date) {
    engine::Storage::Start(settings.data);
    for (const auto& [key, value] : settings.preferences) SavePreference(key, value);
    // Only when the script chose one of them, and after the loop above, since the numbers are read
    // back from the preferences.
    if (settings.preferences.contains("SelectedPlayerMap") || settings.preferences.contains("SelectedPlayerLevel")) OpenSelectedLevel();
    engine::Calendar::SetNow(date);
    // The device is held as the player has chosen.
    const auto [shorter, longer] = std::minmax(settings.width, settings.height);
    // What is saved counts, not the order of the two sizes: 405 and 720 become 720 by 405 if the
    // preference says that the device lies on its side.
    const bool isUpright = game::shell::SettingsPrefs::LoadIsPortraitOrientation();
    return Player(isUpright ? shorter : longer, isUpright ? longer : shorter, settings.seed, settings.sample, settings.first, date,
                  settings.samples);
}

}
