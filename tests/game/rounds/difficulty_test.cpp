#include "game/rounds/rules/difficulty.h"

#include "game/rounds/game_manager.h"
#include "tests/game/rounds/played_round.h"

using game::rounds::GameDifficulty;

TEST_CASE("Each lost round makes the next one a row easier, until the level's first task is done") {
    PlayedRound game;
    using enum game::rounds::RoundEnd::Goal;
    const auto rowAfterRound = [&](game::rounds::RoundEnd::Goal goal) {
        game.round().end = game::rounds::RoundEnd{.goal = goal};
        game::rounds::GameManager::gameEnd();
        return GameDifficulty::GetPersonalDifficulty(0);
    };
    CHECK(GameDifficulty::GetPersonalDifficulty(0) == 1);
    CHECK(rowAfterRound(Missed) == 0);
    CHECK(rowAfterRound(Missed) == -1);
    CHECK(GameDifficulty::GetCurrentGlobalParameters().foodDoubleScoreChance == 20);  // nothing is easier than the first row

    game.round().isFree = true;  // free play doesn't count
    CHECK(rowAfterRound(Missed) == -1);
    game.round().isFree = false;

    SUBCASE("in this round") { CHECK(rowAfterRound(Reached) == 1); }
    SUBCASE("in an earlier one") { CHECK(rowAfterRound(ReachedBefore) == 1); }
    SUBCASE("or until another level begins") {
        CHECK(GameDifficulty::GetPersonalDifficulty(4) == 1);
        CHECK(GameDifficulty::GetPersonalDifficulty(5) == 3);
        CHECK(GameDifficulty::GetPersonalDifficulty(9) == 3);
        CHECK(GameDifficulty::GetPersonalDifficulty(40) == 5);
    }
}
