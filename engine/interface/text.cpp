/*
 * Shows a text in its rectangle: it takes words or a translated term, finds the size at which they
 * fit, and paints shadow, outline and letters. A change of content drops the shaped letters, and
 * any change of size, style or alignment drops the measured and arranged results; the next
 * question to the text builds them again. Measure serves the layout system at full size, while
 * Arrange serves painting and everything that asks for the real place. Both work on the same
 * layout, so what one leaves there is of no use to the other.
 */
#include "engine/interface/text.h"

namespace engine {

namespace {

const TextStyle& PlainStyle() {
    static const TextStyle style;
    return style;
}

}

void Text::Describe(Fields<Text>& fields) {
    fields.Include<Graphic>();
    fields("text", &Text::text);
    fields("term", &Text::term);
    fields("style", &Text::style);
    fields("size", &Text::size).Range(0, 1000);
    fields("smallest", &Text::smallest).Range(0.1, 1);
    fields("isShortened", &Text::isShortened);
    fields("wraps", &Text::wraps);
    fields("align", &Text::align);
    fields("row", &Text::row);
}

void Text::OnCreated() {
    if (!style) style = Resources::Load<TextStyle>("text/plain");
    if (!style) style = &PlainStyle();
    // White counts as no tint of its own, so a tint that was set to white takes the style's
    // colour, too.
    if (Tint() == Color(1)) SetTint(style->color);
    Localisation::changed.Add(this, &Text::Translate);
    // A term that came through the fields hasn't reached the translation yet. The copy keeps
    // SetTerm from reading out of the member that it overwrites.
    if (!term.empty() && translation.Term() != term) SetTerm(std::string(term));
}

void Text::SetText(std::string_view value) {
    // Without a term, a change of the language leaves the text alone.
    term.clear();
    Show(value);
}

void Text::SetTerm(std::string_view value) {
    term = value;
    translation.SetTerm(value);
    Show(translation.Text());
}

void Text::SetParameter(std::string_view name, std::string_view value) {
    translation.SetParameter(name, value);
    if (!term.empty()) Show(translation.Text());
}

void Text::Translate() {
    if (term.empty()) return;
    translation.Translate();
    Show(translation.Text());
}

void Text::Show(std::string_view value) {
    if (text == value) return;
    text = value;
    isShaped = false;
    Changed();
}

void Text::SetStyle(const TextStyle* value) {
    if (!value || style == value) return;
    // The tint follows the style only while it is still the old style's colour, so this has to be
    // compared before `style` changes.
    if (!style || Tint() == style->color) SetTint(value->color);
    style = value;
    Changed();
}

float Text::Size() const { return size > 0 ? size : style ? style->size : PlainStyle().size; }

void Text::SetSize(float value) {
    if (size == value) return;
    size = value;
    Changed();
}

void Text::SetAlign(TextAlign value) {
    align = value;
    Changed();
}

void Text::Changed() {
    // No real size is -1, so both results count as stale. The shaped letters stay, since style,
    // size and alignment only matter when lines are placed.
    arrangedFor = Vec2(-1);
    lastMeasuredWidth = -1;
    Remeasure();
}

std::string Text::PlainText() const {
    std::string plain;
    for (const char32_t character : RichText::Parse(text).characters) AppendUtf8(plain, character);
    return plain;
}

TextLayout::Flow Text::FlowAt(float atSize, float width) const {
    const TextStyle& look = style ? *style : PlainStyle();
    return {.size = atSize, .width = wraps ? width : 0, .spacing = look.spacing, .lineHeight = look.lineHeight, .align = align};
}

Vec2 Text::Measure(float width) const {
    if (width == lastMeasuredWidth) return lastMeasured;
    if (!isShaped) layout.SetText(text);
    isShaped = true;
    // The layout now has lines for measuring, so Arrange must place them again before anything is
    // painted.
    arrangedFor = Vec2(-1);
    layout.Place(FlowAt(Size(), width));
    lastMeasuredWidth = width;
    lastMeasured = layout.Size();
    return lastMeasured;
}

LayoutSize Text::SizeAlong(Extent extent) const {
    if (extent == Extent::Width) return {.min = 0, .preferred = std::ceil(Measure(0).x)};
    // The height follows from the width that the rectangle has at this moment, so the width must
    // be settled first.
    return {.min = 0, .preferred = std::ceil(Measure(Rect().Size().x).y)};
}

void Text::Arrange() const {
    const Vec2 box = Rect().Size();
    if (box == arrangedFor) return;
    if (!isShaped) layout.SetText(text);
    isShaped = true;
    const auto fitsAt = [&](float atSize) {
        // A width of 0 would mean lines without end, hence at least 1.
        const bool areWordsWhole = layout.Place(FlowAt(atSize, std::max(box.x, 1.0f)));
        const Vec2 needed = layout.Size();
        return areWordsWhole && needed.x <= box.x + 0.5f && needed.y <= box.y + 0.5f;
    };
    const float full = Size();
    fits = fitsAt(full);
    if (!fits && smallest < 1) {
        // Seven halvings: between 20 and 40 units they leave a gap of 20 / 128, about 0.16. If
        // nothing fits, `small` is still the smallest size. The last try may have been too large,
        // so the letters are placed once more at `small`.
        float small = full * smallest, large = full;
        for (int i = 0; i < 7; ++i) {
            const float middle = (small + large) / 2;
            (fitsAt(middle) ? small : large) = middle;
        }
        fits = fitsAt(small);
    }
    if (!fits && isShortened) Shorten([&] { return fitsAt(full * smallest); });
    arrangedFor = box;
    lastMeasuredWidth = -1;
}

// To the longest beginning that has room for its dots.
template<class Fits>
void Text::Shorten(Fits hasRoom) const {
    // `longer` characters are taken not to fit, and `shorter` is the most that did, or 0 for the
    // dots alone. For 20 characters, five tries are enough.
    std::size_t shorter = 0, longer = layout.Text().characters.size();
    while (longer - shorter > 1) {
        const std::size_t middle = (shorter + longer) / 2;
        layout.SetText(text, middle);
        (hasRoom() ? shorter : longer) = middle;
    }
    layout.SetText(text, shorter);
    // The last try may have been a longer one, so the chosen beginning is placed again. If it has
    // room, the text no longer counts as cut off.
    fits = hasRoom();
    isShaped = false;  // another size may have room for more of it
}

Area Text::Reach() const {
    Arrange();
    const Area inside = Rect().Inside();
    const Vec2 lines = layout.Size();
    const float room = inside.Size().y - lines.y;
    // Up is positive. In a box 100 high, 40 of lines in the middle leave a room of 60, so they
    // begin 30 below its top. The room is negative if they stick out.
    const float top = inside.max.y - (row == TextRow::Top ? 0 : row == TextRow::Middle ? room / 2 : room);
    const float widest = wraps ? inside.Size().x : lines.x;
    const float roomAside = inside.Size().x - widest;
    const bool isRight = align == TextAlign::Right || align == TextAlign::End;
    const float left = inside.min.x + (align == TextAlign::Center ? roomAside / 2 : isRight ? roomAside : 0);
    return {{left, top - lines.y}, {left + widest, top}};
}

Area Text::WordsOnScreen() const {
    Area words = Reach();
    const float air = words.Size().x - layout.Size().x;
    const bool isRight = align == TextAlign::Right || align == TextAlign::End;
    const float left = align == TextAlign::Center ? air / 2 : isRight ? air : 0;
    words = {{words.min.x + left, words.min.y}, {words.min.x + left + layout.Size().x, words.max.y}};
    return Placement::Of(object.transform.Matrix()).Around(words);
}

int Text::LineCount() const {
    Arrange();
    return layout.LineCount();
}

bool Text::IsCutOff() const {
    Arrange();
    return !fits;
}

void Text::Paint(Painter& painter) {
    const Area reach = Reach();
    const Vec2 corner(reach.min.x, reach.max.y);
    const TextStyle& look = style ? *style : PlainStyle();
    const Color color = Tint();

    // While it fades, the outline is only a ring around the letters: below them it would turn them grey.
    const bool fades = color.a < 1 || painter.Alpha() < 1;

    // Runs for the shadow, then the outline, then the letters, so that each lies on top of the one
    // before. Its measures are shares of the letter's size.
    const auto pass = [&](Vec2 shift, float growth, float softness, float ring, const auto& colors) {
        for (const TextLayout::Letter& letter : layout.Letters()) {
            if (letter.shape->area.IsEmpty()) continue;
            const Vec2 origin = corner + letter.position + shift * letter.size;
            const auto [top, bottom] = colors(letter);
            painter.Letter({origin + letter.shape->area.min * letter.size, origin + letter.shape->area.max * letter.size},
                           letter.shape->source, Font::Range() * letter.size,
                           {.top = top,
                            .bottom = bottom,
                            .ring = fades ? ring * letter.size : 0,
                            .edge = (letter.boldness + growth) * letter.size,
                            .softness = softness * letter.size});
        }
    };
    const auto always = [&](Color fixed) {
        fixed.a *= color.a;
        return [fixed](const TextLayout::Letter&) { return std::pair(fixed, fixed); };
    };
    if (look.shadowColor.a > 0) {
        // A hard shadow moved by (0.03, -0.04) comes out by at most 0.05, so a ring of that width
        // will do. A soft one stays full.
        const float seen = look.shadowSoftness > 0 ? 0 : glm::length(look.shadow);  // of it, below the outline
        pass(look.shadow, look.outline, look.shadowSoftness, seen, always(look.shadowColor));
    }
    if (look.outline > 0) pass(Vec2(0), look.outline, 0, look.outline, always(look.outlineColor));
    pass(Vec2(0), 0, 0, 0, [&](const TextLayout::Letter& letter) {
        Color top = color;
        // A colour from a mark replaces the tint, but still fades with the tint's alpha.
        if (const std::optional<Color>& marked = layout.Text().looks[letter.look].color) top = *marked * Color(1, 1, 1, color.a);
        return std::pair(top, top * look.shade);
    });
}

}
