/*
 * Checks boosters by themselves and through their buttons in a played round: what they do, how
 * long they last, how they are counted, and what remains afterwards. Booster::Make gives the
 * booster for a type, or null where its numbers don't fit; Activate, some seconds and Deactivate
 * then run it by hand. Tests that fire a button go through the stock and the round's count of used
 * boosters as well. Many values are read before the booster starts and compared after it ends, so
 * the order of reading, activating and waiting matters.
 */
#include "engine/interface/image.h"
#include "engine/interface/joystick.h"
#include "engine/interface/text.h"
#include "engine/physics/opening.h"
#include "game/boosters/active_boosters.h"
#include "game/boosters/boosters_controller.h"
#include "game/money/game_energy.h"
#include "game/powers/booster.h"
#include "game/powers/create_boosters.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/rules/event_modes.h"
#include "game/shell/run/application_controller.h"
#include "tests/game/rounds/played_round.h"
#include "tests/support/world.h"

using namespace game::powers;
using game::boosters::ActiveBoosters;
using game::rounds::FoodModel;

TEST_CASE("A magnet pulls what the hole can eat, as far as twice its scale, and lets go at its end") {
    PlayedRound game;
    engine::Transform& hole = game.player().transform;
    std::vector<FoodModel>& foods = game.round().foodModels;
    // Food that isn't live is left out, so that the two pieces placed below are the only ones to
    // be pulled or eaten.
    for (FoodModel& model : foods) model.isLive = false;
    hole.SetPosition({0, 0, 0});
    hole.SetLocalScale(engine::Vec3(4));
    struct Case {
        float distance;
        bool comes;
    };
    const Case cases[] = {{7.9f, true}, {8.1f, false}};  // the root of radius 4, times scale 4
    // The root of 4 is 2, times scale 4 gives a reach of 8, so 7.9 lies just inside and 8.1 just
    // outside. They are put on opposite sides of the hole so that neither gets in the way of the
    // other.
    for (std::size_t i = 0; i < std::size(cases); ++i) {
        foods[i].isLive = true;
        foods[i].food->UpdatePosition({i == 0 ? cases[i].distance : -cases[i].distance, 0, 0});
    }
    const auto magnet = Booster::Make(BoosterType::Magneto);
    magnet->Activate();
    game.Seconds(0.2);
    for (std::size_t i = 0; i < std::size(cases); ++i) {
        INFO(cases[i].distance);
        // Only a move of more than 0.1 towards the hole counts: 7.9 has to fall below 7.8, while
        // small shaking at 8.1 isn't taken for a pull.
        CHECK((std::abs(foods[i].food->getPosition().x) < cases[i].distance - 0.1f) == cases[i].comes);
    }
    magnet->Deactivate();
    const float stopped = foods[0].food->getPosition().x;
    game.Seconds(0.2);
    CHECK(foods[0].food->getPosition().x == doctest::Approx(stopped));
}

TEST_CASE("A booster with the numbers of another one stays out of the round, and the others are there") {
    using namespace game::boosters;
    TestWorld world;
    game::Register();
    auto& freeze = *engine::Resources::Load<BoosterParameters>("Boosters/Freeze");
    // The wrong kind of numbers is put in after loading. Make then gives null for Freeze without a
    // word in the log, and Speed isn't touched; the one line with file and place comes from
    // OnLoaded.
    freeze.configs[0] = std::make_unique<SpeedBoosterConfig>();
    CHECK(!Booster::Make(BoosterType::Freeze));
    CHECK(Booster::Make(BoosterType::Speed));
    CHECK(world.log.empty());
    freeze.OnLoaded();
    REQUIRE(world.log.size() == 1);
    CHECK(world.log[0].text == "data/resources/Boosters/Freeze.xml:4: Freeze needs a FreezeBoosterConfig, not a SpeedBoosterConfig; rounds go without it");
}

TEST_CASE("A press takes one booster and counts for the tasks that ask for boosters, or for none") {
    PlayedRound game;
    const int owned = game::boosters::BoostersController::GetBoostersCount(BoosterType::Magneto);
    const auto press = [] { engine::FindObject("MagnetoBooster")->Get<engine::Button>()->Fire(); };
    press();
    press();  // it is at work
    CHECK(game::boosters::BoostersController::GetBoostersCount(BoosterType::Magneto) == owned - 1);
    // Comparing the whole map shows that the second press wasn't counted and that no other booster
    // was.
    CHECK(game.round().usedBoosters == std::map<BoosterType, int>{{BoosterType::Magneto, 1}});
}

