/*
 * Holds the garden's flower count, which others can listen to.
 */
#pragma once

#include "framework/dependencies/dependency.h"
#include "framework/reactive/observed.h"

struct GardenModel : virtual framework::IDependency {
    framework::reactive::Observed<int> flowers;
};
