#pragma once

namespace game::boosters {

// The classes that data can name: call it once the application has started.
void RegisterBoosters();

}
