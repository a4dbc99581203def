#pragma once

#include <string>

#include "engine/time/date_time.h"

namespace utilities::older {

// Numbers and times as players read them.
struct TextUtility {
    // 999, then "1.2 K" with a small last digit, "12 K", "1.2 M", "12 M".
    static std::string ConvertWithAbbreviation(int count);
    // The same with at most one decimal everywhere; 0 is empty, and 0.5 is ".5".
    static std::string ConvertWithAbbreviation(float count);
    // "02:05:03", without whole days.
    static std::string TimeHMS(engine::TimeSpan time);
};

}
