/*
 * Plays rounds in one skin after another and checks what its ability does to holes, speed, scores
 * and objects, and that nothing of it outlasts the round. RoundIn selects the skin at its top
 * level and clears the round's ability; the tests then fetch it with TryGetAbility under the
 * interface for its occasion and activate it by hand, or let the round do so. Time moves only when
 * a test asks for it with Seconds or Frame, so each check holds for a known moment. The last tests
 * restart or end whole rounds and compare them with a count taken before.
 */
#include "engine/drawing/ribbon.h"
#include "engine/interface/joystick.h"
#include "game/boosters/active_boosters.h"
#include "game/boosters/boosters_controller.h"
#include "game/money/game_energy.h"
#include "game/powers/abilities/ability.h"
#include "game/powers/booster.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/player_clone.h"
#include "game/rounds/holes/respawns.h"
#include "game/rounds/local_information.h"
#include "game/rounds/skin_ability.h"
#include "game/shell/run/application_controller.h"
#include "game/shell/screen/crack_effect.h"
#include "game/shell/screen/effects.h"
#include "game/skins/skins_data_base.h"
#include "tests/game/rounds/played_round.h"

using namespace game::skins;
using game::rounds::PlayerClone;
using game::rounds::TryGetAbility;
using game::shell::ApplicationController;

namespace {

// A round that is played in this skin, at its last level: what has a chance there comes for sure.
struct RoundIn : PlayedRound {
    // The name must be one in the data base, since the iterator is used without a check. Levels
    // count from zero, so the last is levelCount() - 1, and selectedSkin is the position in data.
    // Clearing the ability at the end drops one the round may hold for the skin selected before.
    explicit RoundIn(const char* name) {
        SkinsDataBase& base = *ApplicationController::run.skinsData;
        const auto skin = std::ranges::find(base.data, name, &BaseSkin::name);
        skin->level = skin->levelCount() - 1;
        base.selectedSkin = static_cast<int>(skin - base.data.begin());
        round().ability = nullptr;
    }
    static int Helpers() { return static_cast<int>(engine::FindAllAnywhere<PlayerClone>().size()); }
};

}

TEST_CASE("Children hop off one after the other, and are gone when their time is over") {
    RoundIn game("Nature");
    TryGetAbility<IOnStartSkinAbility>()->Activate();
    // The checks fall at 0.3, 0.7 and 31 seconds after the start: one helper, then three, then
    // none.
    game.Seconds(0.3);
    CHECK(game.Helpers() == 1);
    game.Seconds(0.4);
    CHECK(game.Helpers() == 3);
    game.Seconds(30.3);
    CHECK(game.Helpers() == 0);
}

TEST_CASE("A hurry that is renewed lasts longer") {
    RoundIn game("Fire");
    auto& ability = *TryGetAbility<IOnLevelUpSkinAbility>();
    const float speed = game.display().joystick->tmSpeed;
    // One call may do nothing, so up to 40 are made, and the loop stops at the first that changes
    // the speed. That way the time of the first hurry begins at a known moment.
    for (int i = 0; i < 40 && game.display().joystick->tmSpeed == speed; ++i) ability.Activate();
    CHECK(game.display().joystick->tmSpeed == doctest::Approx(speed * 1.7f));
    game.Seconds(7);
    // These calls come 7 seconds after the first hurry, and the next check 11 seconds after it.
    // The speed must still be 1.7 times the old one: neither back to 1, nor stacked to 1.7 * 1.7 =
    // 2.89.
    for (int i = 0; i < 20; ++i) ability.Activate();  // each has its chance
    game.Seconds(4);  // the first one would be over
    CHECK(game.display().joystick->tmSpeed == doctest::Approx(speed * 1.7f));
    game.round().ability = nullptr;  // the round is over
}

TEST_CASE("Whoever swallows a slime shrinks, and the player is swallowed all the same") {
    RoundIn game("Acid");
    game.rival().FakeLvLUp(1);
    // False means that the ability doesn't save the player. It still works on the rival, which was
    // raised by one level just before and has to be back at level 0 with no points.
    CHECK_FALSE(TryGetAbility<IOnKilledSkinAbility>()->Activate(game.rival(), true));
    CHECK(game.round().enemiesLevels.Get(game.rival()) == 0);
    CHECK(game.round().scores.Get(game.rival()) == 0);
}

TEST_CASE("A skeleton goes on as a spirit once, and leaves one behind where it comes back") {
    RoundIn game("Nekro");
    auto& ability = *TryGetAbility<IOnKilledSkinAbility>();
    // With false as its second argument the call succeeds both times, yet one helper stands there
    // and not two. With true it turns the player into a spirit, and a second such call is refused.
    CHECK(ability.Activate(game.rival(), false));
    CHECK(ability.Activate(game.rival(), false));
    CHECK(game.Helpers() == 1);
    CHECK(ability.Activate(game.rival(), true));
    CHECK(game.player().isSpirit());
    CHECK_FALSE(ability.Activate(game.rival(), true));
}

