#pragma once

namespace game::start {

// The classes that data can name: call it once the application has started.
void RegisterStart();

}
