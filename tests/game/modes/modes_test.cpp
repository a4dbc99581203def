/*
 * Checks how the modes rank holes, decide who stays, adjust levels and end a round. Most tests
 * build a bare RoundWorld, choose the mode with Play before they add holes, and call its handlers
 * directly; those that need the clock, the start button or the board play a scene with
 * PlayedRound. Both kinds work on now, a reference to the one shared round, so what a test writes
 * there is what the handlers read. Where the end matters, an Outcome is created before the mode
 * starts and collects what is told.
 */
#include "engine/interface/text.h"
#include "game/modes/boss.h"
#include "game/modes/death_match.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/display/leaderboard_scores.h"
#include "game/rounds/game_controller_instance.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "tests/game/rounds/outcome.h"
#include "tests/game/rounds/played_round.h"
#include "tests/game/rounds/round_world.h"

using namespace game::rounds;
using enum game::shell::GameModeTypes;

namespace {

Round& now = LocalInformation::round;

}

TEST_CASE("In a deathmatch a barn changes nobody's place, a swallowed hole does") {
    RoundWorld world;
    BaseGameModeHandler& mode = world.Play(DeathMatch);
    PlayerControl& player = world.AddPlayer();
    Enemy& rival = world.AddRival("Rival");
    // 250 points are the barn. They leave the player in front, because a deathmatch ranks by kills
    // and both still have none.
    now.scores[rival] += 250;
    CHECK(mode.GetLocalPlayerPlace() == 1);  // equal: who came first
    mode.OnAddScoreByEnemyEatingEnemy(rival, 0);
    CHECK(mode.GetLocalPlayerPlace() == 2);
    LocalInformation::display.scoresParent =
        game::shell::MakeFrom<LeaderboardScores>(LocalInformation::round.place->prefabsContainer->scoresExample, nullptr);
    GameControllerInstance::ResortScores(now.scores);  // somebody has eaten
    // The top line belongs to the rival and shows the one kill, not the 250 points.
    CHECK(LocalInformation::display.scoresParent->GetLine(0).score().Content() == "1");
    now.enemiesKills[player] = 2;
    CHECK(mode.GetPlaceText() == "1");
}

TEST_CASE("In a battle royale the player shares a place with all who are left; the first full-grown hole picks its opponent") {
    RoundWorld world;
    BaseGameModeHandler& mode = world.Play(BattleRoyale);
    PlayerControl& player = world.AddPlayer(9000);
    const int scores[] = {10, 500, 40};
    for (const int score : scores) world.AddRival("R" + std::to_string(score), score);
    now.enemiesKills[player] = 5;

    // Levels count from 0, so the highest one is the number of entries less one.
    const int top = static_cast<int>(LocalInformation::round.place->scoreInLevel.size()) - 1;
    // The handler only reacts to a new level and doesn't set it, so the table has to be changed
    // beforehand.
    now.enemiesLevels[player] = top;
    mode.OnPlayerLevelUp(player);
    CHECK(mode.GetPlaceText() == "2");
    // The opponent is the best of the rest: 500 beats 40 and 10, and the other two are taken out.
    CHECK(now.enemies[1]->isAlive);
    CHECK(!now.enemies[0]->isAlive);
    CHECK(!now.enemies[2]->isAlive);
    CHECK(now.scores.Count() == 2);
    // Those who were taken out don't count as the player's kills, so the 5 from before remain.
    CHECK(now.enemiesKills.Get(player) == 5);
    CHECK(mode.isNeedPvpLevelBar());
    CHECK(mode.GetLocalPlayerPlace() == 2);  // until the clock has decided
}

TEST_CASE("In a battle royale it also comes to the duel if a super booster has made the player full-grown") {
    RoundWorld world;
    BaseGameModeHandler& mode = world.Play(BattleRoyale);
    PlayerControl& player = world.AddPlayer(50);
    for (const char* const name : {"A", "B", "C"}) world.AddRival(name);
    now.enemiesLevels[player] = static_cast<int>(LocalInformation::round.place->scoreInLevel.size()) - 1;
    // No level-up was reported here. The mode has to notice the top level by itself when points
    // are added.
    mode.OnPlayerScoreAddReaction(player);
    CHECK(mode.GetPlaceText() == "2");
}

TEST_CASE("A full-grown rival duels with whoever is better than the player, and then the player has lost, once") {
    RoundWorld world;
    const Outcome outcome;
    BaseGameModeHandler& mode = world.Play(BattleRoyale);
    world.AddPlayer(100);
    Enemy& grown = world.AddRival("Grown", 9000);
    // One point more than the player is enough to become the opponent, which puts the player out.
    world.AddRival("Better", 101);
    world.AddRival("Small", 5);
    now.enemiesLevels[grown] = static_cast<int>(LocalInformation::round.place->scoreInLevel.size()) - 1;
    mode.OnEnemyLevelUp(grown);
    CHECK(outcome.told == "lost ");
    // A second report of the same level must not end the round again, or the text would read "lost
    // lost ".
    mode.OnEnemyLevelUp(grown);
    CHECK(outcome.told == "lost ");
    CHECK(!now.enemies[2]->isAlive);
}