TEST_CASE("Holes fall around a hole that is there, and nowhere while it is away") {
    RoundIn game("Space");
    const auto count = [] { return engine::FindAllAnywhere<game::shell::CrackEffectView>().size(); };
    TryGetAbility<IOnStartSkinAbility>()->Activate();
    game.Seconds(3.5);
    CHECK(count() > 0);
    game.Seconds(2.5);
    game::rounds::Respawns::TakeOutPlayer();
    game.Seconds(3);  // those that lay there are closed, one after the other
    std::size_t most = 0;
    // One look at the end could miss a hole that opened and closed in between, so the count is
    // taken every half second for 10 seconds and the highest is kept.
    for (int i = 0; i < 20; ++i) {
        game.Seconds(0.5);
        most = std::max(most, count());
    }
    CHECK(most == 0);
}

TEST_CASE("No line leads from a rival to a hole that is away") {
    RoundIn game("Electricity");
    game.rival().FakeLvLUp(1);
    // The rival is put one player's scale to the right, near enough for the line to reach it.
    game.rival().transform.SetPosition(game.player().transform.Position() + game.player().transform.LocalScale().x * engine::right);
    TryGetAbility<IOnStartSkinAbility>()->Activate();
    game.Frame();
    // The pointer is used again after the player was taken out, so the line object has to stay and
    // merely lose its points by the next frame.
    const auto* const line = engine::FindAllAnywhere<game::shell::ContinuousLineRenderer>().at(0)->object.Get<engine::Line>();
    CHECK(line->Points().size() > 1);
    game::rounds::Respawns::TakeOutPlayer();
    game.Frame();
    CHECK(line->Points().empty());
}

TEST_CASE("In a Battle Royale a skeleton has to be swallowed twice") {
    RoundIn game("Nekro");
    const int scene = game::rounds::StartGame::PrepareLevel(0, 0);
    game.Play(game::shell::GameModeTypes::BattleRoyale);
    engine::Scenes::Load(scene);
    game.Seconds(5);
    game.display().startTimer->object.GetBelow<engine::Button>()->Fire();
    game.Frame();
    // Rivals that are switched off don't hunt, so the bites come from the two EatObject calls
    // below.
    for (const auto& enemy : game.round().enemies) enemy->SetEnabled(false);
    const auto isOver = [&] { return game.round().end.has_value(); };
    // Reads the progress anew at each call, so it can be compared before and after a bite. The
    // medal has to be among these progresses, as the search result is used directly.
    const auto countedForMedal = [] {
        using game::progress::AchievementProgress;
        std::vector<AchievementProgress>& medals = game::progress::AchievementController::GetProgresses(0);
        const auto isIt = [](const AchievementProgress& each) {
            return each.data().type == game::progress::AchievementType::BeenEatenInRoyalBattle;
        };
        return std::ranges::find_if(medals, isIt)->currentProgress();
    };
    // The first bite turns the player into a spirit that is still active and alive, so neither the
    // medal nor the end of the round may count it. The second, by another rival, does both.
    game.rival().EatObject(game.player().object);
    CHECK(countedForMedal() == 0);
    CHECK(game.player().isSpirit());
    CHECK(game.player().object.IsActive());
    CHECK(game.round().taskData.isIAmAlive);
    game.Seconds(8);  // nobody swallows it before
    CHECK_FALSE(isOver());
    game.rival(1).EatObject(game.player().object);
    CHECK(countedForMedal() == 1);
    CHECK(isOver());
}

TEST_CASE("A penguin slows all rivals, needs no booster for it, and the next round is as fast as ever") {
    RoundIn game("Frost");
    TryGetAbility<IOnStartSkinAbility>()->Activate();
    CHECK(game.round().enemiesSpeedKoef() == 0.5f);
    // The rivals are slowed to half already, so the freeze booster must not be offered. Reset has
    // to bring the factor back to 1 for the next round.
    CHECK_FALSE(game::powers::Booster::Make(game::powers::BoosterType::Freeze)->IsAvailable());
    game::rounds::LocalInformation::Reset();
    CHECK_FALSE(game::boosters::ActiveBoosters::now.freeze.isActive);
    CHECK(game.round().enemiesSpeedKoef() == 1);
}

TEST_CASE("Beside a penguin there is ice on all rivals from the start") {
    RoundIn game("Frost");
    // The ability isn't activated by hand here: the replayed round has to do it by itself, and
    // within 4 seconds each rival must carry the ice.
    game.round().gameManagerComp->ReplyGame();
    game.Seconds(4);
    for (const auto& rival : game.round().enemies) CHECK(rival->object.Find("Cold(Clone)"));
}