TEST_CASE("A booster's button counts its seconds down, drains while it is prepared again, and is ready once more") {
    PlayedRound game;
    const engine::Object& button = *engine::FindObject("MagnetoBooster");
    const engine::Object& active = *button.Find("Active");
    const engine::Object& cover = *button.Find("Cooldown");
    const auto left = [&] { return active.Find("Seconds")->Get<engine::Text>()->Content(); };
    button.Get<engine::Button>()->Fire();
    // The seconds are rounded up: with 7.5 of 8 left the text is 8, and at 6.5 seconds, with 1.5
    // left, it is 2.
    game.Seconds(0.5);
    CHECK(left() == "8");
    game.Seconds(6);
    CHECK(left() == "2");
    // At 8.1 seconds the booster is over, and 5 seconds more use up about a quarter of the 20 that
    // prepare it again, so the cover is still filled to 0.75. Another 15 seconds bring it past the
    // end.
    game.Seconds(1.6 + 5);
    CHECK(!active.IsActive());
    CHECK(cover.Get<engine::Image>()->Fill() == doctest::Approx(0.75).epsilon(0.02));  // of 20 seconds
    game.Seconds(15);
    CHECK(!cover.IsActive());
    CHECK(button.Get<engine::Button>()->IsInteractable());
}

TEST_CASE("The hand that points at a booster stays away for a while after somebody was swallowed") {
    PlayedRound game;
    engine::Object& hint = *engine::FindObject("MagnetoBooster")->Find("Hint");
    const engine::Object& hand = *hint.Find("Arrow");
    hint.SetActive(true);
    // At first the hand appears between 4.5 and 5.5 seconds. After each swallowing it has to
    // vanish and come back between 2.5 and 3.5 seconds.
    game.Seconds(4.5);
    CHECK(!hand.IsActive());
    game.Seconds(1);
    CHECK(hand.IsActive());

    // First the event that somebody was eaten is raised by hand, with no hole named, so whoever
    // listens must bear null. Then the player himself is swallowed.
    for (const bool isPlayer : {false, true}) {
        if (isPlayer) game.rival().EatObject(game.player().object);
        else game::rounds::PlayerControl::ateHole(nullptr);
        game.Seconds(2.5);
        CHECK(!hand.IsActive());
        game.Seconds(1);
        CHECK(hand.IsActive());
    }
}

TEST_CASE("Whoever begins anew before his magnet has come still has it") {
    PlayedRound game;
    game::money::GameEnergy::SetEnergy(100);
    game::shell::ApplicationController::BonusMagnetEnable();
    // Gives back whether the bonus is still waiting 0.3 seconds after the start, when the magnet
    // hasn't come yet. So the first two restarts keep it; after one second more it has come and is
    // used up, and the third finds nothing.
    const auto restart = [&] {
        game.round().gameManagerComp->ReplyGame();
        game.Seconds(4);
        game.display().startTimer->object.GetBelow<engine::Button>()->Fire();
        game.Seconds(0.3);
        return game::shell::ApplicationController::run.isBonusMagnet;
    };
    CHECK(restart());
    CHECK(restart());
    game.Seconds(1);
    CHECK(!restart());
}

TEST_CASE("A magnet that a film has brought waits for a round with boosters") {
    PlayedRound game;
    game::shell::ApplicationController::BonusMagnetEnable();
    const auto* const coins = game::rounds::EventModesContainer::GetParameters(game::shell::GameModeTypes::EventZubosTown);
    REQUIRE(game::rounds::StartGame::StartVIPMode(*coins));
    game.Seconds(8);
    game.display().startTimer->object.GetBelow<engine::Button>()->Fire();
    // In a usual round 1.3 seconds are enough to use the bonus up, so after 2 seconds it is clear
    // that this mode has left it alone.
    game.Seconds(2);
    CHECK(game::shell::ApplicationController::run.isBonusMagnet);
}

TEST_CASE("A super booster is offered as often in a run as the settings allow") {
    PlayedRound game;
    auto& used = game::shell::ApplicationController::run.usedSuperBooster;
    const auto isOffered = [&](BoosterType type, int times) {
        // The whole map is replaced, so each question sees just this one type. Two uses of MaxSkin
        // still leave one, three are the limit.
        used = {{type, times}};
        return CreateBoosters::IsSuperBoosterAvailable(type);
    };
    CHECK(isOffered(BoosterType::MaxSkin, 2));
    CHECK(!isOffered(BoosterType::MaxSkin, 3));
    CHECK(isOffered(BoosterType::Speed, 100));  // without a limit
    // run is shared with other tests, so the made-up uses are taken out again.
    used.clear();
}

