#pragma once

#include "engine/objects/component_type.h"

namespace game::start {

// On the buttons that lead to the selected level: <call operation="ShowLevelPregame.DoOpenPregame"/>
class ShowLevelPregame : public engine::Component {
public:
    static void Describe(engine::Fields<ShowLevelPregame>& fields);
    void DoOpenPregame();
};

}
