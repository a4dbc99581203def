/*
 * A component whose opening is a routine for StartRoutine.
 */
#pragma once

#include "engine/flow/routine.h"
#include "engine/objects/object.h"
#include "engine/tweens/transform_tweens.h"

class Door : public engine::Component {
public:
    engine::Routine Open();
};
