#pragma once

#include <algorithm>
#include <vector>

#include "engine/application/shared_state.h"
#include "engine/events/event.h"
#include "engine/storage/preferences.h"

namespace game::money {

// A balance of the player's. The preferences hold it and nothing else does, so it is right whenever it is asked,
// whatever flies across the screen meanwhile.
//
// What something costs is taken by Pay (game/money/price.h).
//
//     Money::softMoney->onUpdateCount.Add(this, &CoinCounter::Show);  // ends with the component
class Wallet {
public:
    virtual ~Wallet() = default;

    int count() const { return saved.Get(); }
    bool IsHave(int amount) const { return count() >= amount; }

    void Add(int amount) { SetAmount(CountAfter(amount)); }
    virtual void Spend(int amount) = 0;  // refuses nothing: Pay looks first whether the player has it
    virtual void SetAmount(int amount) = 0;

    // Whoever shows the balance hears the new one.
    engine::Event<int> onUpdateCount;

    // What counters say: less than the balance, while some of it still flies to them. It may be spent already.
    int shown() const { return std::max(count() - flying, 0); }
    void AddFlying(int more);  // fewer, as they arrive
    engine::Event<> onShown;

protected:
    explicit Wallet(engine::Preference<int> saved) : saved(saved) {}
    int CountAfter(std::int64_t change) const;  // never below 0, and ends at the largest number
    void Save(int amount);

private:
    engine::Preference<int> saved;
    int flying = 0;
};

// Coins, called Zubos in older saves. Prices are asked anew by whoever changes it; see GameEvents::UpdatePrice.
class SoftMoney final : public Wallet {
public:
    SoftMoney();
    void Spend(int amount) override;
    void SetAmount(int amount) override;

    engine::Event<int> onSpend;  // how much: some medals count it

    // What each of so many flying coins is worth. The first one has what can't be shared out.
    static std::vector<int> CreateZubos(int zubosCount, int price);
};

// Gems. All prices are asked anew whenever it changes.
class HardMoney final : public Wallet {
public:
    HardMoney();
    bool CheckIsHave(int amount) const { return IsHave(amount); }
    void Spend(int amount) override;
    void SetAmount(int amount) override;
};

struct Money {
    inline static engine::SharedState<SoftMoney> softMoney;
    inline static engine::SharedState<HardMoney> hardMoney;
};

}
