/*
 * Plays rounds in a PlayedRound and checks how holes grow, swallow each other, come back, steer
 * and move, and what labels, signs and camera show of it. Most cases write scores, levels and
 * positions straight into the round, then call one reaction or let game time pass, and read the
 * result. Levels written that way don't change a hole's size, while FakeLevelUp and FakeLvLUp go
 * through the hole itself. Kill counts add up within a case, so the order of its checks matters.
 * Some cases change values that outlive the round, such as the time scale, the map level or the
 * vampire's score, and set them again before they end.
 */
#include <algorithm>
#include <set>

#include <doctest/doctest.h>

#include "engine/drawing/camera.h"
#include "engine/drawing/model.h"
#include "engine/drawing/pit.h"
#include "engine/input/input.h"
#include "engine/input/screen.h"
#include "engine/interface/joystick.h"
#include "engine/interface/on_screen.h"
#include "engine/interface/text.h"
#include "engine/interface/world_label.h"
#include "engine/physics/opening.h"
#include "engine/physics/swallowing.h"
#include "engine/time/time.h"
#include "game/boosters/active_boosters.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/hole_camera.h"
#include "game/rounds/holes/hole_label.h"
#include "game/rounds/holes/name.h"
#include "game/rounds/holes/player_speed_up.h"
#include "game/rounds/holes/respawns.h"
#include "game/rounds/holes/spawn_point.h"
#include "game/rounds/holes/swallowed_hole.h"
#include "game/rounds/holes/too_large.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/game_controller.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "game/shell/run/user_stats_prefs.h"
#include "game/skins/skin_view.h"
#include "game/skins/skins_data_base.h"
#include "tests/game/rounds/played_round.h"
#include "tests/game/rounds/round_world.h"

using namespace engine;
using namespace game::rounds;

TEST_CASE("The player levels up at the threshold, one level a bite; a rival needs one point more") {
    PlayedRound game;
    // Writes the total and triggers exactly one reaction, so the result shows what a single bite
    // does to the level.
    const auto scoreOf = [&](int points) {
        game.round().scores[game.player()] = points;
        game.player().ScoreAddReaction();
        return game.round().playerLevel();
    };
    CHECK(scoreOf(11) == 0);
    // The jump from 11 to 40 points gives one level; the next reaction gives another, though just
    // one point has been added.
    CHECK(scoreOf(40) == 1);
    CHECK(scoreOf(41) == 2);

    // The points come in as an argument here, so the rival's entry in scores plays no part.
    game.rival().TryLevelUp(12);
    CHECK(game.round().enemiesLevels.Get(game.rival()) == 0);
    game.rival().TryLevelUp(13);
    CHECK(game.round().enemiesLevels.Get(game.rival()) == 1);
}

TEST_CASE("A larger hole swallows a rival that it covers, who is back at once with level and score") {
    PlayedRound game;
    PlayerControl& player = game.player();
    Enemy& rival = game.rival();
    // Asks for the closest enemy directly instead of waiting for a frame, so nobody moves between
    // placing and checking. The result is the player's total of kills so far, not those of this
    // meeting.
    const auto meet = [&](float distance) {
        rival.transform.SetPosition(player.transform.Position() + Vec3(distance, 0, 0));
        player.FindClosestEnemy();
        return game.round().enemiesKills.Get(player);
    };
    game.round().scores[rival] = 7;
    CHECK(meet(0) == 0);  // of equal level

    game.round().enemiesLevels[player] = 3;
    // The level alone doesn't widen the hole, so its scale is set by hand. With it the reach ends
    // between 3.76 and 3.78, which the next two checks close in on.
    player.transform.SetLocalScale(8.24f);
    CHECK(meet(3.78f) == 0);
    CHECK(meet(3.76f) == 1);
    CHECK(rival.object.IsActive());
    // The rival isn't destroyed: the same object now hangs below a spawn point, away from the
    // player, and keeps its 7 points and its scale of 4.
    CHECK(rival.object.GetInParents<SpawnPoint>() != nullptr);
    CHECK(glm::distance(rival.transform.Position(), player.transform.Position()) > 10);
    CHECK(game.round().scores.Get(rival) == 7);
    CHECK(game.round().scores.Get(player) == 5);
    CHECK(rival.transform.LocalScale().x == 4);
}

