#include "game/modes/clean_up_mode.h"

#include "game/rounds/food/obj_score.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/holes/player_control.h"
#include "game/rounds/local_information.h"

namespace game::modes {

using rounds::LocalInformation;

void CleanUpModeHandler::OnPlayerScoreAddReaction(rounds::PlayerControl& player) {
    player.AddPercent();
    CheckLeftFood();
}

// What only fell into a rival's pit brings nobody points, but it may have been the last of all. A wait that runs counts from
// the bite, half a second ago.
void CleanUpModeHandler::OnEatFoodMath(rounds::ObjScore& food) {
    food.DisableObject();
    if (waiting.IsDone() || IsAllEaten()) CheckLeftFood();
}

bool CleanUpModeHandler::IsAllEaten() {
    return LocalInformation::round.deadFood >= static_cast<int>(LocalInformation::round.foodModels.size());
}

void CleanUpModeHandler::CheckLeftFood() {
    const rounds::Round& round = LocalInformation::round;
    if (round.end || LocalInformation::CalculatePercent() < LocalInformation::UNLIMITED_COMPLETE_PERCENT) return;
    waiting.Stop();
    if (IsAllEaten()) Complete();
    else waiting = round.gameManagerComp->StartRoutine(WaitForLastBite());
}

engine::Routine CleanUpModeHandler::WaitForLastBite() {
    co_await engine::Seconds(LocalInformation::UNLIMITED_WAIT_LAST_OBJECT);
    Complete();
}

void CleanUpModeHandler::Complete() {
    LocalInformation::round.isLocationCompleted = true;
    CheckTasks(true);
    Decide();
}

}
