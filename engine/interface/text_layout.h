#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/interface/font.h"

namespace engine {

// A text with its marks resolved: <b>, <color=#RRGGBB>, <size=26>, <size=80%>. Other angle brackets are text.
struct RichText {
    struct Look {
        std::optional<Color> color;
        float size = 0;       // 0: that of the whole text
        float sizeShare = 1;  // of the whole text's size
        bool isBold = false;
    };
    struct Span {
        std::size_t start = 0;  // in `characters`
        int look = 0;
    };

    std::u32string characters;
    std::vector<Span> spans;
    std::vector<Look> looks;

    static RichText Parse(std::string_view text);
    static std::u32string Decode(std::string_view text);  // as it stands, marks and all
};

void AppendUtf8(std::string& text, char32_t character);

enum class TextAlign { Start, Center, End, Left, Right };  // start and end follow the direction of the writing
inline EnumNames<TextAlign> NamesOf(TextAlign) {
    return {{"Start", TextAlign::Start}, {"Center", TextAlign::Center}, {"End", TextAlign::End},
            {"Left", TextAlign::Left}, {"Right", TextAlign::Right}};
}

// Letters of any language in lines. Finding the letters' shapes is the costly part and happens once for each text;
// breaking it into lines of another width or size is cheap.
class TextLayout {
public:
    struct Flow {
        float size = 40;
        float width = 0;  // 0: lines only end where the text says so
        float spacing = 0;      // between letters, in shares of the size
        float lineHeight = 1.1f;
        TextAlign align = TextAlign::Center;
    };
    struct Letter {
        const Font::Letter* shape;
        Vec2 position;  // of its origin on the ground line, from the upper left corner of the text
        float size;
        float boldness;
        int look;
    };

    void SetText(std::string_view text);
    // Only so many characters of it, and dots.
    void SetText(std::string_view text, std::size_t length);
    const RichText& Text() const { return text; }

    // Places the letters. False if a word had to be broken because it is wider than the lines.
    bool Place(const Flow& flow);
    // Of what was placed last; x is the widest line.
    Vec2 Size() const { return size; }
    const std::vector<Letter>& Letters() const { return letters; }
    int LineCount() const { return static_cast<int>(lines.size()); }

private:
    // In the order of reading. Numbers are shares of the size.
    struct Piece {
        int font;
        unsigned glyph;
        float advance;
        Vec2 offset;
        int look;
        std::uint8_t level;  // odd ones run from right to left
        bool isBlank;
        bool endsWord;       // a line may end behind it
        bool startsCluster;  // a broken word may go on here
        bool endsLine;
        bool isRightToLeft;  // its whole paragraph
    };
    struct Line {
        std::size_t start;
        std::size_t end;
        float width;
        float size;  // of its largest letters
    };

    void Shape();
    void Shape(std::size_t start, std::size_t end);
    void ShapeRun(std::size_t start, std::size_t end, int font, int look, std::uint8_t level, bool isRightToLeft);
    float SizeOf(const Piece& piece, const Flow& flow) const;
    float AdvanceOf(const Piece& piece, const Flow& flow) const;
    bool BreakIntoLines(const Flow& flow);
    void PlaceLine(const Line& line, float top, const Flow& flow);

    RichText text;
    std::vector<Piece> pieces;
    std::vector<Line> lines;
    std::vector<Letter> letters;
    std::vector<int> visual;  // of one line; kept for its memory
    Vec2 size{0};
};

}
