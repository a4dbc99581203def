/*
 * Carries out the script lines that change a running round or start a tutorial. Grow and Meet find
 * the holes through LocalInformation, by way of two helpers that throw a Failure when there is no
 * round or no such rival, so that nothing has been changed by then. PlayTutorial takes one of
 * three ways: the controller of the shell, the defaults of the first tutorial, or a level of the
 * older one looked up by its mode.
 */
#include "apps/playtest/staging.h"

#include <cmath>
#include <ranges>
#include <vector>

#include "game/modes/tutorial/first_tutorial.h"
#include "game/modes/tutorial/tutorial_handlers.h"
#include "game/modes/tutorial/tutorial_levels.h"
#include "game/rounds/holes/enemy.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"
#include "game/shell/tutorial/first_tutorial_prefs.h"
#include "game/shell/tutorial/tutorial_controller.h"
#include "utilities/types/enum_name.h"

namespace playtest {

using game::rounds::Enemy;
using game::rounds::LocalInformation;

namespace {

game::rounds::PlayerControl& PlayersHole() {
    if (!LocalInformation::player) throw Failure("no round is played");
    return *LocalInformation::player;
}

// The last one of the round is the fastest, and comes first here.
Enemy& Rival(std::size_t index) {
    std::vector<Enemy*> inPlay;
    for (const auto& each : LocalInformation::round.enemies | std::views::reverse) {
        // A place in the list may be empty, and a rival may be dead or inactive. Only the others
        // count, so the same index can mean another rival later in the round.
        if (each && each->isAlive && each->object.IsActive()) inPlay.push_back(each.Get());
    }
    if (index >= inPlay.size()) throw Failure("there is no such rival");
    return *inPlay[index];
}

}

void Grow(const Line& line) {
    game::rounds::PlayerControl& hole = PlayersHole();
    if (line.words.size() > 2) hole.transform.SetLocalPosition({Number(line, 2), 0, Number(line, 3)});
    hole.FakeLevelUp(static_cast<int>(Number(line, 1)));
}

void Meet(const Line& line) {
    const engine::Vec3 player = PlayersHole().transform.Position();
    const game::rounds::Round& round = LocalInformation::round;
    const bool isBySide = Word(line, 2) == "from";
    // The rival's number is the optional last word: the fifth in "meet 2 10 0 1", the sixth in
    // "meet 2 from 3 30 1". It counts from 1; a 0 wraps around to a huge index, which Rival
    // refuses.
    const std::size_t last = isBySide ? 5 : 4;
    Enemy& rival = Rival(line.words.size() > last ? static_cast<std::size_t>(Number(line, last)) - 1 : 0);
    const int wanted = round.playerLevel() + static_cast<int>(Number(line, 1));
    // The script's level is relative to the player's, but the call takes a step from the rival's
    // own: with the player on 5, "meet 2" wants 7, and a rival on 4 gets 3.
    rival.FakeLvLUp(wanted - round.enemiesLevels.Get(rival));
    // In eighths of a turn from the z axis towards x. "from 3 30" is 135 degrees, so about 21
    // along x and -21 along z.
    const double angle = isBySide ? Number(line, 3) * glm::quarter_pi<double>() : 0;
    const engine::Vec3 beside = isBySide ? engine::Vec3(std::sin(angle), 0, std::cos(angle)) * static_cast<float>(Number(line, 4))
                                         : engine::Vec3(Number(line, 2), 0, Number(line, 3));
    rival.transform.SetPosition(player + beside);
}

void PlayTutorial(const Line& line) {
    game::shell::TutorialController* const tutorial = game::shell::ContextHUB<game::shell::TutorialController>::TryGet();
    if (Word(line, 1) == "on" && tutorial) {
        tutorial->isTutorialActive = true;
        return tutorial->Start();
    }
    if (Word(line, 1) == "five") return game::modes::FirstTutorialHandler::UpdateDefaultParameters();
    // As a level of the older tutorial, which has one for each mode: so it also ends as one.
    const auto mode = utilities::types::ValueNamed<game::shell::GameModeTypes>("Tutorial" + Word(line, 1));
    game::shell::FirstTutorialPrefs::isEnabled.Set(true);
    game::modes::TutorialLevels& levels = *game::modes::TutorialLevels::OfPlayer();
    // The first level of that mode is played. An unknown name leaves mode empty, so the loop never
    // runs and the Failure below tells of it.
    for (int level = 0; mode && level < levels.Count(); ++level) {
        if (levels.GetMode(level).mode != *mode) continue;
        levels.Select(true);
        return game::modes::PlayLevelTutorial(level);
    }
    throw Failure("there is no tutorial for " + line.words[1]);
}

}
