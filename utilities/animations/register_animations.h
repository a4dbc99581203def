/*
 * Declares the one call that makes the animation types known by name.
 */
#pragma once

namespace utilities::animations {

void RegisterAnimations();

}
