/*
 * Defines the three counted rewards a player can be given: coins, gems and energy. Each takes its
 * amount from CountedBonus, hands it over in GetBonus, and has a larger payout in
 * GetMulitipliedBonus. Coins and gems override GetBonusMultiplier, while energy doubles the shown
 * amount in place.
 */
#pragma once

#include "game/rewards/cards/base_bonus.h"

namespace game::rewards {

// Coins. They are in the wallet at once, and fly to the counter one after another.
class BonusAddZubos final : public CountedBonus {
public:
    BonusAddZubos() = default;
    explicit BonusAddZubos(int count, std::string name = {}) : CountedBonus(count), name(std::move(name)) {}
    static void Describe(engine::Fields<BonusAddZubos>& fields);

    // Takes the amount directly and needs no reward object, so neither the stored count nor the
    // name plays a part here.
    static void GetBonus(int amount);

    void GetBonus() override;
    void GetMulitipliedBonus() override;
    bool HasDoubleBonus() const override { return true; }
    float GetBonusMultiplier() const override;
    int GetBonusValue() override { return GetShowedAmount(); }
    bool IsMoney() const override { return true; }
    void AdjustAmountToSkinsOpened() override;
    void ChangeBonusValue(int additionalSkinsOpened, float rewardsMultiplier) override;
    // The key holds neither count nor name, so coin rewards of different sizes share it.
    std::string GetUniqueKey() const override { return "BonusAddZubos"; }
    BonusLook GetLook() override;

private:
    std::string name;  // for the analytics
};

// Gems.
class BonusAddHardMoney final : public CountedBonus {
public:
    BonusAddHardMoney() = default;
    explicit BonusAddHardMoney(int count) : CountedBonus(count) {}
    void GetBonus() override;
    void GetMulitipliedBonus() override;
    bool HasDoubleBonus() const override { return true; }
    float GetBonusMultiplier() const override;
    int GetBonusValue() override;
    bool IsMoney() const override { return true; }
    std::string GetUniqueKey() const override { return "BonusAddHardMoney"; }
    BonusLook GetLook() override;

private:
    void Give(int amount) const;
};

class BonusEnergy final : public CountedBonus {
public:
    BonusEnergy() = default;
    explicit BonusEnergy(int count) : CountedBonus(count) {}
    void GetBonus() override { ClaimBonus(GetShowedAmount()); }
    // Doubles what is shown, not a separately stored count: with 3 on the card, ClaimBonus gets 6.
    // Change the factor here, as this class doesn't override GetBonusMultiplier.
    void GetMulitipliedBonus() override { ClaimBonus(2 * GetShowedAmount()); }
    bool HasDoubleBonus() const override { return true; }
    int GetBonusValue() override;
    std::string GetUniqueKey() const override { return "BonusEnergy"; }
    BonusLook GetLook() override;

private:
    static void ClaimBonus(int amount);
};

}
