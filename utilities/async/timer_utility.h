#pragma once

#include <functional>

#include "engine/flow/task.h"
#include "engine/time/date_time.h"

namespace utilities::async {

// Countdowns for everything that shows time left:
//
//     TimerUtility::StartTimer(left, [this](TimeSpan time) { Show(time); }, [this] { Open(); },
//                              CancellationTokenSourceExtension::Recreate(counting));
class TimerUtility {
    using TimeSpan = engine::TimeSpan;
    using DateTime = engine::DateTime;
    using Token = engine::CancellationToken;

public:
    using SetTime = std::function<void(TimeSpan)>;
    using OnComplete = std::function<void()>;

    // Goes down by `updateDelay` milliseconds at a time, and ends with 0 after at least one of them.
    // Runs on while the game is paused, unless it follows the time scale.
    static engine::Task<> StartTimer(TimeSpan time, SetTime setTime, OnComplete onComplete, Token token = {},
                                     bool ignoreTimeScale = true, int updateDelay = 1000);
    static engine::Task<> StartTimer(TimeSpan time, OnComplete onComplete, Token token = {}, bool ignoreTimeScale = true,
                                     int updateDelay = 1000);
    // Or else a delay in the place of the switch would count as true.
    static engine::Task<> StartTimer(TimeSpan time, SetTime setTime, OnComplete onComplete, Token token, int updateDelay) {
        return StartTimer(time, std::move(setTime), std::move(onComplete), std::move(token), true, updateDelay);
    }
    static engine::Task<> StartTimer(TimeSpan time, OnComplete onComplete, Token token, int updateDelay) {
        return StartTimer(time, std::move(onComplete), std::move(token), true, updateDelay);
    }

    // Measures the calendar once a second, so it catches up after the application was away.
    static engine::Task<> StartTimerUnscaled(TimeSpan time, SetTime setTime, OnComplete onComplete, Token token = {});

    // To the last second of this day.
    static TimeSpan GetTimeToNextDay();

    // What is left at `now` of a cooldown that began at `from`.
    static TimeSpan CalculateRemainingTime(DateTime from, DateTime now, TimeSpan delay);
    static TimeSpan CalculateRemainingTime(DateTime from, DateTime now, TimeSpan delay, DateTime& endTime) {
        endTime = from + delay;
        return CalculateRemainingTime(from, now, delay);
    }

    struct OfflineTicks {
        int count = 0;
        TimeSpan remainingTime{};  // of the period that runs now; 0 if `limit` left some out
    };
    // The whole periods since `from`, which moves on by as many.
    static OfflineTicks CalculateOfflineTicks(DateTime& from, DateTime now, TimeSpan delay, int limit);
};

}
