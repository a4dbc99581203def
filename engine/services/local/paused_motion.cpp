/*
 * Moves an object by a clock of its own that advances in paused frames only. Angles and scale are
 * computed anew from the total time, so what else sets them is overwritten.
 */
#include "engine/services/local/paused_motion.h"

#include <cmath>
#include <numbers>

#include "engine/application/application.h"
#include "engine/data/kinds.h"
#include "engine/input/onlooker.h"
#include "engine/objects/object.h"

namespace engine {

void PausedMotion::Describe(Fields<PausedMotion>& fields) {
    fields("turn", &PausedMotion::turn);
    fields("rock", &PausedMotion::rock);
    fields("bounce", &PausedMotion::bounce).Range(0, 1);
    fields("pace", &PausedMotion::pace).Range(0, 10);
}

void PausedMotion::OnEnabled() { Application::onPausedFrame.Add(this, &PausedMotion::Advance); }

void PausedMotion::Advance(double seconds) {
    time += seconds * Onlooker::Pace();
    const double wave = std::sin(time * pace * 2 * std::numbers::pi);
    // At 90 degrees a second, 5 seconds make 450, which wraps to 90.
    transform.SetLocalAngles({0, 0, static_cast<float>(std::fmod(time * turn, 360) + wave * rock)});
    // With a bounce of 0.1 the scale swings between 1 and 1.1.
    transform.SetLocalScale(1 + bounce * static_cast<float>(std::abs(wave)));
}

}
