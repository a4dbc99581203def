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

// What only fell into a rival's pit brings nobody points, but it may have been the last of all.
void CleanUpModeHandler::OnEatFoodMath(rounds::ObjScore& food) {
    food.DisableObject();
    CheckLeftFood();
}

void CleanUpModeHandler::CheckLeftFood() {
    const rounds::Round& round = LocalInformation::round;
    if (round.end || LocalInformation::CalculatePercent() < LocalInformation::UNLIMITED_COMPLETE_PERCENT) return;
    waiting.Stop();
    if (round.deadFood >= static_cast<int>(round.foodModels.size())) Complete();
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
