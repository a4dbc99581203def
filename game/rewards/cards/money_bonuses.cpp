/*
 * Grants coins, gems and energy, and describes how each looks and what it is worth. A claim
 * changes the balance, has the top bar show what was collected and broadcasts a game event; coins
 * and gems are then reported to the analytics, after the change, so that the new balance is sent.
 * Plain and multiplied claims share one giving method for each currency. Worth is expressed in
 * coins, so different rewards can be compared with the same limits.
 */
#include "game/rewards/cards/money_bonuses.h"

#include <cmath>

#include "engine/events/event_bus.h"
#include "game/money/collected.h"
#include "game/money/game_energy.h"
#include "game/money/money.h"
#include "game/rewards/cards/bonuses_base.h"
#include "game/rewards/cards/grant.h"
#include "game/rewards/cards/rewards_ico_container.h"
#include "game/shell/names/game_events.h"

namespace game::rewards {

using engine::EventBus;
using money::Money;
using money::TopBarState;
using shell::GameEvents;

void BonusAddZubos::Describe(engine::Fields<BonusAddZubos>& fields) {
    fields.Include<CountedBonus>();
    fields("name", &BonusAddZubos::name);
}

void BonusAddZubos::GetBonus(int amount) {
    Money::softMoney->Add(amount);
    // The number shown grows with the root: 100 coins show 30, and 10000 show 300. A negative
    // amount is raised to 0, since it has no real root.
    const int coins = 3 * static_cast<int>(std::sqrt(std::max(amount, 0)));  // large amounts stay cheap to show
    money::ShowCollected(TopBarState::SoftMoney, amount, coins);
    // Sent after the balance has changed, so listeners that read it see the new one.
    EventBus::Broadcast(GameEvents::UpdatePrice);
}

void BonusAddZubos::GetBonus() {
    GetBonus(GetShowedAmount());
    // An authored name takes precedence in the report over the general key.
    SendBonus(name.empty() ? GetUniqueKey() : name);
}
void BonusAddZubos::GetMulitipliedBonus() {
    // The fraction is cut off: 25 coins at x1.5 give 37.
    GetBonus(static_cast<int>(GetBonusMultiplier() * static_cast<float>(GetShowedAmount())));
    SendBonusReward(GetUniqueKey());
}

float BonusAddZubos::GetBonusMultiplier() const {
    float multiplier = 1;
    // The step is chosen by count, while the claim multiplies the shown amount. If the lookup
    // fails the multiplier is 1, and a multiplied claim pays the plain amount.
    BonusAddMultipliersDataContainer::LoadFromResources().TryGetSoftMoneyMultiplier(count, multiplier);
    return multiplier;
}

void BonusAddZubos::AdjustAmountToSkinsOpened() {
    SetAdjustedCount(BonusExtension::GetNewBonusValue(count, BonusExtension::AdditionalSkinsOpened()));
}

void BonusAddZubos::ChangeBonusValue(int additionalSkinsOpened, float rewardsMultiplier) {
    const int value = BonusExtension::GetNewBonusValue(count, additionalSkinsOpened);
    // Rounds up to the next multiple of 50, after growth and multiplier. A grown value of 1230 at
    // x1.5 is 1845, or 36.9 fifties, which becomes 37 and so 1850.
    SetAdjustedCount(static_cast<int>(std::ceil(static_cast<float>(value) * rewardsMultiplier / 50)) * 50);
}

BonusLook BonusAddZubos::GetLook() {
    return {.icon = RewardsIcoContainer::LoadFromResources().softMoney,
            .amount = fmt::format("x{}", GetShowedAmount()),
            .term = "Rewards/Coins"};
}

float BonusAddHardMoney::GetBonusMultiplier() const {
    float multiplier = 1;
    BonusAddMultipliersDataContainer::LoadFromResources().TryGetHardMoneyMultiplier(count, multiplier);
    return multiplier;
}
// At the default rate of 100, 5 gems are worth 500 coins.
int BonusAddHardMoney::GetBonusValue() { return count * BonusesBase::LoadFromResources().hardToZubosExchangeRate; }

void BonusAddHardMoney::Give(int amount) const {
    // Goes out before the gems are added, unlike the coins' event, so a listener still finds the
    // old balance.
    EventBus::Broadcast(GameEvents::CountHardAnim);
    Money::hardMoney->Add(amount);
    money::ShowCollected(TopBarState::HardMoney, amount, count);
}
void BonusAddHardMoney::GetBonus() {
    Give(GetShowedAmount());
    SendBonus(GetUniqueKey(), true);
}
void BonusAddHardMoney::GetMulitipliedBonus() {
    Give(static_cast<int>(GetBonusMultiplier() * static_cast<float>(GetShowedAmount())));
    SendBonusReward(GetUniqueKey(), true);
}

BonusLook BonusAddHardMoney::GetLook() {
    return {.icon = RewardsIcoContainer::LoadFromResources().hardMoney,
            .amount = fmt::format("x{}", GetShowedAmount()),
            .term = "Rewards/Gems"};
}

// At the default rate of 60, 10 energy are worth 600 coins.
int BonusEnergy::GetBonusValue() { return count * BonusesBase::LoadFromResources().energyToZubosExchangeRate; }

void BonusEnergy::ClaimBonus(int amount) {
    EventBus::Broadcast(GameEvents::CountEnergyAnim);
    money::GameEnergy::AddEnergy(amount);
    // The amount is passed for both numbers, without the thinning out that coins get.
    money::ShowCollected(TopBarState::Energy, amount, amount);
}

BonusLook BonusEnergy::GetLook() {
    return {.icon = RewardsIcoContainer::LoadFromResources().energy,
            .amount = fmt::format("+{}", GetShowedAmount()),
            .term = "Rewards/Energy"};
}

}
