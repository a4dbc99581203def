/*
 * Tells whether a price can be paid, and takes it from both wallets.
 */
#include "game/money/price.h"

#include "engine/events/event_bus.h"
#include "game/money/money.h"
#include "game/shell/names/game_events.h"

namespace game::money {

bool Price::IsAffordable() const { return Money::softMoney->IsHave(coins) && Money::hardMoney->IsHave(gems); }

bool Pay(const Price& price) {
    // Both kinds are checked before either is taken: with enough coins but too few gems, the coins
    // have to stay.
    if (!price.IsAffordable()) return false;
    if (price.gems > 0) Money::hardMoney->Spend(price.gems);  // asks all prices anew by itself
    if (price.coins > 0) {
        Money::softMoney->Spend(price.coins);
        engine::EventBus::Broadcast(shell::GameEvents::UpdatePrice);
    }
    return true;
}

}
