#include "game/rounds/rules/difficulty.h"

#include "game/progress/maps_data_base.h"
#include "game/rounds/game_manager.h"
#include "game/shell/run/application_controller.h"
#include "tests/game/rounds/played_round.h"

using game::progress::MapsDataBase;
using game::rounds::GameDifficulty;
using game::shell::ApplicationController;

TEST_CASE("Each lost round makes the next one a row easier, until the level's first task is done") {
    PlayedRound game;
    game::progress::TaskData& task = *MapsDataBase::GetTask(0);
    const auto rowAfterRound = [&](bool isFinished) {
        task.isFinished = isFinished;
        game::rounds::GameManager::gameEnd();
        return GameDifficulty::GetPersonalDifficulty(0);
    };
    CHECK(GameDifficulty::GetPersonalDifficulty(0) == 1);
    CHECK(rowAfterRound(false) == 0);
    CHECK(rowAfterRound(false) == -1);
    CHECK(GameDifficulty::GetCurrentGlobalParameters().foodDoubleScoreChance == 20);  // nothing is easier than the first row

    ApplicationController::run.isDzen = true;  // free play doesn't count
    CHECK(rowAfterRound(false) == -1);
    ApplicationController::run.isDzen = false;

    SUBCASE("in this round") { CHECK(rowAfterRound(true) == 1); }
    SUBCASE("in an earlier one") {
        task.isCompleted = true;
        CHECK(rowAfterRound(false) == 1);
    }
    SUBCASE("or until another level begins") {
        CHECK(GameDifficulty::GetPersonalDifficulty(4) == 1);
        CHECK(GameDifficulty::GetPersonalDifficulty(5) == 3);
        CHECK(GameDifficulty::GetPersonalDifficulty(9) == 3);
        CHECK(GameDifficulty::GetPersonalDifficulty(40) == 5);
    }
}
