/*
 * Loads the game's texts into one shared state and answers from it. Nothing is read until the
 * first question: Ready then loads the files and only after that picks the language, since the
 * choice depends on which languages have texts. Lookups go through Find, which calls Ready, and
 * TranslateTo falls back from the wanted language to English and then to the term.
 */
#include "engine/localisation/localisation.h"

#include <algorithm>
#include <map>
#include <set>
#include <unordered_map>

#include <SDL.h>

#include "engine/data/data_value.h"
#include "engine/storage/preferences.h"

namespace engine {

Event<> Localisation::changed;

namespace {

constexpr const char* english = "en";
constexpr const char* preference = "Language";

// Lets a string_view find a std::string key without building a string first.
struct Hash : std::hash<std::string_view> {
    using is_transparent = void;
};
using Texts = std::unordered_map<std::string, std::string, Hash, std::equal_to<>>;

struct State {
    bool isRead = false;
    std::vector<std::string> languages;
    std::map<std::string, Texts, std::less<>> texts;  // by language, then by term
    std::string language;
};
State state;

bool Has(std::string_view language) {
    return std::find(state.languages.begin(), state.languages.end(), language) != state.languages.end();
}

void Read(const DataFile& file) {
    for (const pugi::xml_node text : file.Root().children()) {
        const std::string term = text.attribute("term").value();
        if (term.empty()) {
            DataValue(file, text).Report("a text without a term; it is left out");
            continue;
        }
        for (const pugi::xml_attribute translation : text.attributes()) {
            const std::string language = translation.name();
            if (language == "term") continue;
            if (!Has(language)) state.languages.push_back(language);
            // An existing text is left alone by emplace. Empty translations are stored as well,
            // and Find treats them as missing.
            if (!state.texts[language].emplace(term, translation.value()).second) {
                DataValue(file, text).Report(fmt::format("\"{}\" stands here a second time; the first text counts", term));
            }
        }
    }
}

std::string DeviceLanguage() {
    std::string found = english;
    SDL_Locale* const preferred = SDL_GetPreferredLocales();
    // SDL ends the list with an entry whose language is null.
    for (const SDL_Locale* each = preferred; each && each->language; ++each) {
        const std::string language = each->language;
        const std::string regional = each->country ? language + "-" + each->country : language;
        if (!Has(regional) && !Has(language)) continue;
        // For a device set to "pt" and "BR", texts in "pt-BR" win over those in "pt"; for "de" and
        // "AT", with only "de" in the files, it is "de".
        found = Has(regional) ? regional : language;
        break;
    }
    SDL_free(preferred);
    return found;
}

const State& Ready() {
    if (state.isRead) return state;
    // Set before the reading, so that a question asked meanwhile gets the state as it is and
    // doesn't start the reading again.
    state.isRead = true;
    for (const std::string& path : DataFile::List("texts")) {
        if (const auto file = DataFile::Load(path)) Read(*file);
    }
    state.language = Preferences::GetString(preference);
    // A stored language for which the files have no texts gives way to the device's.
    if (!Has(state.language)) state.language = DeviceLanguage();
    return state;
}

// Null without a text, and for an empty one.
const std::string* Find(std::string_view language, std::string_view term) {
    // Ready comes first, as it fills the map that the next line compares with. The pointer given
    // back is good until Reset, since nothing is added after the reading.
    const auto texts = Ready().texts.find(language);
    if (texts == state.texts.end()) return nullptr;
    const auto text = texts->second.find(term);
    return text == texts->second.end() || text->second.empty() ? nullptr : &text->second;
}

// "{$}, {%}" of "{%} of {$} {$|star|stars}", in an order of their own.
std::string ParametersIn(std::string_view text) {
    std::set<std::string_view> names;
    for (std::size_t start = text.find('{'); start != std::string_view::npos; start = text.find('{', start + 1)) {
        // The name ends at the bar or the brace. Without either, substr takes the rest of the
        // text.
        names.insert(text.substr(start + 1, text.find_first_of("|}", start) - start - 1));
    }
    return names.empty() ? "none" : fmt::format("{{{}}}", fmt::join(names, "}, {"));
}

}

std::vector<std::string> Localisation::Languages() { return Ready().languages; }

// A term's languages may come from several files; the first that brings it up is named.
void Localisation::ReportGaps() {
    const State& all = Ready();
    std::set<std::string, std::less<>> seen;
    for (const std::string& path : DataFile::List("texts")) {
        const auto file = DataFile::Load(path);
        if (!file) continue;
        for (const pugi::xml_node text : file->Root().children()) {
            const std::string term = text.attribute("term").value();
            if (term.empty() || !seen.insert(term).second) continue;
            const std::string wanted = ParametersIn(TranslateTo(english, term));
            for (const std::string& language : all.languages) {
                const std::string* const translation = Find(language, term);
                // A missing text counts as having the wanted parameters, so it is reported once
                // and not a second time for those.
                const std::string found = translation ? ParametersIn(*translation) : wanted;
                if (!translation) DataValue(*file, text).Report(fmt::format("\"{}\" has no text in \"{}\"", term, language));
                if (found != wanted) DataValue(*file, text).Report(fmt::format("\"{}\" has {} in \"{}\", but {} in English", term, found, language, wanted));
            }
        }
    }
}

const std::string& Localisation::Language() { return Ready().language; }

void Localisation::SetLanguage(std::string_view code) {
    // Language() also makes sure that the texts are read: a first reading later on would overwrite
    // the new choice.
    if (code == Language()) return;
    state.language = code;
    Preferences::SetString(preference, code);
    // Comes last, so that listeners who translate now already get the new language.
    changed();
}

bool Localisation::HasTerm(std::string_view language, std::string_view term) { return Find(language, term) != nullptr; }

std::string Localisation::Translate(std::string_view term) { return TranslateTo(Language(), term); }

std::string Localisation::TranslateTo(std::string_view language, std::string_view term) {
    const std::string* text = Find(language, term);
    if (!text) text = Find(english, term);
    return text ? *text : std::string(term);
}

void Localisation::Reset() {
    state = {};
    changed.Clear();
}

bool ValueKindFor<Term>::Read(const DataValue& from, void* value) const {
    const std::string_view term = from.Text();
    // A missing text is only reported; the term is stored and the reading succeeds.
    if (!term.empty() && !Find(english, term)) from.Report(fmt::format("no English text \"{}\" in data/texts, showing the term", term));
    *static_cast<Term*>(value) = term;
    return true;
}

}
