#pragma once

#include <vector>

#include "engine/objects/object.h"

namespace engine {
class Joystick;
}

namespace game::rounds {

class ActionTimerUI;
class GameActionUI;
class LeaderboardScores;
class LevelProgressBarController;
class MapProgressBar;
class PauseFormView;
class PvpPointsBarController;
class StartTimer;

// What one round has on the screen. It starts anew with every round, as the round's state does.
struct RoundDisplay {
    // Shows a copy of a template, null for an empty one. It ends with the round: hidden when that is decided, destroyed
    // before the next one. Whoever speaks to it later keeps the link.
    engine::Object* Show(const engine::Ref<engine::Object>& entry);
    template<class T> T* Show(const engine::Ref<engine::Object>& entry) {
        engine::Object* const shown = Show(entry);
        return shown ? shown->template Get<T>() : nullptr;
    }
    std::vector<engine::Ref<engine::Object>> displays;  // all of these

    // For what lives by rules of its own, such as the result: below it stands whatever is made for the round.
    engine::Object* Root() const;
    engine::Ref<GameActionUI> mainCanvas;

    // Shows for a moment, outside of this; signs keep clear of it all the same.
    engine::Ref<engine::Object> passingBoard;

    bool IsWaitingForTap() const;  // nothing happens in the round before it

    engine::Ref<engine::Joystick> joystick;
    engine::Ref<StartTimer> startTimer;
    engine::Ref<ActionTimerUI> actionTimer;
    engine::Ref<LeaderboardScores> scoresParent;
    engine::Ref<PvpPointsBarController> pvpPointsBar;
    engine::Ref<LevelProgressBarController> levelProgressBarController;
    engine::Ref<MapProgressBar> percentGO;
    engine::Ref<engine::Object> activeTaskUI;
    engine::Ref<engine::Object> additionalZubos;
    engine::Ref<engine::Object> addScoreParentGO;  // parent of the floating scores
    engine::Ref<engine::Object> UIbackButton;
    engine::Ref<engine::Object> UIreloadButton;
    engine::Ref<PauseFormView> pauseForm;
    engine::Ref<engine::Object> additionalTime;  // once offered, there is no second offer of extra time
    engine::Ref<engine::Object> lastChance;      // the same for coming back
    bool isLossExplained = false;                // by such an offer, which was declined
    engine::Ref<engine::Object> gameOver;
};

}
