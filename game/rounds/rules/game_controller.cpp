/*
 * Describes and checks the settings of a place, and picks the rules for its story rounds. Validate
 * holds the tables to one length and to rising values, because a hole's level is used directly as
 * an index into them. levelsLimits gives the length by which the others are measured, and also
 * bounds the levels that the story modes may allow.
 */
#include "game/rounds/rules/game_controller.h"

#include "engine/log/log.h"
#include "engine/sound/audio_clip.h"
#include "game/rounds/local_information.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/sound/sounds_container.h"
#include "utilities/types/enum_name.h"

// Reads the place of the current round, so round.place must be set before this is asked.
bool game::shell::RunInformation::isLargeLocation() const { return rounds::LocalInformation::round.place->isLarge; }

namespace game::rounds {

using utilities::types::EnumName;

void GameController::Describe(engine::Fields<GameController>& fields) {
    fields("location", &GameController::location);
    fields("soundsContainer", &GameController::soundsContainer);
    // Required because BaseGameModeHandler follows this pointer without a check whenever it needs
    // a template.
    fields("prefabsContainer", &GameController::prefabsContainer).Required();
    fields("band", &GameController::band);
    fields("storyModes", &GameController::storyModes);
    fields("isLarge", &GameController::isLarge);
    fields("isTurned", &GameController::isTurned);
    fields("enemySpeedFrom", &GameController::enemySpeedFrom).Range(0, 100);
    fields("enemySpeedRange", &GameController::enemySpeedRange).Range(0, 100);
    fields("fieldOfViewLandscape", &GameController::fieldOfViewLandscape).Required();
    fields("fieldOfViewPortrait", &GameController::fieldOfViewPortrait).Required();
    fields("playerStartSpeed", &GameController::playerStartSpeed).Range(0, 100);
    fields("holeSizeUpKoef", &GameController::holeSizeUpKoef).Range(0.1, 10);
    fields("holeSpeedUpKoef", &GameController::holeSpeedUpKoef).Range(0.1, 10);
    fields("scoreEatFood", &GameController::scoreEatFood).Required();
    fields("scoreEatEnemy", &GameController::scoreEatEnemy).Required();
    fields("scoreInLevel", &GameController::scoreInLevel).Required();
    fields("levelsLimits", &GameController::levelsLimits).Required();
    fields("rivalsHues", &GameController::rivalsHues);
}

void GameController::Validate(std::vector<std::string>& problems) const {
    // `leastStep` is in the table's own units, and a step must be greater than it, not equal.
    const auto check = [&](const char* name, const auto& table, double leastStep) {
        if (table.size() != levelsLimits.size()) problems.push_back(fmt::format("{} has not as many levels as levelsLimits", name));
        for (std::size_t i = 0; i < table.size(); ++i) {
            // The first entry is measured from 0, so it must exceed the least step itself. With
            // 0.5, the sizes 1, 1.6 pass, while 1, 1.4 are reported at level 1.
            if (table[i] - (i > 0 ? table[i - 1] : 0) <= leastStep) problems.push_back(fmt::format("{} hardly rises at level {}", name, i));
        }
    };
    // Holes and views stop gliding 0.1 before their new size, so neighbours must differ by much more.
    check("levelsLimits", levelsLimits, 0.5);
    check("fieldOfViewLandscape", fieldOfViewLandscape, 0.5);
    check("fieldOfViewPortrait", fieldOfViewPortrait, 0.5);
    // Scores are whole numbers, so a least step of 0 asks for a rise of at least 1 and refuses
    // equal neighbours.
    check("scoreEatFood", scoreEatFood, 0);
    check("scoreEatEnemy", scoreEatEnemy, 0);
    check("scoreInLevel", scoreInLevel, 0);
    const int levels = static_cast<int>(levelsLimits.size());
    // Farther than the corner of that square nobody stands.
    if (levels > 0 && roomBetween * levelsLimits[0] > 1.4f * nextTo) {
        // With 10 units to each side the corner is about 14 away. A first size of 5 needs 2.6 * 5
        // = 13 and passes; 5.5 needs 14.3 and is reported.
        problems.push_back(fmt::format("{} begins with holes of {}: none of them finds room beside the player", EnumName(location).ToString(),
                                       levelsLimits[0]));
    }
    for (const auto& [mode, parameters] : storyModes) {
        // Levels count from 0: with 6 of them the last is 5, so a greatest level of 6 is reported,
        // be it the player's or the rivals'.
        if (std::max(parameters->maxPlayerLevel, parameters->maxEnemyLevel) < levels) continue;
        problems.push_back(fmt::format("{} lets holes grow past the last level", EnumName(mode).ToString()));
    }
}

// The result belongs to this asset and is valid only as long as its storyModes are. An empty map
// must throw, since there would be no first entry to fall back on.
const BaseGameModeParameters& GameController::GetStoryMode(shell::GameModeTypes mode) const {
    if (storyModes.empty()) throw std::runtime_error(EnumName(location).ToString() + " has no modes");
    auto found = storyModes.find(mode);
    if (found == storyModes.end()) {
        found = storyModes.begin();
        engine::Log::Error("{} has no mode {}; playing {} instead", EnumName(location).ToString(), EnumName(mode).ToString(),
                           EnumName(found->first).ToString());
    }
    return *found->second;
}

}
