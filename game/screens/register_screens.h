#pragma once

namespace game::screens {

void RegisterScreens();

}
