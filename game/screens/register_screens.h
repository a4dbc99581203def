#pragma once

namespace game::screens {

// The classes that data can name: call it once the application has started.
void RegisterScreens();

}