TEST_CASE("Every booster leaves the round as it was, also one that ends twice") {
    PlayedRound game;
    game.Seconds(8);  // the shield of the beginning is gone
    // What a booster shows hangs on the player as a child, so counting the children tells whether
    // it is seen and whether it is gone again.
    const auto countSigns = [&] {
        const auto isSign = [](const engine::Object* each) {
            return !each->name.starts_with("Found Booster");
        };  // one may turn up in what is eaten
        return std::ranges::count_if(game.player().object.Children(), isSign);
    };
    for (const auto& [name, type] : NamesOf(BoosterType{})) {
        const auto booster = Booster::Make(type);
        // Types for which no booster can be made are passed over.
        if (!booster) continue;
        INFO(name);
        const float speed = game.display().joystick->tmSpeed;
        const int level = game.round().playerLevel();
        const auto signs = countSigns();
        booster->Activate();
        game.Seconds(0.5);
        CHECK(countSigns() > signs);  // it is seen
        booster->Deactivate();
        booster->Deactivate();
        game.Seconds(1.5);
        // The hole may have grown in the meantime, and its speed may change with the level, so the
        // speed is compared only if the level is the same.
        if (game.round().playerLevel() == level) CHECK(game.display().joystick->tmSpeed == doctest::Approx(speed));
        CHECK(!game.player().isImmortal);
        CHECK(!ActiveBoosters::now.freeze.isActive);
        CHECK(!ActiveBoosters::now.rewardUp.isActive);
        CHECK(!ActiveBoosters::now.isAutoplay);
        const bool keepsItsLook = booster->boosterType() == BoosterType::MaxSkin;  // until the round ends
        // The bool counts as 0 or 1: MaxSkin may leave one sign more than before, the others none.
        CHECK(countSigns() == signs + keepsItsLook);
    }
}

TEST_CASE("Holes rain on smaller rivals and on food, once, and what drives over them later stays") {
    PlayedRound game;
    game.Seconds(8);  // nobody is immortal any more
    game::rounds::Round& round = game.round();
    game.player().transform.SetPosition({0, 0, 0});
    round.enemiesLevels[game.player()] = 1;
    // All rivals go far away first, then two come back within reach: one a level below the player,
    // who has to fall, and one on the same level, who has to stay where he is.
    for (const auto& rival : round.enemies) rival->transform.SetPosition({100, 0, 100});
    game.rival(0).transform.SetPosition({12, 0, 0});
    game.rival(1).transform.SetPosition({-12, 0, 0});
    round.enemiesLevels[game.rival(0)] = 0;
    round.enemiesLevels[game.rival(1)] = 1;
    for (const auto& rival : round.enemies) round.enemiesImmortal[*rival] = false;
    for (FoodModel& model : round.foodModels) model.isLive = false;
    FoodModel &besideRival = round.foodModels[0], &alone = round.foodModels[1];
    besideRival.isLive = alone.isLive = true;
    besideRival.food->UpdatePosition({12, 0, 2});
    alone.food->UpdatePosition({0, 0, 14});
    const std::size_t openings = engine::Opening::All().size();
    const int kills = round.enemiesKills.Get(game.player());

    const auto rain = Booster::Make(BoosterType::HoleRain);
    REQUIRE(rain->CanActivate());
    rain->Activate();
    game.Seconds(1.2);
    // Just one kill more: the smaller rival counts, the equal one doesn't.
    CHECK(round.enemiesKills.Get(game.player()) == kills + 1);
    CHECK(glm::distance(game.rival(1).transform.Position(), {-12, 0, 0}) < 0.1f);
    CHECK(engine::Opening::All().size() > openings);
    game.Seconds(1);
    CHECK(!besideRival.isLive);
    CHECK(!alone.isLive);

    FoodModel& driver = round.foodModels[2];
    driver.isLive = true;
    // Put where the lone food was swallowed a moment ago. The hole there must not eat a second
    // time, and by then the number of openings is back to what it was.
    driver.food->UpdatePosition({0, 0, 14});
    game.Seconds(1);
    CHECK(driver.isLive);
    CHECK(engine::Opening::All().size() == openings);
    rain->Deactivate();

    rain->Activate();
    game.Seconds(0.2);  // they are still in the air
    // Ending the rain after 0.2 seconds has to stop the holes that haven't landed, or openings
    // would still appear a second later.
    rain->Deactivate();
    game.Seconds(1);
    CHECK(engine::Opening::All().size() == openings);
}

TEST_CASE("Helpers eat for the player until a rival has the last one, also after he was swallowed himself") {
    PlayedRound game;
    game::rounds::Round& round = game.round();
    // Helpers have a row in the table of levels but none in that of kills, so the difference of
    // the two counts is their number.
    const auto helpers = [&] { return round.enemiesLevels.Count() - round.enemiesKills.Count(); };
    const auto booster = Booster::Make(BoosterType::Clone);
    booster->Activate();
    game.Seconds(1);
    CHECK(helpers() == 2);
    CHECK(!booster->IsOver());
    const int score = round.scores.Get(game.player());
    game.rival().EatObject(game.player().object);
    // The helpers have to outlive the player's own end, and the points they eat must still go to
    // him while he is away.
    CHECK(helpers() == 2);
    game.Seconds(4);
    CHECK(round.scores.Get(game.player()) > score);

    while (helpers() > 0) {
        // Helpers joined after the round's own holes, so the last row is one of them. The row is
        // looked up anew each time because a bite takes it out of the table; without that the loop
        // would never end.
        const auto last = round.enemiesLevels.begin() + static_cast<std::ptrdiff_t>(round.enemiesLevels.Count()) - 1;
        game.rival().EatObject(last->hole->getGameObject());
    }
    CHECK(booster->IsOver());
    booster->Deactivate();
}
