#pragma once

#include "engine/data/resources.h"

namespace engine {

// How a surface looks beyond the colours of its mesh. Usually shared by many models.
class Material : public Asset {
public:
    Material() = default;
    Material(const Material& other) : color(other.color), glow(other.glow) {}

    Color color{1};  // multiplied with the mesh's; alpha below 1 is see-through
    float glow = 0;  // 0: lit by sun and sky, 1: shines in its own colour

    static void Describe(Fields<Material>& fields) {
        fields("color", &Material::color);
        fields("glow", &Material::glow).Range(0, 1);
    }
};

}
