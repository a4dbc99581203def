#pragma once

#include <string>
#include <vector>

namespace engine {

// Reads every file of the data folder, with all links in it, and returns what the log says about them: mistakes,
// missing assets, and what the assets' and components' own Validate finds. Empty if all is well.
// Component and asset classes have to be registered, so it runs within a started application.
std::vector<std::string> ValidateData();

}
