/*
 * Plays the pass through its model, its window and real rounds. Toys move the open stage on, gems
 * skip it, and the cases then compare stage numbers, claimed flags and the balance of coins and
 * gems. Progress outlives the model, so a restart is played by destroying one model and building
 * another. Cases with a window or a round use the current pass instead, because that is the one
 * those work on.
 */
#include "engine/interface/canvas.h"
#include "engine/interface/slider.h"
#include "engine/interface/text.h"
#include "engine/localisation/grammar.h"
#include "game/events/pass/battle_pass_model.h"
#include "game/events/pass/battle_pass_stage_view.h"
#include "game/events/pass/battle_pass_window.h"
#include "game/rewards/cards/paid_reward.h"
#include "game/start/scene_contexts.h"
#include "tests/game/rewards/reward_world.h"
#include "tests/game/rounds/place_world.h"
#include "tests/game/rounds/played_round.h"
#include "utilities/windows/windows_service.h"

using namespace engine;
using namespace std::chrono_literals;
using namespace game::events;
using utilities::windows::WindowsService;

TEST_CASE_FIXTURE(RewardWorld, "The pass begins with a reward, and counts the toys that the open stage asks for") {
    {
        // The inner scope destroys this model before the restart, so the progress that the next
        // one shows must have been saved.
        BattlePassModel pass;
        CHECK(pass.dayId == 4);
        CHECK(pass.stageId == 1);
        CHECK(pass.isWarning);
        CHECK_FALSE(pass.OnEat("LostTeddy"));
        CHECK(pass.OnEat("LostDuck"));
    }
    RestartAfter(1h);
    BattlePassModel pass;
    // One, not two: the teddy was refused because the open stage asks for ducks.
    CHECK(pass.CurrentStage().progress == 1);
    // One duck is counted already. A stage that asks for four would need three more here, and the
    // last of them opens stage 2.
    for (int missing = pass.CurrentStage().config->task.count - 1; missing > 0; --missing) CHECK(pass.OnEat("LostDuck"));
    CHECK(pass.stageId == 2);

    SUBCASE("a reward is given once, and only for a stage that is done") {
        // The first claim turns 100 coins into 300 and the second adds nothing. Stage 2 is still
        // open, so claiming it pays nothing either.
        for (int i = 0; i < 2; ++i) pass.ClaimFree(*pass.stages[0]);
        pass.ClaimFree(*pass.stages[2]);
        CHECK(Coins() == 300);
    }
    SUBCASE("a stage can be skipped for gems") {
        // Refused until there are enough gems. Twenty are the exact price, which is why none are
        // left after the skip.
        CHECK_FALSE(pass.SkipCurrentStage());
        game::money::Money::hardMoney->SetAmount(20);
        CHECK(pass.SkipCurrentStage());
        CHECK(Gems() == 0);
        CHECK(pass.stageId == 3);
        CHECK(pass.stages[2]->progress == pass.stages[2]->config->task.count);
    }
}

TEST_CASE_FIXTURE(RewardWorld, "Controllers of all scenes find the pass by its class") {
    using framework::ProjectContext;
    ProjectContext::CreateContext();
    Object::Create("BootSceneContext").Add<game::start::BootSceneContext>();
    // Addresses are compared, since an equal copy wouldn't do: a second pass would count toys that
    // the window doesn't show.
    CHECK(ProjectContext::data.Get<BattlePassModel>().Get() == &BattlePassModel::Current());
    CHECK(ProjectContext::data.Get<BattlePassParameters>().Get() == &BattlePassModel::Current().parameters);
}

TEST_CASE_FIXTURE(RewardWorld, "Two days later the next day of the pass is on; the beginners' one never comes back") {
    std::string days;
    // Each turn reads the saved state anew, and a minute more than two days lies between turns.
    // The first has no time behind it and stays on day 4; then come 0, 1, 2, 3 and 0 again, which
    // makes 401230.
    for (int i = 0; i < 6; ++i) {
        BattlePassModel pass;
        pass.TryNextDay();
        days += std::to_string(pass.dayId);
        // Later days open at their first stage, while the beginners' day has that one done from
        // the start.
        if (i > 0) CHECK(pass.stageId == 0);
        Pass(48h + 1min);
    }
    CHECK(days == "401230");
}

TEST_CASE_FIXTURE(RewardWorld, "What a skipped stage had opened is paid for: a new day gives it, and nothing else") {
    game::money::Money::hardMoney->SetAmount(20);
    auto pass = std::make_unique<BattlePassModel>();  // its first stage is done, and pays 200 coins
    REQUIRE(pass->SkipCurrentStage());                // 2 gems and 500 coins
    int gems = 2;
    SUBCASE("all of it") {}
    SUBCASE("what wasn't taken") {
        pass->ClaimFree(*pass->stages[1]);
        gems = 0;
    }
    // Read after the optional claim. If the 2 gems were taken by hand, they are part of this
    // number and nothing more may be added to it.
    const int gemsBefore = Gems();
    Pass(48h + 1min);
    bool isOnMap = true;
    SUBCASE("on the map") {}
    SUBCASE("at the next start, if the player doesn't come to the map") { isOnMap = false; }
    CHECK(pass->TryNextDay());
    if (isOnMap) {
        OpenMapScene();
        Press("Take");
    }
    pass.reset();
    // The second start shows that a forgotten reward is given once: if it stayed saved, the coins
    // and gems would be paid again.
    for (int start = 0; start < 2; ++start) {
        RestartAfter(1min);
        game::rewards::PaidReward::GiveForgotten();
    }
    CHECK(Gems() == gemsBefore + gems);
    // The 200 coins of the first stage are missing on purpose: it was done but not paid for, so
    // the new day drops them.
    CHECK(Coins() == 100 + 500);
}

