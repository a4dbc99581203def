#pragma once

namespace game::shell {

// The classes that data can name: call it once the application has started.
void RegisterShell();

}