TEST_CASE("In a deathmatch a rival who has just outgrown the player swallows him if he gets into her reach, and else only if she chose him") {
    PlayedRound game;
    game.Play(game::shell::GameModeTypes::DeathMatch);
    engine::Scenes::Load(game::progress::MapsDataBase::GetCurrentMap().sceneId);
    game.Seconds(5);
    game.display().startTimer->object.GetBelow<engine::Button>()->Fire();
    PlayerControl& player = game.player();
    Enemy& rival = game.rival();
    // With all rivals switched off, none can swallow the player or grow while his protection runs
    // out. Then one comes back with speed 0, so the distance between the two is set by the test
    // alone.
    for (const auto& each : game.round().enemies) each->SetEnabled(false);
    game.Seconds(8);  // until nothing protects him
    rival.SetEnabled(true);
    rival.SetSpeed(0);
    const auto killsBeside = [&] {
        // Counts the kills of this meeting alone, so both calls can be compared with 0 and 1.
        const int before = game.round().enemiesKills.Get(rival);
        player.transform.SetPosition(rival.transform.Position() + Vec3(1.5f, 0, 0));
        game.Seconds(0.2);
        return game.round().enemiesKills.Get(rival) - before;
    };
    // Written straight into the table, the higher level doesn't count as having just outgrown him,
    // and at 1.5 units she leaves him alone. FakeLvLUp below goes through the rival itself, and
    // the same distance is then enough.
    game.round().enemiesLevels[rival] = game.round().playerLevel() + 1;
    CHECK(killsBeside() == 0);
    rival.FakeLvLUp(1);
    CHECK(killsBeside() == 1);
}

TEST_CASE("A rival lets go of a hole that has grown to its own level during the chase") {
    PlayedRound game;
    Enemy& hunter = game.rival(0);
    Enemy& hunted = game.rival(1);
    // Lets the hunter, at level 3, choose a victim of level 0 from 5 units away, then changes the
    // victim's level and puts it right on her. OnFrame must therefore judge the level on arrival,
    // not the one at the time of the choice.
    const auto killsAfterMeeting = [&](int levelOnArrival) {
        game.round().enemiesLevels[hunter] = 3;
        game.round().enemiesLevels[hunted] = 0;
        hunted.transform.SetPosition(hunter.transform.Position() + Vec3(5, 0, 0));
        hunter.FindClosestEnemy();
        // Without a target, the meetings that end with 0 kills would pass without testing a chase.
        REQUIRE(hunter.target() == &hunted);
        game.round().enemiesLevels[hunted] = levelOnArrival;
        hunted.transform.SetPosition(hunter.transform.Position());
        hunter.OnFrame();
        return game.round().enemiesKills.Get(hunter);
    };
    // The kill count isn't cleared between calls, so the two meetings without a kill must come
    // before the one with it.
    CHECK(killsAfterMeeting(4) == 0);
    CHECK(killsAfterMeeting(3) == 0);
    CHECK(killsAfterMeeting(2) == 1);
}

TEST_CASE("A player who is swallowed is back at once elsewhere, as large as before, and safe for seven seconds of play") {
    PlayedRound game;
    PlayerControl& player = game.player();
    game.round().scores[player] = 300;
    player.FakeLevelUp(5);
    game.Frame();
    // At level 6 against 5 the rival may swallow him. EatObject is called directly, so the moment
    // doesn't depend on where she steers.
    game.round().enemiesLevels[game.rival()] = 6;
    const Vec3 place = player.transform.Position();
    game.rival().transform.SetPosition(place);
    game.rival().EatObject(player.object);
    CHECK(player.object.IsActive());
    CHECK(glm::distance(player.transform.Position(), place) > player.size());
    CHECK(player.transform.LocalScale().x == doctest::Approx(13.35));
    CHECK(game.round().playerLevel() == 5);
    CHECK(game.round().scores.Get(player) >= 300);  // more if a rival stood where he came in
    CHECK(player.isStartImmortal);

    game.Seconds(4);
    // With the scale at 0, five seconds pass that mustn't count. The shield has then run for 4
    // seconds, after the next step for 6.5, and at the end for 7.5, which is past its seven.
    Time::SetScale(0);
    game.Seconds(5);
    CHECK(player.isStartImmortal);
    // The scale isn't part of the round, so it has to be 1 again before play goes on.
    Time::SetScale(1);
    game.Seconds(2.5);
    CHECK(player.isStartImmortal);
    game.Seconds(1);
    CHECK(!player.isStartImmortal);
}

