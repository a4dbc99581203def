#pragma once

#include <vector>

#include "engine/objects/component_type.h"
#include "game/rounds/resettable.h"

namespace game::powers {

class ActivateBoosterButton;

// Where the buttons of the boosters stand that the player has taken along. Each round makes them anew.
class CreateBoosters : public engine::Component, public rounds::IResettableActor {
public:
    static void Describe(engine::Fields<CreateBoosters>& fields);

    int resetPriority() const override { return -5; }
    int postResetPriority() const override { return 25; }
    void ResetActor() override { DestroyBoosterViews(); }
    void PostResetActor() override { InitBoosters(); }

    void OnStarted() override;

private:
    void InitBoosters();
    void ShowBoosters();         // with the first tap
    void DestroyBoosterViews();  // what is at work ends with them

    engine::Ref<engine::Object> _button;  // template
    std::vector<engine::Ref<ActivateBoosterButton>> _boostersButtons;
};

}
