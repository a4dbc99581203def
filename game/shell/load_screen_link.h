#pragma once

#include "engine/flow/routine.h"

namespace game::shell {

class ScenesLoader;

// The cover over everything while scenes change. Each scene has one of its own; before it exists, the last request
// is kept for it, and there is nothing to wait for.
class LoadScreenLink {
public:
    static void ConnectLoader(ScenesLoader& loader);
    static void DisconnectLoader();

    static engine::Routine ShowCommand(bool isNeedAdvice);
    static engine::Routine HideCommand();
    static engine::Routine ApplyCommand();  // the request that was kept
};

}
