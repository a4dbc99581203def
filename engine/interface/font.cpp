/*
 * Opens font files and turns their glyphs into letters in one shared distance atlas. Fonts opens
 * its sources once loaded and leaves out those that fail, so an index counts opened fonts, not
 * sources. FontFor picks the font for a character; LetterOf then puts the glyph's outline into the
 * atlas at the first request and remembers the cell.
 */
#include "engine/interface/font.h"

#include <filesystem>

#include <hb-ft.h>
#include FT_OUTLINE_H

#include "engine/log/log.h"

namespace engine {

namespace {

constexpr float texelsPerSize = 72;  // of a letter in the atlas

struct State {
    std::unique_ptr<DistanceAtlas> atlas;
    Fonts* fonts = nullptr;
};
State state;

std::string FindFile(const std::string& name) {
    for (const char* folder : {"/usr/share/fonts/", "/usr/local/share/fonts/", "fonts/"}) {
        if (std::filesystem::exists(folder + name)) return folder + name;
    }
    return {};
}

}

void FontSource::Describe(Fields<FontSource>& fields) {
    fields("file", &FontSource::file).Required();
    fields("boldness", &FontSource::boldness).Range(-0.1, 0.1);
    fields("scale", &FontSource::scale).Range(0.1, 5);
    fields("rise", &FontSource::rise).Range(-1, 1);
}

FT_Library Font::Library() {
    // Made at the first call and kept for the whole run, since a face can't outlive its library.
    static FT_Library library = [] {
        FT_Library made = nullptr;
        FT_Init_FreeType(&made);
        return made;
    }();
    return library;
}

float Font::Range() { return DistanceAtlas::range / texelsPerSize; }

std::unique_ptr<Font> Font::Open(const FontSource& source) {
    std::unique_ptr<Font> font(new Font);
    const std::string path = FindFile(source.file);
    if (path.empty() || FT_New_Face(Library(), path.c_str(), 0, &font->face) != 0) {
        Log::Error("No font \"{}\" on this machine; the next one takes its place", source.file);
        return nullptr;
    }
    const FT_UShort unitsPerSize = font->face->units_per_EM;
    FT_Set_Char_Size(font->face, unitsPerSize * 64, 0, 72, 72);  // a pixel is a unit of the font
    font->shaper = hb_ft_font_create_referenced(font->face);
    hb_ft_font_set_load_flags(font->shaper, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP);
    // The shaper counts in 64ths of a font unit. With 1000 units and a scale of 1, an advance of
    // 32000 becomes 32000 / 64000 = 0.5 of the size.
    font->perUnit = source.scale / (64.0f * unitsPerSize);
    font->scale = source.scale;
    font->boldness = source.boldness;
    font->rise = source.rise;
    return font;
}

Font::~Font() {
    if (shaper) hb_font_destroy(shaper);
    if (face) FT_Done_Face(face);
}

const Font::Letter& Font::LetterOf(unsigned glyph) const {
    // The entry is made before the glyph is loaded, so one that fails or has no outline stays an
    // empty letter and isn't tried again.
    const auto [entry, isNew] = letters.try_emplace(glyph);
    Letter& letter = entry->second;
    if (!isNew || FT_Load_Glyph(face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return letter;
    if (face->glyph->format != FT_GLYPH_FORMAT_OUTLINE) return letter;
    FT_Outline& outline = face->glyph->outline;
    // In 16.16 fixed point. With 1000 units and a scale of 1 it stands for 0.072, so a letter 700
    // units high gets 50.4 texels.
    const auto factor = static_cast<FT_Fixed>(scale * texelsPerSize / face->units_per_EM * 65536);
    const FT_Matrix toTexels{factor, 0, 0, factor};
    FT_Outline_Transform(&outline, &toTexels);
    const AtlasCell cell = Fonts::Atlas().Add(outline);
    letter = {cell.source, {cell.area.min / texelsPerSize, cell.area.max / texelsPerSize}};
    return letter;
}

void Fonts::Describe(Fields<Fonts>& fields) {
    fields("sources", &Fonts::sources);
    fields("ascent", &Fonts::ascent);
    fields("descent", &Fonts::descent);
}

void Fonts::OnLoaded() {
    for (const FontSource& source : sources) {
        if (std::unique_ptr<Font> font = Font::Open(source)) fonts.push_back(std::move(font));
    }
}

const Fonts& Fonts::Game() {
    // Returned while nothing can be loaded. It holds no fonts, so check Count before At; the next
    // call tries to load again.
    static const Fonts none;
    if (!state.fonts) state.fonts = Resources::Load<Fonts>("fonts");
    return state.fonts ? *state.fonts : none;
}

DistanceAtlas& Fonts::Atlas() {
    if (!state.atlas) state.atlas = std::make_unique<DistanceAtlas>();
    return *state.atlas;
}

void Fonts::Reset() { state = {}; }

// Earlier sources win. 0 also comes back if no font has the character, or if there are no fonts at
// all.
int Fonts::FontFor(char32_t character) const {
    for (int i = 0; i < Count(); ++i) {
        if (fonts[i]->Has(character)) return i;
    }
    return 0;
}

}
