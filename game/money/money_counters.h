#pragma once

#include <string>

#include "engine/objects/component_type.h"
#include "game/money/money.h"

namespace engine {
class Text;
}

namespace game::money {

// 999999, then 1M, 1.2M: what has room beside a coin.
std::string ShortAmount(int amount);

// Coins or gems, wherever they are shown. What is given counts up as its icons arrive.
class MoneyCounter : public engine::Component {
public:
    static void Describe(engine::Fields<MoneyCounter>&) {}
    void OnCreated() override;
    void OnEnabled() override;

protected:
    virtual Wallet& Balance() const = 0;

private:
    void Refresh();

    engine::Ref<engine::Text> text;
};

class ShowZubos final : public MoneyCounter {
public:
    void OnEnabled() override;

private:
    Wallet& Balance() const override { return *Money::softMoney; }
    void Bounce();
};

class ShowHardMoney final : public MoneyCounter {
    Wallet& Balance() const override { return *Money::hardMoney; }
};

// The stars of one place.
class ShowCurrentLocationStarsCount : public engine::Component {
public:
    void SetLocationCount(int mapId);

    static void Describe(engine::Fields<ShowCurrentLocationStarsCount>&) {}

    // Places lie above this room, in game/progress, which answers for the one that the menu shows.
    inline static int (*currentMap)() = [] { return 0; };
    void OnEnabled() override { SetLocationCount(currentMap()); }
};

}
