/*
 * Checks how timings and strengths are corrected before they reach the device, with NotedVibration
 * in the device's place, which keeps the last pattern it was given.
 */
#include "utilities/device/vibration_effect.h"

#include "tests/support/world.h"

using utilities::device::PredefinedEffect;
using utilities::device::VibrationEffect;

namespace {

struct NotedVibration final : engine::Vibration {
    void Pulse(std::int64_t milliseconds) override { last = {.timings = {milliseconds}, .strengths = {}}; }
    void Play(Pattern pattern) override { last = std::move(pattern); }
    void Cancel() override { last = {}; }
    Pattern last;
};

}

TEST_CASE("Vibrations can't be shorter than they can be felt") {
    TestWorld world;
    const auto noted = std::make_shared<NotedVibration>();
    engine::Vibration::SetCurrent(noted);
    using Timings = std::vector<std::int64_t>;

    VibrationEffect::CreateOneShot(-5);
    CHECK(noted->last.timings == Timings{1});
    VibrationEffect::CreatePredefined(PredefinedEffect(7));
    CHECK(noted->last.timings == Timings{64});

    VibrationEffect::CreateWaveform({0, 64}, 9);
    CHECK(noted->last.timings == Timings{0, 64});

    // Even places are pauses, odd ones pulses. A pulse gets at least 1 ms and a strength from 1 to
    // 255, while a pause may keep strength 0; the caller's own vectors are changed.
    Timings timings{100, 0, 50, -20};
    std::vector<int> strengths{0, 0, 0, 300};
    VibrationEffect::CreateWaveform(timings, strengths);
    CHECK(noted->last.timings == Timings{100, 1, 50, 1});
    CHECK(timings == Timings{100, 1, 50, 1});
    CHECK(strengths == std::vector<int>{0, 1, 0, 255});

    timings = {0, -3};
    VibrationEffect::CreateWaveform(timings, strengths);  // more strengths than needed
    CHECK(noted->last.timings == Timings{0, 1});
    timings = {0, -3};
    VibrationEffect::CreateWaveform(timings);
    CHECK(timings == Timings{0, 1});

    VibrationEffect::Cancel();
    // One strength for two timings is refused with a warning. Cancel has emptied the note, so an
    // empty one shows that nothing was played.
    strengths = {1};
    VibrationEffect::CreateWaveform(timings, strengths);
    CHECK(noted->last.timings.empty());
    CHECK(world.Logged(engine::LogLevel::Warning) == 1);
}
