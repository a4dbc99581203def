#include "game/events/pass/battle_pass_model.h"
#include "tests/game/rewards/reward_world.h"

using namespace engine;
using namespace std::chrono_literals;
using namespace game::events;

TEST_CASE_FIXTURE(RewardWorld, "The pass begins with a reward, and counts the toys that the open stage asks for") {
    {
        BattlePassModel pass;
        CHECK(pass.dayId == 4);
        CHECK(pass.stageId == 1);
        CHECK(pass.isWarning);
        CHECK_FALSE(pass.OnEat("LostTeddy"));
        CHECK(pass.OnEat("LostDuck"));
    }
    RestartAfter(1h);
    BattlePassModel pass;
    CHECK(pass.CurrentStage().progress == 1);
    CHECK(pass.OnEat("LostDuck"));
    CHECK(pass.stageId == 2);

    SUBCASE("a reward is given once, and only for a stage that is done") {
        for (int i = 0; i < 2; ++i) pass.ClaimFree(*pass.stages[0]);
        pass.ClaimFree(*pass.stages[2]);
        CHECK(Coins() == 200);
    }
    SUBCASE("a stage can be skipped for gems") {
        CHECK_FALSE(pass.SkipCurrentStage());
        game::money::Money::hardMoney->SetAmount(20);
        CHECK(pass.SkipCurrentStage());
        CHECK(Gems() == 0);
        CHECK(pass.stageId == 3);
        CHECK(pass.stages[2]->progress == 3);
    }
}

TEST_CASE_FIXTURE(RewardWorld, "Two days later the next day of the pass is on; the beginners' one never comes back") {
    std::string days;
    for (int i = 0; i < 6; ++i) {
        BattlePassModel pass;
        days += std::to_string(pass.dayId);
        if (i > 0) CHECK(pass.stageId == 0);
        Pass(48h + 1min);
    }
    CHECK(days == "401230");
}
