#include "game/rounds/rules/difficulty.h"

#include "game/modes/classic.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/game_manager.h"
#include "tests/game/rounds/played_round.h"

using game::progress::MapsDataBase;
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

TEST_CASE("A mode may have its rivals begin at other rows than its levels, and a lost round takes away what it adds, too") {
    PlayedRound game;
    game::modes::ClassicGameModeParameters mode;
    game.round().parameters = &mode;
    const auto* const base = engine::Resources::Load<game::rounds::DifficultyBase>();
    struct Case {
        int level, from, upTo, losses, row;
    };
    const Case cases[] = {{0, 0, 100, 0, 1}, {0, 4, 100, 0, 4}, {0, 4, 100, 1, 2}, {0, 4, 100, 2, 0}, {12, 4, 100, 0, 5}, {12, 3, 3, 0, 3}, {12, 3, 3, 1, 2}};
    for (const Case& each : cases) {
        mode.rivalsFrom = each.from;
        mode.rivalsUpTo = each.upTo;
        MapsDataBase::currentLevel = each.level;
        game.round().end = game::rounds::RoundEnd{.goal = game::rounds::RoundEnd::Goal::Reached};
        game::rounds::GameManager::gameEnd();
        game.round().end = game::rounds::RoundEnd{.goal = game::rounds::RoundEnd::Goal::Missed};
        for (int lost = 0; lost < each.losses; ++lost) game::rounds::GameManager::gameEnd();
        CHECK_MESSAGE(&GameDifficulty::GetCurrentLocalParameters() == &base->GetLocalParameters(each.row), each.from, " after ", each.losses);
    }
}
