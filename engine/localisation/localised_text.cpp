/*
 * Turns a term and its parameters into the finished text. Translate starts from scratch each time:
 * it fetches the text in the current language and copies it piece by piece, filling in the
 * placeholders it has values for. Values go straight to the output, so braces inside them aren't
 * read as placeholders.
 */
#include "engine/localisation/localised_text.h"

#include <algorithm>

#include "engine/localisation/grammar.h"
#include "engine/localisation/localisation.h"
#include "engine/log/log.h"

namespace engine {

namespace {

// A name's place here is the index of its value in `parameters`; an unknown name gets 4, the size.
constexpr std::array<std::string_view, 4> names = {"$", "%", "$$", "%%"};

std::size_t IndexOf(std::string_view name) { return std::find(names.begin(), names.end(), name) - names.begin(); }

}

void LocalisedText::SetTerm(std::string_view value) {
    term = value;
    Translate();
}

void LocalisedText::SetParameter(std::string_view name, std::string_view value) {
    const std::size_t index = IndexOf(name);
    if (index == names.size()) {
        Log::Error("Texts have no parameter \"{}\"; \"{}\" goes without it", name, term);
        return;
    }
    parameters[index] = value;
    if (!term.empty()) Translate();
}

void LocalisedText::Translate() {
    const std::string translation = Localisation::Translate(term);
    text.clear();
    for (std::string_view left = translation; !left.empty();) {
        const std::size_t start = left.find('{');
        const std::size_t end = left.find('}', start);
        // No complete placeholder is left. Without any "{", `start` is npos, and so is `end`.
        if (end == std::string_view::npos) {
            text += left;
            break;
        }
        text += left.substr(0, start);
        const std::string_view inside = left.substr(start + 1, end - start - 1);
        const std::size_t forms = inside.find('|');
        const std::size_t index = IndexOf(inside.substr(0, forms));
        // Unknown or unset parameters stay visible as written. With "$" as "1", "{$|day|days}"
        // hands "1" and "day|days" to FormAfter, which in English gives "day".
        if (index == names.size() || !parameters[index]) text += left.substr(start, end - start + 1);
        else if (forms == std::string_view::npos) text += *parameters[index];
        else text += FormAfter(*parameters[index], inside.substr(forms + 1));
        left.remove_prefix(end + 1);
    }
}

}
