#pragma once

namespace game::screens {

// What the tutorial's stages can wait for in the menus; the others are in game/modes/tutorial.
void RegisterMenuConditions();

}
