#include "apps/playtest/contest.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <iostream>
#include <numeric>
#include <thread>

#include <fmt/format.h>

#include "apps/playtest/player.h"
#include "apps/playtest/scripted_player.h"
#include "engine/log/log.h"
#include "engine/storage/preferences.h"
#include "engine/storage/storage.h"

namespace playtest {

namespace {

// Whom the rows of data/resources/Difficulty/DifficultyBase.xml are for, and how many of ten rounds he should win there.
struct Pairing {
    std::string skill;
    int row;
    int wins;
};
const std::vector<Pairing> pairings = {{"beginner", 1, 7}, {"average", 3, 5}, {"practised", 5, 6}};
constexpr int rowOfFirstLevel = 1;

struct Outcome {
    int score = 0;
    int bestRival = 0;
    int level = 0;
    int bestRivalsLevel = 0;
    bool hasEnded = false;
};

void Do(Player& player, const std::string& text) { player.Do(ParseLine(text)); }

Outcome PlayRound(int map, const Pairing& pairing, unsigned seed, const std::filesystem::path& data) {
    engine::Log::ShowInformation(false);
    engine::Storage::Start(data);
    engine::Preferences::SetInt("IsNotFirstGame", 1);
    engine::Preferences::SetInt("IsFirstLoaded", 1);
    engine::Preferences::SetInt("SelectedPlayerMap", map);
    engine::Preferences::SetInt("CountEnergy", 50);
    engine::Preferences::SetInt("IsPortraitOrientation", 1);
    engine::Preferences::SetBool("IsOrientationDone", true);
    engine::Preferences::SetInt("GlobalDifficultyOffset", pairing.row - rowOfFirstLevel);
    engine::DateTime date = engine::MakeDateTime(std::chrono::year(2026) / 3 / 1, std::chrono::hours(12));
    Player player(720, 1280, seed, "", {}, date);
    Do(player, "rate 30");
    for (int tries = 0; tries < 60 && !player.IsTrue(ParseLine("wait until text \"Tap to play\"")); ++tries) {
        Do(player, "try tap \"Play\"");
        Do(player, "wait 0.5");
    }
    Do(player, "wait 3");
    Do(player, "tap \"Tap to play\"");
    Report round;
    do {
        Do(player, "play 1 " + pairing.skill);
        round = DescribeRound();
    } while (round["state"] == "playing");

    Outcome outcome;
    outcome.hasEnded = true;
    for (const Report& hole : round["holes"]) {
        const int score = hole["score"];
        if (hole["isPlayer"]) {
            outcome.score = score;
            outcome.level = hole["level"];
        } else if (score >= outcome.bestRival) {
            outcome.bestRival = score;
            outcome.bestRivalsLevel = hole["level"];
        }
    }
    return outcome;
}

// In a process of its own, as every game begins anew.
int StartRound(int map, const Pairing& pairing, unsigned seed) {
    int ends[2];
    if (pipe(ends) != 0) return -1;
    if (fork() != 0) {
        close(ends[1]);
        return ends[0];
    }
    const std::filesystem::path data = std::filesystem::temp_directory_path() / fmt::format("gulpix-contest-{}", getpid());
    Outcome outcome;
    try {
        outcome = PlayRound(map, pairing, seed, data);
    } catch (const std::exception& failure) {
        std::cerr << "round " << seed << ": " << failure.what() << std::endl;
    }
    (void)!write(ends[1], &outcome, sizeof(outcome));
    std::filesystem::remove_all(data);
    _exit(0);
}

std::vector<Outcome> PlayRounds(int map, const Pairing& pairing, int count) {
    const int atOnce = std::max(1, static_cast<int>(std::thread::hardware_concurrency()) / 2);
    std::vector<Outcome> outcomes;
    for (int first = 0; first < count; first += atOnce) {
        std::vector<int> pipes;
        for (int i = first; i < std::min(first + atOnce, count); ++i) pipes.push_back(StartRound(map, pairing, static_cast<unsigned>(i + 1)));
        for (const int from : pipes) {
            Outcome outcome;
            if (read(from, &outcome, sizeof(outcome)) == sizeof(outcome) && outcome.hasEnded) outcomes.push_back(outcome);
            close(from);
        }
        while (wait(nullptr) > 0) {}
    }
    return outcomes;
}

void Print(const Pairing& pairing, const std::vector<Outcome>& outcomes) {
    if (outcomes.empty()) return;
    std::vector<float> shares;
    int wins = 0;
    float score = 0, level = 0, rivalsLevel = 0;
    for (const Outcome& each : outcomes) {
        wins += each.score >= each.bestRival;
        score += static_cast<float>(each.score);
        level += static_cast<float>(each.level + 1);
        rivalsLevel += static_cast<float>(each.bestRivalsLevel + 1);
        shares.push_back(static_cast<float>(each.bestRival) / static_cast<float>(std::max(each.score, 1)));
    }
    std::ranges::sort(shares);
    const auto count = static_cast<float>(outcomes.size());
    const auto within = std::ranges::count_if(shares, [](float share) { return share >= 0.6f && share <= 1.3f; });
    fmt::print("{:<10} row {}: wins {:.1f} of 10 (wanted {}), {:.0f} points on average, lvl {:.1f}; the best rival has {:.2f} times his "
               "points (middle round; {:.2f} to {:.2f}, {} of {} between 0.6 and 1.3), lvl {:.1f}\n",
               pairing.skill, pairing.row, static_cast<float>(wins) * 10 / count, pairing.wins, score / count, level / count,
               shares[shares.size() / 2], shares.front(), shares.back(), within, shares.size(), rivalsLevel / count);
    std::cout.flush();
}

}

int Contest(const std::vector<std::string>& words) {
    const auto number = [&](std::size_t place, int fallback) {
        return place < words.size() ? static_cast<int>(ToNumber(words[place])) : fallback;
    };
    const int map = number(0, 0), count = number(1, 30);
    for (const Pairing& each : pairings) {
        if (words.size() > 2 && words[2] != each.skill) continue;
        const Pairing pairing{each.skill, number(3, each.row), each.wins};
        Print(pairing, PlayRounds(map, pairing, count));
    }
    return 0;
}

}