TEST_CASE("A rival that grows up by the last but one has the player left to fight") {
    RoundWorld world;
    const Outcome outcome;
    world.Play(BattleRoyale);
    world.AddPlayer(100);
    Enemy& grown = world.AddRival("Grown", 100'000);
    Enemy& prey = world.AddRival("Prey", 101);
    const int top = static_cast<int>(LocalInformation::round.place->scoreInLevel.size()) - 1;
    now.enemiesLevels[grown] = top - 1;
    // Brings her earned levels up to the one set in the table, so that the next bite is what makes
    // her full-grown.
    for (int level = 0; level < top - 1; ++level) grown.TryLevelUp(100'000);
    // The prey has 101 points against the player's 100 and would be chosen for the duel if it
    // still counted. Being swallowed by this very bite, it leaves the player as the only opponent.
    grown.EatObject(prey.object);
    CHECK(now.enemiesLevels.Get(grown) == top);
    CHECK(outcome.told.empty());
    CHECK(now.enemiesKills.Count() == 2);
}

TEST_CASE("In a duel whoever is too small for all that is left grows to it") {
    RoundWorld world;
    BaseGameModeHandler& mode = world.Play(PvPUnlimited);
    PlayerControl& player = world.AddPlayer();
    Enemy& rival = world.AddRival("Rival");
    ObjScore& food = RoundWorld::PutFood({1, 1, 1});
    // The flag tells what is still there. The food of level 0 is gone, so the smallest left needs
    // level 4: the player grows from 2 to 4, while the rival at 5 can already eat it.
    now.foodModels = {{&food, 0, false}, {&food, 4, true}, {&food, 7, true}};
    now.enemiesLevels[player] = 2;
    now.enemiesLevels[rival] = 5;
    mode.OnEatFoodMath(food);
    CHECK(now.playerLevel() == 4);
    CHECK(now.enemiesLevels.Get(rival) == 5);
    CHECK(!food.object.IsActive());
}

TEST_CASE("The next one has to go, too, if the player was swallowed in the moment of a kick") {
    PlayedRound game;
    game.Play(Elimination);
    engine::Scenes::Load(game::progress::MapsDataBase::GetCurrentMap().sceneId);
    game.Seconds(5);
    game.display().startTimer->object.GetBelow<engine::Button>()->Fire();
    game.Seconds(2);  // the first one is gone
    // A rival who has had to go may have left an empty entry in the list, hence the check.
    for (const auto& rival : now.enemies) {
        if (rival) rival->SetEnabled(false);
    }
    now.scores[game.player()] = 1000;
    game.player().object.SetActive(false);  // until the offer to come back is taken
    // The running countdown is stopped so that the kick comes exactly now, while the player is
    // switched off.
    game.display().actionTimer->StopTimer();
    now.gameManagerComp->EndGameElimination();
    game.player().object.SetActive(true);
    const std::size_t left = now.enemiesKills.Count();
    game.Seconds(16);
    // A kick that found the player away must still have set the countdown again. Otherwise nobody
    // would have to go within these 16 seconds.
    CHECK(now.enemiesKills.Count() == left - 1);
}

TEST_CASE("Nearly everything is eaten: the last bite ends the round, or 20 seconds without one") {
    RoundWorld world;
    const Outcome outcome;
    BaseGameModeHandler& mode = world.Play(Unlimited);
    PlayerControl& player = world.AddPlayer();
    now.gameManagerComp = &engine::Object::Create("Manager").Add<GameManager>();
    ObjScore& bitten = RoundWorld::PutFood({1, 1, 1});
    // With 200 in all, 197 eaten leave three, which isn't yet few enough: 21 seconds pass and
    // nothing happens. From 198 on the countdown runs.
    now.foodModels.resize(200);
    const auto eat = [&](int all) {
        now.deadFood = all;
        mode.OnPlayerScoreAddReaction(player);
    };
    eat(197);
    world.Seconds(21);
    CHECK(outcome.told.empty());
    eat(198);
    world.Seconds(19);
    // Another bite after 19 seconds starts the 20 seconds afresh.
    eat(199);
    world.Seconds(0.5);
    // This belongs to the bite already counted and must not start the countdown again. By the end
    // of the last subcase 0.5 + 18.5 + 1.1 = 20.1 seconds have passed since that bite, but only
    // 19.6 since this call.
    mode.OnEatFoodMath(bitten);  // it has fallen out of sight
    world.Seconds(18.5);
    CHECK(outcome.told.empty());

    SUBCASE("the last one is found") {
        eat(200);
        CHECK(outcome.told == "lost ");
        // Long enough for a countdown that was left running to end the round a second time, which
        // the check after the subcases would notice.
        world.Seconds(21);
    }
    SUBCASE("it brings nobody points") {
        ObjScore& last = RoundWorld::PutFood({1, 1, 1});
        // Only the number is changed, without a reaction to points, so the end has to come from
        // OnEatFoodMath.
        now.deadFood = static_cast<int>(now.foodModels.size());
        mode.OnEatFoodMath(last);
    }
    SUBCASE("it isn't") { world.Seconds(1.1); }
    CHECK(outcome.told == "lost ");
    CHECK(now.isLocationCompleted);
}

TEST_CASE("A rival who swallows the player in a deathmatch has one more on the board, and no points for it") {
    PlayedRound game;
    game.Play(DeathMatch);
    engine::Scenes::Load(game::progress::MapsDataBase::GetCurrentMap().sceneId);
    game.Seconds(5);
    game.display().startTimer->object.GetBelow<engine::Button>()->Fire();
    game.Frame();
    Enemy& rival = game.rival();
    rival.SetEnabled(false);  // forgets that the player has just come
    const int points = game.round().scores.Get(rival);
    // Called directly, as the rival is disabled and wouldn't eat by itself.
    rival.EatObject(game.player().object);
    CHECK(game.round().enemiesKills.Get(rival) == 1);
    CHECK(game.round().scores.Get(rival) == points);
    // The board must have been brought up to date by the bite itself; the test doesn't ask for it
    // to be sorted.
    CHECK(game.display().scoresParent->GetLine(0).score().Content() == "1");
}
