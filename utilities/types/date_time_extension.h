#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/time/date_time.h"

// How the game stores moments and spans as text. Old saves hold these texts, so they must stay readable:
//
//     <DateTime Y="2024" M="5" D="3" h="14" m="7" sc="9" ms="250" />
//     <TimeSpan D="0" h="1" m="30" sc="0" ms="0" />
namespace utilities::types {

std::string ToXMLString(engine::DateTime moment);
std::string ToXMLString(engine::TimeSpan span);

// False, and the default, for a text that is damaged or says something impossible.
bool TryConvertToDateTime(std::string_view text, engine::DateTime& dateTime,
                          engine::DateTime defaultValue = engine::Calendar::now());
bool TryConvertToTimeSpan(std::string_view text, engine::TimeSpan& timeSpan, engine::TimeSpan defaultValue = {});

// Some are saved as people read them, in the order that the player's phone was set to: "5/3/2024 2:07:09 PM",
// "03.05.2024 14:07:09", "2024-05-03 14:07:09". None for any other text.
std::optional<engine::DateTime> ReadDate(const std::string& text);

// Right for every later day. It also says yes to some earlier ones: after 10 May, 20 April counts as next.
bool IsNextDay(engine::DateTime now, engine::DateTime last);

int TotalHours(engine::TimeSpan span);
int TotalMinutes(engine::TimeSpan span);  // without the whole days
engine::TimeSpan SubtractSecond(engine::TimeSpan span, int count);

int ToMS(float seconds);
float ToSec(int milliseconds);
float ToSec(double milliseconds);

}
