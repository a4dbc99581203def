#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/data/record_types.h"

namespace engine {
class Object;
class Sprite;
}

namespace game::rewards {

class BonusPopup;
class KeptFields;

// What a card shows of a reward.
struct BonusLook {
    const engine::Sprite* icon = nullptr;
    const engine::Object* islet = nullptr;  // a place or a skin is shown as a toy, not as a sign
    std::string amount = {};  // "x500"; empty for what comes once
    std::string term = {};    // the key of its name; empty for what needs none
};

// One reward, of whatever kind. Calendar, roulette, gifts, the pass and events list theirs in the data, and give any:
//
//     <BonusAddZubos count="500"/> <BonusGift> <bonuses> <BonusEnergy count="1"/> ... </bonuses> </BonusGift>
//
//     bonus->Claim([day] { SaveAsTaken(day); });
//
// To add a kind: a class here, a line in register_rewards.cpp. The numbers of a listed reward stay as they are for the
// run: what changes is the adjusted amount.
class BaseBonus : public std::enable_shared_from_this<BaseBonus> {
public:
    virtual ~BaseBonus() = default;

    // Gives it, at once; the second one after a film, which kinds without a doubled form don't tell apart.
    virtual void GetBonus() = 0;
    virtual void GetMulitipliedBonus() { GetBonus(); }
    virtual bool HasDoubleBonus() const { return false; }  // reason enough to offer the film
    virtual float GetBonusMultiplier() const { return 2; }
    virtual int GetBonusValue() { return 0; }  // in coins
    virtual bool IsMoney() const { return false; }

    virtual bool IsCanClaimReward() const { return true; }  // false once there is nothing left to give
    virtual bool ComesOnce() const { return false; }        // a skin, a place: the roulette doesn't offer it twice,
    virtual bool IsWorthOffering() const { return IsCanClaimReward(); }  // nor if it makes no sense for this player
    // Prizes grow with the player; those of the roulette with the difficulty, too.
    virtual void AdjustAmountToSkinsOpened() {}
    virtual void ChangeBonusValue(int /*additionalSkinsOpened*/, float /*rewardsMultiplier*/) {}
    virtual std::string GetUniqueKey() const = 0;           // equal for rewards whose amounts can be added up
    virtual BonusLook GetLook() = 0;

    // Only a gift opens a pop-up; null means that the reward has been given.
    virtual BonusPopup* TryShowBonusPopup(bool withSound = true);
    // Gives it one way or the other. `then` runs in the frame in which the player has it, whatever has become of the pop-up:
    // there it is marked as taken, so that both are saved or neither.
    void Claim(const std::function<void()>& then = {}, bool withSound = true);
    // For what is paid or marked as taken already, in this frame: it can't be lost while the pop-up is open.
    void ClaimPaid(const std::function<void()>& then = {}, bool withSound = true);
    // What has to be stored to give it at another start.
    virtual void Keep(KeptFields& /*kept*/) {}
};

using Bonuses = std::vector<std::shared_ptr<BaseBonus>>;

// Rewards that are so and so many of something.
class CountedBonus : public BaseBonus {
public:
    static void Describe(engine::Fields<CountedBonus>& fields);

    int amount() const { return count; }
    int GetShowedAmount() const { return adjustedCount.value_or(count); }  // what the card shows, and a plain claim gives
    void SetAdjustedCount(int value) { adjustedCount = value; }
    void Keep(KeptFields& kept) override;

    // The authored amount times a factor that grows with the share of opened skins, in hundreds.
    int GetCountByOpenedSkinsCount(float minMultiplier, float maxMultiplier) const;

protected:
    CountedBonus() = default;
    explicit CountedBonus(int count) : count(count) {}

    int count = 1;

private:
    std::optional<int> adjustedCount;
};

}
