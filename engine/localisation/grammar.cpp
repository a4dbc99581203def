/*
 * Writes numbers the way the player's language does and picks the word form that follows them.
 * Each row of a table holds a language's signs and its function from a number to the index of a
 * form. The row is looked up on each call, so a new language counts at once. FormAfter reads
 * numbers back from text and expects the decimal sign that NumberText writes.
 */
#include "engine/localisation/grammar.h"

#include <charconv>
#include <cstdint>

#include <fmt/format.h>

#include "engine/localisation/localisation.h"

namespace engine {

namespace {

// The number without its fraction, and whether it has one: "1.5 steps", but "1,5 pas".
int OneOrMore(std::int64_t number, bool isBroken) { return number == 1 && !isBroken ? 0 : 1; }
int NoneOrOneOrMore(std::int64_t number, bool /*isBroken*/) { return number <= 1 ? 0 : 1; }

// 1 дом, 21 дом; 2 дома, 34 дома, 1,5 дома; 5 домов, 11 домов.
int ByLastDigit(std::int64_t number, bool isBroken) {
    if (isBroken) return 1;
    const std::int64_t last = number % 10;
    // The tens count as well: 12 has a 1 before its 2 and gets form 2, while 22 gets form 1.
    if (last == 0 || last >= 5 || number / 10 % 10 == 1) return 2;
    return last == 1 ? 0 : 1;
}

struct Grammar {
    std::string_view language;
    char decimalSign;
    std::string_view percent;
    int (*FormFor)(std::int64_t number, bool isBroken);
};

// Those that aren't here go by the first.
constexpr Grammar grammars[] = {
    {"en", '.', "%", OneOrMore},  {"es", ',', " %", OneOrMore},       {"pt", ',', "%", NoneOrOneOrMore},
    {"de", ',', " %", OneOrMore}, {"fr", ',', " %", NoneOrOneOrMore}, {"ru", ',', " %", ByLastDigit},
};

const Grammar& OfPlayer() {
    const std::string_view language = Localisation::Language();
    for (const Grammar& each : grammars) {
        // By prefix, so "pt-BR" finds "pt".
        if (language.starts_with(each.language)) return each;
    }
    return grammars[0];
}

std::string WithSign(std::string number) {
    if (const std::size_t sign = number.find('.'); sign != std::string::npos) number[sign] = OfPlayer().decimalSign;
    return number;
}

}

std::string NumberText(float value) { return WithSign(fmt::format("{}", value)); }
std::string_view PercentSign() { return OfPlayer().percent; }
std::string PercentText(float value) { return WithSign(fmt::format("{:.1f}", value)).append(PercentSign()); }

std::string_view FormAfter(std::string_view number, std::string_view forms) {
    std::int64_t value = 0;
    const char* const end = number.data() + number.size();
    // Stops behind the whole number: "1,5" gives 1, with `rest` at the comma. Text that doesn't
    // begin with a number leaves 0.
    const char* const rest = std::from_chars(number.data(), end, value).ptr;
    const bool isBroken = rest != end && *rest == OfPlayer().decimalSign;
    for (int left = OfPlayer().FormFor(value, isBroken); left > 0; --left) {
        const std::size_t next = forms.find('|');
        // Form 2 of "house|houses" drops "house|", finds no further bar and stays at "houses".
        if (next == std::string_view::npos) break;
        forms.remove_prefix(next + 1);
    }
    return forms.substr(0, forms.find('|'));
}

}
