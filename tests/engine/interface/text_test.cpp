/*
 * Follows a text from raw bytes to what stands in its box: decoding, marks that become spans of
 * looks, breaking into lines with TextLayout, and the shrinking and shortening that Text does
 * inside a Rectangle. The layout tests first place a text without a width to measure it, then
 * derive the narrow boxes from that measure, so hardly any font size is written down. Tests that
 * lay out text create a TestWorld first, while parsing and decoding work without one.
 */
#include "engine/interface/interface.h"
#include "engine/interface/text.h"
#include "tests/support/authored.h"
#include "tests/support/world.h"

using namespace engine;

TEST_CASE("Marks change the look of a text; what is no mark stays") {
    const RichText text = RichText::Parse("a <b>b<color=#FF0000>c</color></b> <size=50%>d</size> 1<2 <x>");
    CHECK(text.characters == U"a bc d 1<2 <x>");
    // The last span that starts at or before the place wins, which needs spans sorted by their
    // start. A place before the first span gets look 0. Places count characters without the marks,
    // so the c is at 3 and the d at 5.
    const auto lookAt = [&](std::size_t place) {
        int look = 0;
        for (const RichText::Span& span : text.spans) {
            if (span.start <= place) look = span.look;
        }
        return text.looks[look];
    };
    CHECK_FALSE(lookAt(0).isBold);
    CHECK(lookAt(2).isBold);
    CHECK(lookAt(3).isBold);
    // The c lies inside both marks, so the inner one must add its colour and keep the bold of the
    // outer one.
    CHECK(lookAt(3).color == Color(1, 0, 0, 1));
    CHECK_FALSE(lookAt(2).color.has_value());
    CHECK(lookAt(5).sizeShare == 0.5f);
    CHECK(lookAt(7).sizeShare == 1);
}

TEST_CASE("Damaged text costs the damaged bytes, not their neighbours") {
    struct Case { const char* text; const char32_t* read; };
    // A lead byte without its follower gives one U+FFFD, and the byte after it is read afresh, so
    // the < survives. A cut-off sequence costs one sign per byte. F7 BF BF BF would be 1FFFFF,
    // above the last code point 10FFFF, hence four signs.
    const Case cases[] = {{"Zo\xC3\xAB", U"Zo\u00EB"}, {"\xC3<b>", U"\uFFFD<b>"}, {"a\xBF\xE2\x82", U"a\uFFFD\uFFFD\uFFFD"},
                          {"\xF7\xBF\xBF\xBF!", U"\uFFFD\uFFFD\uFFFD\uFFFD!"}};
    for (const Case& c : cases) CHECK(RichText::Decode(c.text) == c.read);
}

TEST_CASE("Texts in all languages fit their boxes, in whole words") {
    TestWorld world;
    TextLayout layout;
    struct Case { std::string_view what; const char* text; int words; };
    const Case cases[] = {{"English", "The hole grows with every bite", 6},
                          {"German", "Geschwindigkeitsbegrenzung überschritten, Höhlenforscher", 3},
                          {"Russian", "Дыра растёт с каждым укусом", 5},
                          {"Arabic", "الحفرة تكبر مع كل لقمة", 5}};
    for (const Case& c : cases) {
        INFO(c.what);
        layout.SetText(c.text);
        CHECK(layout.Place({.size = 40}));
        CHECK(layout.LineCount() == 1);
        const float oneLine = layout.Size().x;
        CHECK(oneLine > 300);
        // Exactly the measured width must still do, so rounding may not push the last word onto a
        // second line.
        CHECK(layout.Place({.size = 40, .width = oneLine}));
        CHECK(layout.LineCount() == 1);
        CHECK(layout.Place({.size = 40, .width = oneLine * 0.7f}));
        CHECK(layout.LineCount() == 2);
        CHECK(layout.Size().x <= oneLine * 0.7f);
        CHECK_FALSE(layout.Place({.size = 40, .width = 60}));  // no word is that short
        // Words have to be split inside here. Breaking only at blanks could give at most one line
        // per word.
        CHECK(layout.LineCount() > c.words);
        for (const TextLayout::Letter& letter : layout.Letters()) CHECK_FALSE(letter.shape->area.IsEmpty());
    }
}