TEST_CASE("A rival's mouth tells who of the two can swallow the other one at this moment") {
    PlayedRound game;
    PlayerControl& player = game.player();
    Enemy& rival = game.rival();
    const auto shows = [&](const char* part) { return rival.object.Find(part)->Find("Ring")->IsActive(); };
    const auto mouth = [&]() -> std::string {
        // Teeth mean that the rival can swallow the player, lips that he can swallow her; "both"
        // exists so that a wrong mix shows up in the failure message.
        return shows("Teeth") ? shows("Lips") ? "both" : "teeth" : shows("Lips") ? "lips" : "nothing";
    };
    const auto meet = [&](int rivalsLevel) {
        // Parks all rivals far off first, then puts the two 60 units apart, where they are too far
        // from each other to meet in the 0.3 seconds that the mouth gets to change.
        for (const auto& each : game.round().enemies) each->transform.SetPosition({200, 0, 200});
        game.round().enemiesLevels[player] = 2;
        game.round().enemiesLevels[rival] = rivalsLevel;
        player.transform.SetPosition({0, 0, 0});
        rival.transform.SetPosition({60, 0, 0});
        game.Seconds(0.3);
    };
    const auto isPlayerOnTop = [&] { return player.object.Get<engine::Pit>()->layer > rival.object.Get<engine::Pit>()->layer; };
    meet(4);
    CHECK(mouth() == "nothing");  // he has just begun, and is protected
    game.Seconds(8);
    // Eight seconds of play have moved the holes and may have changed levels, so the meeting is
    // set up afresh.
    meet(4);
    CHECK(mouth() == "teeth");
    meet(2);
    CHECK(mouth() == "nothing");
    CHECK(isPlayerOnTop());
    meet(0);
    CHECK(mouth() == "lips");
    CHECK(!isPlayerOnTop());  // the smaller one is seen as it falls in
    game.round().enemiesImmortal[rival] = true;
    meet(0);
    CHECK(mouth() == "nothing");
}

TEST_CASE("A swallowed hole falls with all that it looks like, and the one that has it gulps") {
    PlayedRound game;
    Enemy& eater = game.rival(0);
    Enemy& eaten = game.rival(1);
    const Pit& mouth = *eater.object.Get<Pit>();
    eaten.transform.SetPosition(eater.transform.Position() + Vec3(3, 0, 0));
    SwallowedHole::Show(eaten.object, eater.object);
    // The fall removes itself when it is over, so this reference may be used before the loop but
    // not after it.
    const SwallowedHole& fall = *FindAnywhere<SwallowedHole>();
    CHECK(fall.object.Get<Pit>()->rim == eaten.skinView()->rim);
    CHECK(fall.object.GetBelow<Model>());
    // Both start at 1, the openness at rest. The gulp has to dip to between 0.6 and 0.9, swing out
    // beyond 1.1 and settle at 1 again within the 90 frames.
    float narrowest = 1, widest = 1;
    for (int i = 0; i < 90; ++i) {
        game.Frame();
        narrowest = std::min(narrowest, mouth.openness);
        widest = std::max(widest, mouth.openness);
    }
    CHECK(!FindAnywhere<SwallowedHole>());
    CHECK(narrowest < 0.9f);
    CHECK(narrowest > 0.6f);  // it swallows; it doesn't get small
    CHECK(widest > 1.1f);
    CHECK(mouth.openness == doctest::Approx(1));
}

TEST_CASE("One sees a new level at once, also between bites, while the hole itself takes its time") {
    PlayedRound game;
    PlayerControl& player = game.player();
    const Pit& pit = *player.object.Get<Pit>();
    // This is the hole's real width; what one sees is this width times the pit's openness.
    const auto size = [&] { return player.transform.LocalScale().x; };
    const float before = size();
    player.FakeLevelUp(1);
    float widest = 0;
    for (int i = 0; i < 30; ++i) {
        // A gulp in each frame stands for a stream of bites, which mustn't hide the growth.
        player.skinView()->Gulp();
        game.Frame();
        widest = std::max(widest, size() * pit.openness);
    }
    CHECK(widest > player.size() * 1.15f);
    // After 30 frames the transform hasn't even come halfway to the new size, yet its product with
    // the openness is already about right. So the openness makes up for the part that the hole
    // still lacks.
    CHECK(size() < glm::mix(before, player.size(), 0.5f));
    CHECK(size() * pit.openness == doctest::Approx(player.size()).epsilon(0.1));
    game.Seconds(2);
    CHECK(pit.openness == doctest::Approx(1));
}

