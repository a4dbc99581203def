#pragma once

#include <optional>

#include "engine/events/event.h"
#include "engine/flow/routine.h"
#include "engine/objects/component_type.h"
#include "engine/time/time.h"
#include "game/rounds/holes/hole_table.h"
#include "game/rounds/line_up.h"
#include "game/rounds/resettable.h"
#include "game/rounds/scene_turn.h"

namespace engine {
class Camera;
}

namespace game::rounds {

// Runs one round on a level's scene: puts the holes on the map, lets the mode build the rest, and closes the round when its mode
// has ended it. A retry starts the next round on the same scene.
class GameManager : public engine::Component, public IResettableActor {
public:
    inline static engine::Event<> gameEnd;
    inline static engine::Event<> gameRetry;
    inline static engine::Event<> gameInited;
    inline static engine::Event<> nextLevelOpened;

    void SetMainCamera(engine::Camera& camera);
    void AwakeActor();
    void StartActor();

    // For the mode, while it sets up a round. Displays that only one mode has it shows itself: RoundDisplay::Show.
    LineUp lineUp;          // the round's holes
    void InitTimeObject();  // the clock, and the last seconds called out
    void InitScoresParentObject();
    void InitPercentObject();
    void InitActiveTask();
    bool IsNeedAdditionalTime() const;
    void CreateAdditionalTimer();
    void EndGameElimination();     // the clock has run out
    void DeclineAdditionalTime();  // then the mode decides; it offers no second time

    void ReplyGame();

    // New stars may open places, skins and boosters. What has been opened waits to be shown.
    static void OpenWhatStarsOpen();

    int resetPriority() const override { return 15; }
    int postResetPriority() const override { return 15; }
    void ResetActor() override;
    void PostResetActor() override;

private:
    void Init();
    void InitMainObjects();
    void ShowProgress();
    void ShowClock();

    void EndRound();
    void ThrowConfetti();
    void HideActionDisplay();
    void DoStartTimer();
    engine::Routine Restart();

    engine::Ref<engine::Camera> _mainCamera;
    bool _wasFirstTaskComplete = false;  // before the round
    std::optional<engine::TimeHold> _standstill;  // from the end of a round to the next one
    SceneTurn _restart;                           // from the button to the new round
};

}