TEST_CASE("A mark behind a blank stays on the line of its word") {
    TestWorld world;
    TextLayout layout;
    layout.SetText("Gagné !");
    CHECK(layout.Place({.size = 40}));
    const float whole = layout.Size().x;
    layout.SetText("Bien Gagné");
    CHECK(layout.Place({.size = 40}));
    const float words = layout.Size().x;
    layout.SetText("Bien Gagné !");
    // Two percent more than "Bien Gagné" is too little for the mark, so "Gagné !" moves down as a
    // whole. It is the wider of the two lines, and therefore gives the size.
    CHECK(layout.Place({.size = 40, .width = words * 1.02f}));  // the mark alone has no room
    CHECK(layout.LineCount() == 2);
    CHECK(layout.Size().x == doctest::Approx(whole).epsilon(0.01));
    layout.SetText("« Gagné »");
    CHECK(layout.Place({.size = 40}));
    const float quoted = layout.Size().x;
    layout.SetText("sans « Gagné »");
    // If the opening quote stayed behind "sans", the second line would be narrower than the quoted
    // text measured before.
    CHECK(layout.Place({.size = 40, .width = quoted * 1.1f}));
    CHECK(layout.LineCount() == 2);
    CHECK(layout.Size().x == doctest::Approx(quoted).epsilon(0.01));
}

TEST_CASE("Arabic runs from right to left, its numbers don't") {
    TestWorld world;
    TextLayout layout;
    layout.SetText("كل 12");
    layout.Place({.size = 40, .width = 400, .align = TextAlign::Start});
    const auto& letters = layout.Letters();
    // Five characters give four letters, as the blank gets none. They are listed from left to
    // right, so the digits come first although they are written last.
    REQUIRE(letters.size() == 4);
    CHECK(letters.back().position.x > 350);                      // the first letter stands at the right edge
    CHECK(letters[0].position.x < letters[1].position.x);        // 1, then 2
    CHECK(letters[0].shape != letters[1].shape);
}

TEST_CASE("A text gets smaller until it fits, down to its limit") {
    TestWorld world;
    Object& canvas = Object::Create("canvas");
    canvas.Add<Canvas>();
    Object& label = Object::Create("label", &canvas);
    label.Add<Rectangle>().SetSizeDelta({400, 60});
    Text& text = label.Add<Text>();
    text.SetText("Play");
    text.SetSize(50);
    CHECK_FALSE(text.IsCutOff());
    text.SetText("Einstellungen speichern");
    CHECK_FALSE(text.IsCutOff());
    CHECK(text.LineCount() == 1);
    text.SetText("Einstellungen endgültig speichern und das Spiel ganz sicher auf der Stelle beenden");
    // Even the smallest permitted size doesn't get this into 400 x 60. More height at the same
    // width is enough below, because the text may wrap.
    CHECK(text.IsCutOff());
    label.Get<Rectangle>()->SetSize({400, 300});
    CHECK_FALSE(text.IsCutOff());
}

TEST_CASE("A name that is too long ends in dots, and is whole again where there is room") {
    TestWorld world;
    Object& canvas = PlaceAuthored(R"(<object> <Canvas/> <object name="Name"> <Rectangle size="200 50"/>
        <Text size="40" smallest="0.8" wraps="false" isShortened="true"/> </object> </object>)");
    Object& label = *canvas.Find("Name");
    Text& text = *label.Get<Text>();
    const std::string name = "Maximilian the Bottomless of Barnsley";
    text.SetText(name);
    CHECK_FALSE(text.IsCutOff());
    CHECK(text.Reach().Size().x <= 200.5f);
    CHECK(text.Reach().Size().x > 150);  // as much of it as there is room for
    // Shortening touches only what is shown. The full name is kept, which is why a wider box can
    // bring it back without another SetText.
    CHECK(text.PlainText() == name);
    label.Get<Rectangle>()->SetSize({2000, 50});
    CHECK(text.Reach().Size().x > 500);
}