TEST_CASE("Each bite has points of its own, which rise from the hole and are gone") {
    PlayedRound game;
    const auto& example = LocalInformation::round.place->prefabsContainer->scoreAddExampleFood;
    const auto texts = [&] {
        // A multiset keeps equal texts apart: two bites of 2 points must give "+2" twice, which a
        // set would merge into one.
        std::multiset<std::string> all;
        for (const auto* label : game.display().mainCanvas->labels->GetAllBelow<Text>()) {
            if (label->Content().starts_with("+")) all.emplace(label->Content());
        }
        return all;
    };
    for (const int points : {2, 8, 2}) game.player().scoreTexts.StartScoreText(points, example);
    game.Seconds(0.3);
    CHECK(texts() == std::multiset<std::string>{"+2", "+2", "+8"});
    game.Seconds(1);
    CHECK(texts().empty());
    // All earlier texts are gone by now, so these 31 use up what can be shown at once. The one
    // that follows is dropped, and none of the 31 gives way to it.
    for (int i = 0; i < 31; ++i) game.player().scoreTexts.StartScoreText(1, example);
    game.Seconds(0.3);
    game.player().scoreTexts.StartScoreText(5, example);  // one too many
    game.Seconds(0.3);
    CHECK(texts().count("+1") == 31);
    CHECK(texts().count("+5") == 0);
}

TEST_CASE("Points for eight things that fall at once can all be read until they are gone") {
    PlayedRound game;
    const auto& example = LocalInformation::round.place->prefabsContainer->scoreAddExampleFood;
    for (int i = 0; i < 8; ++i) game.player().scoreTexts.StartScoreText(1, example);
    // Looks at the labels 0.3 and 0.6 seconds after the start, so they mustn't drift into each
    // other on their way up either.
    for (const char* moment : {"first", "last"}) {
        INFO(moment);
        game.Seconds(0.3);
        std::vector<Area> places;
        for (const auto* label : game.display().mainCanvas->labels->GetAllBelow<Text>()) {
            if (label->Content() == "+1") places.push_back(label->WordsOnScreen());
        }
        // Must hold at both moments; if labels were missing, the comparison below would pass too
        // easily.
        REQUIRE(places.size() == 8);
        for (const Area& place : places) {
            // Each place is also compared with itself, so a count of 1 means that no other label
            // covers more than a tenth of it.
            CHECK(std::ranges::count_if(places, [&](const Area& other) { return place.Shared(other) > 0.1f; }) == 1);  // itself
        }
    }
}

TEST_CASE("The levels of holes that lie on each other stand side by side") {
    PlayedRound game;
    const Text& own = *game.player().object.Get<Name>()->View()->level;
    const Text& other = *game.rival().object.Get<Name>()->View()->level;
    // At 10 units the labels have room; at 0.5 they would cover each other if they stayed right at
    // their holes.
    for (const float distance : {10.0f, 0.5f}) {
        game.rival().transform.SetPosition(game.player().transform.Position() + Vec3(distance, 0, 0));
        game.Seconds(0.5);
        CHECK(CanBeRead(own));
        CHECK(CanBeRead(other));
    }
}

TEST_CASE("A sign at a rival tells who of the two swallows the other") {
    PlayedRound game;
    const Object& label = game.rival().object.Get<Name>()->View()->object;
    // Returns the name of the active sign, or an empty string if neither is shown. Prey is asked
    // for first, so it would win if both were on.
    const auto sign = [&](int playerLevel, int rivalLevel) -> std::string {
        game.round().enemiesLevels[game.player()] = playerLevel;
        game.round().enemiesLevels[game.rival()] = rivalLevel;
        game.Frame();
        for (const char* const each : {"Prey", "Danger"}) {
            if (label.Find(each)->IsActiveSelf()) return each;
        }
        return "";
    };
    CHECK(sign(2, 1) == "Prey");
    CHECK(sign(1, 1) == "");
    CHECK(sign(1, 2) == "");  // his shield
    game.Seconds(8);
    CHECK(sign(1, 2) == "Danger");
    // From here on the same levels that gave "Prey" and "Danger" before must give no sign.
    game.player().IsEatEnemy = false;  // as while holes only race each other
    CHECK(sign(2, 1) == "");
    CHECK(sign(1, 2) == "");
}

TEST_CASE("The first picture of a round looks far ahead, and over a mill that stands before the hole") {
    PlayedRound game;
    // Setting the target anew makes the camera begin from scratch, and a single frame later its
    // height is that of a first picture, not of one it has glided to.
    const auto heightAbove = [&](Vec3 hole) {
        game.player().transform.SetPosition(hole);
        engine::Camera::Main()->object.Get<game::rounds::HoleCamera>()->SetTarget(&game.player().object);
        game.Frame();
        return engine::Camera::Main()->transform.Position().y;
    };
    const auto mill = std::ranges::find_if(game.round().foodModels,
                                           [](const FoodModel& each) { return each.food && each.food->object.name.starts_with("mill"); });
    // The factor takes away the height, so the place lies on the ground below the middle of the
    // mill.
    const Vec3 place = mill->food->physics.Middle() * Vec3(1, 0, 1);
    CHECK(heightAbove(Vec3(63, 0, 63)) < 80);  // a clearing, where holes come in
    // From 30 units along z the mill stands in the way, so the camera has to be above 100, where
    // it stays below 80 in the clearing.
    CHECK(heightAbove(place + Vec3(0, 0, 30)) > 100);
}

