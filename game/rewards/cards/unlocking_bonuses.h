#pragma once

#include "game/rewards/cards/base_bonus.h"
#include "game/shell/names/locations.h"

// Rewards that come once. The roulette draws none that is there already.
namespace game::rewards {

class BonusOpenSkin final : public BaseBonus {
public:
    static void Describe(engine::Fields<BonusOpenSkin>& fields);

    void GetBonus() override;
    bool ComesOnce() const override { return true; }
    bool IsCanClaimReward() const override;
    std::string GetUniqueKey() const override;
    BonusLook GetLook() override;
    void Keep(KeptFields& kept) override;

private:
    int skinId = 0;
};

// The next level of a skin, owned or not.
class BonusAddSkinLevel final : public BaseBonus {
public:
    BonusAddSkinLevel() = default;
    explicit BonusAddSkinLevel(int skinId) : skinID(skinId) {}
    static void Describe(engine::Fields<BonusAddSkinLevel>& fields);

    void GetBonus() override;
    bool ComesOnce() const override { return true; }
    bool IsWorthOffering() const override;  // to those who own it and haven't taken it far
    std::string GetUniqueKey() const override;
    BonusLook GetLook() override;
    void Keep(KeptFields& kept) override;

private:
    int skinID = 0;
};

// The islet and the name of a place.
BonusLook LookOfLocation(shell::Locations location);

class BonusAddSkinLocation final : public BaseBonus {
public:
    static void Describe(engine::Fields<BonusAddSkinLocation>& fields);

    void GetBonus() override;
    bool ComesOnce() const override { return true; }
    bool IsCanClaimReward() const override;  // a place that isn't in play yet can't be won either
    std::string GetUniqueKey() const override;
    BonusLook GetLook() override { return LookOfLocation(location); }
    void Keep(KeptFields& kept) override;

private:
    int MapId() const;

    shell::Locations location = shell::Locations::Farm;
};

}
