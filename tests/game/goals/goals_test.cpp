/*
 * Tests medals and daily tasks by reporting events straight to their controllers, without playing
 * a round. The RewardWorld fixture moves the clock with Pass or RestartAfter, and results are read
 * back as progress, coins and what can still be claimed. Progress lives in static state and in
 * Preferences, so a test that alters a stored key restarts before it looks at the effect. Daily
 * tasks need DailyTasks::Initialize before they are read and again after a restart, while medals
 * are read without such a call.
 */
#include <algorithm>

#include "engine/interface/canvas.h"
#include "engine/interface/on_screen.h"
#include "game/goals/achievements_popup.h"
#include "game/goals/daily_tasks.h"
#include "game/goals/goal_sources.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/rules/mode_handler.h"
#include "game/shell/run/user_stats_prefs.h"
#include "tests/game/rewards/reward_world.h"
#include "tests/support/authored.h"
#include "utilities/windows/windows_service.h"

using namespace std::chrono_literals;
using namespace game::goals;
using game::progress::AchievementController;
using game::progress::AchievementProgress;
using game::progress::AchievementType;
using game::progress::Reward;

namespace {

// Looks through group 0 alone and returns a reference, so that the result can be handed on to
// TakeReward. A medal that isn't in the group throws, which fails the test at the place of the
// lookup.
AchievementProgress& Medal(AchievementType type) {
    for (AchievementProgress& each : AchievementController::GetProgresses(0)) {
        if (each.data().type == type) return each;
    }
    throw std::runtime_error("no such medal");
}

// Everything that tasks count, once.
void DoEverything() {
    // The empty DailyTaskType only tells NamesOf which enum to list; its value isn't used.
    for (const auto& [name, type] : NamesOf(DailyTaskType{})) DailyTasks::Count(type);
}

// Counting by type doesn't complete a task that asks for certain things to be eaten, so the second
// loop reports the task's own things until it is done. The limit of 100 keeps a task that can't be
// completed from hanging the test.
void CompleteToday() {
    for (int i = 0; i < 100; ++i) DoEverything();
    for (const DailyTask& task : DailyTasks::dailyTasks()) {
        for (int i = 0; i < 100 && !task.IsCompleted(); ++i) DailyTasks::OnPlayerAte(task.data().things);
    }
}

// Puts names, progress and targets into one text in the order of the slots, so a single comparison
// notices a swapped task as well as a lost count.
std::string Today() {
    std::string text;
    for (const DailyTask& task : DailyTasks::dailyTasks()) text += fmt::format("{} {}/{}; ", task.nameTerm(), task.currentProgress(), task.targetProgress());
    return text;
}

}

TEST_CASE_FIXTURE(RewardWorld, "A medal's stages are reached by playing and taken one after the other") {
    // Thirty wins lie beyond the second stage, 25, and short of the third, 100. Two rewards can
    // therefore be taken, and a third try must fail.
    for (int i = 0; i < 30; ++i) AchievementController::OnWin();
    CHECK(Medal(AchievementType::Wins).currentProgress() == 30);
    CHECK(AchievementController::TakeReward(Medal(AchievementType::Wins)) == Reward{.coins = 100});
    CHECK(Medal(AchievementType::Wins).IsRewardAvailable());
    RestartAfter(1h);
    // Looked up anew after the restart. Both the 30 wins and the claimed first stage must have
    // been stored, or the closest unclaimed goal wouldn't be 25.
    AchievementProgress& wins = Medal(AchievementType::Wins);
    CHECK(wins.currentProgress() == 30);
    CHECK(wins.data().goals[wins.GetClosestUnclaimedStage()] == 25);
    CHECK(AchievementController::TakeReward(wins) == Reward{.coins = 300});
    // The next goal is 100, so with 30 wins nothing is handed out, and the failed try must not
    // move the stage on.
    CHECK_FALSE(AchievementController::TakeReward(wins));
    CHECK(wins.data().goals[wins.GetClosestUnclaimedStage()] == 100);

    // Only the best counts, and what is damaged begins anew.
    AchievementController::OnEatEnemiesInGame(5);
    AchievementController::OnEatEnemiesInGame(2);
    CHECK(Medal(AchievementType::EatEnemiesOneGame).currentProgress() == 5);
    // The text breaks off inside an attribute, so no progress can be read from it. The start has
    // to survive that and go on from zero.
    engine::Preferences::SetString("Achievement_0_0", "<Achievement progress=");
    RestartAfter(1h);
    CHECK(Medal(AchievementType::Wins).currentProgress() == 0);
}

