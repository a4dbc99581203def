#include "engine/interface/text.h"
#include "game/modes/boss.h"
#include "game/modes/death_match.h"
#include "game/rounds/display/leaderboard_scores.h"
#include "game/rounds/game_controller_instance.h"
#include "game/rounds/game_manager.h"
#include "tests/game/rounds/outcome.h"
#include "tests/game/rounds/round_world.h"

using namespace game::rounds;
using game::shell::ApplicationController;
using enum game::shell::GameModeTypes;

namespace {

BaseGameModeHandler& Play(game::shell::GameModeTypes mode) {
    ApplicationController::run.gameController->ApplyStoryMode(mode);
    return *ApplicationController::run.gameController->modeHandler;
}
RoundInformation& Round() { return LocalInformation::round; }

}

TEST_CASE("In a deathmatch a barn changes nobody's place, a swallowed hole does") {
    RoundWorld world;
    BaseGameModeHandler& mode = Play(DeathMatch);
    PlayerControl& player = world.AddPlayer();
    Enemy& rival = world.AddRival("Rival");
    Round().scores[rival] += 250;
    CHECK(mode.GetLocalPlayerPlace() == 1);  // equal: who came first
    mode.OnAddScoreByEnemyEatingEnemy(rival, 0);
    CHECK(mode.GetLocalPlayerPlace() == 2);
    LocalInformation::display.scoresParent =
        game::shell::MakeFrom<LeaderboardScores>(ApplicationController::run.gameController->prefabsContainer->scoresExample, nullptr);
    GameControllerInstance::ResortScores(Round().scores);  // somebody has eaten
    CHECK(LocalInformation::display.scoresParent->GetLine(0).score().Content() == "1");
    Round().enemiesKills[player] = 2;
    CHECK(mode.GetPlaceText() == "1");
}

TEST_CASE("In a battle royale the player shares a place with all who are left; the first full-grown hole picks its opponent") {
    RoundWorld world;
    BaseGameModeHandler& mode = Play(BattleRoyale);
    PlayerControl& player = world.AddPlayer(9000);
    const int scores[] = {10, 500, 40};
    for (const int score : scores) world.AddRival("R" + std::to_string(score), score);
    Round().enemiesKills[player] = 5;

    const int top = static_cast<int>(ApplicationController::run.gameController->scoreInLevel.size()) - 1;
    Round().enemiesLevels[player] = top;
    mode.OnPlayerLevelUp(player);
    CHECK(mode.GetPlaceText() == "2");
    CHECK(Round().enemies[1]->isAlive);
    CHECK(!Round().enemies[0]->isAlive);
    CHECK(!Round().enemies[2]->isAlive);
    CHECK(Round().scores.Count() == 2);
    CHECK(Round().enemiesKills.Get(player) == 5);
    CHECK(mode.isNeedPvpLevelBar());
    CHECK(mode.GetLocalPlayerPlace() == 2);  // until the clock has decided
}

TEST_CASE("A full-grown rival duels with whoever is better than the player, and then the player has lost, once") {
    RoundWorld world;
    const Outcome outcome;
    BaseGameModeHandler& mode = Play(BattleRoyale);
    world.AddPlayer(100);
    Enemy& grown = world.AddRival("Grown", 9000);
    world.AddRival("Better", 101);
    world.AddRival("Small", 5);
    Round().enemiesLevels[grown] = static_cast<int>(ApplicationController::run.gameController->scoreInLevel.size()) - 1;
    mode.OnEnemyLevelUp(grown);
    CHECK(outcome.told == "lost ");
    mode.OnEnemyLevelUp(grown);
    CHECK(outcome.told == "lost ");
    CHECK(!Round().enemies[2]->isAlive);
}

TEST_CASE("In a duel whoever is too small for all that is left grows to it") {
    RoundWorld world;
    BaseGameModeHandler& mode = Play(PvPUnlimited);
    PlayerControl& player = world.AddPlayer();
    Enemy& rival = world.AddRival("Rival");
    ObjScore& food = RoundWorld::PutFood({1, 1, 1});
    Round().foodModels = {{&food, 0, false}, {&food, 4, true}, {&food, 7, true}};
    Round().enemiesLevels[player] = 2;
    Round().enemiesLevels[rival] = 5;
    mode.OnEatFoodMath(food);
    CHECK(Round().playerLevel() == 4);
    CHECK(Round().enemiesLevels.Get(rival) == 5);
    CHECK(!food.object.IsActive());
}

TEST_CASE("An only rival is faster while the player leads, and slower while he trails") {
    RoundWorld world;
    PlayerControl& player = world.AddPlayer();
    Enemy& rival = world.AddRival("Rival");
    const game::modes::OnlyRival only{.bossSpeed = 10, .catchUp = 1};
    const auto speedAt = [&](int own, int others) {
        Round().scores[player] = own;
        Round().scores[rival] = others;
        only.KeepClose();
        return rival.speed();
    };
    CHECK(speedAt(120, 100) == doctest::Approx(12));
    CHECK(speedAt(80, 100) == doctest::Approx(8));
    CHECK(speedAt(1000, 100) == doctest::Approx(18));
}

TEST_CASE("Nearly everything is eaten: the last bite ends the round, or 20 seconds without one") {
    RoundWorld world;
    const Outcome outcome;
    BaseGameModeHandler& mode = Play(Unlimited);
    PlayerControl& player = world.AddPlayer();
    Round().gameManagerComp = &engine::Object::Create("Manager").Add<GameManager>();
    Round().foodModels.resize(200);
    const auto eat = [&](int all) {
        Round().deadFood = all;
        mode.OnPlayerScoreAddReaction(player);
    };
    eat(197);
    world.Seconds(21);
    CHECK(outcome.told.empty());
    eat(198);
    world.Seconds(19);
    eat(199);
    world.Seconds(19);
    CHECK(outcome.told.empty());

    SUBCASE("the last one is found") {
        eat(200);
        CHECK(outcome.told == "lost ");
        world.Seconds(21);
    }
    SUBCASE("it isn't") { world.Seconds(2); }
    CHECK(outcome.told == "lost ");
    CHECK(Round().isLocationCompleted);
}
