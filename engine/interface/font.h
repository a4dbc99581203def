#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include <hb.h>

#include "engine/data/resources.h"
#include "engine/interface/distance_atlas.h"

namespace engine {

// A font file of the system.
struct FontSource {
    std::string file;    // below the system's font folders
    float boldness = 0;  // grows the letters on all sides, in shares of their size, which also rounds them
    float scale = 1;
    float rise = 0;  // moves the letters up, in shares of their size

    static void Describe(Fields<FontSource>& fields);
};

// All sizes are shares of the font's size.
class Font {
public:
    static std::unique_ptr<Font> Open(const FontSource& source);  // null, and one line in the log, if it is missing
    ~Font();

    bool Has(char32_t character) const { return FT_Get_Char_Index(face, character) != 0; }
    hb_font_t* Shaper() const { return shaper; }
    float PerUnit() const { return perUnit; }  // from the shaper's numbers
    float Boldness() const { return boldness; }
    float Rise() const { return rise; }

    struct Letter {
        Vec4 source{0};
        Area area;
    };
    const Letter& LetterOf(unsigned glyph) const;
    static float Range();  // the distance that a letter's texels tell, from black to white

    static FT_Library Library();

private:
    Font() = default;

    FT_Face face = nullptr;
    hb_font_t* shaper = nullptr;
    float perUnit = 1;
    float scale = 1;
    float boldness = 0;
    float rise = 0;
    mutable std::unordered_map<unsigned, Letter> letters;
};

// The game's fonts: data/interface/fonts.xml. A letter comes from the first one that has it.
class Fonts : public Asset {
public:
    static constexpr const char* folder = "interface";

    std::vector<FontSource> sources;
    float ascent = 0.78f;  // of a line, above the ground line; the same in all languages
    float descent = 0.22f;

    static void Describe(Fields<Fonts>& fields);
    void OnLoaded() override;

    static const Fonts& Game();
    static DistanceAtlas& Atlas();
    static void Reset();

    int Count() const { return static_cast<int>(fonts.size()); }
    const Font& At(int index) const { return *fonts[index]; }
    int FontFor(char32_t character) const;

private:
    std::vector<std::unique_ptr<Font>> fonts;
};

}
