/*
 * Counts the spins of a cycle in the saved preferences and works out from the moment of the first
 * one when the next cycle begins. No timer runs: SpinCount itself starts the new cycle when it
 * finds the time over, so even asking for NextSpin can reset the count.
 */
#include "game/rewards/roulette/roulette_cycle.h"

#include <algorithm>

#include "engine/events/event_bus.h"
#include "engine/storage/preferences.h"
#include "game/shell/names/game_events.h"
#include "game/shell/run/additional_settings.h"
#include "game/shell/run/saved_moment.h"

namespace game::rewards {

namespace {

constexpr engine::Preference<int> spinCount{"BonusSpinCount"};
constexpr engine::Preference<int> rewardSpinCount{"RewardSpinCount"};  // reset with each cycle; nothing counts it
constexpr shell::SavedMoment firstSpin{shell::PlayerPrefsController::RouletteTime};

}

bool RouletteCycle::HasSpun() { return firstSpin.Has(); }

engine::TimeSpan RouletteCycle::TimeLeft() {
    if (spinCount.Get() <= 0) return {};
    const std::chrono::minutes length(engine::Resources::Load<shell::AdditionalSettingsContainer>()->gift.rouletteTime);
    return std::max(firstSpin.EndOf(length) - engine::Calendar::now(), engine::TimeSpan(0));
}

int RouletteCycle::SpinCount() {
    if (spinCount.Get() > 0 && TimeLeft().count() == 0) Reset();
    // Kept within 0 to 3 so that NextSpin can cast it to a SpinType.
    return std::clamp(spinCount.Get(), 0, 3);
}

void RouletteCycle::OnSpin() {
    const int count = SpinCount();
    // Later spins leave the moment alone: with a wait of 60 minutes, spins at 10:00 and 10:20
    // bring the next free one at 11:00.
    if (count == 0) firstSpin.Set(engine::Calendar::now());
    spinCount.Set(count + 1);
    engine::FileStore::SaveFrame();
}

void RouletteCycle::Reset() {
    spinCount.Set(0);
    rewardSpinCount.Set(0);
    // Sent after the count is 0, so a listener that asks gets Free and causes no second reset.
    engine::EventBus::Broadcast(shell::GameEvents::FreeBonus);
}

}
