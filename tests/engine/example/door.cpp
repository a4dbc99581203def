/*
 * Waits half a second, then moves up within 0.3 seconds.
 */
#include "tests/engine/example/door.h"

engine::Routine Door::Open() {
    co_await engine::Seconds(0.5);
    co_await engine::MoveTo(transform, {0, 3, 0}, 0.3f);
}
