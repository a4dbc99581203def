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

void Wallet::Add(int amount) {
    constexpr std::int64_t most = std::numeric_limits<int>::max();
    SetAmount(static_cast<int>(std::min(most, std::int64_t{count()} + amount)));
}

void Wallet::Save(int amount) {
    saved.Set(amount);
    engine::FileStore::SaveFrame();
    onUpdateCount(amount);
    onShown();
}

void Wallet::AddFlying(int more) {
    flying += more;
    onShown();
}

SoftMoney::SoftMoney() : Wallet({Keys::Zubos, 100}) {}

void SoftMoney::Spend(int amount) {
    Save(count() - amount);
    onSpend(amount);
}

void SoftMoney::SetAmount(int amount) {
    Save(amount);
    EventBus::Broadcast(GameEvents::UpdateSkinsHint);
}

std::vector<int> SoftMoney::CreateZubos(int zubosCount, int price) {
    if (zubosCount <= 0) return {};
    std::vector<int> worth(zubosCount, price / zubosCount);
    worth.front() += price % zubosCount;
    return worth;
}

HardMoney::HardMoney() : Wallet({Keys::HardMoney, services::RSPrefs::GetInt("defaultHardMoneyCount")}) {}

void HardMoney::SetAmount(int amount) {
    Save(amount);
    EventBus::Broadcast(GameEvents::UpdatePrice);
    EventBus::Broadcast(GameEvents::UpdateSkinsHint);
}

}
