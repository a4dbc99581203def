#pragma once

#include "game/rewards/cards/base_bonus.h"
#include "game/shell/names/booster_type.h"

namespace game::rewards {

// Boosters of a type. As long as that is closed, another one stands in for it.
class BonusAddBooster final : public CountedBonus {
public:
    BonusAddBooster() = default;
    BonusAddBooster(shell::BoosterType type, int count) : CountedBonus(count), type(type) {}
    static void Describe(engine::Fields<BonusAddBooster>& fields);

    void GetBonus() override;
    void GetMulitipliedBonus() override;
    bool HasDoubleBonus() const override { return count <= MULTIPLIER_LIMIT; }
    int GetBonusValue() override;
    void AdjustAmountToSkinsOpened() override;
    void ChangeBonusValue(int additionalSkinsOpened, float rewardsMultiplier) override;
    std::string GetUniqueKey() const override;
    BonusLook GetLook() override;
    void Keep(KeptFields& kept) override;

    // Settles which type it is, once in a run: what was shown is what arrives.
    shell::BoosterType SetType();

private:
    static constexpr int MULTIPLIER = 2;
    static constexpr int MULTIPLIER_LIMIT = 3;

    int Estimate();  // of one, in coins
    int CountWith(int additionalSkinsOpened);
    void Give(int amount);

    shell::BoosterType type{};
    bool _isTypeSetCorrect = false;
};

}
