#pragma once

namespace game::screens {

// The menus between the rounds.
void RegisterScreens();

}
