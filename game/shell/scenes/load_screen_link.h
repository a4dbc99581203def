#pragma once

#include <functional>
#include <string>

#include "engine/events/event.h"
#include "engine/flow/routine.h"

namespace game::shell {

class ScenesLoader;

// The way to the cover over everything, whichever scene it belongs to. Before one exists, the last request is kept
// for it, and there is nothing to wait for.
//
//     co_await LoadScreenLink::ShowCommand();
class LoadScreenLink {
public:
    static void ConnectLoader(ScenesLoader& loader);
    static void DisconnectLoader(const ScenesLoader& loader);

    static engine::RoutineHandle ShowCommand(bool isNeedAdvice = true);  // without advice it only says that it loads
    static engine::RoutineHandle HideCommand();
    static engine::RoutineHandle ApplyCommand();  // does what was kept

    static float Opacity();  // 0: there is none, or it is open

    // The next scene's cover doesn't open by itself: somebody still has a question for the player, and hides it then.
    static void HoldClosed();
    static bool IsHeldClosed();

    // Runs `callback` as soon as a cover is closed, or open.
    static engine::Routine WaitShowing(std::function<void()> callback = {});
    static engine::Routine WaitHiding(std::function<void()> callback = {});

    // Nobody has opened it for a minute. It opens now, and whoever still works behind it has to give up.
    static engine::Event<>& onGivenUp();

    // The term of what it says, for the next scene's cover.
    static const std::string& line();
    static void SetLine(std::string term);
};

}
