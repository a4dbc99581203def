#include "game/start/register_start.h"

#include "game/start/main_settings.h"

namespace game::start {

void RegisterStart() { engine::ComponentTypes::Add<MainSettings>("MainSettings"); }

}
