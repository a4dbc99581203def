#pragma once

namespace game::modes {

// The classes that data can name: call it once the application has started.
void RegisterModes();

}
