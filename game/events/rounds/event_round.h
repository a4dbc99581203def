#pragma once

#include "engine/flow/routine.h"
#include "game/events/event_progress.h"
#include "game/events/rounds/event_parameters.h"
#include "game/events/rounds/event_result.h"
#include "game/events/rounds/event_task_ui.h"
#include "game/rounds/local_information.h"
#include "game/rounds/rules/mode_handler.h"

namespace game::events {

// The stage that a round is about, from its first to its last moment.
class StageRound {
public:
    explicit StageRound(const StagedEventParameters& event);
    ~StageRound() { ending.Stop(); }

    const StagedEventParameters& event;
    const EventProgress& progress;
    const int index;
    const EventStageData& stage;

    engine::Object* CreateGameOver() const;
    rounds::PauseFormView* CreatePause() const;
    EventTaskUI* ShowTask(int done);
    EventTaskUI* task() const { return taskUI.Get(); }
    int Seconds() const;  // of game time, since the round was set up

    static bool IsWon();
    bool IsSettled() const { return IsWon() || ending.IsRunning(); }
    // What has happened is seen for two seconds before the round ends. Leaving ends the wait, and so does the round.
    void EndSoon(std::function<void()> end);
    void OnStopGame(int before, int count);
    void SendTime(std::string_view event) const;

private:
    engine::Ref<EventTaskUI> taskUI;
    engine::RoutineHandle ending;
    double began = 0;
};

// Rules that a mode has already, played for the stage of an event.
template<class Rules>
class EventRound : public Rules, public rounds::IEventGameMode {
public:
    template<class... Args>
    explicit EventRound(const StagedEventParameters& event, const Args&... args) : Rules(event, args...), round(event) {}

    shell::GameModeTypes type() const override { return round.event.eventType; }
    bool isNeedPvpLevelBar() const override { return false; }
    bool isHaveStoryTasks() const override { return false; }
    rounds::ResultParts resultParts() const override { return {}; }  // the event has a result of its own

    engine::Object* CreateGameOverObject(rounds::GameManager&, engine::Camera&) override { return round.CreateGameOver(); }
    rounds::PauseFormView* CreatePauseObject() override { return round.CreatePause(); }
    void RefreshProgressTasks(const progress::ObjectType*, bool) override {}
    void RefreshCompleteTasks(bool) override {}
    int GetAdditionalZubosCount() const override { return 0; }
    void ForceCompleteStage() override { WinStage(); }

protected:
    void Decide() override { rounds::LocalInformation::round.End({}); }  // nothing is lost: the stage goes on
    void WinStage() { this->Win(); }

    StageRound round;
};

}
