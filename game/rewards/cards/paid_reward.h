#pragma once

#include <functional>
#include <memory>
#include <vector>

namespace game::rewards {

class BaseBonus;

// A reward that is the player's already, and reaches him a moment later: at the end of a spin, or when he has seen what is in
// the box that a film has opened. Keep stores it in the frame of the payment, so it can't be lost:
//
//     const auto won = PaidReward::Keep(prize);  // with the payment
//     ...
//     won->Claim();                              // its moment
//
// If the moment never comes, as the window went with its scene, he has it a frame later; if the game was killed, from the
// next start on. Where the moment is now, `reward->ClaimPaid()` does both.
class PaidReward : public std::enable_shared_from_this<PaidReward> {
public:
    static std::shared_ptr<PaidReward> Keep(std::shared_ptr<BaseBonus> reward);
    ~PaidReward();
    PaidReward(const PaidReward&) = delete;

    // `then` runs in the frame in which the player has it.
    void Claim(const std::function<void()>& then = {}, bool withSound = true);

    // What was won, and not taken while there was time for it: a present on the map, as soon as nothing else is open there.
    static void HandOver(std::vector<std::shared_ptr<BaseBonus>> won);

    // For a price that is kept until what it was paid for has come: nothing is owed any more.
    void Settle();

    // Gems that wait to be given back.
    static int OwedGems();
    // Once at each start, when all is loaded that can be given.
    static void GiveForgotten();

private:
    PaidReward(std::shared_ptr<BaseBonus> reward, int slot) : reward(std::move(reward)), slot(slot) {}

    std::shared_ptr<BaseBonus> reward;
    int slot;  // where it is stored
    bool isGiven = false;
};

}
