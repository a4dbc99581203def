/*
 * Declares a shop card that keeps a coin and a gem amount next to the reward they buy.
 */
#pragma once

#include <memory>

#include "engine/objects/component_type.h"
#include "game/money/price.h"

namespace engine {
class Button;
class Text;
}
namespace game::rewards {
class BaseBonus;
}

namespace game::screens {

class SkinPrice;

// Sells one reward for coins, gems or both.
class BuyItemCard : public engine::Component {
public:
    void TryBuy();

    static void Describe(engine::Fields<BuyItemCard>& fields);
    void OnEnabled() override;

private:
    // Built afresh from both fields, so what is shown, tested for affordability and paid is the
    // same pair.
    money::Price Price() const { return {_priceSoft, _priceHard}; }
    void UpdateView();

    int _priceSoft = 0;  // 0: costs none of them
    int _priceHard = 0;
    std::shared_ptr<rewards::BaseBonus> _item;
    engine::Ref<engine::Text> _amountText;
    engine::Ref<SkinPrice> price;
    engine::Ref<engine::Button> buyButton;
};

}
