#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/data/resources.h"
#include "game/rounds/rules/mode_handler.h"
#include "game/rounds/rules/mode_parameters.h"
#include "game/shell/names/locations.h"

namespace engine {
class Band;
}

namespace game::shell {
class PrefabsContainer;
class SoundsContainer;
}

namespace game::rounds {

// A place's settings: what each size level is worth, the templates and sounds of its rounds, its modes.
// Tables are indexed by level, and all of one place cover the same levels. LocalInformation::round.place is the one that is
// played.
class GameController : public engine::Asset {
public:
    static void Describe(engine::Fields<GameController>& fields);
    void Validate(std::vector<std::string>& problems) const override;

    // For a mode that the place doesn't have, another one.
    const BaseGameModeParameters& GetStoryMode(shell::GameModeTypes mode) const;
    bool IsInStory() const { return !storyModes.empty(); }  // else only events visit it

    shell::Locations location = shell::Locations::Farm;
    shell::SoundsContainer* soundsContainer = nullptr;
    shell::PrefabsContainer* prefabsContainer = nullptr;
    engine::Band* band = nullptr;  // plays the music of all modes there

    bool isLarge = true;   // rivals have other speeds on small maps
    bool isTurned = true;  // anew for each round, unless it looks right from one side only
    // Of many rivals, units a second: the first is the slowest, and each next one faster by the same step.
    float enemySpeedFrom = 1;
    float enemySpeedRange = 15;

    std::vector<float> fieldOfViewLandscape;  // degrees
    std::vector<float> fieldOfViewPortrait;
    float playerStartSpeed = 10;  // units a second
    float holeSizeUpKoef = 1;     // on the size of every level above the first
    float holeSpeedUpKoef = 1;    // on the speed, at each level-up
    std::vector<int> scoreEatFood;
    std::vector<int> scoreEatEnemy;
    std::vector<int> scoreInLevel;     // the score at which a hole leaves the level
    std::vector<float> levelsLimits;   // a hole's scale, and the size from which an object is of the level
    std::vector<engine::Color> rivalsHues;  // one for each, so that they can be told apart in the same skin

    // One rival begins beside the player, at most so many units away to each side, but not closer than so many sizes of
    // both: legs, ears and names need room, too.
    static constexpr int nextTo = 10;
    static constexpr float roomBetween = 2.6f;

private:
    std::map<shell::GameModeTypes, std::unique_ptr<BaseGameModeParameters>> storyModes;
};

}
