#pragma once

#include "engine/events/event.h"
#include "engine/flow/routine.h"
#include "engine/maths/color.h"
#include "engine/objects/component_type.h"

namespace engine {
class Text;
}

namespace game::money {

// The player's energy, "3/5", with the time to the next unit beside it.
class EnergyView : public engine::Component {
public:
    inline static engine::Event<int> arriving;  // how much is there already, while some still flies

    void UpdateEnergyState();
    void UpdateText(int amount);
    void OpenEnergyPopup();       // unless it is full

    static void Describe(engine::Fields<EnergyView>& fields);
    void OnEnabled() override;

private:
    engine::Routine CountDown();

    engine::Ref<engine::Text> _energyText;
    engine::Ref<engine::Text> _timer;
    engine::Color _overfillEnergyTextColor{1};
    float _smallTextSize = 26;
};

}
