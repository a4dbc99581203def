/*
 * Keeps a ground on the simulation's list for as long as it is enabled.
 */
#include "engine/physics/solid_ground.h"

#include "engine/physics/simulation.h"

namespace engine {

void SolidGround::OnEnabled() { Simulation::Get().grounds.push_back(this); }

void SolidGround::OnDisabled() { std::erase(Simulation::Get().grounds, this); }

}
