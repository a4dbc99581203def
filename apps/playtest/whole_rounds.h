#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>

#include "apps/playtest/player.h"

namespace playtest {

// A game of its own, which says only what goes wrong. What is saved leads to this level, with energy for it; `saved` adds to it.
Player StartAt(int map, int level, unsigned seed, const std::filesystem::path& data, const std::map<std::string, int>& saved = {},
               int samples = 4);

// From the title to the first moment that counts.
void EnterRound(Player& player);

struct PlayedRound {
    Report end;
    int seconds = 0;
    bool isOver = false;
};
// Goes on until the round is over, or for so long. "idle" leaves the finger off. `watch` is told what there is after each second.
PlayedRound PlayRound(Player& player, const std::string& skill = "practised", int mostSeconds = 3600,
                      const std::function<void(const Report& now, int seconds)>& watch = nullptr);

}
