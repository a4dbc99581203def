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
    const auto luck = [] { return GameDifficulty::GetCurrentGlobalParameters().foodDoubleScoreChance; };
    const int first = GameDifficulty::GetPersonalDifficulty(0);
    for (int row = first - 1; row >= 0; --row) {
        const int before = luck();
        CHECK(rowAfterRound(Missed) == row);
        CHECK(luck() > before);
    }
    const int most = luck();
    CHECK(rowAfterRound(Missed) == -1);
    CHECK(luck() == most);  // nothing is easier than the first row

    game.round().isFree = true;  // free play doesn't count
    CHECK(rowAfterRound(Missed) == -1);
    game.round().isFree = false;

    SUBCASE("in this round") { CHECK(rowAfterRound(Reached) == first); }
    SUBCASE("in an earlier one") { CHECK(rowAfterRound(ReachedBefore) == first); }
    SUBCASE("or until another level begins") {
        CHECK(GameDifficulty::GetPersonalDifficulty(4) == first);
        const int second = GameDifficulty::GetPersonalDifficulty(5);
        CHECK(second > first);
        CHECK(GameDifficulty::GetPersonalDifficulty(9) == second);
        CHECK(GameDifficulty::GetPersonalDifficulty(40) > second);
    }
}
