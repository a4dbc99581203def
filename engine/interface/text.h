#pragma once

#include "engine/interface/graphic.h"
#include "engine/interface/layout.h"
#include "engine/interface/text_layout.h"
#include "engine/interface/text_style.h"
#include "engine/localisation/localisation.h"
#include "engine/localisation/localised_text.h"

namespace engine {

enum class TextRow { Top, Middle, Bottom };
inline EnumNames<TextRow> NamesOf(TextRow) {
    return {{"Top", TextRow::Top}, {"Middle", TextRow::Middle}, {"Bottom", TextRow::Bottom}};
}

// Words on a canvas, in any language, with the marks of RichText. What doesn't fit gets smaller; what is still too long at
// its smallest sticks out, or ends in dots if it `isShortened`: for names, which are as long as somebody likes.
//
//     <Text text="x5" style="text/title" align="Start"/>
//     <Text term="UI/Play"/>
//
// Its tint is the colour of the letters, and begins as that of the style.
class Text final : public Graphic, public LayoutSource {
public:
    Text() : Graphic(false) {}

    const std::string& Content() const { return text; }
    // A text of its own: it doesn't follow the language.
    void SetText(std::string_view value);
    // A translated text, and what stands in it for "$", "%", "$$", "%%"; see LocalisedText.
    void SetTerm(std::string_view value);
    void SetParameter(std::string_view name, std::string_view value);

    const TextStyle* GetStyle() const { return style; }
    void SetStyle(const TextStyle* value);

    // In canvas units; 0 is the style's.
    float Size() const;
    void SetSize(float value);
    void SetAlign(TextAlign value);

    // Without marks, as it is read.
    std::string PlainText() const;
    // The place of the lines in the space of the rectangle.
    Area Reach() const override;
    // The lines themselves, on the screen: what wraps reaches across its whole room.
    Area WordsOnScreen() const;
    int LineCount() const;
    bool IsCutOff() const;  // it doesn't fit, even at its smallest

    void Paint(Painter& painter) override;
    LayoutSize SizeAlong(Extent extent) const override;

    static void Describe(Fields<Text>& fields);
    void OnCreated() override;

private:
    void Show(std::string_view value);
    void Translate();
    TextLayout::Flow FlowAt(float size, float width) const;
    Vec2 Measure(float width) const;
    void Arrange() const;
    template<class Fits> void Shorten(Fits fits) const;
    void Changed();

    std::string text;
    Term term;  // empty once the text is its own
    LocalisedText translation;
    const TextStyle* style = nullptr;
    float size = 0;
    float smallest = 0.5f;  // share of the size that it shrinks to before it overflows
    bool isShortened = false;
    bool wraps = true;
    TextAlign align = TextAlign::Center;
    TextRow row = TextRow::Middle;

    mutable TextLayout layout;
    mutable bool isShaped = false;
    mutable Vec2 arrangedFor{-1};  // the rectangle's size
    mutable bool fits = true;
    mutable Vec2 lastMeasured{-1};
    mutable float lastMeasuredWidth = -1;
};

}
