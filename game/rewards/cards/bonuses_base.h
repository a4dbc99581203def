#pragma once

#include <vector>

#include "engine/data/resources.h"

namespace game::rewards {

class BaseBonus;

// What rewards are worth, and how prizes grow.
class BonusesBase : public engine::Asset {
public:
    static constexpr const char* resource = "BonusesBase";
    static const BonusesBase& LoadFromResources() { return *engine::Resources::Load<BonusesBase>(); }
    static void Describe(engine::Fields<BonusesBase>& fields);

    engine::Curve coefficientCurve;       // by amount: the share that every further skin adds to each full hundred
    int maxDoubleRewardAmount = 5000;     // in coins: what is worth more is never doubled
    int energyToZubosExchangeRate = 60;
    int hardToZubosExchangeRate = 100;
};

// By how much a film multiplies.
class BonusAddMultipliersDataContainer : public engine::Asset {
public:
    static constexpr const char* resource = "BonusAddMultipliersDataContainer";
    static const BonusAddMultipliersDataContainer& LoadFromResources() {
        return *engine::Resources::Load<BonusAddMultipliersDataContainer>();
    }
    static void Describe(engine::Fields<BonusAddMultipliersDataContainer>& fields);

    // False, and 1, for what is never multiplied.
    bool TryGetSoftMoneyMultiplier(int amount, float& multiplier) const;
    bool TryGetHardMoneyMultiplier(int amount, float& multiplier) const;
    // The largest one among them.
    bool TryGetMultiplierForBonus(const std::vector<std::shared_ptr<BaseBonus>>& rewards, float& multiplier) const;

    int maxSoftValueToGetMultipliedBonus() const { return _maxSoftValueToGetBonus; }

private:
    struct BonusAddMultiplierData {
        int amountStart = 0;  // counts above it
        float multiplier = 1;
        static void Describe(engine::Fields<BonusAddMultiplierData>& fields);
    };
    static bool TryGet(const std::vector<BonusAddMultiplierData>& table, int limit, int amount, float& multiplier);

    std::vector<BonusAddMultiplierData> _softMultipliersData;  // rising
    std::vector<BonusAddMultiplierData> _hardMultipliersData;
    int _maxSoftValueToGetBonus = 0;
    int _maxHardValueToGetBonus = 0;
};

struct BonusExtension {
    // An amount that grows by whole hundreds with each skin after the first.
    static int GetNewBonusValue(int amount, int additionalSkinsOpened);
    static int AdditionalSkinsOpened();
};

}
