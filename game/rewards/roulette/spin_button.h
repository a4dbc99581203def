#pragma once

#include "engine/objects/component_type.h"
#include "game/rewards/roulette/roulette_cycle.h"

namespace engine {
class Button;
class Text;
}

namespace game::rewards {

inline engine::EnumNames<SpinType> NamesOf(SpinType) {
    return {{"Free", SpinType::Free}, {"Reward", SpinType::Reward}, {"Hard", SpinType::Hard}};
}

// One of the three spins: to be had now, later, or done with a check mark.
class SpinButton : public engine::Component {
public:
    SpinType spinType() const { return _spinType; }
    engine::Button& button() const { return *activeButton; }
    // `isBusy`: the roulette turns. What can be pressed then comes after it.
    void UpdateVisual(SpinType next, bool isBusy);

    static void Describe(engine::Fields<SpinButton>& fields);

private:
    SpinType _spinType = SpinType::Free;
    engine::Ref<engine::Object> offer;  // the button, or why it can't be had
    engine::Ref<engine::Button> activeButton;
    engine::Ref<engine::Object> lockedButton;
    engine::Ref<engine::Object> doneImg;
    std::vector<engine::Ref<engine::Text>> priceTexts;
};

}
