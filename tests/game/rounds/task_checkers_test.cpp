/*
 * Checks how TaskCheckers counts a task's progress and when it calls the task finished or failed.
 * Most tests make a TaskData, pass it to Check together with the swallowed object and whether the
 * round has ended, and read the result from the task or from GetStatus. The rest of the input is
 * the shared round that PlayedRound provides: scores, used boosters, eaten food and the player's
 * death. Two tests let the player bite instead, so that the game itself calls the checks.
 */
#include "game/rounds/tasks/task_checkers.h"

#include "game/progress/maps_data_base.h"
#include "game/rounds/display/action_timer_ui.h"
#include "game/rounds/food/obj_score.h"
#include "game/rounds/tasks/game_task_controller.h"
#include "game/shell/names/booster_type.h"
#include "game/shell/run/application_controller.h"
#include "tests/game/rounds/played_round.h"
#include "tests/support/allocations.h"

using namespace game::progress;
using game::rounds::LocalInformation;
using game::rounds::TaskCheckers;
using game::rounds::TaskStatus;
using game::shell::BoosterType;

namespace {

constexpr ObjectType::ObjectGroup animals = ObjectType::ObjectGroup::animals;
// The two differ in group, so a task that names animals takes the hen and leaves the car.
const ObjectType hen(ObjectType::BaseTypeEnum::bird, ObjectType::ObjectColor::white, animals);
const ObjectType car(ObjectType::BaseTypeEnum::None, ObjectType::ObjectColor::red, ObjectType::ObjectGroup::cars);

// With the usual goal of 1, a single thing that counts is enough to finish the task.
TaskData Make(TaskType type, int goal = 1) {
    TaskData task;
    task.taskType = type;
    task.toFinishScoreTask = goal;
    return task;
}

}

TEST_CASE("Only what the player swallows counts, and only what the task names") {
    PlayedRound game;
    TaskData named = Make(TaskType::AbsorbObjects, 2);
    named.typeObject.baseGroup = animals;
    TaskData any = Make(TaskType::CollectObjects, 3);
    // Null stands for a bite that wasn't the player's. Of these four, named counts the hen and
    // gets 1 of 2, while any counts hen and car and gets 2 of 3. The casts are needed because a
    // braced list must have one element type, and nullptr alone has another.
    for (const ObjectType* swallowed : {&hen, static_cast<const ObjectType*>(nullptr), &car, static_cast<const ObjectType*>(nullptr)}) {
        TaskCheckers::Check(named, 0, swallowed, false);
        TaskCheckers::Check(any, 0, swallowed, false);
    }
    CHECK(named.currentScoreTask == 1);
    CHECK(any.currentScoreTask == 2);
    TaskCheckers::Check(named, 0, &hen, false);
    CHECK(named.isFinished);
}

TEST_CASE("A goal is worth nothing while what belongs to it doesn't hold") {
    PlayedRound game;
    auto& round = game.round();
    round.scores[game.player()] = 500;  // first
    // The four answers expected from isFinished: during the round, at its end, at its end with
    // Magneto used, and at its end after the player was swallowed.
    struct Case {
        const char* what;
        TaskType type;
        bool isAtOnce, isAtTheEnd, isWithBooster, isAfterDeath;
    };
    const Case cases[] = {
        {"first place", TaskType::FirstPlace, false, true, true, true},
        {"without boosters", TaskType::FirstPlace_WithoutBoosters, false, true, false, true},
        {"without this booster", TaskType::WithoutBooster, false, true, false, true},
        {"never swallowed", TaskType::YouCannotBeAbsorbed, false, true, true, false},
        {"points", TaskType::CollectPoints, true, true, true, true},
        {"points and first", TaskType::FirstPlace_CollectPoints, false, true, true, true},
        {"a used booster", TaskType::UseBooster, false, false, true, false},
        {"everything", TaskType::AbsorbAll, false, false, false, false},
        {"the boss", TaskType::AbsorbBoss, false, false, false, false},
    };
    for (const Case& c : cases) {
        INFO(c.what);
        const auto isFinished = [&](bool hasEnded) {
            // A new task for each question, so that one finished by an earlier question can't
            // spoil the next.
            TaskData task = Make(c.type);
            task.unavailableBooster = BoosterType::Magneto;
            TaskCheckers::Check(task, 0, nullptr, hasEnded);
            return task.isFinished;
        };
        CHECK(isFinished(false) == c.isAtOnce);
        CHECK(isFinished(true) == c.isAtTheEnd);
        round.usedBoosters[BoosterType::Magneto] = 1;
        CHECK(isFinished(true) == c.isWithBooster);
        // Cleared before the question about death, so that this one is judged without a booster:
        // UseBooster is finished in the third column and not in the fourth.
        round.usedBoosters.clear();
        LocalInformation::round.taskData.playerWasKilled = true;
        CHECK(isFinished(true) == c.isAfterDeath);
        // The round is shared by all the cases, so the next one has to find the player unharmed.
        LocalInformation::round.taskData.playerWasKilled = false;
    }
}