TEST_CASE_FIXTURE(RewardWorld, "A skin that was full-grown before there were medals counts for them at the next start, once") {
    // The type alone doesn't identify a medal here: UpgradeSkinToMax is asked for two different
    // skins below, so the skin's name has to match, too. Unlike Medal, this searches every group.
    const auto progressOf = [](AchievementType type, std::string_view skin) {
        for (int group = 0; group < AchievementController::groupsCount(); ++group) {
            for (const AchievementProgress& each : AchievementController::GetProgresses(group)) {
                if (each.data().type == type && each.data().of == skin) return each.currentProgress();
            }
        }
        throw std::runtime_error("no such medal");
    };
    auto& skins = game::skins::SkinsDataBase::LoadFromResources();
    skins.OpenSkinWithLevel(3);
    // The second pass stands for another start with the same skins. Progress must be set to what
    // is open rather than added up, or the open skins would come to 4 instead of 2.
    for (int start = 0; start < 2; ++start) {
        CountWhatIsOpen();
        CHECK(progressOf(AchievementType::OpenSkins, "") == 2);
        CHECK(progressOf(AchievementType::OpenSkinAbility, "") == 1);
        CHECK(progressOf(AchievementType::UpgradeSkinToMax, skins.data[3].name) == 1);
        CHECK(progressOf(AchievementType::UpgradeSkinToMax, skins.data[4].name) == 0);
    }
}

TEST_CASE_FIXTURE(RewardWorld, "A day's tasks outlive a restart, and end with the day") {
    DailyTasks::Initialize();
    REQUIRE(DailyTasks::dailyTasks().size() == 3);
    // Gives the tasks some progress before the text is taken. Without it, a set that was begun
    // anew could look just like one that was restored.
    DoEverything();
    const std::string before = Today();
    RestartAfter(1h);
    DailyTasks::Initialize();
    CHECK(Today() == before);

    CompleteToday();
    CHECK(DailyTasks::IsAllCompleted());
    for (int slot = 0; slot < 3; ++slot) {
        const int had = Coins();
        // The second press must bring nothing. The coins are read anew for each slot, so the
        // difference is the bonus of this one task, paid once.
        for (int press = 0; press < 2; ++press) DailyTasks::ClaimReward(slot);
        CHECK(Coins() == had + DailyTasks::dailyTasks()[slot].completeBonus().coins);
        CHECK(DailyTasks::HasAvailableRewards());  // in the end, the one for all of them
    }
    DailyTasks::ClaimMainReward();
    CHECK_FALSE(DailyTasks::HasAvailableRewards());

    Pass(24h);
    DailyTasks::TryGenerateNewTasks();
    CHECK_FALSE(DailyTasks::HasCompletedTasks());
    CHECK_FALSE(DailyTasks::IsClaimedMainReward());
    // Takes tasks until none comes and adds 1 for each that is completed, so the three finished
    // before the day changed make 3.
    int told = 0;  // of what was done before midnight, and not of what is new
    while (const auto task = DailyTasks::TryGetNextDailyTask()) told += task->IsCompleted();
    CHECK(told == 3);

    // Nothing stored is believed.
    engine::Preferences::SetInt("_GENERATED_DAILY_TASK_CONTAINER_INDEX_IN_BASE_1", 99);
    // The second task's stored container index is now 99, and reading the set back must still end
    // with three tasks.
    RestartAfter(1h);
    DailyTasks::Initialize();
    CHECK(DailyTasks::dailyTasks().size() == 3);
}

