/*
 * Checks the sums behind points, rewards and ties in a bare RoundWorld, without loading a scene.
 * The tests write scores and kills into LocalInformation::round, call the mode's handler or end
 * the round, and read the result from there. Only the tie test picks its modes itself.
 */
#include "game/modes/classic.h"

#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "tests/game/rounds/round_world.h"

using namespace game::modes;
using game::rounds::LocalInformation;

TEST_CASE("A rival gains three times the food of its victim's level for a rival, and one kill") {
    RoundWorld world;
    game::rounds::Enemy& rival = world.AddRival("Rival", 10);
    game::rounds::BaseGameModeHandler& mode = *LocalInformation::round.rules;
    // The result is the new total and not the gain: 10 points plus three times 4 for a victim of
    // level 2 make 22. This call only calculates; the next one books it, which is why the food
    // below is added to 22 and gives 46.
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
    // From 1000 to 20000 the points grow twentyfold, but the reward only from 20 to 93, about 4.65
    // times. The square root of 20 is 4.47, and rounding to whole numbers accounts for the rest.
    for (const Case& c : {Case{0, 0}, Case{100, 6}, Case{1000, 20}, Case{20000, 93}}) {
        INFO(c.points);
        LocalInformation::round.scores[player] = c.points;
        CHECK(LocalInformation::round.rules->GetAdditionalZubosCount() == c.reward);
    }
}

TEST_CASE("A round is a tie when nobody has more of what ranks the holes, and only then") {
    using enum game::shell::GameModeTypes;
    struct Case { game::shell::GameModeTypes mode; int points, kills; bool isTie; };
    // Classic ranks by points and DeathMatch by kills. Each has one case where only the other
    // number differs, which must still be a tie.
    for (const Case& c : {Case{Classic, 0, 1, true}, Case{Classic, 5, 0, false}, Case{DeathMatch, 5, 0, true}, Case{DeathMatch, 0, 1, false}}) {
        INFO(static_cast<int>(c.mode), ": ", c.points, " points and ", c.kills, " holes more than the rival");
        RoundWorld world;
        world.Play(c.mode);
        game::rounds::PlayerControl& player = world.AddPlayer();
        world.AddRival("Rival");
        LocalInformation::round.scores[player] = c.points;
        LocalInformation::round.enemiesKills[player] = c.kills;
        LocalInformation::round.End({});
        CHECK(LocalInformation::round.end->isTie == c.isTie);
    }
}
