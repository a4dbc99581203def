#pragma once

#include <vector>

#include "game/rounds/display/world_text.h"
#include "game/rounds/holes/rivalry.h"

namespace game::rounds {

// Over a hole: who it is, and its level, with a sign over a rival that tells who of the two swallows the other. Where names
// would lie on each other, that of a rival who can swallow the player stays, and else the one farther from him; the other one
// fades. His own also does over a rival's pit, which it would seem to name.
class Name : public WorldText {
public:
    static void Describe(engine::Fields<Name>& fields);

    void UpdateName();
    void Jump();  // what it says is good news

    void OnStarted() override;
    void OnLateFrame() override;

private:
    Rivalry ShowStrength();
    void KeepOffRivals();

    std::vector<engine::Color> colorList;  // one of them is drawn for the text
};

}