TEST_CASE("A skin's power is seen on its finest look, too") {
    RoundIn game("Frost");
    TryGetAbility<IOnStartSkinAbility>()->Activate();
    const engine::Ref<engine::Object> sign = game.player().object.Find(game::powers::RoundAbility::sign);
    REQUIRE(sign);
    game::powers::Booster::Make(game::powers::BoosterType::MaxSkin)->Activate();
    // The same reference is asked again, not a new search: it would be empty if the change of look
    // had destroyed the sign together with the old one.
    REQUIRE(sign);
    CHECK(sign->IsActive());
}

TEST_CASE("A double step gives the points that belong to it, and takes none") {
    RoundIn game("Sparkle");
    const std::vector<int>& thresholds = game::rounds::LocalInformation::round.place->scoreInLevel;
    int doubles = 0;
    for (int i = 0; i < 60; ++i) {
        // Level and points are set back before each try, because a try may change them. Tries that
        // end below level 2 weren't double steps and are passed over; the others must leave the
        // points exactly at thresholds[1] + 5. The count after the loop makes sure that at least
        // one was seen.
        game.round().enemiesLevels[game.player()] = 0;
        game.round().scores[game.player()] = thresholds[1] + 5;
        game.player().ScoreAddReaction();
        if (game.round().playerLevel() < 2) continue;
        ++doubles;
        CHECK(game.round().scores.Get(game.player()) == thresholds[1] + 5);
    }
    CHECK(doubles > 0);
}

TEST_CASE("A restart in the middle of all that skins and boosters do leaves nothing of it") {
    using game::boosters::ActiveBoosters;
    using game::boosters::BoostersController;
    using game::shell::BoosterType;
    PlayedRound game;
    game::money::GameEnergy::SetEnergy(100);
    SkinsDataBase& base = *ApplicationController::run.skinsData;
    // Starts the round again with this skin and just these boosters: what was chosen for the round
    // before is dropped first. Skin and boosters must be set before ReplyGame, and the start
    // button is pressed after 4 seconds.
    const auto restart = [&](int skin, const std::vector<BoosterType>& boosters) {
        base.selectedSkin = skin;
        BoostersController::UnChooseAll();
        for (const BoosterType type : boosters) BoostersController::ChooseBooster(type);
        game.round().gameManagerComp->ReplyGame();
        game.Seconds(4);
        game.display().startTimer->object.GetBelow<engine::Button>()->Fire();
    };
    for (BaseSkin& skin : base.data) skin.level = skin.levelCount() - 1;
    // The count to compare with is taken after a change from skin 1 to skin 0, the same way by
    // which each pass of the loop below comes back.
    restart(1, {});
    restart(0, {});
    const int objects = game.CountObjects();
    const float speed = game.display().joystick->tmSpeed;

    using enum BoosterType;
    const std::vector<BoosterType> pockets[] = {{Magneto, HoleRain, Clone}, {Speed, Freeze, RewardUp}, {EnemyRadar, Immortal, Vampire}, {Autoplay, Clone, Speed}};
    for (const auto& pocket : pockets) {
        for (const BoosterType type : pocket) BoostersController::SetBoosterCount(type, 100);
    }
    for (int skin = 1; skin < static_cast<int>(base.data.size()); ++skin) {
        INFO(base.data[skin].name);
        // The pockets take turns: skin 1 gets the second, skin 4 the first again.
        restart(skin, pockets[skin % std::size(pockets)]);
        game.Seconds(0.5);
        for (const char* button : {"MagnetoBooster", "HoleRainBooster", "CloneBooster", "SpeedBooster", "FreezeBooster", "RewardUpBooster",
                                   "EnemyRadarBooster", "ImmortalBooster", "VampireBooster", "AutoplayBooster"}) {
            // Buttons of boosters that aren't in the pocket may be missing, so a name that isn't
            // found is passed over.
            if (const engine::Object* const found = engine::FindObject(button)) found->Get<engine::Button>()->Fire();
        }
        game.player().FakeLevelUp(1);
        game.Seconds(2.5);
        // Restarts while boosters are still at work. The number of objects shows what was left
        // lying about; speed and flags are checked apart, since they are no objects.
        restart(0, {});
        CHECK(game.CountObjects() == objects);
        CHECK(game.display().joystick->tmSpeed == doctest::Approx(speed));
        CHECK(!ActiveBoosters::now.freeze.isActive);
        CHECK(!ActiveBoosters::now.isAutoplay);
        CHECK(!game.player().isImmortal);
    }
}

TEST_CASE("A helper that a skin has brought is gone when the round is over, and from its table") {
    PlayedRound game;
    const engine::Ref<PlayerClone> helper = PlayerClone::CreateClone(4, 0);  // with the last bite
    REQUIRE(helper);
    const std::size_t holes = game.round().scores.Count();
    game.End(game::rounds::RoundEnd::Goal::Reached);
    PlayerClone::CreateClone(4, 0);  // the player grows by that bite
    game.Frame();
    CHECK(!helper);
    // One row less means two things: the first helper's row was taken out, and the call after the
    // end has added none.
    CHECK(game.round().scores.Count() == holes - 1);
}
