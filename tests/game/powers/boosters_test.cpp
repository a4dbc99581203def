#include "engine/interface/joystick.h"
#include "game/boosters/active_boosters.h"
#include "game/boosters/boosters_controller.h"
#include "game/powers/booster.h"
#include "game/rounds/food/obj_score.h"
#include "tests/game/rounds/played_round.h"

using namespace game::powers;
using game::boosters::ActiveBoosters;
using game::rounds::FoodModel;

TEST_CASE("A magnet pulls what the hole can eat, as far as twice its scale, and lets go at its end") {
    PlayedRound game;
    engine::Transform& hole = game.player().transform;
    std::vector<FoodModel>& foods = game.round().foodModels;
    for (FoodModel& model : foods) model.isLive = false;
    hole.SetPosition({0, 0, 0});
    hole.SetLocalScale(engine::Vec3(4));
    struct Case {
        float distance;
        bool comes;
    };
    const Case cases[] = {{7.9f, true}, {8.1f, false}};  // the root of radius 4, times scale 4
    for (std::size_t i = 0; i < std::size(cases); ++i) {
        foods[i].isLive = true;
        foods[i].food->UpdatePosition({i == 0 ? cases[i].distance : -cases[i].distance, 0, 0});
    }
    const auto magnet = Booster::Make(BoosterType::Magneto);
    magnet->Activate();
    game.Seconds(0.2);
    for (std::size_t i = 0; i < std::size(cases); ++i) {
        INFO(cases[i].distance);
        CHECK((std::abs(foods[i].food->getPosition().x) < cases[i].distance - 0.1f) == cases[i].comes);
    }
    magnet->Deactivate();
    const float stopped = foods[0].food->getPosition().x;
    game.Seconds(0.2);
    CHECK(foods[0].food->getPosition().x == doctest::Approx(stopped));
}

TEST_CASE("Every booster leaves the round as it was, also one that ends twice") {
    PlayedRound game;
    game.Seconds(8);  // the shield of the beginning is gone
    for (int i = 0; i < 15; ++i) {
        const auto booster = Booster::Make(static_cast<BoosterType>(i));
        if (!booster) continue;
        INFO(i);
        const float speed = game.round().joystick->tmSpeed;
        const int level = game.round().playerLevel;
        const int objects = game.player().object.ChildCount();
        booster->Activate();
        game.Seconds(0.5);
        CHECK(game.player().object.ChildCount() > objects);  // it is seen
        booster->Deactivate();
        booster->Deactivate();
        game.Seconds(1.5);
        if (game.round().playerLevel == level) CHECK(game.round().joystick->tmSpeed == doctest::Approx(speed));
        CHECK(!game.player().isImmortal);
        CHECK(!ActiveBoosters::now.freeze.isActive);
        CHECK(!ActiveBoosters::now.isAutoplay);
        CHECK(game.player().object.ChildCount() == objects);
    }
}
