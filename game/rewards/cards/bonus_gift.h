#pragma once

#include "game/rewards/cards/base_bonus.h"
#include "game/rewards/cards/rewards_ico_container.h"

namespace game::rewards {

// Several rewards at once, which are taken in a pop-up. They keep their authored amounts.
class BonusGift final : public BaseBonus {
public:
    BonusGift() = default;
    explicit BonusGift(Bonuses bonuses) : _bonuses(std::move(bonuses)) {}
    static void Describe(engine::Fields<BonusGift>& fields);

    const Bonuses& bonuses() const { return _bonuses; }
    bool offersFilm = true;  // that doubles it

    // Without a pop-up, each of them once.
    void GetBonus() override;
    void GetMulitipliedBonus() override;
    bool HasDoubleBonus() const override;
    std::string GetUniqueKey() const override { return "BonusGift"; }
    BonusLook GetLook() override;
    void Keep(KeptFields& kept) override;
    BonusPopup* TryShowBonusPopup(bool withSound = true) override;

private:
    Bonuses Claimable() const;  // all, if none would remain

    BonusGiftType type = BonusGiftType::Small;
    Bonuses _bonuses;
};

}
