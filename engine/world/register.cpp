/*
 * Adds four component types to the registry in one call, each under its class name as text.
 */
#include "engine/world/register.h"

#include "engine/world/opening.h"
#include "engine/world/swallowing.h"

namespace engine {

void RegisterWorld() {
    ComponentTypes::Add<Opening>("Opening");
    ComponentTypes::Add<NearVolume>("NearVolume");
    ComponentTypes::Add<EatingVolume>("EatingVolume");
    ComponentTypes::Add<Swallower>("Swallower");
}

}
