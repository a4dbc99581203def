#include "engine/world/register.h"

#include "engine/world/opening.h"
#include "engine/world/swallowing.h"

namespace engine {

void RegisterWorld() {
    ComponentTypes::Add<Opening>("Opening");
    ComponentTypes::Add<Standing>("Standing");
    ComponentTypes::Add<NearVolume>("NearVolume");
    ComponentTypes::Add<EatingVolume>("EatingVolume");
}

}
