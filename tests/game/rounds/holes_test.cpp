#include <doctest/doctest.h>

#include "engine/time/time.h"
#include "game/rounds/obj_score.h"
#include "game/rounds/spawn_point.h"
#include "tests/game/rounds/played_round.h"

using namespace engine;
using namespace game::rounds;

TEST_CASE("The player levels up at the threshold, one level a bite; a rival needs one point more") {
    PlayedRound game;
    const auto scoreOf = [&](int points) {
        game.round().scores[game.player()] = points;
        game.player().ScoreAddReaction();
        return game.round().playerLevel;
    };
    CHECK(scoreOf(11) == 0);
    CHECK(scoreOf(40) == 1);
    CHECK(scoreOf(41) == 2);

    game.rival().TryLevelUp(12);
    CHECK(game.round().enemiesLevels.Get(game.rival()) == 0);
    game.rival().TryLevelUp(13);
    CHECK(game.round().enemiesLevels.Get(game.rival()) == 1);
}

TEST_CASE("A larger hole swallows a rival that it covers, who is back at once with level and score") {
    PlayedRound game;
    PlayerControl& player = game.player();
    Enemy& rival = game.rival();
    const auto meet = [&](float distance) {
        rival.transform.SetPosition(player.transform.Position() + Vec3(distance, 0, 0));
        player.FindClosestEnemy();
        return game.round().enemiesKills.Get(player);
    };
    game.round().scores[rival] = 7;
    CHECK(meet(0) == 0);  // of equal level: they slide through each other

    game.round().playerLevel = game.round().enemiesLevels[player] = 3;
    player.transform.SetLocalScale(8.24f);
    CHECK(meet(3.78f) == 0);
    CHECK(meet(3.76f) == 1);
    CHECK(rival.object.IsActive());
    CHECK(rival.object.GetInParents<SpawnPoint>() != nullptr);
    CHECK(glm::distance(rival.transform.Position(), player.transform.Position()) > 10);
    CHECK(game.round().scores.Get(rival) == 7);
    CHECK(game.round().scores.Get(player) == 5);
    CHECK(rival.transform.LocalScale().x == 4);
}

TEST_CASE("A player who is swallowed comes back as large as before, and safe for seven seconds of play") {
    PlayedRound game;
    PlayerControl& player = game.player();
    game.round().scores[player] = 300;
    player.FakeLevelUp(5);
    game.Frame();
    game.round().enemiesLevels[game.rival()] = 6;
    game.rival().EatObject(player.object);
    game.Frame();
    game.Frame();
    CHECK(player.object.IsActive());
    CHECK(player.transform.LocalScale().x == doctest::Approx(13.35));
    CHECK(game.round().playerLevel == 5);
    CHECK(game.round().scores.Get(player) >= 300);  // more if a rival stood where he came in
    CHECK(player.isStartImmortal);

    game.Seconds(4);
    Time::SetScale(0);
    game.Seconds(5);
    CHECK(player.isStartImmortal);
    Time::SetScale(1);
    game.Seconds(2.5);
    CHECK(player.isStartImmortal);
    game.Seconds(1);
    CHECK(!player.isStartImmortal);
}

TEST_CASE("A rival also gets what lies too near the border for its whole opening") {
    PlayedRound game;
    std::vector<FoodModel>& foods = game.round().foodModels;
    const auto outmost = std::ranges::max_element(foods, {}, [](const FoodModel& model) {
        return model.level == 0 ? std::abs(model.food->transform.Position().x) : 0;
    });
    const Vec3 place = outmost->food->transform.Position();
    REQUIRE(std::abs(place.x) > 177);

    for (FoodModel& model : foods) model.isLive = &model == &*outmost;  // there is nothing else to go for
    Enemy& rival = game.rival(6);  // the fastest
    rival.transform.SetPosition(place * Vec3(0.98f, 0, 1));
    rival.SetEnabled(true);
    game.Seconds(5);
    CHECK(!outmost->isLive);
}
