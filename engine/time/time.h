#pragma once

#include <cstdint>

namespace engine {

enum class Clock { Game, Unscaled, Real };

// The three clocks, as they were read at the beginning of the frame. All stand while the application is paused.
class Time {
public:
    // Seconds that this frame counts; inside physics-step calls, the length of the step.
    static float FrameTime() { return state.frameTime; }
    static float UnscaledFrameTime() { return state.unscaledFrameTime; }
    static float FrameTime(Clock clock);

    // Seconds since the start, as of this frame.
    static double Game() { return state.game; }
    static double Unscaled() { return state.unscaled; }
    static double Real() { return state.real; }
    static double Now(Clock clock);

    static std::int64_t FrameCount() { return state.frameCount; }

    // 0 stands still: no physics steps, frame calls with frame time 0. So it is while anybody holds time.
    static float Scale() { return state.holds > 0 ? 0 : state.scale; }
    // How fast it goes while nobody holds it. Whoever needs the world to stand still doesn't set 0, but has a TimeHold.
    static float UnheldScale() { return state.scale; }
    static void SetScale(float value);

    // Frames a second that the game wants; slower screens and machines show fewer, some faster screens more (Display::KeepPace).
    static int FrameRate() { return state.frameRate; }
    static void SetFrameRate(int value);

    static constexpr float physicsStep = 1.0f / 50;
    static constexpr float longestFrame = 0.1f;  // a longer frame counts as this

private:
    friend class Application;
    friend class TimeHold;

    struct State {
        float frameTime = 0;
        float unscaledFrameTime = 0;
        float realFrameTime = 0;
        float scale = 1;
        int holds = 0;
        int frameRate = 60;
        double game = 0;
        double unscaled = 0;
        double real = 0;
        double physicsDebt = 0;  // game time that no physics step has covered yet
        std::int64_t frameCount = 0;
    };
    static State state;
};

// The world stands still while any of these exists. A window that stops the round has one, so that nobody has to know
// what else is open when it closes.
class TimeHold {
public:
    TimeHold() { ++Time::state.holds; }
    ~TimeHold() { --Time::state.holds; }
    TimeHold(const TimeHold&) = delete;
    TimeHold& operator=(const TimeHold&) = delete;
};

}
