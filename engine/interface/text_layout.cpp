/*
 * Turns marked text into letters with places, in any direction of writing. RichText::Parse
 * separates characters from looks, Shape uses FriBidi and HarfBuzz to make pieces in the order of
 * reading, and Place breaks these into lines, puts each line into the order of sight and fills
 * `letters`. Pieces are measured in shares of the letter size, so Place can be repeated with other
 * sizes and widths without shaping again, but it needs a SetText before it. Places count from the
 * upper left corner, with negative y further down.
 */
#include "engine/interface/text_layout.h"

#include <algorithm>

#include <fribidi.h>

#include "engine/data/kinds.h"

namespace engine {

namespace {

constexpr float boldGrowth = 0.02f;  // on all sides of a letter, in shares of its size
constexpr float tolerance = 0.01f;    // units; a text has to fit into its own width

// Takes one UTF-8 character off the front of `text`, which must not be empty. The first byte tells
// the length: 0xC3 0xA9 has two bytes, gives 3 and 0x29, and so 3 * 64 + 41 = 0xE9, an é. If a
// byte is wrong or absent, only one byte is taken and U+FFFD stands for it, so reading always
// moves on.
char32_t TakeCharacter(std::string_view& text) {
    const auto first = static_cast<unsigned char>(text[0]);
    const std::size_t length = first < 0x80 ? 1 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
    char32_t character = length == 1 ? first : first & (0x7F >> length);
    bool isWhole = first < 0x80 || (first >= 0xC0 && text.size() >= length);
    for (std::size_t i = 1; isWhole && i < length; ++i) {
        const auto next = static_cast<unsigned char>(text[i]);
        isWhole = (next & 0xC0) == 0x80;
        character = character << 6 | (next & 0x3F);
    }
    isWhole = isWhole && character <= 0x10FFFF;
    text.remove_prefix(isWhole ? length : 1);
    return isWhole ? character : U'\uFFFD';
}

// Reads the mark at the beginning of `text` and changes the stack of looks by it. 0 if there is none.
std::size_t ReadMark(std::string_view text, std::vector<RichText::Look>& looks) {
    // `text` must begin with '<'. Without a '>' anywhere behind it, this is no mark.
    const std::size_t end = text.find('>');
    if (end == std::string_view::npos) return 0;
    const std::string_view mark = text.substr(1, end - 1);
    // Any closing mark takes back the latest look, whichever kind opened it. The first look stays,
    // so that there is always one to copy below.
    if (mark == "/b" || mark == "/color" || mark == "/size") {
        if (looks.size() > 1) looks.pop_back();
        return end + 1;
    }
    RichText::Look look = looks.back();
    if (mark == "b") {
        look.isBold = true;
    } else if (mark.starts_with("color=")) {
        Color color;
        if (mark.size() < 7 || !ReadColor(mark.substr(6), color)) return 0;
        look.color = color;
    } else if (mark.starts_with("size=")) {
        std::string_view number = mark.substr(5);
        // "size=30" sets 30 units; "size=150%" sets a size of 0 and a share of 1.5. A share is of
        // the text's own size, not of the mark around it: 150% within 150% is still 1.5.
        const bool isShare = number.ends_with('%');
        if (isShare) number.remove_suffix(1);
        float value = 0;
        if (!ReadNumber(number, value) || value <= 0) return 0;
        look.size = isShare ? 0 : value;
        look.sizeShare = isShare ? value / 100 : 1;
    } else {
        // An unknown mark is shown as it was written, beginning with its '<'.
        return 0;
    }
    looks.push_back(look);
    return end + 1;
}

// A no-break space isn't among them, so no line ends there.
bool IsBlank(char32_t character) { return character == U' ' || character == U'\t' || character == U'\u3000'; }

// Marks that never begin a line, where a language puts a blank before them: "Gagné !", "40 %", "Дыра — это ты".
bool StaysBehindWord(char32_t character) { return std::u32string_view(U"!?:;%»—–").find(character) != std::u32string_view::npos; }

// Chinese, Japanese: lines may end behind any character.
bool IsIdeograph(char32_t character) {
    const bool isKorean = character >= 0xAC00 && character < 0xD7B0;  // which has blanks
    return character >= 0x2E80 && character < 0xFE10 && !isKorean;
}

}

void AppendUtf8(std::string& text, char32_t character) {
    // Each further byte carries six bits behind the prefix 10. U+20AC becomes 0xE2 0x82 0xAC.
    const auto rest = [&](int shift) { text += static_cast<char>(0x80 | ((character >> shift) & 0x3F)); };
    if (character < 0x80) {
        text += static_cast<char>(character);
    } else if (character < 0x800) {
        text += static_cast<char>(0xC0 | character >> 6);
        rest(0);
    } else if (character < 0x10000) {
        text += static_cast<char>(0xE0 | character >> 12);
        rest(6), rest(0);
    } else {
        text += static_cast<char>(0xF0 | character >> 18);
        rest(12), rest(6), rest(0);
    }
}

std::u32string RichText::Decode(std::string_view text) {
    std::u32string characters;
    while (!text.empty()) characters.push_back(TakeCharacter(text));
    return characters;
}

RichText RichText::Parse(std::string_view text) {
    RichText parsed;
    std::vector<Look> stack(1);
    bool isNewLook = true;
    while (!text.empty()) {
        const std::size_t mark = text[0] == '<' ? ReadMark(text, stack) : 0;
        if (mark != 0) {
            text.remove_prefix(mark);
            isNewLook = true;
            continue;
        }
        // A look is only stored once a character follows, so "<b></b>" leaves no trace.
        // "a<b>b</b>c" gives spans that start at 0, 1 and 2, each with a look of its own.
        if (isNewLook) {
            parsed.spans.push_back({parsed.characters.size(), static_cast<int>(parsed.looks.size())});
            parsed.looks.push_back(stack.back());
            isNewLook = false;
        }
        parsed.characters.push_back(TakeCharacter(text));
    }
    return parsed;
}

void TextLayout::SetText(std::string_view newText) {
    text = RichText::Parse(newText);
    Shape();
}

void TextLayout::SetText(std::string_view newText, std::size_t length) {
    text = RichText::Parse(newText);
    // A cut must not part a letter from its combining mark, nor leave a blank before the dots.
    // "Anna Maria" cut to 5 ends on the blank, so it goes back to 4 and becomes "Anna…".
    const auto endsWell = [&] {
        const bool splitsLetter = fribidi_get_bidi_type(text.characters[length]) == FRIBIDI_TYPE_NSM;
        return !splitsLetter && !IsBlank(text.characters[length - 1]);
    };
    while (length > 0 && length < text.characters.size() && !endsWell()) --length;
    text.characters.resize(std::min(length, text.characters.size()));
    text.characters += U'\u2026';
    Shape();
}

void TextLayout::Shape() {
    pieces.clear();
    std::size_t start = 0;
    while (start < text.characters.size()) {
        const std::size_t end = std::min(text.characters.find(U'\n', start), text.characters.size());
        Shape(start, end);
        if (end < text.characters.size()) {
            // A line feed gets a piece that only ends the line. BreakIntoLines leaves it out of
            // the lines, so it is neither measured nor drawn.
            pieces.push_back({.font = 0, .glyph = 0, .advance = 0, .offset = Vec2(0), .look = 0, .level = 0, .isBlank = true,
                              .endsWord = true, .startsCluster = true, .endsLine = true, .isRightToLeft = false});
        }
        start = end + 1;
    }
}

void TextLayout::Shape(std::size_t start, std::size_t end) {
    if (start == end) return;
    const auto count = static_cast<FriBidiStrIndex>(end - start);
    const auto* characters = reinterpret_cast<const FriBidiChar*>(text.characters.data() + start);
    std::vector<FriBidiCharType> types(count);
    std::vector<FriBidiBracketType> brackets(count);
    std::vector<FriBidiLevel> levels(count);
    // Neutral at first: FriBidi finds the paragraph's direction from its characters and writes it
    // back here.
    FriBidiParType direction = FRIBIDI_PAR_ON;
    fribidi_get_bidi_types(characters, count, types.data());
    fribidi_get_bracket_types(characters, count, types.data(), brackets.data());
    if (fribidi_get_par_embedding_levels_ex(types.data(), brackets.data(), count, &direction, levels.data()) == 0) return;

    struct Run {
        int font;
        int look;
        FriBidiLevel level;
        bool operator==(const Run&) const = default;
    };
    const Fonts& fonts = Fonts::Game();
    std::size_t span = 0;
    // Expects rising positions, since `span` only moves forward. The levels count from the start
    // of the paragraph, the characters from that of the text.
    const auto runAt = [&](std::size_t at, int fontBefore) {
        while (span + 1 < text.spans.size() && text.spans[span + 1].start <= at) ++span;
        const char32_t character = text.characters[at];
        // Blanks and marks stay with their neighbour's font.
        const bool isNeutral = fontBefore >= 0 && (IsBlank(character) || fribidi_get_bidi_type(character) == FRIBIDI_TYPE_NSM);
        return Run{isNeutral ? fontBefore : fonts.FontFor(character), text.spans[span].look, levels[at - start]};
    };
    Run run = runAt(start, -1);
    std::size_t runStart = start;
    for (std::size_t at = start + 1; at <= end; ++at) {
        // The font -1 marks the end, so that the last run is shaped within the loop as well.
        const Run next = at < end ? runAt(at, run.font) : Run{-1, 0, 0};
        if (next == run) continue;
        ShapeRun(runStart, at, run.font, run.look, run.level, FRIBIDI_IS_RTL(direction));
        run = next;
        runStart = at;
    }
}

void TextLayout::ShapeRun(std::size_t start, std::size_t end, int font, int look, std::uint8_t level, bool isRightToLeft) {
    const Fonts& fonts = Fonts::Game();
    if (fonts.Count() == 0) return;
    const std::unique_ptr<hb_buffer_t, decltype(&hb_buffer_destroy)> owner(hb_buffer_create(), &hb_buffer_destroy);
    hb_buffer_t* const buffer = owner.get();
    // With all characters around, so that letters join across a change of the look.
    const auto* characters = reinterpret_cast<const std::uint32_t*>(text.characters.data());
    // HarfBuzz reports clusters as indices into the whole array that it gets here, which is why
    // they can be looked up in text.characters below.
    hb_buffer_add_utf32(buffer, characters, static_cast<int>(text.characters.size()), static_cast<unsigned>(start),
                        static_cast<int>(end - start));
    hb_buffer_set_direction(buffer, level % 2 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(fonts.At(font).Shaper(), buffer, nullptr, 0);

    unsigned count = 0;
    const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    const float perUnit = fonts.At(font).PerUnit();
    std::uint32_t clusterBefore = std::numeric_limits<std::uint32_t>::max();
    for (unsigned i = 0; i < count; ++i) {
        const unsigned at = level % 2 ? count - 1 - i : i;  // back into the order of reading
        const char32_t character = text.characters[glyphs[at].cluster];
        const bool isBlank = IsBlank(character);
        const std::size_t next = glyphs[at].cluster + 1;
        // `next - 2` is the character before this one. In "Gagné !" the blank is held by the mark
        // behind it, so the line can't end between the two.
        const bool isQuoting = next > 1 && text.characters[next - 2] == U'«';
        const bool isHeld = isBlank && (isQuoting || (next < text.characters.size() && StaysBehindWord(text.characters[next])));
        // The place to end a word is behind the piece: a hyphen stays on its line. Glyphs of the
        // same cluster belong together, and only the first of them allows a break before it.
        pieces.push_back({.font = font,
                          .glyph = glyphs[at].codepoint,
                          .advance = static_cast<float>(places[at].x_advance) * perUnit,
                          .offset = Vec2(places[at].x_offset, places[at].y_offset) * perUnit,
                          .look = look,
                          .level = level,
                          .isBlank = isBlank,
                          .endsWord = (isBlank && !isHeld) || character == U'-' || character == U'\u00AD' || IsIdeograph(character),
                          .startsCluster = glyphs[at].cluster != clusterBefore,
                          .endsLine = false,
                          .isRightToLeft = isRightToLeft});
        clusterBefore = glyphs[at].cluster;
    }
}

float TextLayout::SizeOf(const Piece& piece, const Flow& flow) const {
    if (text.looks.empty()) return flow.size;
    const RichText::Look& look = text.looks[piece.look];
    // In a text of size 20, a share of 1.5 gives 30; a size in units stays as it is.
    return look.size > 0 ? look.size : flow.size * look.sizeShare;
}

float TextLayout::AdvanceOf(const Piece& piece, const Flow& flow) const {
    // Grown letters need more room. Those that join in writing must not be pulled apart.
    const bool isBold = !text.looks.empty() && text.looks[piece.look].isBold;
    const float growth = Fonts::Game().At(piece.font).Boldness() * 0.5f + (isBold ? 1.5f * boldGrowth : 0);
    // Marks without an advance get no spacing either, so they stay on their letter. At size 40, a
    // bold mark adds 1.5 * 0.02 * 40 = 1.2 units to a letter.
    const float spacing = piece.level % 2 || piece.advance == 0 ? 0 : flow.spacing + growth;
    return (piece.advance + spacing) * SizeOf(piece, flow);
}

bool TextLayout::BreakIntoLines(const Flow& flow) {
    bool areWordsWhole = true;
    lines.clear();
    std::size_t start = 0;
    while (start < pieces.size()) {
        std::size_t end = start;       // of this line
        std::size_t wordEnd = start;   // the last place to end it well
        std::size_t letterEnd = start; // or at least between two letters
        float x = 0, largest = 0, width = 0, widthAtWord = 0, widthAtLetter = 0;
        // `x` counts blanks, `width` only reaches to the last piece that isn't one, so blanks at
        // the end never make a line too long. With 10 units for each character and a width of 35,
        // "ab cd" reaches 40 at the c, goes back behind the blank and ends the line with a width
        // of 20.
        for (; end < pieces.size() && !pieces[end].endsLine; ++end) {
            const Piece& piece = pieces[end];
            if (piece.startsCluster) {
                letterEnd = end;
                widthAtLetter = width;
            }
            x += AdvanceOf(piece, flow);
            if (!piece.isBlank) width = x;
            // The first piece is always taken, however narrow the line, or the text would never
            // come to its end.
            if (flow.width > 0 && width > flow.width + tolerance && end > start) break;
            largest = std::max(largest, SizeOf(piece, flow));
            if (piece.endsWord) {
                wordEnd = end + 1;
                widthAtWord = width;
            }
        }
        const bool isTooLong = end < pieces.size() && !pieces[end].endsLine;
        if (isTooLong && wordEnd > start) {
            end = wordEnd;
            width = widthAtWord;
        } else if (isTooLong && letterEnd > start) {
            end = letterEnd;
            width = widthAtLetter;
            areWordsWhole = false;
        }
        lines.push_back({start, end, width, largest > 0 ? largest : flow.size});
        start = end < pieces.size() && pieces[end].endsLine ? end + 1 : std::max(end, start + 1);
    }
    // A line feed at the very end opens one more, empty line: "a\n" has two.
    if (!pieces.empty() && pieces.back().endsLine) lines.push_back({pieces.size(), pieces.size(), 0, flow.size});
    return areWordsWhole;
}

bool TextLayout::Place(const Flow& flow) {
    const bool areWordsWhole = BreakIntoLines(flow);
    size = Vec2(0);
    // The size must be known before any line is placed, since without a width to wrap at, lines
    // are aligned within the widest one. Two lines of size 20 with a line height of 1.2 are 48
    // high.
    for (const Line& line : lines) size = {std::max(size.x, line.width), size.y + line.size * flow.lineHeight};
    letters.clear();
    float top = 0;
    for (const Line& line : lines) {
        PlaceLine(line, top, flow);
        top += line.size * flow.lineHeight;
    }
    return areWordsWhole;
}

void TextLayout::PlaceLine(const Line& line, float top, const Flow& flow) {
    const Fonts& fonts = Fonts::Game();
    if (line.start == line.end) return;
    visual.clear();
    int highest = 0;
    for (std::size_t i = line.start; i < line.end; ++i) {
        visual.push_back(static_cast<int>(i));
        highest = std::max<int>(highest, pieces[i].level);
    }
    // What runs the other way is turned round, the innermost first.
    for (int level = highest; level > 0; --level) {
        // With levels 0 0 1 1 1 0, only the three in the middle change their order. A number
        // within them has level 2: it is turned twice and reads forwards again. This works on a
        // finished line, so lines must be broken first.
        for (auto from = visual.begin(); from != visual.end();) {
            from = std::find_if(from, visual.end(), [&](int i) { return pieces[i].level >= level; });
            const auto to = std::find_if(from, visual.end(), [&](int i) { return pieces[i].level < level; });
            std::reverse(from, to);
            from = to;
        }
    }

    const bool isRightToLeft = pieces[line.start].isRightToLeft;
    const float room = (flow.width > 0 ? flow.width : size.x) - line.width;
    float x = 0;
    // Start and End follow the paragraph's direction, Left and Right don't.
    switch (flow.align) {
        case TextAlign::Start: x = isRightToLeft ? room : 0; break;
        case TextAlign::End: x = isRightToLeft ? 0 : room; break;
        case TextAlign::Left: x = 0; break;
        case TextAlign::Center: x = room / 2; break;
        case TextAlign::Right: x = room; break;
    }
    // Blanks at the line's end don't count. In a text from right to left they come first.
    for (std::size_t i = line.end; isRightToLeft && i > line.start && pieces[i - 1].isBlank; --i) {
        // These blanks are now at the left, so the line begins further out by their advance and
        // its words keep their place.
        x -= AdvanceOf(pieces[i - 1], flow);
    }

    // The height that ascent and descent leave over is shared above and below. With a line height
    // of 1.2, an ascent of 0.8 and a descent of 0.2, the letters stand 0.9 of the size below the
    // top: 18 units at size 20.
    const float ground = top + line.size * ((flow.lineHeight - fonts.ascent - fonts.descent) / 2 + fonts.ascent);
    for (const int i : visual) {
        const Piece& piece = pieces[i];
        const float letterSize = SizeOf(piece, flow);
        const Font& font = fonts.At(piece.font);
        if (!piece.isBlank) {
            // The shape is a pointer into the font, so the font has to keep it for as long as the
            // letters are used.
            letters.push_back({.shape = &font.LetterOf(piece.glyph),
                               .position = {x + piece.offset.x * letterSize, -ground + (piece.offset.y + font.Rise()) * letterSize},
                               .size = letterSize,
                               .boldness = font.Boldness() + (text.looks[piece.look].isBold ? boldGrowth : 0),
                               .look = piece.look});
        }
        x += AdvanceOf(piece, flow);
    }
}

}
