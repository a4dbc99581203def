#pragma once

#include <string>
#include <string_view>

namespace engine {

// A number as the player's language writes it: "0.5", in German "0,5".
std::string NumberText(float value);
// With one decimal: "33.4%", in German "33,4 %".
std::string PercentText(float value);
std::string_view PercentSign();  // with its space, where there is one

// Which of a word's forms, "house|houses" or "дом|дома|домов", follows this number. Where there are fewer forms, it is the last one.
std::string_view FormAfter(std::string_view number, std::string_view forms);

}
