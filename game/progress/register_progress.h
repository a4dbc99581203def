#pragma once

namespace game::progress {

// The classes that data can name: call it once the application has started.
void RegisterProgress();

}
