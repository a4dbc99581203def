/*
 * Works out how far a reward may be multiplied and how prizes grow with opened skins. The
 * multiplier tables are searched by amount, one for coins and one for gems, and
 * TryGetMultiplierForBonus combines the results for a whole set of rewards. Growth is separate:
 * BonusExtension reads a share from the curve in BonusesBase and adds whole hundreds for each
 * further skin.
 */
#include "game/rewards/cards/bonuses_base.h"

#include <algorithm>
#include <cmath>

#include "game/rewards/cards/bonus_add_booster.h"
#include "game/rewards/cards/money_bonuses.h"
#include "game/skins/skins_data_base.h"

namespace game::rewards {

void BonusesBase::Describe(engine::Fields<BonusesBase>& fields) {
    fields("coefficientCurve", &BonusesBase::coefficientCurve).Required();
    fields("maxDoubleRewardAmount", &BonusesBase::maxDoubleRewardAmount).Range(0, 1'000'000);
    fields("energyToZubosExchangeRate", &BonusesBase::energyToZubosExchangeRate).Range(0, 10'000);
    fields("hardToZubosExchangeRate", &BonusesBase::hardToZubosExchangeRate).Range(0, 10'000);
}

void BonusAddMultipliersDataContainer::BonusAddMultiplierData::Describe(engine::Fields<BonusAddMultiplierData>& fields) {
    fields("amountStart", &BonusAddMultiplierData::amountStart);
    fields("multiplier", &BonusAddMultiplierData::multiplier).Range(1, 100);
}

void BonusAddMultipliersDataContainer::Describe(engine::Fields<BonusAddMultipliersDataContainer>& fields) {
    using Self = BonusAddMultipliersDataContainer;
    fields("softMultipliersData", &Self::_softMultipliersData);
    fields("hardMultipliersData", &Self::_hardMultipliersData);
    fields("maxSoftValueToGetBonus", &Self::_maxSoftValueToGetBonus);
    fields("maxHardValueToGetBonus", &Self::_maxHardValueToGetBonus);
}

bool BonusAddMultipliersDataContainer::TryGet(const std::vector<BonusAddMultiplierData>& table, int limit, int amount,
                                              float& multiplier) {
    multiplier = 1;
    // The limit itself still counts as allowed. The multiplier has already been reset to 1, so
    // callers may use it even after false.
    if (table.empty() || amount > limit || amount < table.front().amountStart) return false;
    for (const BonusAddMultiplierData& step : table) {
        // The last step strictly below the amount wins, which is why the table must rise. With
        // steps 0 for x3 and 1000 for x2, an amount of 1000 still gets x3, and 1001 gets x2.
        if (step.amountStart < amount) multiplier = step.multiplier;
    }
    return true;
}

bool BonusAddMultipliersDataContainer::TryGetSoftMoneyMultiplier(int amount, float& multiplier) const {
    return TryGet(_softMultipliersData, _maxSoftValueToGetBonus, amount, multiplier);
}
bool BonusAddMultipliersDataContainer::TryGetHardMoneyMultiplier(int amount, float& multiplier) const {
    return TryGet(_hardMultipliersData, _maxHardValueToGetBonus, amount, multiplier);
}

bool BonusAddMultipliersDataContainer::TryGetMultiplierForBonus(const Bonuses& rewards, float& multiplier) const {
    multiplier = 1;
    bool isFound = false;
    // Only coins, gems and boosters are considered. Other kinds, including a nested gift, add
    // nothing to the result.
    for (const auto& reward : rewards) {
        float own = 1;
        bool hasOwn = false;
        if (const auto* const coins = dynamic_cast<const BonusAddZubos*>(reward.get())) {
            hasOwn = TryGetSoftMoneyMultiplier(coins->amount(), own);
        } else if (const auto* const gems = dynamic_cast<const BonusAddHardMoney*>(reward.get())) {
            hasOwn = TryGetHardMoneyMultiplier(gems->amount(), own);
        } else if (dynamic_cast<const BonusAddBooster*>(reward.get())) {
            hasOwn = reward->HasDoubleBonus();
            if (hasOwn) own = reward->GetBonusMultiplier();
        }
        if (!hasOwn) continue;
        // Coins at x2 beside gems at x3 give 3. This is the figure for display; on a claim, coins
        // and gems each look up their own multiplier again.
        multiplier = std::max(multiplier, own);
        isFound = true;
    }
    return isFound;
}

int BonusExtension::GetNewBonusValue(int amount, int additionalSkinsOpened) {
    const float share = BonusesBase::LoadFromResources().coefficientCurve.At(static_cast<float>(amount));
    // The integer division drops the partial hundred, and floor drops the partial step. For 1250
    // with a share of 0.25 and two further skins: 12 hundreds give 3, so 2 * 3 * 100 is added,
    // making 1850. Amounts below 100 never grow.
    return amount + additionalSkinsOpened * static_cast<int>(std::floor(share * static_cast<float>(amount / 100))) * 100;
}

// With a single skin opened this is 0, and amounts stay as authored.
int BonusExtension::AdditionalSkinsOpened() { return skins::SkinsDataBase::LoadFromResources().GetOpenedCount() - 1; }

}
