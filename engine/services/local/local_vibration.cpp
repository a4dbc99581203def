/*
 * Vibrates through SDL, with one pattern at a time. Pulse and Play both end in Run, a coroutine
 * that steps through the timings, and Restart first stops the device and renews the token that the
 * previous Run waits with. Without a vibrator, requests are still written down, but Run returns at
 * once.
 */
#include <algorithm>

#include <SDL.h>

#include "engine/log/log.h"
#include "engine/services/local/stand_in.h"
#include "engine/services/vibration.h"

namespace engine {

namespace {

// Through the first vibrator that the machine has, if any.
class LocalVibration final : public Vibration, public StandIn {
public:
    LocalVibration() : StandIn(SettingsOf<StandInSettings>("services/vibration")) {
        if (SDL_InitSubSystem(SDL_INIT_HAPTIC) == 0 && SDL_NumHaptics() > 0) vibrator = SDL_HapticOpen(0);
        if (vibrator && SDL_HapticRumbleInit(vibrator) != 0) Close();
    }
    ~LocalVibration() {
        // Before the device is closed, so that no waiting Run goes on to use it.
        CancellationSource::Reset(running);
        Close();
    }

    void Pulse(std::int64_t milliseconds) override {
        milliseconds = std::max<std::int64_t>(milliseconds, 1);
        // Timings alternate between waiting and pulsing, so the leading 0 starts the pulse at
        // once.
        if (Begin("Pulse", fmt::format("{}", milliseconds)) == Conduct::Works) Run({{0, milliseconds}, {}, -1}, Restart());
    }

    void Play(Pattern pattern) override {
        std::vector<std::int64_t>& timings = pattern.timings;
        const std::size_t strengths = pattern.strengths.size();
        // The size is cast because -1 would become a huge number in an unsigned comparison.
        const bool canRepeat = pattern.repeat >= -1 && pattern.repeat < static_cast<int>(timings.size());
        if ((strengths != 0 && strengths != timings.size()) || !canRepeat) {
            Log::Warning("A vibration of {} timings and {} strengths, repeated from {}, doesn't fit together and is left out",
                         timings.size(), strengths, pattern.repeat);
            return;
        }
        for (std::size_t i = 1; i < timings.size(); i += 2) timings[i] = std::max<std::int64_t>(timings[i], 1);
        const std::string about = fmt::format("{}; {}", fmt::join(pattern.timings, " "), pattern.repeat);
        // Restart is called only if the request works; a refused one leaves the running pattern
        // alone.
        if (Begin("Play", about) == Conduct::Works) Run(std::move(pattern), Restart());
    }

    void Cancel() override {
        // The conduct is ignored: unless Begin throws, the vibration stops.
        Begin("Cancel");
        Restart();
    }

private:
    CancellationToken Restart() {
        // A pulse already sent runs on in the device by itself, so ending the coroutine isn't
        // enough.
        if (vibrator) SDL_HapticRumbleStop(vibrator);
        return CancellationSource::Recreate(running);
    }

    // The pattern is taken by value, since the coroutine needs it long after the caller has
    // returned.
    Task<> Run(Pattern pattern, CancellationToken token) {
        if (!vibrator) co_return;
        const int count = static_cast<int>(pattern.timings.size());
        int i = count > 0 ? 0 : -1;
        while (i >= 0) {
            const std::int64_t length = pattern.timings[i];
            if (i % 2 == 1) {
                const int strength = pattern.strengths.empty() ? 255 : std::clamp(pattern.strengths[i], 1, 255);
                SDL_HapticRumblePlay(vibrator, static_cast<float>(strength) / 255, static_cast<Uint32>(length));
            }
            // Timings of 0, 200, 100 with repeat 1 pulse for 200 ms, pause for 100 and go back to
            // the pulse. With -1 the loop ends after the last wait.
            const int next = i + 1 < count ? i + 1 : pattern.repeat;
            if (length > 0 || next <= i) {  // each round takes a frame at least
                Delay pause(static_cast<double>(length), Clock::Real, token);
                co_await std::move(pause);
            }
            i = next;
        }
    }

    void Close() {
        if (vibrator) SDL_HapticClose(vibrator);
        vibrator = nullptr;
    }

    SDL_Haptic* vibrator = nullptr;
    std::optional<CancellationSource> running;
};

}

std::shared_ptr<Vibration> Vibration::MakeLocal() { return std::make_shared<LocalVibration>(); }

}
