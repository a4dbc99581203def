#pragma once

#include <string>

#include "engine/objects/component_type.h"

namespace game::screens {

// Beside an input field: the player's name on boards and over the hole.
class SavePlayerName : public engine::Component {
public:
    void OnCreated() override;
    void OnStarted() override;

private:
    void OnSaveName(const std::string& text);
};

}
