/*
 * Plays rounds to their end and compares what they add to the wins, the medal for wins, the task
 * of the day and the energy with what that ending should bring. The ways to end a round are plain
 * functions with one signature, so a table can name them. PlayedRound comes first, then the task
 * of the day is arranged, and only then does the round start. Wins and energy are read shortly
 * before the end, and the checks look at the difference.
 */
#include "engine/storage/preferences.h"
#include "game/goals/daily_tasks.h"
#include "game/modes/tutorial/tutorial_handlers.h"
#include "game/money/game_energy.h"
#include "game/progress/achievements/achievement_controller.h"
#include "game/progress/maps_data_base.h"
#include "game/rounds/display/restart_controller.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/respawns.h"
#include "game/rounds/rules/event_modes.h"
#include "game/shell/run/user_stats_prefs.h"
#include "tests/game/rounds/played_round.h"

using game::goals::DailyTasks;
using game::money::GameEnergy;
using game::progress::AchievementController;
using game::progress::MapsDataBase;
using game::rounds::EventModesContainer;
using game::rounds::RoundEnd;
using game::shell::UserStatsPrefs;

namespace {

using Goal = RoundEnd::Goal;

// Returns the number and not the medal, so that a value from before the end can be subtracted from
// one after it.
int MedalForWins() {
    for (auto& each : AchievementController::GetProgresses(0)) {
        if (each.data().type == game::progress::AchievementType::Wins) return each.currentProgress();
    }
    throw std::runtime_error("no such medal");
}

// The task of the day that counts rounds won against rivals.
void AskForWinsAgainstRivals() {
    // Both indices have to be stored before Initialize, which reads them. They depend on the order
    // in the task base; the first test confirms the resulting type before it relies on it.
    engine::Preferences::SetInt("_GENERATED_DAILY_TASK_CONTAINER_INDEX_IN_BASE_0", 2);
    engine::Preferences::SetInt("_GENERATED_DAILY_TASK_TASK_INDEX_IN_CONTAINER_0", 1);
    DailyTasks::Initialize();
}
const game::goals::DailyTask& AgainstRivals() { return DailyTasks::dailyTasks().front(); }

void TimeIsUp(PlayedRound& game) { game.round().gameManagerComp->EndGameElimination(); }
// With the level's task open, the end of the time only leads to an offer of more time. The round
// is over once that has been declined.
void Decline(PlayedRound& game) {
    TimeIsUp(game);
    game.round().gameManagerComp->DeclineAdditionalTime();
}
void Swallowed(PlayedRound& game) { game.rival().OnPlayerEatenGameOver(); }
// Needs nothing from the round, but takes it all the same to fit the function pointer in the
// table.
void Leave(PlayedRound&) { game::rounds::ExitCurrentLevelController::ExitCurrentLevel(); }
void OutlastAll(PlayedRound& game) {
    // A copy, so the loop doesn't depend on what TakeOut does to the round's own list. It starts
    // at 1 and leaves one rival standing.
    const auto rivals = game.round().enemies;
    for (std::size_t i = 1; i < rivals.size(); ++i) game::rounds::Respawns::TakeOut(*rivals[i]);
    // 99 beats the 50 points that the test gives a rival, so it isn't the player who has to go
    // when the time is up.
    game.round().scores[game.player()] = 99;
    TimeIsUp(game);  // and the last one has to go
}

}

