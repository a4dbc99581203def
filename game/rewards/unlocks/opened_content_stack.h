#pragma once

#include <functional>
#include <vector>

#include "engine/application/shared_state.h"
#include "game/shell/names/booster_type.h"

namespace game::rewards {

// What the stars of a round have opened: a booster, a place, a skin on sale. Each gets a screen of its own after the
// round, before the result.
class OpenedContentStack {
public:
    static void Listen();  // to those who open things
    static void ResetStack();

    // The next one; each leads to the one after it when it is closed, and the last one to `then`. With nothing to show,
    // `then` runs at once.
    static void Show(std::function<void()> then);

private:
    void OnBoosterOpened(shell::BoosterType type) { openedBoosters.push_back(type); }
    void OnLocationOpened(int mapId) { openedLocations.push_back(mapId); }
    void OnSkinOpened(int skinId) { openedSkins.push_back(skinId); }

    // The last one first.
    std::vector<shell::BoosterType> openedBoosters;
    std::vector<int> openedLocations;
    std::vector<int> openedSkins;

    static engine::SharedState<OpenedContentStack> stack;
};

}
