#pragma once

#include <string>

#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"

namespace game::rounds {

// On a text: how many holes the player has eaten, or how many are left. The object's name stands before the number.
class SetRoyalBattleKills : public engine::Component {
public:
    static void Describe(engine::Fields<SetRoyalBattleKills>& fields) {
        fields("eventName", &SetRoyalBattleKills::eventName).Required();
    }

    void OnCreated() override;
    void OnStarted() override;

private:
    void ShowNumber(int number);
    engine::Routine CountEnemies();

    std::string eventName;  // one of the two for royal battles in GameEvents
};

}