TEST_CASE("Below something too large, a sign says which level it waits for, and whether that is close") {
    PlayedRound game;
    // Joins the texts of all labels of this kind and ends each with a full stop and a space. That
    // is why the expected words contain "Almost!. ", and why an empty string means that there is
    // no sign.
    const auto sign = [&] {
        std::string words;
        for (const Text* const text : game.display().mainCanvas->labels->GetAllBelow<Text>()) {
            if (text->object.GetInParents<WorldLabel>()->object.name == "Too Large(Clone)") words += text->Content() + ". ";
        }
        return words;
    };
    PlayerControl& player = game.player();
    const Vec3 place = player.transform.Position();
    RoundWorld::PutFood({12, 8, 9}, place);  // all of it needs a pit of 7.5, its half, of 6 x 9, one of 5.4: 0.9 x 6.48 are 5.8
    game.Seconds(0.1);
    CHECK(sign() == "");  // he may only pass by
    game.Seconds(0.4);
    CHECK(sign() == "fits from lvl 5. Too big. ");
    // Two levels more don't change the level that is asked for, which depends on the thing; they
    // only change the words about how close it is.
    player.FakeLevelUp(2);
    game.Seconds(0.5);
    CHECK(sign() == "fits from lvl 5. Almost!. ");
    player.transform.SetPosition(place + Vec3(0, 0, 5));  // beside it, but still below its middle
    game.Seconds(2);
    CHECK(sign() == "fits from lvl 5. Almost!. ");
    player.transform.SetPosition(place + Vec3(10, 0, 0));
    game.Seconds(0.1);
    CHECK(sign() == "");
}

TEST_CASE("What hangs askew on the rim has its sign, too, and what has toppled has none") {
    PlayedRound game;
    PlayerControl& player = game.player();
    player.object.Get<engine::NearVolume>()->SetEnabled(false);  // so it stays as it is put
    engine::Transform& thing =
        RoundWorld::PutFood({12, 8, 9}, player.transform.Position() + Vec3(0, 9, 0)).transform;  // no corner is eaten
    const auto hasSign = [&](float lean) {
        // The lean is an angle around x in degrees. The half second gives the sign time to appear
        // or go, as it does for things that lie straight.
        thing.SetAngles({lean, 0, 0});
        game.Seconds(0.5);
        const engine::Object* const label = player.object.Get<game::rounds::TooLarge>()->Label();
        return label->Find("Sign")->IsActive();
    };
    CHECK(hasSign(17));
    CHECK_FALSE(hasSign(60));
    // Set upright again, the thing gets its sign back, so having toppled isn't remembered.
    CHECK(hasSign(0));
}

TEST_CASE("Who turns the phone in the middle of a round sees as much as before") {
    // The size is set before the round begins, so the first view is already made for an upright
    // screen.
    Screen::Resize(1080, 1920);
    PlayedRound game;
    const auto view = [&] {
        // Four seconds let the view settle, so that the value read isn't one from the middle of a
        // zoom.
        game.Seconds(4);
        return Camera::Main()->fieldOfView;
    };
    CHECK(view() == doctest::Approx(24).epsilon(0.01));
    Screen::Resize(1920, 1080);
    CHECK(view() == doctest::Approx(15).epsilon(0.01));
    Screen::Resize(1080, 1920);
    CHECK(view() == doctest::Approx(24).epsilon(0.01));
}

TEST_CASE("The view sweeps to a player who was swallowed and is back elsewhere") {
    PlayedRound game;
    PlayerControl& player = game.player();
    game.Seconds(2);
    const Transform& camera = Camera::Main()->transform;
    // A camera at rest has the same x as the hole, so the gap in x shows how far it still has to
    // go.
    const auto behind = [&] { return std::abs(camera.Position().x - player.transform.Position().x); };
    player.transform.SetPosition({0, 0, 0});
    game.Seconds(2);
    const Vec3 before = camera.Position();
    game.round().enemiesLevels[game.rival()] = 6;
    game.rival().transform.SetPosition({0, 0, 0});
    game.rival().EatObject(player.object);
    game.Seconds(0.2);  // he still sees who it was
    // After 0.2 seconds the camera is still close to the old place, while the gap of more than 5
    // shows that the player is already elsewhere. A second later the gap must be closed.
    CHECK(glm::distance(camera.Position(), before) < 10);
    CHECK(behind() > 5);
    game.Seconds(1);
    CHECK(behind() < 0.1f);
}

