#pragma once

#include <map>
#include <string>

#include "engine/data/resources.h"
#include "engine/interface/sprite.h"
#include "game/shell/names/mode_types.h"

namespace game::shell {

// How the modes present themselves on menus, windows and the display of a round.
class GameModes : public engine::Asset {
public:
    struct Look {
        engine::Sprite* icon = nullptr;
        std::string name;  // terms
        std::string description;
        std::string counts = "Result/Points";  // what the board lists

        static void Describe(engine::Fields<Look>& fields);
    };

    static constexpr const char* resource = "GameModes";
    static void Describe(engine::Fields<GameModes>& fields);

    static const Look& LookOf(GameModeTypes mode);  // empty for modes that no screen names

private:
    std::map<GameModeTypes, Look> modes;
};

}
