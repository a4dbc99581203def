#include "game/modes/classic.h"

#include "game/rounds/game_manager.h"
#include "tests/game/rounds/round_world.h"

using namespace game::modes;
using game::rounds::LocalInformation;

TEST_CASE("A rival gains three times the food of its victim's level for a rival, and one kill") {
    RoundWorld world;
    game::rounds::Enemy& rival = world.AddRival("Rival", 10);
    game::rounds::BaseGameModeHandler& mode = *game::shell::ApplicationController::run.gameController->modeHandler;
    CHECK(mode.GetScoreByEnemyEatingEnemy(rival, 2) == 10 + 3 * 4);
    mode.OnAddScoreByEnemyEatingEnemy(rival, 2);
    CHECK(LocalInformation::round.enemiesKills.Get(rival) == 1);
    CHECK(mode.GetScoreByEnemyEatingFood(rival, 3, 3) == 22 + 3 * 8);
}

TEST_CASE("The reward grows with the square root of the points") {
    RoundWorld world;
    game::rounds::PlayerControl& player = world.AddPlayer();
    struct Case {
        int points;
        int reward;
    };
    for (const Case& c : {Case{0, 0}, Case{100, 6}, Case{1000, 20}, Case{20000, 93}}) {
        INFO(c.points);
        LocalInformation::round.scores[player] = c.points;
        CHECK(game::shell::ApplicationController::run.gameController->modeHandler->GetAdditionalZubosCount() == c.reward);
    }
}

TEST_CASE("A round in which all have eaten equally many holes is a tie") {
    RoundWorld world;
    game::rounds::PlayerControl& player = world.AddPlayer();
    world.AddRival("Rival");
    game::rounds::GameManager& manager = engine::Object::Create("Manager").Add<game::rounds::GameManager>();
    manager.CheckEndGameTie(LocalInformation::round.enemiesKills);
    CHECK(game::shell::ApplicationController::run.isTie);
    LocalInformation::round.enemiesKills[player] = 1;
    manager.CheckEndGameTie(LocalInformation::round.enemiesKills);
    CHECK(!game::shell::ApplicationController::run.isTie);
}
