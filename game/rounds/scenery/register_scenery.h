#pragma once

namespace game::rounds {

// The classes that data can name: call it once the application has started.
void RegisterScenery();

}
