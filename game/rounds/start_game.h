#pragma once

#include "engine/events/event.h"
#include "engine/flow/routine.h"

namespace game::rounds {

// Scenes by build index, as data/scenes.xml lists them. Never change one.
enum class BuildScenes { Loading = 0, Start = 1, Map = 2, StartUp = 3, Roulette = 4, Farm = 5 };

// Takes the game from scene to scene, behind the loading screen.
class StartGame {
public:
    inline static engine::Event<int> onSceneLoaded;  // its build index

    // Straight into a round: what there is before menus are. `initialization` comes first, and may take its time.
    static void LoadFirstGameAndStart(engine::Routine initialization);

private:
    static engine::Routine LoadFirstGameProcess(engine::Routine initialization);
};

}
