#pragma once

#include "engine/flow/routine.h"

namespace game::shell {

class ScenesLoader;

// The way to the cover over everything, whichever scene it belongs to. Before one exists, the last request is kept
// for it, and there is nothing to wait for.
class LoadScreenLink {
public:
    static void ConnectLoader(ScenesLoader& loader);
    static void DisconnectLoader();

    static engine::Routine ShowCommand();
    static engine::Routine HideCommand();
    static engine::Routine ApplyCommand();  // does what was kept
};

}
