/*
 * Follows the difficulty row of a level through a series of missed rounds, which are ended by hand
 * instead of being played. Each miss lowers the row by one, and a lower row gives a higher chance
 * of a double score. A finished or completed first task puts the row back where it began.
 */
#include "game/rounds/rules/difficulty.h"

#include "game/progress/maps_data_base.h"
#include "game/rounds/game_manager.h"
#include "tests/game/rounds/played_round.h"

using game::rounds::GameDifficulty;

TEST_CASE("Each round makes the next one a row easier, until the level's first task is done") {
    PlayedRound game;
    game::progress::TaskData& task = *game::progress::MapsDataBase::GetTask(0);
    const auto rowAfterRound = [&] {
        game.round().end = game::rounds::RoundEnd{.goal = game::rounds::RoundEnd::Goal::Missed};
        game::rounds::GameManager::gameEnd();
        return GameDifficulty::GetPersonalDifficulty(0);
    };
    const auto luck = [] { return GameDifficulty::GetCurrentGlobalParameters().foodDoubleScoreChance; };
    const int first = GameDifficulty::GetPersonalDifficulty(0);
    for (int row = first - 1; row >= 0; --row) {
        const int before = luck();
        CHECK(rowAfterRound() == row);
        CHECK(luck() > before);
    }
    const int most = luck();
    // The row itself goes on falling, to -1, while the parameters stay those of row 0.
    CHECK(rowAfterRound() == -1);
    CHECK(luck() == most);  // nothing is easier than the first row

    game.round().isFree = true;  // free play doesn't count
    // A round that counted would have made it -2.
    CHECK(rowAfterRound() == -1);
    game.round().isFree = false;

    SUBCASE("in this round") {
        task.isFinished = true;
        CHECK(rowAfterRound() == first);
    }
    SUBCASE("in an earlier one") {
        task.isCompleted = true;
        CHECK(rowAfterRound() == first);
    }
    SUBCASE("or until another level begins") {
        // Level 4 starts on the row that level 0 had at first, so the misses at level 0 aren't
        // carried over.
        CHECK(GameDifficulty::GetPersonalDifficulty(4) == first);
        const int second = GameDifficulty::GetPersonalDifficulty(5);
        CHECK(second > first);
        CHECK(GameDifficulty::GetPersonalDifficulty(9) == second);
        CHECK(GameDifficulty::GetPersonalDifficulty(40) > second);
    }
}