TEST_CASE("What covers a side of the player's hole is see-through until the hole has gone on") {
    PlayedRound game;
    const Object& house = *FindObject("farmhouse(Clone)");
    const Model& walls = *house.Get<Model>();
    const auto standBehind = [&](Vec3 offset) {
        game.player().transform.SetPosition(house.transform.Position() * Vec3(1, 0, 1) + offset);
        game.Seconds(1);  // until the camera is there
        // A material set on the model is what shows here that the walls are see-through.
        return walls.material != nullptr;
    };
    CHECK(standBehind({0, 0, 16}));
    CHECK(standBehind({15, 0, 16}));  // its middle is in sight
    // At 16 units along z the house still covers a part of the hole when it stands 15 to the side,
    // but no longer at 30.
    CHECK(!standBehind({30, 0, 16}));
}

TEST_CASE("A rival begins beside the player, and never on top of him; a beginner has the first garden for himself") {
    PlayedRound game;
    const auto nearest = [&] {
        // Starts above any distance that the checks ask about, so the first rival replaces it.
        float found = 1000;
        for (const auto& enemy : game.round().enemies) {
            found = std::min(found, glm::distance(enemy->transform.Position(), game.player().transform.Position()));
        }
        return found;
    };
    CHECK(nearest() > 60);
    game::shell::UserStatsPrefs::SetIsFirstGame(false);
    game.player().transform.SetPosition({0, 0, 0});  // far from where rivals come in
    // Each call adds one rival, and the nearest of all is checked. The lower limit therefore holds
    // for those of earlier passes, too.
    for (int i = 0; i < 5; ++i) {
        game.round().gameManagerComp->lineUp.CreateEnemies(1);
        CHECK(nearest() >= 8);
        CHECK(nearest() < 14.2f);
    }
}

TEST_CASE("A rival also gets what lies too near the border for its whole opening") {
    PlayedRound game;
    std::vector<FoodModel>& foods = game.round().foodModels;
    // Compares food of level 0 by its distance from the middle along x; food of other levels
    // counts as 0 and can't win.
    const auto outmost = std::ranges::max_element(foods, {}, [](const FoodModel& model) {
        return model.level == 0 ? std::abs(model.food->transform.Position().x) : 0;
    });
    const Vec3 place = outmost->food->transform.Position();
    // Makes sure that the map has food this close to the border, as the case would otherwise test
    // nothing special.
    REQUIRE(std::abs(place.x) > 177);

    for (FoodModel& model : foods) model.isLive = &model == &*outmost;  // there is nothing else to go for
    Enemy& rival = game.rival(6);  // the fastest
    // She starts slightly further in: for food at x = 177, at about 173.5, with the same z and on
    // the ground.
    rival.transform.SetPosition(place * Vec3(0.98f, 0, 1));
    rival.SetEnabled(true);
    game.Seconds(5);
    CHECK(!outmost->isLive);
}

TEST_CASE("The fastest rival doesn't circle around what lies beside it, whoever leads") {
    PlayedRound game;
    // The higher map level is in force only while the rival is made, and the new one is the last
    // in the list.
    game::progress::MapsDataBase::currentLevel = 10;
    game.round().gameManagerComp->lineUp.CreateEnemies(1);
    game::progress::MapsDataBase::currentLevel = 0;
    Enemy& rival = *game.round().enemies.back();
    rival.SetSpeed(35);  // as in duels
    for (const auto& other : game.round().enemies) other->isStartImmortal = true;  // it grows, and would turn to them

    std::vector<FoodModel>& foods = game.round().foodModels;
    for (FoodModel& model : foods) model.isLive = false;
    for (int degrees = 60; degrees <= 150; degrees += 10) {
        INFO(degrees);
        // The angle also serves as the index, so each pass has a food of its own, which no earlier
        // pass has eaten.
        FoodModel& food = foods[degrees];
        food.isLive = true;
        const Quat ahead = rival.skinView()->outline->transform.Rotation();
        // Turns her heading by the angle and makes it 2.1 long. As she is put at the food minus
        // this way, the food lies 2.1 units from her in that direction: at 90 degrees exactly
        // beside her, at 150 almost behind her.
        const Vec3 way = ahead * glm::angleAxis(glm::radians(static_cast<float>(degrees)), up) * Vec3(0, 0, 2.1f);
        rival.transform.SetPosition(food.food->transform.Position() * Vec3(1, 0, 1) - way);
        rival.EatObject(rival.skinView()->object);  // nothing to eat, but she looks around at once
        for (int i = 0; i < 20; ++i) {
            // Set again before each tenth of a second, so a value that the round writes in between
            // doesn't last.
            game.round().speedBalance = 0.75f;  // she is ahead, and waits for the player
            game.Seconds(0.1);
        }
        CHECK(!food.isLive);
        // Also switched off when the check above has failed, so the next pass again has a single
        // thing to go for.
        food.isLive = false;
    }
}

