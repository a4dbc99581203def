/*
 * Sends hunters after the player in a played round and checks how large they come, how their giant
 * suit is shown and when it is taken off again. LevelOfHunter is the common step and reads the
 * round's shared scores and levels, so a test sets these before it calls it. The levels it reports
 * show that a hunter comes one level above the player.
 */
#include "game/modes/hunters.h"

#include "engine/drawing/camera.h"
#include "engine/input/screen.h"
#include "game/powers/booster.h"
#include "game/rounds/display/leftover_pointer.h"
#include "game/rounds/holes/hole_label.h"
#include "game/rounds/holes/name.h"
#include "tests/game/rounds/played_round.h"

using game::rounds::Enemy;

namespace {

// Of whoever comes for the player; 0 if nobody does.
int LevelOfHunter(PlayedRound& game) {
    int largest = 0;
    // Everybody is reset first. A test may ask several times, and a hunter left over from the last
    // call would otherwise be counted again.
    for (const auto& rival : game.round().enemies) {
        rival->ForgetPlayer();
        game.round().enemiesLevels[*rival] = 0;
    }
    game::modes::SendHunter(1);
    for (const auto& rival : game.round().enemies) {
        if (rival->IsAfterPlayer()) largest = std::max(largest, game.round().enemiesLevels.Get(*rival));
    }
    return largest;
}

}

TEST_CASE("A hunter who is larger than her points make her wears the booster that does it, until she gives up") {
    PlayedRound game;
    game.round().scores[game.player()] = 30;
    game.player().FakeLevelUp(2);
    REQUIRE(LevelOfHunter(game) == 3);
    // The check above has made sure that somebody was sent, so the search finds a hunter before
    // its result is dereferenced.
    Enemy& hunter = **std::ranges::find_if(game.round().enemies, [](const auto& each) { return each->IsInGiantSuit(); });
    const engine::Vec3 seen = engine::Camera::Main()->ToScreen(hunter.transform.Position());
    CHECK(!(seen.x > 0 && seen.x < engine::Screen::Width() && seen.y > 0 && seen.y < engine::Screen::Height()));  // nobody sees her grow
    const auto isShown = [&] { return hunter.object.Get<game::rounds::Name>()->View()->object.Find("Giant Suit")->IsActiveSelf(); };
    CHECK(isShown());
    const auto arrows = [] { return engine::FindAllAnywhere<game::rounds::LeftoverPointer>().size(); };
    CHECK(arrows() == 1);

    SUBCASE("what her points have caught up with stays") {
        // One call is one step, so at 66 points she has earned level 1 of her 3. Giving up takes
        // away the two levels that only the suit had brought.
        hunter.TryLevelUp(66);
        hunter.ForgetPlayer();
        game.Frame();
        CHECK(arrows() == 0);
        CHECK(!isShown());
        CHECK(game.round().enemiesLevels.Get(hunter) == 1);
    }
    SUBCASE("she may earn all of it") {
        // 66 and 67 are two steps, and one level is still borrowed. The third step, at 68, earns
        // level 3, so the suit goes and giving up costs her nothing.
        for (const int score : {66, 67}) hunter.TryLevelUp(score);  // a step for each bite
        CHECK(isShown());
        hunter.TryLevelUp(68);
        CHECK(!isShown());
        hunter.ForgetPlayer();
        CHECK(game.round().enemiesLevels.Get(hunter) == 3);
    }
    SUBCASE("whoever is swallowed comes back in her own size") {
        // Being swallowed is played by switching her object off. The borrowed levels must not
        // survive that.
        hunter.SetEnabled(true);
        hunter.object.SetActive(false);
        CHECK(game.round().enemiesLevels.Get(hunter) == 0);
    }
}

TEST_CASE("What the player's giant suit brings him no hunter matches, until his points have caught up with it") {
    PlayedRound game;
    for (const auto& rival : game.round().enemies) game.round().scores[*rival] = 100;
    game.round().scores[game.player()] = 30;
    game.player().FakeLevelUp(2);
    CHECK(LevelOfHunter(game) == 3);
    game::powers::Booster::Make(game::shell::BoosterType::MaxSkin)->Activate();
    REQUIRE(game.round().playerLevel() == 5);
    // The booster has lifted the player from level 2 to 5, yet 30 points don't account for that,
    // so nobody comes.
    CHECK(LevelOfHunter(game) == 0);
    game.round().scores[game.player()] = 290;
    // With 290 points the player has earned level 5, and the hunter is again one larger.
    CHECK(LevelOfHunter(game) == 6);
}
