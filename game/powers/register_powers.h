#pragma once

namespace game::powers {

// The classes that data can name, and the boosters that work in a round: call it once the application has started.
void RegisterPowers();

}
