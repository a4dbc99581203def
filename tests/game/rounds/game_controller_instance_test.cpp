/*
 * Tests what becomes of the score table: the order on the board, the speed of the rivals and who
 * is kicked. Scores are written straight into LocalInformation's round, and ResortScores then
 * brings the board and the speed factor up to date. Nothing is eaten or played, so each result
 * follows from the numbers in the test.
 */
#include "game/rounds/game_controller_instance.h"

#include "engine/interface/text.h"
#include "game/boosters/active_boosters.h"
#include "game/rounds/display/leaderboard_scores.h"
#include "game/rounds/local_information.h"
#include "game/shell/run/user_stats_prefs.h"
#include "tests/game/rounds/outcome.h"
#include "tests/game/rounds/round_world.h"

using namespace engine;
using namespace game::rounds;

namespace {

// Place, name and points with a space between them; a line that was emptied therefore reads as two
// spaces.
std::string Line(const LeaderboardScores& board, int index) {
    const LeaderboardScoreLine& line = board.GetLine(index);
    return line.number().Content() + " " + line.nick().Content() + " " + line.score().Content();
}

}

TEST_CASE("The board shows the five best, and the player below them with his place") {
    RoundWorld world;
    auto* board = game::shell::MakeFrom<LeaderboardScores>(LocalInformation::round.place->prefabsContainer->scoresExample, nullptr);
    REQUIRE(board);
    // ResortScores writes to the board that is set here, and scores below is the live table of the
    // round.
    LocalInformation::display.scoresParent = board;
    HoleTable<int>& scores = LocalInformation::round.scores;

    PlayerControl& player = world.AddPlayer(3);
    for (const int score : {50, 40, 30, 20, 10, 3, 2}) world.AddRival("R" + std::to_string(score), score);
    GameControllerInstance::ResortScores(scores);
    CHECK(Line(*board, 0) == "1. R50 50");
    CHECK(Line(*board, 4) == "5. R10 10");
    CHECK(Line(*board, 5) == "6. You 3");  // before the rival with as many points, who came in later

    // Now the rival with 3 is ahead as well: five on the board, that rival, then the player as
    // seventh.
    scores[player] = 2;
    GameControllerInstance::ResortScores(scores);
    CHECK(Line(*board, 5) == "7. You 2");

    scores[player] = 10;  // shares the fifth place, and was there before the rival
    GameControllerInstance::ResortScores(scores);
    CHECK(Line(*board, 4) == "5. You 10");
    // A player who is among the five needs no line of his own below them.
    CHECK(Line(*board, 5) == "  ");

    scores[player] = 45;
    GameControllerInstance::ResortScores(scores);
    CHECK(Line(*board, 1) == "2. You 45");
    CHECK(Line(*board, 5) == "  ");

    while (LocalInformation::round.enemies.size() > 2) {
        // The score goes first, while the rival can still be reached through the list. R50 and R40
        // stay, so with the player there are three lines, and the ones below must be emptied.
        scores.Remove(*LocalInformation::round.enemies.back());
        LocalInformation::round.enemies.pop_back();
    }
    GameControllerInstance::ResortScores(scores);
    CHECK(Line(*board, 2) == "3. R40 40");
    CHECK(Line(*board, 3) == "  ");
}

TEST_CASE("Rivals speed up when the player leads and slow down when he trails") {
    struct Case {
        std::string_view what;
        int player;
        int best;
        float factor;
    };
    // The factor is the player's score divided by the best rival's, kept between 0.75 and 1.1: 120
    // / 100 is cut to 1.1 and 50 / 100 raised to 0.75. If either has nothing, it is 1.
    const Case cases[] = {{"nobody has eaten", 0, 0, 1},     {"only the player has", 10, 0, 1},  {"far ahead", 120, 100, 1.1f},
                          {"slightly ahead", 105, 100, 1.05f}, {"slightly behind", 90, 100, 0.9f}, {"far behind", 50, 100, 0.75f}};
    RoundWorld world;
    game::shell::UserStatsPrefs::SetIsFirstGame(false);
    GameControllerInstance::Reset();
    PlayerControl& player = world.AddPlayer();
    Enemy& rival = world.AddRival("Rival");
    world.AddRival("Slow", 1);
    for (const Case& c : cases) {
        INFO(c.what);
        LocalInformation::round.scores[player] = c.player;
        LocalInformation::round.scores[rival] = c.best;
        // The second rival is put back to 0, so that "nobody has eaten" is true and the first one
        // is the best.
        LocalInformation::round.scores[*LocalInformation::round.enemies[1]] = 0;
        GameControllerInstance::ResortScores(LocalInformation::round.scores);
        CHECK(LocalInformation::round.enemiesSpeedKoef() == doctest::Approx(c.factor));
    }
    auto& freeze = game::boosters::ActiveBoosters::now.freeze;
    freeze = {true, 2};  // counts from the press on, also if nobody eats
    // Freezing replaces the 0.75 of the last case instead of being multiplied with it, and takes
    // effect without another ResortScores.
    CHECK(LocalInformation::round.enemiesSpeedKoef() == 0.5f);
    freeze.isActive = false;
    CHECK(LocalInformation::round.enemiesSpeedKoef() == 0.75f);
}

TEST_CASE("The last place is kicked until one hole is left; for the player it is the end") {
    RoundWorld world;
    const Outcome outcome;
    PlayerControl& player = world.AddPlayer(10);
    world.AddRival("First", 20);
    // A plain reference would dangle after the kick, while the Ref turns empty and can be asked.
    const Ref<Enemy> last = &world.AddRival("Last", 5);

    GameControllerInstance::KickLastPlace();
    CHECK(!last);
    CHECK(LocalInformation::round.scores.Count() == 2);
    CHECK(outcome.told.empty());
    // With 10 against 20 the player is last now.
    GameControllerInstance::KickLastPlace();
    CHECK(outcome.told == "lost ");
    // Unlike a rival, the player keeps his entry in the table.
    CHECK(LocalInformation::round.scores.Contains(player));
}
