#pragma once

#include "engine/data/resources.h"

namespace engine {

// How letters look: data/interface/text/NAME.xml. All measures but the size are shares of the size.
class TextStyle : public Asset {
public:
    static constexpr const char* folder = "interface";

    float size = 44;  // canvas units
    Color color{1};
    Color shade{1};  // multiplies the colour at the letters' feet
    float outline = 0;
    Color outlineColor{0, 0, 0, 1};
    Vec2 shadow{0};  // how far it falls
    float shadowSoftness = 0;
    Color shadowColor{0, 0, 0, 0};
    float spacing = 0;
    float lineHeight = 1.12f;

    static void Describe(Fields<TextStyle>& fields);
};

}