TEST_CASE("A player who was swallowed in the middle of a zoom comes back to the view of the own level") {
    Screen::Resize(1080, 1920);
    PlayedRound game;
    game.player().FakeLevelUp(5);
    // Half a second is too short for the zoom to finish, so the player is swallowed while the view
    // is still on its way.
    game.Seconds(0.5);
    game.round().enemiesLevels[game.rival()] = 6;
    game.rival().EatObject(game.player().object);
    game.Seconds(4);
    CHECK(Camera::Main()->fieldOfView == doctest::Approx(47).epsilon(0.01));
}

TEST_CASE("The thumb moves the hole in the same frame, and the hole stays in the middle of the view, also at the border") {
    Screen::Resize(1080, 1920);
    for (const double rate : {30, 60, 120}) {
        INFO(rate);
        PlayedRound game;
        // Steps one frame at the rate under test, so that speed and view can be checked at each of
        // the three rates.
        const auto frame = [&] { Application::Frame(1 / rate); };
        game.Seconds(2);  // until the camera is there
        Transform& hole = game.player().transform;
        hole.SetPosition({-170, 0, 63});
        game.Seconds(2);
        Input::TouchDown(0, {540, 500});
        frame();
        // The finger goes 200 pixels to the left of where it touched down, which steers the hole
        // towards the border at negative x.
        Input::TouchMove(0, {340, 500});
        float lastX = hole.Position().x;
        float farthest = 0;  // from the middle, in pixels
        frame();
        // One frame's way times the rate is the speed per second. At 60 frames the hole moves
        // about 0.167 units in this frame, and 0.167 x 60 is 10; a hole that reacted a frame late
        // would give 0.
        CHECK((lastX - hole.Position().x) * rate == doctest::Approx(10).epsilon(0.01));
        // Two seconds at 10 units per second are more than enough to get from -170 to the border,
        // so the view is also measured there.
        for (int i = 0; i < 2 * rate; ++i) {
            frame();
            farthest = std::max(farthest, glm::distance(Vec2(Camera::Main()->ToScreen(hole.Position())), Vec2(540, 960)));
        }
        CHECK(hole.Position().x < -175);
        CHECK(farthest < 0.1f);
        lastX = hole.Position().x;
        // The thumb is now 200 pixels to the right of its start, and the hole must turn back at
        // full speed in the very next frame.
        Input::TouchMove(0, {740, 500});
        frame();
        CHECK((hole.Position().x - lastX) * rate == doctest::Approx(10).epsilon(0.01));
        // Lifts the finger, so the next rate begins without a touch.
        Input::TouchUp(0);
    }
}

TEST_CASE("A shield that begins anew lasts its full time, and only one is seen") {
    PlayedRound game;
    PlayerControl& player = game.player();
    const auto shields = [&] {
        return std::ranges::count(player.object.Children(), std::string("Shield(Clone)"), [](const Object* child) { return child->name; });
    };
    game.Seconds(4);
    // The shield from the start of the round has already run for 4 seconds. If its timer still
    // counted, protection would end 3 seconds from here; it has to last through the 6.5 seconds
    // below and be over at 7.5.
    player.DoPlayerImmortal();
    CHECK(shields() == 1);
    game.Seconds(6.5);
    CHECK(player.isStartImmortal);
    game.Seconds(1);
    CHECK(!player.isStartImmortal);
    CHECK(shields() == 0);
}

TEST_CASE("A vampire drains all rivals that are near, twice a second, and only while it should") {
    PlayedRound game;
    PlayerControl& player = game.player();
    // Each of the two rivals gives 2 points a time, not 2.9, so the fraction is dropped: 2 x 2
    // makes the 4 of the first check.
    game::boosters::ActiveBoosters::now.vampire.score = 2.9f;
    const int before = game.round().scores.Get(player);
    for (int i = 0; i < 2; ++i) game.rival(i).transform.SetPosition(player.transform.Position() + Vec3(0, 0, 5));
    const auto drained = [&] { return game.round().scores.Get(player) - before; };
    // The first drain comes with the call itself, and the next within the 0.6 seconds that follow.
    player.vampire.FindVampireEnemy();
    CHECK(drained() == 4);
    game.Seconds(0.6);
    CHECK(drained() == 8);
    player.vampire.StopFindVampireEnemy();
    game.Seconds(1);
    CHECK(drained() == 8);

    player.OnDead();
    // Begun while the player is dead, the booster drains nothing yet, but it has to be remembered
    // until he returns.
    player.vampire.FindVampireEnemy();
    CHECK(drained() == 8);
    // The test runs from the top for each subcase, so both begin with 8 points drained and a
    // booster waiting.
    SUBCASE("one that began while the player was away sets in with the return, and goes on after the next one") {
        player.OnRespawn();
        CHECK(drained() == 12);
        player.OnDead();
        player.OnRespawn();
        CHECK(drained() == 16);
    }
    SUBCASE("one that is over by then doesn't") {
        player.vampire.StopFindVampireEnemy();
        player.OnRespawn();
        CHECK(drained() == 8);
    }
    // The boosters are static and outlive this round, so the score doesn't stay at 2.9.
    game::boosters::ActiveBoosters::now.vampire.score = 1;
}