TEST_CASE_FIXTURE(RewardWorld, "Each present of the pass is taken by itself, and the bar that skips a stage stands before the open one") {
    game::money::Money::hardMoney->SetAmount(20);
    BattlePassModel& pass = BattlePassModel::Current();
    WindowsService::AddRoot(Object::Create("windows").Add<Canvas>());
    WindowsService::Show<BattlePassWindow>();
    Frames(1);
    const Object& row = *FindObject("Entries");
    const auto isBarBefore = [&](int stage) {
        const int bar = FindObject("Separator")->Index();
        return row.Child(bar + 1).Find("Words")->Get<Text>()->Content() == std::to_string(stage);
    };
    // Stages count from zero in the model and from one in the row, so with stage 1 open the bar
    // stands before the entry that says 2.
    CHECK(isBarBefore(2));
    Press("Skip");
    CHECK(pass.stageId == 2);
    CHECK(isBarBefore(3));
    CHECK_FALSE(FindObject("Skip")->Get<Button>()->IsInteractable());  // that was the last gem

    // The bar has moved on to stand before stage 2, so child 1 is the entry of stage 1. Before the
    // skip, the bar itself had that place.
    row.Child(1).Find("Free")->GetBelow<Button>()->Fire();
    CHECK(pass.stages[1]->isClaimedFree);
    CHECK_FALSE(pass.stages[1]->isClaimedVip);
    CHECK_FALSE(pass.stages[0]->isClaimedFree);
    CHECK(Coins() == 100);
    // The 20 gems went into the skip, and these 2 are the free present. Coins stay at 100, since
    // neither the other present nor the first stage was taken.
    CHECK(Gems() == 2);
}

TEST_CASE_FIXTURE(RewardWorld, "Whoever skips stages of the pass sees the row move on, by one stage at a time") {
    game::money::Money::hardMoney->SetAmount(60);
    WindowsService::AddRoot(Object::Create("windows").Add<Canvas>());
    WindowsService::Show<BattlePassWindow>();
    Seconds(0.5);
    const Rectangle& row = *FindObject("Entries")->Get<Rectangle>();
    const float start = row.AnchoredPosition().y;  // the first stage has presents to take
    // The distance is measured from the fixed start, not from the last position. The second 160
    // therefore means that the row stayed where it was. Half a second lets the movement finish,
    // and rounding drops what little is left of it.
    const auto moved = [&] {
        Press("Skip");
        Seconds(0.5);
        return std::lround(row.AnchoredPosition().y - start);
    };
    CHECK(moved() == 160);  // the third stage is open, and the first one isn't taken yet
    CHECK(moved() == 160);  // one farther is the end
}

TEST_CASE("Twelve toys lie on the Farm, of the kinds that are asked for; a found one is counted on the screen") {
    PlaceWorld world(0);
    std::vector<game::rounds::ObjScore*> toys = world.location->GetAllBelow<game::rounds::ObjScore>();
    std::erase_if(toys, [](const auto* food) { return !food->object.name.starts_with("Lost"); });
    CHECK(toys.size() == 12);
    // Partition moves the teddies to the front and returns the rest, which must then be ducks
    // without exception.
    const auto ducks = std::ranges::partition(toys, [](const auto* toy) { return toy->object.name == "LostTeddy"; });
    CHECK(std::ranges::all_of(ducks, [](const auto* toy) { return toy->object.name == "LostDuck"; }));
    REQUIRE(ducks.size() >= 4);

    // The first stage is done from the start, and the second asks for four ducks.
    const auto shown = [] {
        const Object& label = *FindObject("PassLabel(Clone)");
        return label.Find("Number")->Get<Text>()->Content() + ": " + NumberText(label.Find("Count")->Get<Slider>()->Value());
    };
    ducks[0]->onEatPlayerAction();
    world.Seconds(0.2);
    ducks[1]->onEatPlayerAction();
    // The label shows the stage and then the count. Eaten toys are added when they arrive, so the
    // number lags behind the model.
    CHECK(shown() == "1: 0");  // both still fly
    world.Seconds(2);
    CHECK(shown() == "1: 2");
    ducks[2]->onEatPlayerAction();
    ducks[3]->onEatPlayerAction();
    // Long enough for the last toys to land, but too short for the label to change: the full count
    // is seen first, and a second later the next stage with 0.
    world.Seconds(1.2);
    CHECK(shown() == "1: 4");
    world.Seconds(1);
    CHECK(shown() == "2: 0");
}

TEST_CASE("A toy that a rival gets doesn't count") {
    PlayedRound game;
    // Puts the hole over a duck that is still live, waits until it is swallowed and returns the
    // progress of the pass. The hole keeps its own height. The search is repeated on each call,
    // because the duck of the call before is gone.
    const auto findDuck = [&](Component& hole) {
        const auto& food = PlayedRound::round().foodModels;
        const auto model = std::ranges::find_if(food, [](const auto& each) { return each.isLive && each.food->object.name == "LostDuck"; });
        REQUIRE(model != food.end());
        const game::rounds::ObjScore& duck = *model->food;
        const Vec3 place = duck.transform.Position();
        hole.transform.SetPosition({place.x, hole.transform.Position().y, place.z});
        game.Seconds(2);
        CHECK_FALSE(duck.isActive);
        return BattlePassModel::Current().CurrentStage().progress.Value();
    };
    game.rival().SetEnabled(true);
    // The rival goes first, while the count is 0. The 1 after the player's duck then also shows
    // that the rival's wasn't added late.
    CHECK(findDuck(game.rival()) == 0);
    CHECK(findDuck(game.player()) == 1);
}
