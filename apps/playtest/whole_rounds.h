#pragma once

#include <poll.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <functional>
#include <iostream>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include <fmt/format.h>

#include "apps/playtest/settings.h"

namespace playtest {

// A game of its own, which says only what goes wrong. What is saved leads to this level, with energy for it; `saved` adds to it.
Player StartAt(int map, int level, unsigned seed, const std::filesystem::path& data, const std::map<std::string, int>& saved = {});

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

// Half of the processors that this process may use ("taskset -c 0-3 build/playtest ..." plays two rounds at once).
std::size_t RoundsAtOnce();

// Runs `play` so many times with seeds from 1 on, several at once. Each has a process of its own, as every game begins
// anew, and an empty folder for its data. Failed ones are told and left out.
template<class Outcome>
std::vector<Outcome> PlayApart(int count, const std::function<Outcome(unsigned seed, const std::filesystem::path& data)>& play) {
    static_assert(std::is_trivially_copyable_v<Outcome>);
    struct Game {
        unsigned seed = 0;
        pid_t process = -1;
        int answer = -1;  // where its outcome arrives
    };
    const auto start = [&](unsigned seed) {
        int ends[2];
        if (pipe(ends) != 0) throw Failure("no pipe to a round's process");
        std::fflush(stdout);  // or each process would say once more what was said before
        const pid_t process = fork();
        if (process < 0) throw Failure("a round's process could not start");
        if (process != 0) {
            close(ends[1]);
            return Game{seed, process, ends[0]};
        }
        const std::filesystem::path data = OwnFolder("rounds");
        try {
            const Outcome outcome = play(seed, data);
            (void)!write(ends[1], &outcome, sizeof(outcome));
        } catch (const std::exception& failure) {
            std::cerr << "round " << seed << ": " << failure.what() << std::endl;
        }
        std::filesystem::remove_all(data);
        _exit(0);
    };
    const std::size_t atOnce = RoundsAtOnce();
    std::vector<std::optional<Outcome>> bySeed(count);
    std::vector<Game> running;
    for (unsigned seed = 1; seed <= bySeed.size() || !running.empty();) {
        for (; running.size() < atOnce && seed <= bySeed.size(); ++seed) running.push_back(start(seed));
        std::vector<pollfd> answers;
        for (const Game& game : running) answers.push_back({game.answer, POLLIN, 0});
        poll(answers.data(), answers.size(), -1);
        const auto ended = std::ranges::find_if(answers, [](const pollfd& answer) { return answer.revents != 0; });
        if (ended == answers.end()) continue;
        const auto game = running.begin() + (ended - answers.begin());
        Outcome outcome;
        if (read(game->answer, &outcome, sizeof(outcome)) == sizeof(outcome)) bySeed[game->seed - 1] = outcome;
        close(game->answer);
        int status = 0;
        if (waitpid(game->process, &status, 0) > 0 && WIFSIGNALED(status)) {
            std::cerr << "round " << game->seed << " crashed: " << strsignal(WTERMSIG(status)) << std::endl;
        }
        running.erase(game);
    }
    std::vector<Outcome> outcomes;
    for (const std::optional<Outcome>& outcome : bySeed) {
        if (outcome) outcomes.push_back(*outcome);
    }
    return outcomes;
}
}
