#pragma once

#include "engine/data/resources.h"

namespace engine {

// What runs along a line: v goes across it from 0 to 1, u along it.
enum class LinePattern { Plain, Dashes, Arrows, Beam };

inline EnumNames<LinePattern> NamesOf(LinePattern) {
    return {{"Plain", LinePattern::Plain}, {"Dashes", LinePattern::Dashes},
            {"Arrows", LinePattern::Arrows}, {"Beam", LinePattern::Beam}};
}

// How a surface looks beyond the colours of its mesh.
struct MaterialLook {
    Color color{1};  // multiplied with the mesh's; alpha below 1 is see-through
    float glow = 0;  // 0: lit by sun and sky, 1: shines in its own colour

    // Lines only. At scale 1 the pattern is as long as the line is wide.
    LinePattern pattern = LinePattern::Plain;
    Vec2 patternScale{1};
    Vec2 patternOffset{0};
};

// Usually shared by many models and lines.
class Material : public Asset, public MaterialLook {
public:
    Material() = default;
    explicit Material(const MaterialLook& look) : MaterialLook(look) {}

    static void Describe(Fields<Material>& fields) {
        fields("color", &Material::color);
        fields("glow", &Material::glow).Range(0, 1);
        fields("pattern", &Material::pattern);
        fields("patternScale", &Material::patternScale);
        fields("patternOffset", &Material::patternOffset);
    }
};

}