TEST_CASE("What can't be done any more in this round is told") {
    PlayedRound game;
    TaskData spare = Make(TaskType::DontEatUniqueObject), alive = Make(TaskType::YouCannotBeAbsorbed);
    spare.typeObject.uniqueObjectType = ObjectType::UniqueObjets::Windmill;
    CHECK(TaskCheckers::GetStatus(spare) == TaskStatus::InProgress);
    TaskCheckers::Check(spare, 0, &hen, false);
    CHECK(TaskCheckers::GetStatus(spare) == TaskStatus::InProgress);
    // A copy of the hen that differs in nothing but its unique type, so that alone makes the task
    // fail.
    ObjectType mill = hen;
    mill.uniqueObjectType = ObjectType::UniqueObjets::Windmill;
    TaskCheckers::Check(spare, 0, &mill, false);
    CHECK(TaskCheckers::GetStatus(spare) == TaskStatus::Failed);
    // The end of the round doesn't turn a failed task into a finished one.
    TaskCheckers::Check(spare, 0, nullptr, true);
    CHECK_FALSE(spare.isFinished);

    LocalInformation::round.taskData.playerWasKilled = true;
    // Being alive again doesn't help: the task goes by whether the player was killed at some time
    // in the round.
    LocalInformation::round.taskData.isIAmAlive = true;  // back on the map
    CHECK(TaskCheckers::GetStatus(alive) == TaskStatus::Failed);

    const TaskData plain = Make(TaskType::WithoutBoosters);
    game.round().usedBoosters[BoosterType::SuperMagnet] = 1;  // came by, and wasn't taken along
    CHECK(TaskCheckers::GetStatus(plain) == TaskStatus::InProgress);
    game.round().usedBoosters[BoosterType::Magneto] = 1;
    CHECK(TaskCheckers::GetStatus(plain) == TaskStatus::Failed);
}

TEST_CASE("A task that asks for points has those of the last bite") {
    PlayedRound game;
    const auto tasks = MapsDataBase::GetTasks();
    // The elements are pointers to the live tasks. The projection works on them because
    // std::invoke reads a member through a pointer, too.
    const auto points = std::ranges::find(tasks, TaskType::CollectPoints, &TaskData::taskType);
    REQUIRE(points != tasks.end());
    game::rounds::PlayerControl& player = game.player();
    for (int bite = 0; bite < 3; ++bite) {
        game::rounds::ObjScore& food = *game.round().foodModels.at(bite).food;
        player.ScoreAddFood(food, player.transform.Position());
        // Compared after each bite: were the tasks checked before the score was added, they would
        // be one bite behind.
        CHECK((*points)->currentScoreTask == game.round().scores.Get(player));
    }
}

TEST_CASE("Each second counts its own things, also where no clock runs, as in Royale before its duel") {
    PlayedRound game;
    // Moves on with each bite, so that no food is eaten twice.
    int next = 0;
    const auto bite = [&] {
        game.player().ScoreAddFood(*game.round().foodModels.at(next++).food, game.player().transform.Position());
        return game.round().collectedObjectsPerLastSecondAmount;
    };
    // The turn with a clock has to come first, since the other one stops the timer and nothing
    // starts it again.
    for (const bool hasClock : {true, false}) {
        INFO(hasClock);
        if (!hasClock) LocalInformation::display.actionTimer->StopTimer();
        // A little more than a second, so that the count begins anew. The two bites after it fall
        // into one second and give 1 and 2.
        game.Seconds(1.1);
        CHECK(bite() == 1);
        CHECK(bite() == 2);
    }
}

TEST_CASE("Following the tasks asks for no memory at a bite") {
    PlayedRound game;
    std::vector<TaskData> all;
    // One task of each named type. The goal of 100 is far beyond what two bites can count.
    for (const auto& [name, type] : NamesOf(TaskType{})) all.push_back(Make(type, 100));
    const auto bite = [&] {
        for (TaskData& task : all) TaskCheckers::Check(task, 0, &hen, false);
        game.round().gameTaskController->RefreshProgressTasks(&hen, false);
    };
    // The first bite may still set up memory that is kept and used again; the second one is
    // measured.
    bite();
    const std::int64_t before = Allocations();
    bite();
    CHECK(Allocations() == before);
}

TEST_CASE("A task that can't be done any more counts on and doesn't finish, and one may lack nothing but first place") {
    PlayedRound game;
    auto& round = game.round();
    TaskData untouched = Make(TaskType::LocationPercent_WithoutBoosters, 36), first = Make(TaskType::FirstPlace_CollectPoints, 50);
    // A tenth of the food, doubled twice below: about 10, 20 and 40 percent. The last is beyond
    // the goal of 36, where the count stops.
    round.deadFood = static_cast<int>(round.foodModels.size()) / 10;
    TaskCheckers::Check(untouched, 0, nullptr, false);
    // From here on the task has failed, and yet its count has to rise.
    round.usedBoosters[BoosterType::Magneto] = 1;
    round.deadFood *= 2;
    const int before = untouched.currentScoreTask;
    TaskCheckers::Check(untouched, 0, nullptr, false);
    CHECK(untouched.currentScoreTask > before);
    CHECK(TaskCheckers::GetStatus(untouched) == TaskStatus::Failed);
    round.deadFood *= 2;
    TaskCheckers::Check(untouched, 0, nullptr, false);
    CHECK(untouched.currentScoreTask == 36);
    CHECK_FALSE(untouched.isFinished);

    struct Case { int own, rivals; bool lacksPlace; };
    // The goal is 50 points. With 40 the points are missing as well, with 60 against 90 nothing
    // but the place is, and with 95 against 90 nothing at all.
    for (const Case& c : {Case{40, 90, false}, Case{60, 90, true}, Case{95, 90, false}}) {
        round.scores[game.player()] = c.own;
        round.scores[game.rival()] = c.rivals;
        TaskCheckers::Check(first, 0, nullptr, false);
        CHECK(TaskCheckers::LacksFirstPlace(first) == c.lacksPlace);
    }
}
