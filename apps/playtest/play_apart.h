#pragma once

#include <cstring>
#include <filesystem>
#include <functional>
#include <string>
#include <type_traits>
#include <vector>

namespace playtest {

// What each run answers, by its seed; nothing from one that has failed.
std::vector<std::string> AnswersApart(int count, const std::function<std::string(unsigned seed, const std::filesystem::path& data)>& run);

// Whether any of them had nothing to answer: what is told then isn't the whole truth.
bool HasFailedApart();

// Runs `play` so many times with seeds from 1 on. Each has a process of its own, as every game begins anew, and an empty folder for
// its data. Half as many run at once as this process may use processors ("taskset -c 0-3 build/playtest ..." plays two rounds at
// once). Failed ones are told and left out.
template<class Outcome>
std::vector<Outcome> PlayApart(int count, const std::function<Outcome(unsigned seed, const std::filesystem::path& data)>& play) {
    static_assert(std::is_trivially_copyable_v<Outcome>);  // it crosses from one process to another
    const auto run = [&](unsigned seed, const std::filesystem::path& data) {
        const Outcome outcome = play(seed, data);
        return std::string(reinterpret_cast<const char*>(&outcome), sizeof(outcome));
    };
    std::vector<Outcome> outcomes;
    for (const std::string& answer : AnswersApart(count, run)) {
        if (answer.size() == sizeof(Outcome)) std::memcpy(&outcomes.emplace_back(), answer.data(), sizeof(Outcome));
    }
    return outcomes;
}

}
