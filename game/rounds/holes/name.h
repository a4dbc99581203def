#pragma once

#include <vector>

#include "game/rounds/display/world_text.h"

namespace game::rounds {

class HoleLabel;

// Who a hole is, and its level, on its label.
class Name : public WorldText {
public:
    static void Describe(engine::Fields<Name>& fields);

    void UpdateName();
    void Jump();        // look here
    HoleLabel* View();  // null without a round's display

    void OnStarted() override;

private:
    std::vector<engine::Color> colorList;  // one of them is drawn for the text
};

}
