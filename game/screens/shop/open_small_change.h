#pragma once

#include "game/shell/windows/base_button_listener.h"

namespace game::screens {

// On the coins and gems of the top bar: to where gems become coins, over the map and over windows.
class OpenSmallChange : public shell::BaseButtonListener {
public:
    static void Describe(engine::Fields<OpenSmallChange>&) {}

protected:
    void OnClick() override;
};

}
