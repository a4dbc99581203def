/*
 * Looks up texts from a small data folder of its own and checks fallback, reports of gaps,
 * parameters and plural forms. Each test points to the folder before it creates the world. The
 * language is shared state: it stays as last set, and a LocalisedText follows it only when
 * Translate is called or something about the text is set.
 */
#include "engine/localisation/localisation.h"
#include "engine/data/data_file.h"
#include "engine/localisation/grammar.h"
#include "engine/localisation/localised_text.h"
#include "engine/storage/preferences.h"
#include "tests/support/data_folder.h"
#include "tests/support/world.h"

using namespace engine;

TEST_CASE("A text is looked up in its language, then in English, and is its own term at last") {
    const DataFolder folder("tests/engine/localisation/data");
    TestWorld world;
    Localisation::SetLanguage("de");
    struct Case { std::string_view term; const char* text; bool hasTerm; };
    // "UI/Shop" exists in English only, so it is translated, yet HasTerm says no, as that asks
    // about the current language alone.
    const Case cases[] = {{"UI/Play", "Spielen", true}, {"UI/Shop", "Shop", false}, {"x500", "x500", false}, {"", "", false}};
    for (const Case& c : cases) {
        INFO(c.term);
        CHECK(Localisation::Translate(c.term) == c.text);
        CHECK(Localisation::HasTerm(c.term) == c.hasTerm);
    }
    CHECK(Localisation::TranslateTo("en", "UI/Play") == "Play");
    CHECK(Localisation::Languages() == std::vector<std::string>{"en", "de", "fr", "ru"});
}

TEST_CASE("A term without an English text is reported where it is written") {
    const DataFolder folder("tests/engine/localisation/data");
    TestWorld world;
    const auto file = DataFile::FromText("resources/menu.xml", "<object>\n<Text/></object>");
    const DataValue text(*file, file->Root().first_child());
    Term term;
    // Reading succeeds for an unknown term too and keeps it. Of the three, just the last is
    // reported: the first has an English text, and an empty term means no text at all.
    for (const char* each : {"UI/Play", "", "UI/Plai"}) CHECK(KindOf<Term>().Read(text.Part(each), &term));
    CHECK(term == "UI/Plai");
    REQUIRE(world.log.size() == 1);
    CHECK(world.log[0].text == "data/resources/menu.xml:2: no English text \"UI/Plai\" in data/texts, showing the term");
}

TEST_CASE("What a language lacks is reported, a whole text or a number in it") {
    const DataFolder folder("tests/engine/localisation/data");
    TestWorld world;
    Localisation::ReportGaps();
    std::vector<std::string> told;
    for (const LogEntry& entry : world.log) {
        // Other languages may have gaps of their own, which don't matter here.
        if (entry.text.find("\"de\"") != std::string::npos) told.push_back(entry.text);
    }
    CHECK(told == std::vector<std::string>{
                      "data/texts/menu.xml:3: \"UI/Shop\" has no text in \"de\"",
                      "data/texts/menu.xml:4: \"UI/Countdown\" has {$}, {$$}, {%}, {%%} in \"de\", but {$}, {$$}, {%%} in English",
                      "data/texts/menu.xml:5: \"Eat/Houses\" has no text in \"de\"",
                  });
}

TEST_CASE("Parameters keep their values through terms and languages") {
    const DataFolder folder("tests/engine/localisation/data");
    TestWorld world;
    Localisation::SetLanguage("en");
    LocalisedText text;
    // Without this listener the text would stay English after the change of language below.
    Localisation::changed.AddFunction(&text, [&] { text.Translate(); });
    text.SetTerm("UI/Countdown");
    text.SetParameter("$", "1");
    text.SetParameter("$$", "4");
    text.SetParameter("%%", "5");
    CHECK(text.Text() == "1 d 5 s 4");

    // This term has no parameters, but the values set before must still be there when the
    // countdown returns.
    text.SetTerm("UI/Play");
    text.SetTerm("UI/Countdown");
    Localisation::SetLanguage("de");
    // The German text asks for {%}, which was never set, so the placeholder stays visible.
    CHECK(text.Text() == "1 T 5 s 4, {%}");
    text.SetTerm("$ {no} {");
    CHECK(text.Text() == "$ {no} {");
}

TEST_CASE("Words and numbers follow the language") {
    const DataFolder folder("tests/engine/localisation/data");
    TestWorld world;
    LocalisedText text;
    text.SetTerm("Eat/Houses");
    struct Case {
        const char* language;
        const char* number;
        const char* text;
    };
    // French takes the singular for 0 and 1,5, English only for 1. Russian goes by the last
    // digits: 21 is like 1, while 11 and 112 are like 5, and fractions have a form of their own.
    // In "5 (+0,5)" the leading 5 decides.
    const Case cases[] = {
        {"en", "1", "Eat 1 house"},       {"en", "0", "Eat 0 houses"},       {"fr", "0", "Mange 0 maison"},
        {"fr", "2", "Mange 2 maisons"},   {"ru", "1", "Съешь 1 дом"},        {"ru", "3", "Съешь 3 дома"},
        {"ru", "5", "Съешь 5 домов"},     {"ru", "11", "Съешь 11 домов"},    {"ru", "21", "Съешь 21 дом"},
        {"ru", "112", "Съешь 112 домов"}, {"ru", "5,5", "Съешь 5,5 дома"},   {"ru", "5 (+0,5)", "Съешь 5 (+0,5) домов"},
        {"en", "1.5", "Eat 1.5 houses"},  {"fr", "1,5", "Mange 1,5 maison"},
    };
    for (const Case& c : cases) {
        Localisation::SetLanguage(c.language);
        text.SetParameter("$", c.number);
        CHECK(text.Text() == c.text);
    }
    // The last case has left the language at French, hence the comma and the blank before the
    // percent sign.
    CHECK(NumberText(0.5f) == "0,5");
    CHECK(PercentText(33.44f) == "33,4 %");
    Localisation::SetLanguage("en");
    CHECK(NumberText(-1.25f) == "-1.25");
    CHECK(PercentText(100) == "100.0%");
}
