/*
 * Binds the names in a style's data to the fields they fill, some with a range.
 */
#include "engine/interface/text_style.h"

namespace engine {

void TextStyle::Describe(Fields<TextStyle>& fields) {
    fields("size", &TextStyle::size).Range(1, 1000);
    fields("color", &TextStyle::color);
    fields("shade", &TextStyle::shade);
    // A share of the size: at size 44, 0.13 makes 5.72 canvas units.
    fields("outline", &TextStyle::outline).Range(0, 0.13);  // further out the atlas knows nothing
    fields("outlineColor", &TextStyle::outlineColor);
    fields("shadow", &TextStyle::shadow);
    fields("shadowSoftness", &TextStyle::shadowSoftness).Range(0, 0.2);
    fields("shadowColor", &TextStyle::shadowColor);
    fields("spacing", &TextStyle::spacing);
    fields("lineHeight", &TextStyle::lineHeight).Range(0.5, 5);
}

}
