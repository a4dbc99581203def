#pragma once

#include "engine/flow/routine.h"
#include "engine/maths/color.h"
#include "engine/objects/component_type.h"

namespace engine {
class Text;
}

namespace game::money {

// The energy of the top bar, "3/5", with the time to the next unit beside it.
class EnergyView : public engine::Component {
public:
    static EnergyView* Current() { return current.Get(); }
    void UpdateEnergyState();
    void UpdateText(int amount);  // also while energy flies there
    void OpenEnergyPopup();       // unless it is full

    static void Describe(engine::Fields<EnergyView>& fields);
    void OnCreated() override;
    void OnEnabled() override;

private:
    engine::Routine CountDown();

    inline static engine::Ref<EnergyView> current;
    engine::Ref<engine::Text> _energyText;
    engine::Ref<engine::Text> _timer;
    engine::Color _overfillEnergyTextColor{1};
    float _smallTextSize = 26;
};

}
