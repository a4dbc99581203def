#pragma once

#include <string>

#include "engine/storage/preferences.h"
#include "game/saving/player_data_files.h"
#include "game/saving/save_service.h"

// The three stores that a player's values lie in, each with the same few calls.
struct Store {
    std::string name;  // for messages
    void (*set)(int key, int value);
    int (*get)(int key);  // 0 if there is none
    engine::OnDisk (*flush)();
    const char* file;  // that holds the value of key 0
};

inline const Store stores[] = {
    {"preferences", [](int key, int value) { engine::Preferences::SetInt(std::to_string(key), value); },
     [](int key) { return engine::Preferences::GetInt(std::to_string(key)); }, [] { return engine::Preferences::Flush(); },
     "Preferences/values.bin"},
    {"save service",
     [](int key, int value) { game::saving::SaveService::Save(value, std::to_string(key), key % 2 ? "BattlePass" : "Main"); },
     [](int key) { return game::saving::SaveService::Load(0, std::to_string(key), key % 2 ? "BattlePass" : "Main"); },
     [] { return game::saving::SaveService::SaveNow(); }, "UserData_V_01/Main.sbf"},
    {"data files",
     [](int key, int value) {
         game::saving::PlayerDataFiles().SetKey("Data", std::to_string(key), std::to_string(value));
     },
     [](int key) { return std::stoi(game::saving::PlayerDataFiles().GetString("Data", std::to_string(key), "0")); },
     [] { return game::saving::PlayerDataFiles().SetKeyAsync("Data", "flushed", 1); }, "UserData/Data/0"},
};
