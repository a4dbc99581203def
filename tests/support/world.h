/*
 * Starts the engine before a test and stops it after, with a set screen size and random seed so
 * that results repeat. Time passes only when the test asks for it through Frames or Seconds, and
 * what is logged gathers in a list that the test can read.
 */
#pragma once

#include <algorithm>
#include <mutex>
#include <string>
#include <vector>

#include <doctest/doctest.h>

#include "engine/application/application.h"
#include "engine/input/screen.h"
#include "engine/log/log.h"
#include "engine/maths/random.h"
#include "engine/objects/object.h"
#include "engine/services/local/register_services.h"

// A fresh, empty world for one test, with fixed frames and the log at hand.
class TestWorld {
public:
    TestWorld() {
        engine::Screen::Resize(1080, 1920);
        engine::Screen::BeginFrame();
        engine::Random::SetSeed(1);
        engine::Application::Start();
        engine::RegisterServices();
        engine::Scenes::Replace("Test", 0);
    }
    ~TestWorld() { engine::Application::Stop(); }

    void Frames(int count, double seconds = 1.0 / 60) {
        for (int i = 0; i < count; ++i) engine::Application::Frame(seconds);
    }
    // Whole frames of 1/60 s.
    void Seconds(double seconds) { Frames(static_cast<int>(seconds * 60 + 0.5)); }

    int Logged(engine::LogLevel level) const {
        const std::lock_guard lock(mutex);
        return static_cast<int>(std::count_if(log.begin(), log.end(), [&](const auto& entry) { return entry.level == level; }));
    }

    std::vector<engine::LogEntry> log;

private:
    mutable std::mutex mutex;  // any thread logs
    // Members are destroyed in reverse order, so being declared last lets it go before the log and
    // the mutex that its function uses.
    const engine::LogListener listener{[this](const engine::LogEntry& entry) {
        const std::lock_guard lock(mutex);
        log.push_back(entry);
    }};
};