TEST_CASE_FIXTURE(RewardWorld, "What was reached and not taken before the day changed is a present on the map") {
    game::shell::UserStatsPrefs::WinsCount.Set(100);  // all doors are open
    DailyTasks::Initialize();
    // Summed up before the clock moves, since the new day brings other tasks with other bonuses.
    // The present has to pay the bonus for the whole set plus that of each task, in one go.
    int owed = DailyTasks::GetBonusForCompletingAllTasks().coins;
    for (const DailyTask& task : DailyTasks::dailyTasks()) owed += task.completeBonus().coins;
    const int before = Coins();
    // The test case is run once for each subcase, from the top and with a new fixture, so all four
    // ways through the change of day end in the same checks.
    SUBCASE("while the game runs") {
        CompleteToday();
        Pass(13h);
        game::rounds::GameManager::gameInited();
    }
    SUBCASE("while it is closed, for long") {
        CompleteToday();
        RestartAfter(72h);
        DailyTasks::Initialize();
        DailyTasks::TryGenerateNewTasks();
    }
    SUBCASE("in a round that midnight fell into") {
        // Here the clock passes midnight first and the old tasks are completed afterwards. No new
        // set has been asked for in between, so they are still in place and their rewards are
        // owed.
        Pass(13h);
        CompleteToday();
    }
    SUBCASE("as the clock was set back") {
        CompleteToday();
        // A clock that goes back changes the day just as well, and what was reached must not be
        // lost by it.
        Pass(-24h);
    }
    OpenMapScene();
    engine::Instantiate(*engine::Resources::Load<engine::Object>("rewards/doors")->Find("Goals"));
    Seconds(1);
    // The completed tasks have left the day's list by the time the present lies there; otherwise
    // they could be claimed a second time.
    CHECK_FALSE(DailyTasks::HasCompletedTasks());
    REQUIRE(engine::FindObject("Take"));
    Press("Take");
    Seconds(1);
    CHECK(Coins() == before + owed);
    CHECK(engine::FindObject("Take") == nullptr);
}

namespace {

// The first of the day's tasks is of this kind.
const DailyTask& AskFor(RewardWorld& world, DailyTaskType type, int variant) {
    // A first set is made for today, its first entry is overwritten in the preferences, and the
    // restart lets Initialize read it back. Changing the keys without the restart would leave the
    // set in memory as it was.
    DailyTasks::Initialize();
    const auto& kinds = engine::Resources::Load<DailyTasksBase>()->containers;
    // What is stored is the position among the base's containers. A type that isn't there would
    // give the size of the list, and the check of the type below then fails.
    const auto kind = std::ranges::find(kinds, type, &DailyTaskContainer::type) - kinds.begin();
    engine::Preferences::SetInt("_GENERATED_DAILY_TASK_CONTAINER_INDEX_IN_BASE_0", static_cast<int>(kind));
    engine::Preferences::SetInt("_GENERATED_DAILY_TASK_TASK_INDEX_IN_CONTAINER_0", variant);
    world.RestartAfter(1h);
    DailyTasks::Initialize();
    REQUIRE(DailyTasks::dailyTasks().front().type() == type);
    return DailyTasks::dailyTasks().front();
}

}

