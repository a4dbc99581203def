/*
 * Declares the one call that registers the goals' types and listeners.
 */
#pragma once

namespace game::goals {

void RegisterGoals();

}
