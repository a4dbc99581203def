#pragma once

#include <functional>
#include <optional>

#include "engine/flow/routine.h"
#include "game/rounds/scene_turn.h"

namespace game::rounds {

// One change of scenes, from the cover that closes to the one that opens. What differs between them stands here; who goes where
// is told by StartGame.
struct Journey {
    bool isNeedAdvice = true;
    bool mayAskConsent = true;      // the form for it may come up from here on, and stays above the next scene
    bool waitsForConsent = false;   // before the old scene goes
    bool waitsAfterwards = false;   // for the same, once the new one is there
    bool isIntoLevel = false;
    bool savesBackup = false;
    std::optional<int> eventValue = {};  // what StartGame::onSceneLoaded says, if not the scene

    // What is done behind the cover, after the steps; it names the scene that loads then.
    using Preparation = std::function<int()>;
    // If it fails, the old scene comes back, or the map where there is none to see. `then` hears whether the new one is there.
    using Outcome = std::function<void(bool isThere)>;
    void Begin(SceneTurn turn, Preparation prepare, engine::Routine steps = NoSteps(), Outcome then = {}) const;

    static engine::Routine NoSteps() { co_return; }
    static void EndAtStart();  // the one that runs, wherever it was going
};

}
