#pragma once

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <functional>
#include <iostream>
#include <thread>
#include <vector>

#include <fmt/format.h>

namespace playtest {

class Player;

// Saved before the game starts: it then leads to this level, with energy for it.
void SaveWayTo(int map, int level);
// From the title to the first moment that counts.
void EnterRound(Player& player);

// Runs `play` so many times with seeds from 1 on, half as many at once as there are processors. Each has a process of
// its own, as every game begins anew, and an empty folder for its data. Failed ones are told and left out.
template<class Outcome>
std::vector<Outcome> PlayApart(int count, const std::function<Outcome(unsigned seed, const std::filesystem::path& data)>& play) {
    static_assert(std::is_trivially_copyable_v<Outcome>);
    const auto start = [&](unsigned seed) {
        int ends[2];
        if (pipe(ends) != 0) return -1;
        if (fork() != 0) {
            close(ends[1]);
            return ends[0];
        }
        const std::filesystem::path data = std::filesystem::temp_directory_path() / fmt::format("gulpix-rounds-{}", getpid());
        try {
            const Outcome outcome = play(seed, data);
            (void)!write(ends[1], &outcome, sizeof(outcome));
        } catch (const std::exception& failure) {
            std::cerr << "round " << seed << ": " << failure.what() << std::endl;
        }
        std::filesystem::remove_all(data);
        _exit(0);
    };
    const int atOnce = std::max(1, static_cast<int>(std::thread::hardware_concurrency()) / 2);
    std::vector<Outcome> outcomes;
    for (int first = 0; first < count; first += atOnce) {
        std::vector<int> pipes;
        for (int i = first; i < std::min(first + atOnce, count); ++i) pipes.push_back(start(static_cast<unsigned>(i + 1)));
        for (const int from : pipes) {
            Outcome outcome;
            if (read(from, &outcome, sizeof(outcome)) == sizeof(outcome)) outcomes.push_back(outcome);
            close(from);
        }
        while (wait(nullptr) > 0) {}
    }
    return outcomes;
}

}
