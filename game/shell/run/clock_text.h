#pragma once

#include <string>

#include "engine/time/date_time.h"

namespace game::shell {

// What is left of a wait, on a clock: "25:00", "1:02:03". A begun second counts.
std::string ClockText(engine::TimeSpan left);
// Always with its hours, of the day: "0:34:47", or with two digits "00:34:47".
std::string HoursText(engine::TimeSpan left, int digits);

}
