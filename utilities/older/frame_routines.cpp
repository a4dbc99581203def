/*
 * Coroutines that wait and then run an action, or wait for a list of other routines. Actions are
 * taken by value, so they live on while the routine is suspended.
 */
#include "utilities/older/frame_routines.h"

namespace utilities::older {

using namespace engine;

Routine FrameRoutines::ActionAfterDelay(float seconds, std::function<void()> action) {
    co_await Seconds(seconds);
    action();
}

Routine FrameRoutines::ActionAfterDelayRealtime(float seconds, std::function<void()> action) {
    co_await RealSeconds(seconds);
    action();
}

Routine FrameRoutines::ActionAfterFrame(std::function<void()> action) {
    co_await EndOfFrame();
    action();
}

Routine FrameRoutines::WaitAll(const std::vector<RoutineHandle>* routines) {
    // An index and a copied handle stay valid if the list grows and moves its elements during a
    // wait.
    for (std::size_t i = 0; i < routines->size(); ++i) co_await RoutineHandle((*routines)[i]);
}

}
