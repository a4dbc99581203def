#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// A term and its parameters "$", "%", "$$" and "%%", which translations contain as {$}, {%}, {$$} and {%%}.
// A parameter keeps its value, also for the next term, until it is set again. What changes with a number lists its forms
// behind it, as many as the language has: {$|day|days}, {$|день|дня|дней}.
//
//     text.SetTerm("UI/DaysHours");   // "{$} {$|day|days}, {%} h"
//     text.SetParameter("$", "1");
//     text.SetParameter("%", "4");
//     text.Text()                     // "1 day, 4 h"
class LocalisedText {
public:
    void SetTerm(std::string_view value);
    void SetParameter(std::string_view name, std::string_view value);
    // Also after a change of language.
    void Translate();

    const std::string& Term() const { return term; }
    const std::string& Text() const { return text; }

private:
    std::string term;
    std::string text;
    std::array<std::optional<std::string>, 4> parameters;
};

}
