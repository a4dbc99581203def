/*
 * Runs countdowns and works out what is left of cooldowns. Both timers show the time first, then
 * wait, lower it and finish through End; one subtracts fixed steps, the other measures against the
 * calendar. The remaining functions are plain calculations on times.
 */
#include "utilities/async/timer_utility.h"

#include <algorithm>

namespace utilities::async {

using namespace engine;
using namespace std::chrono;

namespace {

// Whoever hears that nothing is left may have gone with it.
void End(const TimerUtility::SetTime& setTime, const TimerUtility::OnComplete& onComplete, const CancellationToken& token) {
    setTime(TimeSpan::zero());
    if (!token.IsCancelled()) onComplete();
}

}

Task<> TimerUtility::StartTimer(TimeSpan time, SetTime setTime, OnComplete onComplete, Token token, bool ignoreTimeScale,
                                int updateDelay) {
    const Clock clock = ignoreTimeScale ? Clock::Unscaled : Clock::Game;
    // 2500 ms in steps of 1000 shows 2500, 1500 and 500, then 0 after three full steps.
    do {
        setTime(time);
        co_await Delay(updateDelay, clock, token);
        time -= milliseconds(updateDelay);
    } while (time > TimeSpan::zero());
    End(setTime, onComplete, token);
}

Task<> TimerUtility::StartTimer(TimeSpan time, OnComplete onComplete, Token token, bool ignoreTimeScale, int updateDelay) {
    return StartTimer(time, [](TimeSpan) {}, std::move(onComplete), std::move(token), ignoreTimeScale, updateDelay);
}

Task<> TimerUtility::StartTimerUnscaled(TimeSpan time, SetTime setTime, OnComplete onComplete, Token token) {
    // The end is fixed once, so late wake-ups don't add up.
    const DateTime end = Calendar::now() + time;
    do {
        setTime(time);
        co_await Delay(1000, Clock::Unscaled, token);
        time = end - Calendar::now();
    } while (time > TimeSpan::zero());
    End(setTime, onComplete, token);
}

TimeSpan TimerUtility::GetTimeToNextDay() {
    // At 23:59:58.7 the floor gives 23:59:58, so 1 second is left; during the last second it is 0.
    return hours(24) - seconds(1) - floor<seconds>(TimeOfDay(Calendar::now()).to_duration());
}

TimeSpan TimerUtility::CalculateRemainingTime(DateTime from, DateTime now, TimeSpan delay) {
    return std::max(delay - (now - from), TimeSpan::zero());
}

TimerUtility::OfflineTicks TimerUtility::CalculateOfflineTicks(DateTime& from, DateTime now, TimeSpan delay, int limit) {
    const std::int64_t most = std::max(limit, 0);
    // A delay of zero or less can't be divided by and counts as the full limit. A `now` before
    // `from` gives 0.
    const std::int64_t ended = delay > TimeSpan::zero() ? std::max<std::int64_t>((now - from) / delay, 0) : most;
    const int count = static_cast<int>(std::min(ended, most));
    // With a delay of 10 minutes, 35 gone and a limit of 5, this counts 3, moves `from` by 30 and
    // leaves 5. With a limit of 2 it moves by 20, and the remaining time is 0.
    from += delay * count;
    return {count, CalculateRemainingTime(from, now, delay)};
}

}