TEST_CASE("What a round counts for follows from how it ended") {
    using enum game::shell::GameModeTypes;
    // The order matters: everything from DoneBefore on means that the task was completed in an
    // earlier round, and the test compares with >=.
    enum Task { Open, Done, DoneBefore, DoneAgain };  // the level's first one
    struct Case {
        const char* what;
        game::shell::GameModeTypes mode;
        bool isFree;
        Task task;
        void (*end)(PlayedRound&);
        Goal goal;
        int wins, againstRivals, energy;
    };
    const Case cases[] = {
        {"won", Classic, false, Done, TimeIsUp, Goal::Reached, 1, 1, 0},
        {"won with a deathmatch", DeathMatch, false, Done, TimeIsUp, Goal::Reached, 1, 1, 0},
        {"won alone", Solo, false, Done, TimeIsUp, Goal::Reached, 1, 0, 0},
        {"lost", Classic, false, Open, Decline, Goal::Missed, 0, 0, -1},
        {"won before, and the phone lay on the table", Classic, false, DoneBefore, TimeIsUp, Goal::ReachedBefore, 0, 0, 0},
        {"won before, and again", Classic, false, DoneAgain, TimeIsUp, Goal::Reached, 1, 1, 0},
        {"swallowed by the boss", PvP, false, Open, Swallowed, Goal::Missed, 0, 0, -1},
        {"left", Classic, false, Open, Leave, Goal::Missed, 0, 0, -1},
        {"free", Classic, true, DoneBefore, TimeIsUp, Goal::None, 0, 0, 0},
        {"free, and left", Classic, true, Open, Leave, Goal::None, 0, 0, 0},
        {"the last of all", Elimination, false, Open, OutlastAll, Goal::Reached, 1, 1, 0},
        {"free, and the last of all", Elimination, true, Open, OutlastAll, Goal::None, 0, 0, 0},
    };
    for (const Case& c : cases) {
        INFO(std::string(c.what));
        PlayedRound game;
        AskForWinsAgainstRivals();
        REQUIRE(AgainstRivals().type() == game::goals::DailyTaskType::TakeFirstPlace);
        // Has to happen before the scene is loaded, so that the round already begins with a
        // completed task. Done, in contrast, finishes it while the round runs.
        if (c.task >= DoneBefore) MapsDataBase::CompleteTask(0);
        game.Play(c.mode);
        game.round().isFree = c.isFree;
        engine::Scenes::Load(MapsDataBase::GetCurrentMap().sceneId);
        game.Seconds(5);
        // The round waits for this button; without it the clock and the holes wouldn't have
        // started.
        game.display().startTimer->object.GetBelow<engine::Button>()->Fire();
        game.Frame();
        // Rivals are stopped so that only the test itself changes scores and swallows holes.
        for (const auto& rival : game.round().enemies) rival->SetEnabled(false);

        // Taken once the round is running, so that the differences show what its end brings and
        // not what its start may have cost.
        const int wins = UserStatsPrefs::WinsCount.Get(), medal = MedalForWins(), energy = GameEnergy::Count();
        // Puts a rival ahead, so that a win by the level's task doesn't come from the points. A
        // solo round has no rivals, hence the check.
        if (!game.round().enemies.empty()) game.round().scores[game.rival()] = 50;
        if (c.task == Done) MapsDataBase::GetTask(0)->FinishTask();
        if (c.task == DoneAgain) game.round().scores[game.player()] = 9999;  // whatever it asks for
        c.end(game);
        // Stops the case here if the round hasn't ended, as the next line reads through end.
        REQUIRE(game.round().end);
        CHECK(game.round().end->goal == c.goal);
        CHECK(UserStatsPrefs::WinsCount.Get() - wins == c.wins);
        CHECK(MedalForWins() - medal == c.wins);
        CHECK(AgainstRivals().currentProgress() == c.againstRivals);
        CHECK(GameEnergy::Count() - energy == c.energy);
    }
}

TEST_CASE("A round of an event is won with its stage, and one of golden fever with a coin") {
    using enum game::shell::GameModeTypes;
    struct Case { game::shell::GameModeTypes event; bool isWon; Goal goal; };
    const Case cases[] = {{EventOddityFarm, false, Goal::None}, {EventOddityFarm, true, Goal::Reached}, {EventZubosCastle, false, Goal::None}};
    for (const Case& c : cases) {
        PlayedRound game;
        const auto& event = *EventModesContainer::GetParameters(c.event);
        INFO(event.Name(), c.isWon ? " won" : " not won");
        REQUIRE(game::rounds::StartGame::PlayEvent(event));
        game.Seconds(8);
        const int wins = UserStatsPrefs::WinsCount.Get(), energy = GameEnergy::Count();
        // The cast to a reference throws if the mode isn't one of an event, so the case fails
        // instead of going on with a null pointer.
        if (c.isWon) dynamic_cast<game::rounds::IEventGameMode&>(*game.round().rules).ForceCompleteStage();
        else TimeIsUp(game);
        REQUIRE(game.round().end);
        CHECK(game.round().end->goal == c.goal);
        // The flag compares as 0 or 1: exactly one win with the stage completed, and none without.
        CHECK(UserStatsPrefs::WinsCount.Get() - wins == c.isWon);
        CHECK(GameEnergy::Count() == energy);
    }
}

TEST_CASE("Who wins in the tutorial has taken no first place yet") {
    PlayedRound game;
    AskForWinsAgainstRivals();
    engine::Preferences::SetBool("isTutorialEnabled", true);
    engine::Preferences::SetBool("tutorialSelectedState", true);
    REQUIRE(game::modes::PlayTutorialMode(game::shell::GameModeTypes::TutorialDeathMatch));
    game.Seconds(8);
    // Kills decide a deathmatch, so nine of them put the player first. The round is won, and still
    // the task must stay at 0.
    game.round().enemiesKills[game.player()] = 9;
    TimeIsUp(game);
    CHECK(game.round().end->isWon());
    CHECK(AgainstRivals().currentProgress() == 0);
}