TEST_CASE_FIXTURE(RewardWorld, "What was done today is told at once, one after the other") {
    game::shell::UserStatsPrefs::WinsCount.Set(100);
    DailyTasks::Initialize();
    PlaceAuthored(R"(<object name="Screen"> <CompletedDailyTaskMessageController message="menus/done" startDelay="0"/> </object>)");
    Seconds(1);
    const int window = game::shell::ApplicationController::run.backButton.AddOnPress([] {});  // it lies above
    CompleteToday();
    int told = 0, most = 0;
    for (int frame = 0, before = 0; frame < 9 * 60; ++frame) {
        Frames(1);
        const auto texts = engine::TextsOnScreen();
        const int now = static_cast<int>(std::ranges::count(texts, std::string("Title"), &engine::TextOnScreen::object));
        // Counts only a rise in the number of titles, so a message that stays for many frames is
        // told once. The highest number seen at the same time goes into most, which shows whether
        // two ever overlapped.
        told += now > before;
        most = std::max(most, now);
        before = now;
        if (frame == 30) CHECK(told == 1);
    }
    // The back button belongs to the shared application state, so the handler has to be taken off
    // again.
    game::shell::ApplicationController::run.backButton.RemoveOnPress(window);
    CHECK(told == 3);
    CHECK(most == 1);
}

TEST_CASE_FIXTURE(RewardWorld, "Only rounds with the skin that the day asks for count") {
    const DailyTask& task = AskFor(*this, DailyTaskType::PlayWithSkin, 0);
    // The next number is a different skin and must leave the task at 0. The round after it, with
    // the skin asked for, takes it to 1.
    DailyTasks::OnRoundEnd(task.skin() + 1);
    CHECK(task.currentProgress() == 0);
    DailyTasks::OnRoundEnd(task.skin());
    CHECK(task.currentProgress() == 1);
}

TEST_CASE_FIXTURE(RewardWorld, "The day doesn't ask for what the menu hasn't opened yet") {
    // The tasks differ from day to day, so one day would prove little. Forty days with three tasks
    // give 120 to count from, enough to expect a kind that is allowed at least once.
    const auto countAsked = [this](std::initializer_list<DailyTaskType> types) {
        int count = 0;
        for (int day = 0; day < 40; ++day) {
            Pass(24h);
            DailyTasks::TryGenerateNewTasks();
            REQUIRE(DailyTasks::dailyTasks().size() == 3);
            for (const DailyTask& task : DailyTasks::dailyTasks()) count += static_cast<int>(std::ranges::count(types, task.type()));
        }
        return count;
    };
    using enum DailyTaskType;
    DailyTasks::Initialize();
    CHECK(countAsked({SpinRouletteCount, UseBoostersCount, UseSuperBoostersCount, PlayEvent}) == 0);
    // Three wins open the boosters, but neither the roulette nor the events.
    game::shell::UserStatsPrefs::WinsCount.Set(3);
    CHECK(countAsked({UseBoostersCount}) > 0);
    CHECK(countAsked({SpinRouletteCount, PlayEvent, CompleteEventLevelsCount}) == 0);
}

TEST_CASE_FIXTURE(RewardWorld, "A kind of task gives way to one that it excludes, as long as that one can come") {
    using enum DailyTaskType;
    auto& kinds = engine::Resources::Load<DailyTasksBase>()->containers;
    // The container is changed in the loaded base itself, through a reference, so the draws of the
    // following days see the exclusion.
    std::ranges::find(kinds, KillCount, &DailyTaskContainer::type)->excludedTasks = {SpinRouletteCount};
    const auto daysWith = [this](DailyTaskType type) {
        int days = 0;
        for (int day = 0; day < 60; ++day) {
            Pass(24h);
            DailyTasks::TryGenerateNewTasks();
            days += static_cast<int>(std::ranges::count(DailyTasks::dailyTasks(), type, &DailyTask::type));
        }
        return days;
    };
    DailyTasks::Initialize();
    CHECK(daysWith(KillCount) > 0);  // the lucky row isn't open yet
    game::shell::UserStatsPrefs::WinsCount.Set(100);
    // With 100 wins the excluding kind can be drawn, so the same exclusion that had no effect
    // before now keeps KillCount away for sixty days.
    CHECK(daysWith(KillCount) == 0);
    CHECK(daysWith(SpinRouletteCount) > 0);
}
