/*
 * Holds the coin and gem wallets: changes are saved first and announced afterwards. What is flying
 * is only a matter of display and is kept apart from the saved balance.
 */
#include "game/money/money.h"

#include <algorithm>
#include <limits>

#include "engine/events/event_bus.h"
#include "game/services/rs_prefs.h"
#include "game/shell/names/game_events.h"
#include "game/shell/names/preference_keys.h"

namespace game::money {

using engine::EventBus;
using shell::GameEvents;
using Keys = shell::PlayerPrefsController;

int Wallet::CountAfter(std::int64_t change) const {
    // Adds in 64 bits and clamps: spending 80 of 50 leaves 0, and a huge gain stops at the largest
    // int.
    return static_cast<int>(std::clamp<std::int64_t>(count() + change, 0, std::numeric_limits<int>::max()));
}

void Wallet::Save(int amount) {
    saved.Set(amount);
    engine::FileStore::SaveFrame();
    onUpdateCount(count());
    onShown();
}

void Wallet::AddFlying(int more) {
    flying += more;
    onShown();
}

SoftMoney::SoftMoney() : Wallet({Keys::Zubos, 100, 0}) {}

void SoftMoney::Spend(int amount) {
    Save(CountAfter(-std::int64_t{amount}));
    onSpend(amount);
}

void SoftMoney::SetAmount(int amount) {
    Save(amount);
    EventBus::Broadcast(GameEvents::UpdateSkinsHint);
}

std::vector<int> SoftMoney::CreateZubos(int zubosCount, int price) {
    // Also keeps the division below from dividing by zero.
    if (zubosCount <= 0) return {};
    std::vector<int> worth(zubosCount, price / zubosCount);
    // The first icon takes the remainder, so the parts add up to the price: 10 over 3 icons gives
    // 4, 3 and 3.
    worth.front() += price % zubosCount;
    return worth;
}

HardMoney::HardMoney() : Wallet({Keys::HardMoney, services::RSPrefs::GetInt("defaultHardMoneyCount"), 0}) {}

void HardMoney::Spend(int amount) { SetAmount(CountAfter(-std::int64_t{amount})); }

void HardMoney::SetAmount(int amount) {
    Save(amount);
    EventBus::Broadcast(GameEvents::UpdatePrice);
    EventBus::Broadcast(GameEvents::UpdateSkinsHint);
}

}
