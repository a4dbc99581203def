#pragma once

#include <span>

namespace game::testtools {

class ToolViewsBuilder;

// A row of the panel: its name, its controls, and what they do. It calls the features, so that all who listen to them follow.
using ToolModel = void (*)(ToolViewsBuilder& row);

std::span<const ToolModel> ToolModels();  // from the top

}