TEST_CASE("A spirit steers itself for the rest of the round") {
    PlayedRound game;
    PlayerControl& player = game.player();
    const Vec3 start = player.transform.Position();
    game.Seconds(1);
    // Nobody steers for the first second, so any movement after this comes from the spirit.
    CHECK(player.transform.Position() == start);
    player.TurnIntoSpirit();
    game.Seconds(5);
    CHECK(game.round().scores.Get(player) > 0);
    // Turning into a spirit switches on autoplay, and this reset has to clear it, or it would
    // carry over into the next round.
    LocalInformation::Reset();
    CHECK(!game::boosters::ActiveBoosters::now.isAutoplay);
}

TEST_CASE("Speed is the base of the level plus both bonuses, and a fast skin gets less from the booster") {
    PlayedRound game;
    const Joystick& joystick = *game.display().joystick;
    PlayerSpeedUp& speed = *joystick.object.Get<PlayerSpeedUp>();
    float& skinSpeed = game::shell::ApplicationController::run.skinsData->currentSkin().levelData.at(0).speed;
    const auto is = [&](double value) { CHECK(joystick.tmSpeed == doctest::Approx(value)); };
    is(10);
    speed.StartSpeedUpBooster(1.5f);
    // The second start replaces the first: the speed is 10 x 1.5 = 15, not more.
    speed.StartSpeedUpBooster(1.5f);
    is(15);
    speed.StartSpeedUpAbility(1.2f);
    // The bonuses are added, not multiplied: 10 x (1 + 0.5 + 0.2) = 17, where a product would give
    // 18.
    is(17);
    game.player().FakeLevelUp(1);
    // The base is now 10.7, and the running bonuses apply to it at once: 10.7 x 1.7 = 18.19. With
    // the ability alone it is 10.7 x 1.2 = 12.84.
    is(18.19);
    speed.StopSpeedUpBooster();
    is(12.84);
    speed.StopSpeedUpAbility();
    is(10.7);
    // At half the limit the booster gives half its bonus, 0.25 instead of 0.5, so 10.7 x 1.25 =
    // 13.375.
    skinSpeed = 7;  // half the limit
    speed.StartSpeedUpBooster(1.5f);
    // This is a reference into the skins' data, not a copy, so it has to be set again. The booster
    // has already taken the value into account when it started.
    skinSpeed = 0;
    is(13.375);
}

TEST_CASE("A hole that steers itself leaves alone what lies in a corner into which it doesn't fit") {
    PlayedRound game;
    game.player().FakeLevelUp(9);
    game.Seconds(2);
    std::vector<FoodModel>& foods = game.round().foodModels;
    // Takes the smaller of the two distances from the middle, so only a place far out along both
    // axes scores high: (150, 140) counts as 140, but (176, 10) as 10.
    const auto nearness = [](const FoodModel& model) {
        const Vec3 place = glm::abs(model.food->transform.Position());
        return std::min(place.x, place.z);
    };
    const FoodModel& inCorner = *std::ranges::max_element(foods, {}, nearness);
    const FoodModel& farAway = *std::ranges::min_element(foods, {}, nearness);
    inCorner.food->UpdatePosition({176, 0, 176});
    for (FoodModel& model : foods) model.isLive = &model == &inCorner || &model == &farAway;

    // The player starts at 140.8 along x and z, much closer to the thing in the corner. One that
    // went for the nearest food regardless would be stuck there and never reach the other.
    game.player().transform.SetPosition(inCorner.food->transform.Position() * Vec3(0.8f, 0, 0.8f));
    game::boosters::ActiveBoosters::now.isAutoplay = true;
    for (int second = 0; second < 30 && farAway.isLive; ++second) game.Seconds(1);  // it comes back a while later
    CHECK(!farAway.isLive);
}
