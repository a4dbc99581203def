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
        CancellationSource::Reset(running);
        Close();
    }

    void Pulse(std::int64_t milliseconds) override {
        milliseconds = std::max<std::int64_t>(milliseconds, 1);
        if (Begin("Pulse", fmt::format("{}", milliseconds)) == Conduct::Works) Run({{0, milliseconds}, {}, -1}, Restart());
    }

    void Play(Pattern pattern) override {
        const int count = static_cast<int>(pattern.timings.size());
        const bool hasStrengths = !pattern.strengths.empty();
        if ((hasStrengths && pattern.strengths.size() != pattern.timings.size()) || pattern.repeat < -1 || pattern.repeat >= std::max(count, 1)) {
            Log::Warning("A vibration of {} timings and {} strengths that repeats from {} doesn't fit together and is left out", count,
                         pattern.strengths.size(), pattern.repeat);
            return;
        }
        for (std::size_t i = 1; i < pattern.timings.size(); i += 2) pattern.timings[i] = std::max<std::int64_t>(pattern.timings[i], 1);
        const std::string about = fmt::format("{}; {}", fmt::join(pattern.timings, " "), pattern.repeat);
        if (Begin("Play", about) == Conduct::Works) Run(std::move(pattern), Restart());
    }

    void Cancel() override {
        Begin("Cancel");
        Restart();
    }

private:
    CancellationToken Restart() {
        if (vibrator) SDL_HapticRumbleStop(vibrator);
        return CancellationSource::Recreate(running);
    }

    Task<> Run(Pattern pattern, CancellationToken token) {
        if (!vibrator) co_return;
        for (std::size_t i = 0; i < pattern.timings.size(); ++i) {
            const std::int64_t length = pattern.timings[i];
            if (i % 2 == 1) {
                const int strength = pattern.strengths.empty() ? 255 : std::clamp(pattern.strengths[i], 1, 255);
                SDL_HapticRumblePlay(vibrator, static_cast<float>(strength) / 255, static_cast<Uint32>(length));
            }
            const bool isLast = i + 1 == pattern.timings.size();
            if (isLast && pattern.repeat < 0) co_return;
            if (isLast) i = static_cast<std::size_t>(pattern.repeat) - 1;
            if (length <= 0 && !isLast) continue;
            Delay pause(static_cast<double>(length), Clock::Real, token);
            co_await std::move(pause);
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
