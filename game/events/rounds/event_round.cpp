/*
 * Ties a round to the event stage that is current when it is set up. ShowTask starts the time that
 * Seconds measures, EndSoon ends the round after a pause, and OnStopGame books a win before it
 * opens the result. Both IsWon and the pause read the shared state of the running round.
 */
#include "game/events/rounds/event_round.h"

#include "engine/time/time.h"
#include "game/events/cycle/event_kinds.h"
#include "game/rounds/display/action_ui.h"
#include "game/rounds/display/pause_form_view.h"
#include "game/rounds/game_manager.h"
#include "game/rounds/local_information.h"
#include "game/services/analytics_controller.h"
#include "game/shell/advertisements/game_ads_utility.h"
#include "game/shell/rating/rate_us_controller.h"
#include "game/shell/run/prefabs_container.h"
#include "utilities/types/enum_name.h"

namespace game::events {

using rounds::LocalInformation;

namespace {

engine::Object* Display() { return LocalInformation::display.Root(); }

// Takes end by value, as the routine outlives the call that started it. The player may leave
// during the wait, hence the check after it.
engine::Routine WaitAndEnd(std::function<void()> end) {
    constexpr double delay = 2;
    co_await engine::RealSeconds(delay);
    if (!LocalInformation::round.isLeft) end();
}

}

// stage needs index, which needs progress, so the order of the members in the class matters. at
// throws if the current stage has no data.
StageRound::StageRound(const StagedEventParameters& event)
    : event(event), progress(*EventKind::Of(event.eventType).progress), index(progress.CurrentStage()), stage(event.stages.at(index)) {}

engine::Object* StageRound::CreateGameOver() const { return shell::MakeFrom(event.gameOverForm, Display()); }
rounds::PauseFormView* StageRound::CreatePause() const { return shell::MakeFrom<rounds::PauseFormView>(event.pauseForm, Display()); }

EventTaskUI* StageRound::ShowTask(int done) {
    began = engine::Time::Game();
    taskUI = LocalInformation::display.Show<EventTaskUI>(event.actionTaskUI);
    if (taskUI) taskUI->Init(stage, done);
    return taskUI.Get();
}

bool StageRound::IsWon() { return LocalInformation::round.end && LocalInformation::round.end->isWon(); }

int StageRound::Seconds() const { return static_cast<int>(engine::Time::Game() - began); }

void StageRound::EndSoon(std::function<void()> end) {
    // A later call is dropped while a wait runs or once the round is won.
    if (!IsSettled()) ending = LocalInformation::round.gameManagerComp->StartRoutine(WaitAndEnd(std::move(end)));
}

void StageRound::OnStopGame(int before, int count) {
    ending.Stop();
    if (IsWon()) {
        // Booked first, so that the result reads progress that has the win.
        progress.OnStageWon(index);
        rounds::EventModes::stageCompleted(event.eventType);
    }
    const auto& gameOver = LocalInformation::display.gameOver;
    if (auto* const result = gameOver ? gameOver->Get<EventResult>() : nullptr) {
        result->Show(event, progress, {.stage = index, .isWon = IsWon(), .before = before, .count = count});
    }
    shell::rateUs->SetRateUsScore(0);
    shell::GameADSUtility::TryShowInterstitialDelayed(0.5f);
}

void StageRound::SendTime(std::string_view name) const {
    const std::string mode = utilities::types::EnumName(event.eventType).ToString();
    services::AnalyticsController::Send(name, fmt::format("{}_Stage-{}_Time", mode, index), std::int64_t{Seconds()});
}

}
