#pragma once

#include <functional>
#include <string>

namespace playtest {

// What a frame costs at this moment, as a table: as a whole, then by stage.
std::string MeasureFrames(int count, const std::function<void()>& frame);

}
