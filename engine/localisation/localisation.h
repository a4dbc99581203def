#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/kinds.h"
#include "engine/events/event.h"

namespace engine {

// The game's texts by term and language, from all files in data/texts:
//
//     <texts>
//         <text term="UI/Play" en="Play" de="Spielen"/>
//         <text term="UI/Days" en="{$} {$|day|days}" de="{$} {$|Tag|Tage}"/>      <!-- see LocalisedText -->
//     </texts>
//
// Without a translation the English text is shown, and without that the term itself.
class Localisation {
public:
    // Codes, in the order in which the files bring them up: "en", "de", "pt-BR".
    static std::vector<std::string> Languages();
    // Logs each text that one of them lacks, which players would see in English, and each that has lost a parameter.
    static void ReportGaps();
    // What the player chose, or the device's language, if there are texts for it, or English.
    static const std::string& Language();
    static void SetLanguage(std::string_view code);
    // The language is another one: whoever shows texts translates them anew.
    static Event<> changed;

    // Whether the current language has a text of its own for it.
    static bool HasTerm(std::string_view term) { return HasTerm(Language(), term); }
    static bool HasTerm(std::string_view language, std::string_view term);
    static std::string Translate(std::string_view term);
    static std::string TranslateTo(std::string_view language, std::string_view term);

    static void Reset();
};

// A term as a field of authored data: one without a text is reported where it is written.
struct Term : std::string {
    using std::string::string;
    using std::string::operator=;
};

template<>
class ValueKindFor<Term> final : public PlainKind<Term> {
public:
    std::string Expected() const override { return "the term of a text"; }
    bool Read(const DataValue& from, void* value) const override;
};

}
